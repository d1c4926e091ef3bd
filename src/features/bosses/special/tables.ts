import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    TrialBossData: TrialBossData[];
  }
}

export interface TrialBossData {
  id: number;
  bossName?: string;
  headPicId?: string;
  /** Animation of the boss. */
  bossPic?: string;
  /** Tab with the boss: 1 normal, 2 awakening, 3 tower, 4 demon slaying, 5 VIP. */
  type: number;
  /** Player level that the boss requires. */
  levelLimit?: number;
  /** Value of `planId` that the boss requires. */
  planLvLimit?: number;
  /** Value of `maxTowerId` that the boss requires. */
  towerNum?: number;
  /** ID in CutSoulLvData of the level of demon slaying that the boss requires. */
  soulLvLimit?: number;
  /** VIP level that the boss requires. */
  svipLimit?: number;
  /** Whether the boss requires a month card. */
  monthCard?: boolean;
  /** Item that a further fight on the same day costs. */
  resetItem?: number;
  /** Number of items `resetItem` that a further fight costs. */
  itemNum?: number;
  /** Difficulties, the lowest one first. */
  datas: TrialBossLevel[];
}

export interface TrialBossLevel {
  /** Number of stars that the difficulty shows. */
  starDifficulty?: number;
  /** Power that the player needs for this difficulty. */
  PowerLimit?: number;
  /** Drop groups for the first days of the server, starting with its opening day. Later, `dropId` is used. */
  passDropId?: number[];
  /** Reward for a victory. */
  dropId?: number;
  /** Additional reward if this is the first victory over the boss. */
  firstDropId?: number;
}

export const rules: TableRules = {
  refs: {
    TrialBossData: {
      resetItem: 'ItemData',
      soulLvLimit: 'CutSoulLvData',
      towerNum: 'TowerData',
      'datas.passDropId': 'DropGroupData',
      'datas.dropId': 'DropGroupData',
      'datas.firstDropId': 'DropGroupData',
    },
  },
};
