import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    OutsideData: OutsideData[];
  }

  interface SystemParamData {
    /** Milliseconds between two fights, and between two calls for help. */
    S_BOSS_CHALLENGE_CD: number;
    S_BOSS_HELP_CD: number;
    /** How often a day a player helps others. */
    OUTSIDE_GIVE_HAND_TIMES: number;
  }
}

/** A chapter of bosses outside. */
export interface OutsideData {
  id: number;
  name?: string;
  /** The stage of the plan that opens it. */
  planLevel?: number;
  /** Whether players of other servers come here, too. */
  stride?: boolean;
  /** What inspires, and what heals: the buff, its pause in milliseconds, what is shown of it, and its price in ingots. */
  inspireId?: number;
  inspireCd?: number;
  inspireProperty?: string;
  inspirePrice?: number;
  addHpId?: number;
  addHpCd?: number;
  addHpProperty?: string;
  addHpPrice?: number;
  /** Of the rows and columns of its map. */
  heights?: number[];
  widths?: number[];
  /** Items that can be won here. */
  reward?: number[];
  /** The prices of returns, and their currencies, one after another. */
  resurgence?: number[];
  resurgenceType?: number[];
  /** Seconds until robots turn to who holds the boss: the least and the most. */
  aiAttack?: [least: number, most: number];
  datas: OutsideBoss[];
}

export interface OutsideBoss {
  name?: string;
  headIcon?: string;
  position?: [x: number, y: number];
  /** So many players may fight him at once. */
  player?: number;
  /** For newcomers, one after another and each alone. */
  noob?: boolean;
  monsterLv?: number;
  monsterDrop?: number;
}

export const rules: TableRules = {
  refs: {
    OutsideData: {
      inspireId: 'BuffDataNew',
      addHpId: 'BuffDataNew',
      reward: 'ItemData',
      resurgenceType: 'MoneyListData',
      'datas.monsterDrop': 'DropGroupData',
    },
  },
  previews: { OutsideData: { reward: ['datas.monsterDrop'] } },
};
