import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    OutsideData: OutsideData[];
  }

  interface SystemParamData {
    /** Milliseconds between two challenges. */
    S_BOSS_CHALLENGE_CD: number;
    /** Milliseconds between two calls for help. */
    S_BOSS_HELP_CD: number;
    /** Daily number of helps. */
    OUTSIDE_GIVE_HAND_TIMES: number;
  }
}

/** A chapter of outside bosses. */
export interface OutsideData {
  id: number;
  name?: string;
  /** Required plan level. */
  planLevel?: number;
  /** If set, players of other servers join the chapter. */
  stride?: boolean;
  /** Buff that strengthens the player. */
  inspireId?: number;
  /** Milliseconds between two purchases of the buff. */
  inspireCd?: number;
  /** Property of the buff that the button shows. */
  inspireProperty?: string;
  /** Price in ingots. */
  inspirePrice?: number;
  /** Buff that heals the player. The three columns that follow work like those of `inspireId`. */
  addHpId?: number;
  addHpCd?: number;
  addHpProperty?: string;
  addHpPrice?: number;
  /** Heights of the map's rows in pixels. */
  heights?: number[];
  /** Widths of the map's columns in pixels. */
  widths?: number[];
  /** Items of the reward preview. */
  reward?: number[];
  /** Price of each successive revival. */
  resurgence?: number[];
  /** Currency of each successive revival. */
  resurgenceType?: number[];
  /** Minimum and maximum delay until robots attack the owner of the boss, in seconds. */
  aiAttack?: [least: number, most: number];
  datas: OutsideBoss[];
}

export interface OutsideBoss {
  name?: string;
  headIcon?: string;
  position?: [x: number, y: number];
  /** Maximum number of players in the room. */
  player?: number;
  /** If set, new players fight the boss alone. */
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
