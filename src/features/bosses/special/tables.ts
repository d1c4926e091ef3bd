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
  /** His figure. */
  bossPic?: string;
  type: number;
  // What he asks of the player.
  levelLimit?: number;
  planLvLimit?: number;
  towerNum?: number;
  soulLvLimit?: number;
  svipLimit?: number;
  monthCard?: boolean;
  /** What frees him again on the same day. */
  resetItem?: number;
  itemNum?: number;
  /** The harder ones come later. */
  datas: TrialBossLevel[];
}

export interface TrialBossLevel {
  starDifficulty?: number;
  /** The power at which the player gets this one. */
  PowerLimit?: number;
  /** One for each of the server's first days, and one for all others. */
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
