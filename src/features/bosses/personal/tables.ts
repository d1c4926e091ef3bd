import type { TableRules } from '#data/tables';
import type { BossRow } from '../BossInfo';

declare module '#data/tables' {
  interface Tables {
    PersonalBossData: PersonalBossData[];
  }

  interface SystemParamData {
    /** Daily attempts for each personal boss. */
    BOSS_PERSONAL_CHALLEGE_MAX_NUM: number;
  }
}

export interface PersonalBossData extends BossRow {
  /** 2: requires the month card, 4: requires a VIP level. */
  type?: number;
  vipLimit?: number;
  /** Level from which the boss is listed. */
  showLv?: number;
  /** Time limit of the fight in seconds, 0 for none. */
  time?: number;
  dropId?: number;
  dropMoneyTime?: number;
  dropMoney?: number;
  dropMoneyRate?: number;
  remainingTime?: number;
}

export const rules: TableRules = {
  refs: { PersonalBossData: { showRewardItem: 'ItemData', dropId: 'DropGroupData' } },
  previews: { PersonalBossData: { showRewardItem: ['dropId'] } },
};
