import { use } from '#platform/core/classes';

/** The item that stands for experience. */
export const EXPERIENCE = 24;

/** An item as lists hold it. The class `Item` adds its members by declaration merging. */
export interface ItemLike {
  id: number;
  num: number;
}

interface ItemClass {
  getItemObject(idx: number, id: number, num?: number, extra?: string, fromId?: number): ItemLike | undefined;
  getCurrencyItem(idx: number, currencyType: number, num: number): ItemLike | undefined;
}

/** Nothing for an id that ItemData doesn't know. `idx` is the place in the bag, 0 for an item outside of it. */
export const Item: ItemClass = {
  getItemObject: (...values) => use('Item')?.getItemObject(...values),
  getCurrencyItem: (...values) => use('Item')?.getCurrencyItem(...values),
};
