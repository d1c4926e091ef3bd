import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    OutsideData: OutsideData[];
  }

  interface SystemParamData {
    /** Cooldowns of challenges and help calls in milliseconds. */
    S_BOSS_CHALLENGE_CD: number;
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
  /** The inspire and the heal buff: buff ID, cooldown in milliseconds, shown property and price in ingots. */
  inspireId?: number;
  inspireCd?: number;
  inspireProperty?: string;
  inspirePrice?: number;
  addHpId?: number;
  addHpCd?: number;
  addHpProperty?: string;
  addHpPrice?: number;
  /** Heights of the rows and widths of the columns of the map, in pixels. */
  heights?: number[];
  widths?: number[];
  /** Items of the reward preview. */
  reward?: number[];
  /** Prices and currencies of successive revivals. */
  resurgence?: number[];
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
