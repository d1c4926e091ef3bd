import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    RewardTokenShopData: RewardTokenShopData[];
  }
  /** Kind of wanted order. */
  interface RewardTokenData {
    name: string;
    /** Power recommended for the fight. */
    power?: number;
    /** Minimum number of members in a team. */
    personMin?: number;
    /** Interval after which the number of uses is reset. 1: each day, 2: each week. */
    resetType: number;
    /** Number of uses until the next reset. */
    playNum: number;
    /** Drop group whose items are shown as possible rewards. */
    showItems?: number;
    items: WantedBoss[];
  }
  interface SystemParamData {
    /** IDs of the schedules with double rewards, separated by commas. */
    OFFER_DROP_DOUBLE_CYCLE: string;
    /** Number of seconds that a leader without members must wait before the fight. */
    OFFER_AUTO_CHALLENGE_TIME: number;
  }
}

export interface WantedBoss {
  /** ID of the boss in `HeroData`. */
  bossId: number;
  bossName: string;
  headPic: string;
  /** Level of the boss. */
  bosslv: number;
  /** The client doesn't use this column. */
  battleId?: number;
  /** Reward that each member gets. */
  dropId?: number;
}

export interface RewardTokenShopData {
  id: number;
  name: string;
  /** Position in the shop's list. */
  sortId?: number;
  /** 1: the wanted order is free, but has a cooldown. Other values: the player must pay for the order. */
  buyType: number;
  moneyType?: number;
  /** Price of the order. */
  moneyNum?: number;
  /** Number of times per day that a player can buy the wanted order. */
  buyNum?: number;
  /** ID of an additional item that the player gets with the wanted order. */
  presentItemId?: number;
}

export const rules: TableRules = {
  refs: {
    RewardTokenData: {
      showItems: 'DropGroupData',
      'items.bossId': 'HeroData',
      'items.dropId': 'DropGroupData',
    },
    RewardTokenShopData: { moneyType: 'MoneyListData', presentItemId: 'ItemData' },
  },
};
