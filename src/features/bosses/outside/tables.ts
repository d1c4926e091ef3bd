import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    OutsideData: OutsideData[];
  }

  interface SystemParamData {
    /** Minimum time between two challenges, in milliseconds. */
    S_BOSS_CHALLENGE_CD: number;
    /** Minimum time between two requests for help, in milliseconds. */
    S_BOSS_HELP_CD: number;
    /** Number of times per day that a player can help others. */
    OUTSIDE_GIVE_HAND_TIMES: number;
  }
}

/** Chapter of outside bosses. */
export interface OutsideData {
  id: number;
  name?: string;
  /** Plan level required for the chapter. */
  planLevel?: number;
  /** True if players of other servers take part. */
  stride?: boolean;
  /** ID of the buff that strengthens the player. */
  inspireId?: number;
  /** Minimum time between two purchases of the buff `inspireId`, in milliseconds. */
  inspireCd?: number;
  /** Property that the buff `inspireId` changes. The button of the buff shows the change in percent. */
  inspireProperty?: string;
  /** Price of the buff `inspireId` in ingots. */
  inspirePrice?: number;
  /** ID of the buff that heals the player. */
  addHpId?: number;
  /** Minimum time between two purchases of the buff `addHpId`, in milliseconds. */
  addHpCd?: number;
  /** Property that the buff `addHpId` changes. The button of the buff shows the change in percent. */
  addHpProperty?: string;
  /** Price of the buff `addHpId` in ingots. */
  addHpPrice?: number;
  /** Heights of the map's rows in pixels. */
  heights?: number[];
  /** Widths of the map's columns in pixels. */
  widths?: number[];
  /** IDs of the items that are shown as possible rewards. */
  reward?: number[];
  /** Prices for reviving. The index is the number of times that the player has already revived. */
  resurgence?: number[];
  /** Currency types of the prices in `resurgence`. */
  resurgenceType?: number[];
  /** Simulated players attack the owner of the boss after a random time between these limits, in seconds. */
  aiAttack?: [least: number, most: number];
  datas: OutsideBoss[];
}

export interface OutsideBoss {
  name?: string;
  headIcon?: string;
  /** Position of the boss on the chapter's map, in pixels. */
  position?: [x: number, y: number];
  /** Maximum number of players in the room. */
  player?: number;
  /**
   * True if the boss is for novices. Each player fights it alone. The client shows these bosses first, one after
   * another.
   */
  noob?: boolean;
  /** Level of the boss, which is only shown. */
  monsterLv?: number;
  /** Drop group that the owner of the boss gets. */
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
