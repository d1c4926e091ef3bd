import type { DropEntry } from '#data/tables';
import { moneyItem } from './money';
import { Link } from './pages';
import { table } from './table';

// Entries of drop groups, such as `{ id: 11, data: [item(101, 2), gold(500)] }`.
export const item = (id: number, min = 1): DropEntry => ({ dropType: 0, item: { id }, min });
export const coins = (type: number, min: number): DropEntry => ({ dropType: 1, money: { type }, min });
export const gold = (min: number) => coins(3, min);
export const jade = (min: number) => coins(2, min);
export const group = (id: number): DropEntry => ({ dropType: 2, drop: { id } });

/** Returns the item IDs of the entries, for a preview of the drop group. */
export const itemsIn = (data: readonly DropEntry[]): number[] =>
  data.flatMap(({ item: found, money }) => found?.id ?? (money ? moneyItem(money.type) : []));

/**
 * Returns a function that adds drop groups with consecutive IDs: `drop(item(101, 2), gold(500))` returns the ID of the
 * new group.
 */
export function numberedFrom(first: number) {
  const groups: { id: number; data: DropEntry[] }[] = [];
  const drop = (...data: DropEntry[]): number => {
    const id = first + groups.length;
    groups.push({ id, data });
    return id;
  };
  return { groups, drop };
}

const groups: Record<number, DropEntry[]> = {
  11: [gold(10_000)],
  12: [item(101, 2), gold(500)],
  13: [item(101, 3)],
  14: [item(101, 8), gold(5000)],
  21: [item(101, 8), item(201, 2), item(601), gold(5000)],
  22: [item(102, 5), item(202), item(105), item(104, 5), item(101, 10), gold(20_000)],
  23: [item(103, 2), item(203), item(108, 4), item(111, 4), item(112, 4), item(102, 15), item(3301)],
  24: [
    ...[item(101, 5), item(102, 5), item(103), item(104, 5), item(105, 2), item(108, 2), item(111, 2)],
    ...[item(112, 2), item(202, 2), item(203), item(205), gold(10_000)],
  ],
  25: [item(611), item(621), item(101, 5), gold(2000)],
  31: [item(2041)],
  32: [item(2047)],
  33: [item(2048)],
  41: [...[2001, 2002, 2003].map(id => item(id)), gold(5000), item(201, 3), item(422)],
  42: [item(2011), item(2016), gold(20_000), item(101, 20), item(423)],
  43: [item(2021), item(2026), jade(50), item(102, 20)],
  // Items that players get by dismantling equipment. One group for each set
  51: [item(101)],
  52: [item(101, 3)],
  53: [item(101, 6), item(102)],
  54: [item(102, 3)],
  55: [item(102, 6), item(103)],
  56: [item(102, 10), item(103, 2)],
  // Reward for bookmarking the game, following its account, or reading the guide
  227: [jade(50), item(101, 10), item(202, 2)],
  // Reward for the last hit on the activity boss
  6556: [item(103), item(251), gold(50_000)],
};

export const drops = table(
  'DropGroupData',
  Object.entries(groups).map(([id, data]) => ({ id: Number(id), data })),
);

/** Places where players can get items. Item tips link to them. */
export const sources = table('ResSourceData', [
  { id: 1, name: '珍宝阁', functionId: 100_010, linkType: Link.OPEN_PANEL, linkParam: 'ShopIngotsView:0' },
  { id: 2, name: '主线关卡', functionId: 10_099, linkType: Link.OPEN_PANEL, linkParam: 'StageHelpView' },
  { id: 3, name: '个人首领', functionId: 60_020, linkType: Link.OPEN_PANEL, linkParam: 'DungeonView:1' },
  { id: 4, name: '限时活动', functionId: 70_059, linkType: Link.OPEN_PANEL, linkParam: 'TimeLimitView' },
  { id: 5, name: '首充', functionId: 71_010, linkType: Link.OPEN_PANEL, linkParam: 'FirstRechargeMainView' },
  { id: 6, name: '一元礼包', functionId: 70_060, linkType: Link.OPEN_PANEL, linkParam: 'OneYuanView:70060' },
  { id: 7, name: '珍宝阁', functionId: 100_120, linkType: Link.OPEN_PANEL, linkParam: 'ShopIngotsView:0' },
  { id: 8, name: '材料副本', functionId: 62_020, linkType: Link.OPEN_PANEL, linkParam: 'DungeonView:0' },
  { id: 9, name: '帮会秘境', functionId: 72_022, linkType: Link.OPEN_PANEL, linkParam: 'GuildView:2' },
  {
    id: 10,
    name: '熔炼金装',
    functionId: 100_021,
    linkType: Link.OPEN_PANEL,
    linkParam: 'ShopEquipmentResolveView',
  },
  { id: 11, name: '师徒', linkType: Link.OPEN_PANEL, linkParam: 'FateView:3' },
  {
    id: 12,
    name: '佳节签到',
    functionId: 70_059,
    linkType: Link.OPEN_PANEL,
    linkParam: 'TimeLimitView:type:5',
  },
  { id: 13, name: '分享宝轮', functionId: 71_021, linkType: Link.OPEN_PANEL, linkParam: 'TurntableView:20' },
  { id: 14, name: '兑换金币', linkType: Link.OPEN_PANEL, linkParam: 'GoldExchangeView' },
]);
