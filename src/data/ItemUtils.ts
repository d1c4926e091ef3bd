import { classes } from '#platform/core/classes';
import type { Struct } from '#platform/core/remote/calls';
import { Item, type ItemLike } from './items';
import type { ByKey } from './rows';

/** An item as the server sends it. */
type ItemInfo = Pick<Struct<'ItemInfo'>, 'idx' | 'id' | 'num' | 'extra' | 'fromId'>;

type Several<T> = T | readonly T[] | null | undefined;

const all = <T>(values: readonly Several<T>[]): T[] => values.flat().filter(value => value != null) as T[];

/** Lists of items. Ids that ItemData doesn't know leave no gap. */
export class ItemUtils {
  static decodeDropItems(...entries: Several<ItemInfo>[]): ItemLike[] {
    return all(entries).flatMap(
      ({ idx, id, num, extra, fromId }) => Item.getItemObject(idx, id, num, extra, fromId) ?? [],
    );
  }

  /** Without amounts. */
  static decodeDropItemsByIds(...ids: Several<number>[]): ItemLike[] {
    return all(ids).flatMap(id => Item.getItemObject(0, id) ?? []);
  }

  /** Adds to a list with one item for each id: those that the map holds already only grow. */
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

  /** One item for several stacks of it. */
  static mergeItems(items: readonly ItemLike[] | undefined): ItemLike | undefined {
    if (!items?.[0]) return undefined;
    const merged = Item.getItemObject(0, items[0].id);
    if (merged) for (const { num } of items) merged.num += num;
    return merged;
  }
}

classes.register('com.ItemUtils', ItemUtils);
