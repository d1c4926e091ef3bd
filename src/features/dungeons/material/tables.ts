import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    MaterialData: MaterialData[];
  }

  interface SystemParamData {
    /** Price of the multiplied first-pass award. */
    HALO_AWARD_COST_TYPE: number;
    HALO_AWARD_COST_NUM: number;
  }
}

/** A material dungeon. */
export interface MaterialData {
  id: number;
  /** Player level from which the dungeon is listed. */
  showLv?: number;
  /** Player level from which the dungeon is open. */
  minLv?: number;
  openfunctionId?: number;
  offDesc?: string;
  /** Shown as the dungeon's name. */
  bossName: string;
  picId?: string;
  /** Rounds, selected by the player's power. */
  datas: MaterialRound[];
  /** Number of free uses per day. */
  challengeTimss: number;
  /** Price in ingots of each further use. */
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
