import type { Row } from '#data/tables';
import type { ItemExtra } from '#player/items/Item';
import { effects } from '../content/goods';
import {
  addGrids,
  buyTimesOf,
  type Cost,
  EQUIPMENT_PAGE,
  EXPERIENCE,
  exchange,
  findCosts,
  type Goods,
  NO_ITEM,
  type Stack,
  stackAt,
} from './bag';
import { type Here, seconds, windowOf } from './clock';
import { answer } from './core/area';
import type { Entity } from './core/Entity';
import { isFullyGrown } from './levels';
import { codeOf, rowOf } from './tables';

type Player = Entity<'Player'>;
type ItemRow = Row<'ItemData'>;

const WRONG = 15;
const LEVEL_TOO_LOW = 509;

/** `fromId` for items from boxes. The client shows these items in a separate window. */
const FROM_BOX = 1140;
/** Sub-type of items that players can destroy. */
const BROKEN = 60;
const RANDOM_BOX = 1;

// Drop groups

/**
 * Returns the goods of a drop group. If the group has a schedule, it only contains goods during its periods. `here` is
 * then needed for the current time.
 */
export function dropsOf(groupId: number | undefined, times = 1, here?: Here): Goods[] {
  const row = rowOf('DropGroupData', groupId);
  if (row?.dropCycle?.length && !row.dropCycle.some(id => here && windowOf(here, id))) return [];
  return (row?.data ?? []).flatMap(({ dropType, item, money, drop, min = 0 }) => {
    if (dropType === 2) return dropsOf(drop?.id, times, here);
    const id = dropType === 1 ? rowOf('MoneyListData', money?.type)?.itemId : item?.id;
    return id ? { id, num: min * times } : [];
  });
}

export interface Listed {
  readonly itemIds?: readonly number[];
  readonly itemNums?: readonly number[];
}
/** Returns the goods that a table row lists. */
export const listed = ({ itemIds = [], itemNums = [] }: Listed) =>
  itemIds.map((id, place) => ({ id, num: itemNums[place] ?? 1 }));
/** Returns the goods of a table row, from its drop group or its list. */
export const prizesOf = (row: Listed & { readonly dropId?: number }): Goods[] =>
  row.dropId ? dropsOf(row.dropId) : listed(row);

const oneOf = (groupId: number | undefined): Goods[] => {
  const all = dropsOf(groupId);
  return all.length ? [all[Math.floor(Math.random() * all.length)]] : [];
};

// Using items

/** Effect of an item. Returns the goods that the player gets, or a message key if the item can't be used now. */
type Use = (row: ItemRow, num: number, choice: number, player: Player) => Goods[] | string;

const openAtRandom: Use = ({ misc }, num) => Array.from({ length: num }, () => oneOf(misc?.[0])).flat();

const uses = new Map<number | undefined, Use>([
  [effects.experience, ({ misc }, num) => [{ id: EXPERIENCE, num: (misc?.[0] ?? 0) * num }]],
  [
    effects.drops,
    (row, num, ...rest) =>
      row.subType === RANDOM_BOX ? openAtRandom(row, num, ...rest) : dropsOf(row.misc?.[0], num),
  ],
  [
    effects.choice,
    ({ misc }, num, choice) => (misc?.includes(choice) ? dropsOf(choice, num) : 'sys_params_wrong'),
  ],
  [effects.box, openAtRandom],
  [
    effects.level,
    (_, num, __, { props }) => [
      { id: EXPERIENCE, num: num * (rowOf('LeaderLevelData', props.level)?.exp ?? 0) },
    ],
  ],
]);

/** Sets the function that is called when a player uses items with this effect. */
export function whenUsed(effect: number, use: Use): void {
  uses.set(effect, use);
}

