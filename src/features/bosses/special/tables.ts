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
  type: number;
  // Conditions that the player must meet
  levelLimit?: number;
  planLvLimit?: number;
  towerNum?: number;
  soulLvLimit?: number;
  svipLimit?: number;
  monthCard?: boolean;
  /** Item that a further fight on the same day costs. */
  resetItem?: number;
  itemNum?: number;
  /** Difficulties, the lowest one first. */
  datas: TrialBossLevel[];
}

export interface TrialBossLevel {
  starDifficulty?: number;
  /** Power that the player needs for this difficulty. */
  PowerLimit?: number;
  /** Drop groups for the first days of the server, starting with its opening day. Later, `dropId` is used. */
  passDropId?: number[];
  dropId?: number;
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
