import type { Item } from '../items';
import { ItemIndex } from './ItemIndex';

/** Returns whether the item expires, after a while or at a fixed time. */
const canExpire = ({ existSeconds, existTimeStamp, extra }: Item) =>
  (existSeconds > 0 && extra?.gtime !== undefined) || existTimeStamp > 0;

export const hasExpired = (
  { existSeconds, existTimeStamp, disappearDropId, extra }: Item,
  now: number,
): boolean =>
  (existSeconds > 0 && now > (extra?.gtime ?? now) + existSeconds) ||
  (disappearDropId > 0 && existTimeStamp > 0 && now > existTimeStamp);

/** Items in the bag, by their place. Also contains lists of the items by other keys, such as the type. */
export class BagContent {
  private readonly _items = new Map<number, Item>();
  readonly _itemIds = new ItemIndex(item => item.id);
  readonly _itemTypes = new ItemIndex(item => item.type);
  readonly _itemSubTypes = new ItemIndex(item => item.subType);
  readonly _itemPageTypes = new ItemIndex(item => item.listType);
  readonly _equipParts = new ItemIndex(item => item.equipPart || undefined);
  /** Items that the player is reminded to use, by page of the bag. */
  readonly _useItems = new ItemIndex(item => (item.remindUse ? item.listType : undefined));
  /** Items that expire, all under the key 0. */
  readonly _expireTimes = new ItemIndex(item => (canExpire(item) ? 0 : undefined));
  /** Diamonds by colour and level. The key is the colour times a million, plus the level. */
  readonly _diamondItems = new ItemIndex(({ color1, level }) =>
    color1 >= 0 && level >= 1 ? color1 * 1e6 + level : undefined,
  );
  readonly #indexes = [
    this._itemIds,
    this._itemTypes,
    this._itemSubTypes,
    this._itemPageTypes,
    this._equipParts,
    this._useItems,
    this._expireTimes,
    this._diamondItems,
  ];

  at(idx: number): Item | undefined {
    return this._items.get(idx);
  }

  /** Puts an item into its place in the bag. Replaces the item that was there. */
  put(item: Item): void {
    this.take(item.idx);
    this._items.set(item.idx, item);
    for (const index of this.#indexes) index.add(item);
  }

  /** Removes the item from a place in the bag and returns it. */
  take(idx: number): Item | undefined {
    const item = this._items.get(idx);
    if (!item) return undefined;
    this._items.delete(idx);
    for (const index of this.#indexes) index.delete(item);
    return item;
  }

  clear(): void {
    this._items.clear();
    for (const index of this.#indexes) index.clear();
  }
}
