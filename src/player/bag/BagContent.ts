import type { Item } from '../items';
import { ItemIndex } from './ItemIndex';

/** Whether the item ends by itself: after a while, or at a fixed time. */
const isMortal = ({ existSeconds, existTimeStamp, extra }: Item) =>
  (existSeconds > 0 && extra?.gtime !== undefined) || existTimeStamp > 0;

export const isOver = (
  { existSeconds, existTimeStamp, disappearDropId, extra }: Item,
  now: number,
): boolean =>
  (existSeconds > 0 && now > (extra?.gtime ?? now) + existSeconds) ||
  (disappearDropId > 0 && existTimeStamp > 0 && now > existTimeStamp);

/** What lies in which place of the bag, and the same by all that it is looked up by. */
export class BagContent {
  private readonly _items = new Map<number, Item>();
  readonly _itemIds = new ItemIndex(item => item.id);
  readonly _itemTypes = new ItemIndex(item => item.type);
  readonly _itemSubTypes = new ItemIndex(item => item.subType);
  readonly _itemPageTypes = new ItemIndex(item => item.listType);
  readonly _equipParts = new ItemIndex(item => item.equipPart || undefined);
  /** Those of which the player is reminded, by page. */
  readonly _useItems = new ItemIndex(item => (item.remindUse ? item.listType : undefined));
  /** Those that end by themselves, all under 0. */
  readonly _expireTimes = new ItemIndex(item => (isMortal(item) ? 0 : undefined));
  /** By colour, then by level. */
  readonly _diamondItems = new ItemIndex(({ color1, level }) =>
    color1 >= 0 && level >= 1 ? color1 * 1e6 + level : undefined,
  );
  private readonly indexes = [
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

  /** Puts an item into its place, where nothing else stays. */
  put(item: Item): void {
    this.take(item.idx);
    this._items.set(item.idx, item);
    for (const index of this.indexes) index.add(item);
  }

  /** Empties a place, and gives what lay there. */
  take(idx: number): Item | undefined {
    const item = this._items.get(idx);
    if (!item) return undefined;
    this._items.delete(idx);
    for (const index of this.indexes) index.delete(item);
    return item;
  }

  clear(): void {
    this._items.clear();
    for (const index of this.indexes) index.clear();
  }
}
