import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    MaterialData: MaterialData[];
  }

  interface SystemParamData {
    /** Type of the currency that the player pays to double the award of the first victory. */
    HALO_AWARD_COST_TYPE: number;
    /** Amount that the player pays to double the award of the first victory. */
    HALO_AWARD_COST_NUM: number;
  }
}

export interface MaterialData {
  id: number;
  /** Player level from which the dungeon is listed. */
  showLv?: number;
  /** Player level from which the dungeon is open. */
  minLv?: number;
  openfunctionId?: number;
  /** Text that is shown while the dungeon is locked. */
  offDesc?: string;
  /** Name of the boss. It is also shown as the name of the dungeon. */
  bossName: string;
  picId?: string;
  /** Rounds of the dungeon. The player's power determines which round is fought. */
  datas: MaterialRound[];
  /** Number of times per day that the player can use the dungeon for free. */
  challengeTimss: number;
  /** Prices in ingots of additional uses per day. The first price is for the first additional use. */
  cleanConsume?: number[];
}

export interface MaterialRound {
  /** Text that advertises the rewards of this round. */
  rewardTxt?: string;
  /** Power that the round requires. */
  powerNum?: number;
  dropId?: number;
  /** Drop group for players with a month card. Replaces `dropId`. */
  cardDropId?: number;
  /** Number of stars that the round shows. */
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
