import { use } from '#platform/core/classes';

/** ID of the item that represents experience. */
export const EXPERIENCE = 24;

/** An item in a list. The class `Item` adds its members by declaration merging. */
export interface ItemLike {
  id: number;
  num: number;
}

interface ItemClass {
  getItemObject(idx: number, id: number, num?: number, extra?: string, fromId?: number): ItemLike | undefined;
  getCurrencyItem(idx: number, currencyType: number, num: number): ItemLike | undefined;
}

/**
 * Creates items. Returns undefined for unknown item IDs. `idx` is the position in the bag, or 0 for items that aren't
 * in the bag.
 */
export const Item: ItemClass = {
  getItemObject: (...values) => use('Item')?.getItemObject(...values),
  getCurrencyItem: (...values) => use('Item')?.getCurrencyItem(...values),
};
