import type { TableRules } from '#data/tables';
import type { BossRow } from '../BossInfo';

declare module '#data/tables' {
  interface Tables {
    PersonalBossData: PersonalBossData[];
  }

  interface SystemParamData {
    /** How often a personal boss may be fought in a day. */
    BOSS_PERSONAL_CHALLEGE_MAX_NUM: number;
  }
}

export interface PersonalBossData extends BossRow {
  /** 2 for holders of the month card, 4 for VIPs. */
  type?: number;
  vipLimit?: number;
  /** The level from which he is listed. */
  showLv?: number;
  /** Seconds for the fight; none without it. */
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
