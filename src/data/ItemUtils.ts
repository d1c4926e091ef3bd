import { classes } from '#platform/core/classes';
import type { Struct } from '#platform/core/remote/calls';
import { Item, type ItemLike } from './items';
import type { ByKey } from './rows';

/** Item record from the server. */
type ItemInfo = Pick<Struct<'ItemInfo'>, 'idx' | 'id' | 'num' | 'extra' | 'fromId'>;

type Several<T> = T | readonly T[] | null | undefined;

const all = <T>(values: readonly Several<T>[]): T[] => values.flat().filter(value => value != null) as T[];

/** Creates and merges lists of items. Unknown IDs are skipped. */
export class ItemUtils {
  static decodeDropItems(...entries: Several<ItemInfo>[]): ItemLike[] {
    return all(entries).flatMap(
      ({ idx, id, num, extra, fromId }) => Item.getItemObject(idx, id, num, extra, fromId) ?? [],
    );
  }

  /** Returns the items with these IDs. Their amount is 0. */
  static decodeDropItemsByIds(...ids: Several<number>[]): ItemLike[] {
    return all(ids).flatMap(id => Item.getItemObject(0, id) ?? []);
  }

  /**
   * Adds items to a list that has one item for each ID. If `map` already contains an item with the same ID, only its
   * amount increases.
   */
  static addItemToList<I extends ItemLike>(
    list: I[] | undefined,
    map: ByKey<I> | undefined,
    items: readonly I[] | undefined,
  ): I[] {
    if (!list || !map || !items) return [];
    for (const item of items) {
      const held = map[item.id];
      if (held) held.num += item.num;
      else {
        map[item.id] = item;
        list.push(item);
      }
    }
    return list;
  }

  /** Returns a new item with the total amount of several stacks of the same item. */
  static mergeItems(items: readonly ItemLike[] | undefined): ItemLike | undefined {
    if (!items?.[0]) return undefined;
    const merged = Item.getItemObject(0, items[0].id);
    if (merged) for (const { num } of items) merged.num += num;
    return merged;
  }
}

classes.register('com.ItemUtils', ItemUtils);
