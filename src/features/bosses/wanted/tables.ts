import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    RewardTokenShopData: RewardTokenShopData[];
  }
  /** Of the same boss there are several kinds of orders. */
  interface RewardTokenData {
    name: string;
    /** What members should have. */
    power?: number;
    personMin?: number;
    /** 1: its plays are counted by the day, 2: by the week. */
    resetType: number;
    playNum: number;
    /** The drop group that it shows. */
    showItems?: number;
    items: WantedBoss[];
  }
  interface SystemParamData {
    /** Schedules in which bosses leave the double, separated by commas. */
    OFFER_DROP_DOUBLE_CYCLE: string;
    /** Seconds that a leader without a team waits. */
    OFFER_AUTO_CHALLENGE_TIME: number;
  }
}

export interface WantedBoss {
  /** His row in HeroData. */
  bossId: number;
  bossName: string;
  headPic: string;
  bosslv: number;
  battleId?: number;
  dropId?: number;
}

export interface RewardTokenShopData {
  id: number;
  name: string;
  sortId?: number;
  /** 1: free, after a while again. */
  buyType: number;
  moneyType?: number;
  moneyNum?: number;
  /** Purchases of a day. */
  buyNum?: number;
  /** A gift that comes with it. */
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
