import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    GroupBuyData: GroupBuyRow[];
    WishData: WishRow[];
    DailySignData: DailySignRow[];
    ShowResData: ShowResRow[];
  }
}

/**
 * A group purchase with its tiers. The `index` of the first tier is 1, and the following tiers continue the numbering.
 */
export interface GroupBuyRow {
  id: number;
  items: {
    index: number;
    /** Number of players who must recharge to unlock the rewards of the tier. */
    num: number;
    /** Reward for all players. */
    dropId: number;
    /** Reward for players who have paid. */
    dropId1: number;
    /** Reward for players who have bought at least `ingot` ingots. */
    dropId2: number;
    ingot: number;
    bannerRes: string;
  }[];
}

/** An activity in which the player makes a wish: exchanges items for a reward. */
export interface WishRow {
  id: number;
  bannerRes: string;
  tree: string;
  des: string;
  /** Price of a wish. */
  cost: { item: { id: number; num: number } };
  /** Reward for a wish. */
  dropid: number;
}

/** An activity with rewards for signing in. It has up to eight days. */
export interface DailySignRow {
  id: number;
  bannerRes: string;
  bgRes: string;
  des: string;
  /** Rewards by day. `index` is the number of the day, from 1. */
  items: { index: number; name: string; dropId: number }[];
}

/** An activity that only shows a picture, a text and a link. */
export interface ShowResRow {
  id: number;
  bannerRes: string;
  bgRes: string;
  des: string;
  linknote: string;
  linkType?: number;
  linkProcess?: string;
}

export const rules: TableRules = {
  refs: {
    GroupBuyData: {
      'items.dropId': 'DropGroupData',
      'items.dropId1': 'DropGroupData',
      'items.dropId2': 'DropGroupData',
    },
    WishData: { dropid: 'DropGroupData', 'cost.item.id': 'ItemData' },
    DailySignData: { 'items.dropId': 'DropGroupData' },
  },
};
