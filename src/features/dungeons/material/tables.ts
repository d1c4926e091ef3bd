import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    MaterialData: MaterialData[];
  }

  interface SystemParamData {
    /** Currency type of the price for the doubled award. */
    HALO_AWARD_COST_TYPE: number;
    /** Price of the doubled award. */
    HALO_AWARD_COST_NUM: number;
  }
}

/** Material dungeon. */
export interface MaterialData {
  id: number;
  /** Player level from which the dungeon is listed. */
  showLv?: number;
  /** Player level from which the dungeon is open. */
  minLv?: number;
  openfunctionId?: number;
  offDesc?: string;
  /** Name of the boss. It is also shown as the name of the dungeon. */
  bossName: string;
  picId?: string;
  /** Rounds of the dungeon. The player's power determines which round is fought. */
  datas: MaterialRound[];
  /** Number of free uses per day. */
  challengeTimss: number;
  /** Price in ingots of each use after the free ones. */
  cleanConsume?: number[];
}

export interface MaterialRound {
  rewardTxt?: string;
  powerNum?: number;
  dropId?: number;
  /** Drop group for players with a month card. */
  cardDropId?: number;
  starNum?: number;
}

export const rules: TableRules = {
  refs: {
    MaterialData: {
      openfunctionId: 'OpenFunctionData',
      'datas.dropId': 'DropGroupData',
      'datas.cardDropId': 'DropGroupData',
    },
  },
};
