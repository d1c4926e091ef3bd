import { classes } from '#platform/core/classes';
import { CronUtils } from './CronUtils';
import { Data } from './Data';
import { ItemUtils } from './ItemUtils';
import { Item, type ItemLike } from './items';
import type { ByKey, Key } from './rows';
import type { DropGroupData } from './tables';

/** Kinds of entries in a drop group. */
const Drop = { ITEM: 0, CURRENCY: 1, GROUP: 2 } as const;

interface ItemAmount {
  itemId: number;
  itemNum: number;
}

/** Returns the items that a reward can contain, so that views can show them. Doesn't select any items at random. */
export class DropGroupUtils {
  /**
   * Returns an item for each entry of the group, with the minimum amount. `cap` is the maximum number of items, or 0
   * for no limit.
   */
  static getAllDropItems(groupId: Key, cap = 0): ItemLike[] {
    return [...itemsOf(groupId)].slice(0, cap || undefined);
  }

  /** Adds the items of a group to a list that has one item for each ID. `cap` limits the length of the whole list. */
  static getAllDropOverlay(groupId: Key, list: ItemLike[], map: ByKey<ItemLike> = {}, cap = 0): ItemLike[] {
    for (const item of itemsOf(groupId)) {
      ItemUtils.addItemToList(list, map, [item]);
      if (cap > 0 && list.length >= cap) break;
    }
    return list;
  }

  static getTimesDropItems(groupId: Key, multiple = 1): ItemLike[] {
    return [...itemsOf(groupId, multiple)];
  }

  /** Returns the items with these IDs. Their amount is 0. */
  static getShowItems(itemIds: readonly number[] | undefined): ItemLike[] {
    return ItemUtils.decodeDropItemsByIds(itemIds);
  }

  static getShowItems2(entries: ByKey<ItemAmount> | readonly ItemAmount[] | undefined): ItemLike[] {
    return Object.values(entries ?? {}).flatMap(
      ({ itemId, itemNum }) => Item.getItemObject(0, itemId, itemNum) ?? [],
    );
  }
}

const isOpen = ({ dropCycle }: DropGroupData): boolean =>
  !dropCycle?.length || dropCycle.some(id => CronUtils.instance.getDefaultStartTime(id) > 0);

/** Yields the items of a group and its subgroups. If a group contains itself, it is only read once. */
function* itemsOf(groupId: Key, multiple = 1, around: readonly DropGroupData[] = []): Generator<ItemLike> {
  const group = Data.getItem('DropGroupData', groupId);
  if (!group || around.includes(group) || !isOpen(group)) return;
  for (const { dropType, item, money, drop, min = 0 } of group.data ?? []) {
    const kind = Number(dropType) || Drop.ITEM;
    let found: ItemLike | undefined;
    if (kind === Drop.ITEM && item) found = Item.getItemObject(0, item.id, min * multiple);
    else if (kind === Drop.CURRENCY && money) found = Item.getCurrencyItem(0, money.type, min * multiple);
    else if (kind === Drop.GROUP && drop) yield* itemsOf(drop.id, multiple, [...around, group]);
    if (found) yield found;
  }
}

classes.register('com.DropGroupUtils', DropGroupUtils);
