import { Equip, Item } from '../items';
import { PlayerCom } from '../PlayerCom';
import { ItemIndex } from './ItemIndex';
import { ranked } from './ranked';
import { uselessEquips, uselessGoldEquips } from './useless';

const EQUIP_TYPE = 3;
/** The sub-type of golden equipment. */
const GOLDEN = 4;

type Several = number | readonly number[];
const allows = (wanted: Several, value: number) =>
  [wanted].flat().some(each => each === value || each === -1);

/** Whether the item ends by itself: after a while, or at a fixed time. */
const isMortal = ({ existSeconds, existTimeStamp, extra }: Item) =>
  (existSeconds > 0 && extra?.gtime !== undefined) || existTimeStamp > 0;

/** What lies in the bag, and every way to look it up. */
export class BagContent extends PlayerCom {
  /** By place. */
  private readonly _items = new Map<number, Item>();
  private readonly _itemIds = new ItemIndex(item => item.id);
  private readonly _itemTypes = new ItemIndex(item => item.type);
  private readonly _itemSubTypes = new ItemIndex(item => item.subType);
  private readonly _itemPageTypes = new ItemIndex(item => item.listType);
  private readonly _equipParts = new ItemIndex(item => item.equipPart || undefined);
  private readonly _useItems = new ItemIndex(item => (item.remindUse ? item.listType : undefined));
  private readonly _expireTimes = new ItemIndex(item => (isMortal(item) ? 0 : undefined));
  /** By colour, then by level. */
  private readonly _diamondItems = new ItemIndex(({ color1, level }) =>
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

  /** Puts an item into a place, where nothing else stays. Nothing for an id that ItemData doesn't know. */
  addBagItem(idx: number, id: number, num: number, extra?: string, fromId = 0): Item | undefined {
    const item = Item.getItemObject(idx, id, num, extra, fromId);
    if (!item) return undefined;
    this.delBagItem(idx);
    this._items.set(idx, item);
    for (const index of this.indexes) index.add(item);
    return item;
  }

  /** Empties a place, and gives what lay there. */
  delBagItem(idx: number): Item | undefined {
    const item = this._items.get(idx);
    if (!item) return undefined;
    this._items.delete(idx);
    for (const index of this.indexes) index.delete(item);
    return item;
  }

  protected clear(): void {
    this._items.clear();
    for (const index of this.indexes) index.clear();
  }

  // Lists are fresh, so that callers may sort and cut them.

  getItemByIdx(idx: number): Item | undefined {
    return this._items.get(idx);
  }

  /**
   * Whether the item's place still holds it. Places are used again: whatever remembers one, such as a question
   * to the player, asks this before it acts.
   */
  holds(item: Item): boolean {
    const held = this._items.get(item.idx);
    return (
      held === item || (held?.id === item.id && JSON.stringify(held.extra) === JSON.stringify(item.extra))
    );
  }

  getItemsByItemId(id: number): Item[] {
    return this._itemIds.get(id);
  }

  getItemsByType(type: number): Item[] {
    return this._itemTypes.get(type);
  }

  getItemsBySubType(subType: number): Item[] {
    return this._itemSubTypes.get(subType);
  }

  getItemNumByItemId(id: number): number {
    return this._itemIds.get(id).reduce((sum, { num }) => sum + num, 0);
  }

  getCurUsedCapability(page: number): number {
    return this._itemPageTypes.count(page);
  }

  getAllItemsByPage(page: number, sorted = false): Item[] {
    const items = this._itemPageTypes.get(page);
    return sorted ? sortPage(items) : items;
  }

  /** Without those that the bag doesn't show. */
  getDisplayItemsByPage(page: number, sorted = false): Item[] {
    const items = this._itemPageTypes.get(page).filter(item => item.displayInBag);
    return sorted ? sortPage(items) : items;
  }

  /** What can be worn first, and the strongest of it. */
  getEquipsByEquipPart(part: number): Item[] {
    return ranked(this._equipParts.get(part), item => [
      item.canUse ? 0 : 1,
      -item.ability,
      -item.equipLevel,
      item.id,
    ]);
  }

  getItemByEquipPart(part: number): Item[] {
    return ranked(this._equipParts.get(part), item => [-item.equipLv]);
  }

  /** Diamonds of these colours and levels; −1 stands for any. */
  getItemsByQualityAndLevel(colors: Several, levels: Several): Item[] {
    return this._diamondItems.sorted
      .filter(([{ color1, level }]) => allows(colors, color1) && allows(levels, level))
      .flat();
  }

  getUpStarEquip(slotId: number, subTypes: readonly number[], maxLevel: number, maxQuality = 6): Equip[] {
    return subTypes
      .flatMap(subType => this._itemSubTypes.get(subType))
      .filter(item => item instanceof Equip)
      .filter(
        equip => equip.slotId === slotId && equip.equipLevel <= maxLevel && equip.quality <= maxQuality,
      );
  }

  getUselessEquips(): Equip[] {
    return uselessEquips(this._itemTypes.get(EQUIP_TYPE));
  }

  getUselessGoldEquips(): Equip[] {
    return uselessGoldEquips(this._itemSubTypes.get(GOLDEN));
  }

  /** Whether an item of the page that the player is reminded of can be used now. */
  checkHasCanUseItem(page: number): boolean {
    return this._useItems.get(page).some(item => item.checkItemCanUse());
  }

  /** Those that end by themselves. */
  protected get mortals(): Item[] {
    return this._expireTimes.get(0);
  }

  protected get hasMortals(): boolean {
    return this._expireTimes.count(0) > 0;
  }
}

/** What can be used now first. */
function sortPage(items: Item[]): Item[] {
  return ranked(items, item => [item.itemCanUse ? 0 : 1, item.subType, -item.quality, item.id, item.idx]);
}