/** Uses items from these positions in the bag. Returns 0 or an error code. */
function useUp(player: Player, id: number, costs: readonly Cost[], choice = 0): number {
  const row = rowOf('ItemData', id)!;
  const num = costs.reduce((sum, cost) => sum + cost.num, 0);
  if (num < 1 || (num > 1 && !row.isBatch)) return WRONG;
  const stacks = costs.flatMap(({ idx }) => stackAt(player, idx) ?? []);
  if (stacks.some(stack => isOver(player, row, stack))) return codeOf('item_is_over');
  const { level, grade } = player.props;
  if (level < (row.equipConditionLevel ?? 0) || grade < (row.equipConditionGrade ?? 0)) return LEVEL_TOO_LOW;
  const goods = uses.get(row.useEffect)?.(row, num, choice, player) ?? 'item_has_no_use';
  if (typeof goods === 'string') return codeOf(goods);
  const isExperience = !!goods.length && goods.every(({ id: gained }) => gained === EXPERIENCE);
  if (isFullyGrown(player) && isExperience) return codeOf('common_max_lv');
  const ret = exchange(player, costs, goods, FROM_BOX);
  // The client shows new items itself. For other effects, the server sends a message.
  if (!ret && isExperience) player.client.onCommonRet(codeOf('item_exp_gained'));
  if (!ret && !goods.length) player.client.onCommonRet(codeOf('item_used'));
  if (!ret && row.useEffect === effects.box) {
    player.client.onOpenTreasureCase(goods.map(each => ({ ...each, idx: 0, extra: '' })));
  }
  return ret;
}

function isOver(player: Player, { existSeconds, existTimeStamp }: ItemRow, { extra }: Stack): boolean {
  const { gtime }: ItemExtra = extra ? JSON.parse(extra) : {};
  const now = seconds(player);
  const isOld = existSeconds && gtime !== undefined && now >= gtime + existSeconds;
  return !!isOld || (!!existTimeStamp && now >= existTimeStamp);
}

answer('Player', {
  useItem(player, id, num) {
    const costs = findCosts(player, id, num);
    const ret = costs && rowOf('ItemData', id) ? useUp(player, id, costs) : NO_ITEM;
    if (ret) player.client.onCommonRet(ret);
  },
  useItemIndex(player, idx, num, choice) {
    const stack = stackAt(player, idx);
    const ret = stack && num <= stack.num ? useUp(player, stack.id, [{ idx, num }], choice) : NO_ITEM;
    if (ret) player.client.onCommonRet(ret);
  },
  /** Dismantles items into the goods that the table defines. */
  reqDecomposeItems(player, items) {
    const gains: Goods[] = [];
    for (const { idx, id, num } of items) {
      const row = rowOf('ItemData', id);
      if (stackAt(player, idx)?.id !== id || !row?.decomposeDropId) {
        return player.client.onDecomposeItems(NO_ITEM, 0);
      }
      gains.push(...dropsOf(row.decomposeDropId, num));
    }
    player.client.onDecomposeItems(exchange(player, items, gains, FROM_BOX), items.length);
  },
  /** Removes an expired item for which the player gets nothing. */
  dropItemIndex(player, idx) {
    const stack = stackAt(player, idx);
    const row = rowOf('ItemData', stack?.id);
    if (stack && row && !row.disappearDropId && isOver(player, row, stack))
      exchange(player, [{ idx, num: stack.num }], []);
  },
  /** Replaces an expired or destroyed item by other goods. */
  disappearIndex(player, idx) {
    const stack = stackAt(player, idx);
    const row = rowOf('ItemData', stack?.id);
    if (!stack || !row?.disappearDropId || !(row.subType === BROKEN || isOver(player, row, stack))) return;
    const gains = dropsOf(row.disappearDropId, stack.num);
    const ret = exchange(player, [{ idx, num: stack.num }], gains, FROM_BOX);
    if (ret) player.client.onCommonRet(ret);
  },
  buyItemGrids(player, page, times) {
    const { client, props } = player;
    const bought = buyTimesOf(player);
    const refuse = (ret: number) => client.onBuyItemGrids(ret, page, bought, 0);
    if (page !== EQUIPMENT_PAGE || times < 0 || (times && !rowOf('BuyBag', bought + times)))
      return refuse(WRONG);
    let price = 0;
    for (let time = 1; time <= times; time++) price += rowOf('BuyBag', bought + time)?.price ?? 0;
    if (props.ingot < price) return refuse(codeOf('bag_igort_no_enough'));
    props.ingot -= price;
    const { buyTimes, count } = addGrids(player, times);
    client.onBuyItemGrids(0, page, buyTimes, count);
  },
});
