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
  // Conditions for the player.
  levelLimit?: number;
  planLvLimit?: number;
  towerNum?: number;
  soulLvLimit?: number;
  svipLimit?: number;
  monthCard?: boolean;
  /** Cost of another fight on the same day. */
  resetItem?: number;
  itemNum?: number;
  /** Difficulties, in ascending order. */
  datas: TrialBossLevel[];
}

export interface TrialBossLevel {
  starDifficulty?: number;
  /** Power from which this difficulty applies. */
  PowerLimit?: number;
  /** Drop groups by day since the server's opening. `dropId` applies to days without an entry. */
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
