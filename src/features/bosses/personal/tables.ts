import type { TableRules } from '#data/tables';
import type { BossRow } from '../BossInfo';

declare module '#data/tables' {
  interface Tables {
    PersonalBossData: PersonalBossData[];
  }

  interface SystemParamData {
    /** Number of attempts per day for each personal boss. */
    BOSS_PERSONAL_CHALLEGE_MAX_NUM: number;
  }
}

export interface PersonalBossData extends BossRow {
  /** Special condition. 2: the player needs a month card, 4: the player needs a VIP level. */
  type?: number;
  /** VIP level that the boss requires. */
  vipLimit?: number;
  /** Player level from which the boss is listed. */
  showLv?: number;
  /** Maximum duration of the fight in seconds. 0 for no limit. */
  time?: number;
  dropId?: number;
  /** The client doesn't use this column. */
  dropMoneyTime?: number;
  /** The client doesn't use this column. */
  dropMoney?: number;
  /** The client doesn't use this column. */
  dropMoneyRate?: number;
  /** The client doesn't use this column. */
  remainingTime?: number;
}

export const rules: TableRules = {
  refs: { PersonalBossData: { showRewardItem: 'ItemData', dropId: 'DropGroupData' } },
  previews: { PersonalBossData: { showRewardItem: ['dropId'] } },
};
