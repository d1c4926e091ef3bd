import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    GroupBuyData: GroupBuyRow[];
    WishData: WishRow[];
    DailySignData: DailySignRow[];
    ShowResData: ShowResRow[];
  }
}

// Operators write their configurations in the same columns.

/** Rewards that open with the number of buyers. The indexes of the tiers are 1, 2, 3 in their order. */
export interface GroupBuyRow {
  id: number;
  items: {
    index: number;
    /** Buyers. */
    num: number;
    dropId: number;
    dropId1: number;
    dropId2: number;
    /** What must be paid for the third reward. */
    ingot: number;
    bannerRes: string;
  }[];
}

/** So many of an item for a wish. */
export interface WishRow {
  id: number;
  bannerRes: string;
  tree: string;
  des: string;
  cost: { item: { id: number; num: number } };
  dropid: number;
}

/** Up to eight days. */
export interface DailySignRow {
  id: number;
  bannerRes: string;
  bgRes: string;
  des: string;
  items: { index: number; name: string; dropId: number }[];
}

/** A picture that leads somewhere. */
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
