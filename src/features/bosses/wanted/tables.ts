import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    RewardTokenShopData: RewardTokenShopData[];
  }
  /** A kind of order. */
  interface RewardTokenData {
    name: string;
    /** Recommended power. */
    power?: number;
    personMin?: number;
    /** 1: plays are reset each day, 2: each week. */
    resetType: number;
    playNum: number;
    /** Drop group of the reward preview. */
    showItems?: number;
    items: WantedBoss[];
  }
  interface SystemParamData {
    /** IDs of the schedules with doubled rewards, separated by commas. */
    OFFER_DROP_DOUBLE_CYCLE: string;
    /** Seconds until a lone leader can start. */
    OFFER_AUTO_CHALLENGE_TIME: number;
  }
}

export interface WantedBoss {
  /** Row ID in HeroData. */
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
  /** 1: free, with a cooldown. Other values: paid. */
  buyType: number;
  moneyType?: number;
  moneyNum?: number;
  /** Daily purchase limit. */
  buyNum?: number;
  /** Additional item. */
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
