import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    MaterialData: MaterialData[];
  }

  interface SystemParamData {
    /** What the award for the first pass costs, several times over. */
    HALO_AWARD_COST_TYPE: number;
    HALO_AWARD_COST_NUM: number;
  }
}

/** A dungeon that yields one kind of material. */
export interface MaterialData {
  id: number;
  /** The level from which it is listed, and the one from which it is open. */
  showLv?: number;
  minLv?: number;
  openfunctionId?: number;
  offDesc?: string;
  /** Players read it as the name of the dungeon. */
  bossName: string;
  picId?: string;
  /** The player's power chooses the round. */
  datas: MaterialRound[];
  /** Free uses a day, and the ingots for each further one. */
  challengeTimss: number;
  cleanConsume?: number[];
}

export interface MaterialRound {
  rewardTxt?: string;
  powerNum?: number;
  dropId?: number;
  /** The same for who holds the month card. */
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
