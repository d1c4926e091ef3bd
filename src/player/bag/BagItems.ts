import { INGOT } from '#data/CurrencyConstD';
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import { BAG_BUTTON, ItemFromID_D } from '#data/ItemFromID_D';
import { BagTab, EquipKind, ItemType } from '#data/itemKinds';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import { pauseTaps } from '#platform/core/remote/answers';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { payAgreed } from '#ui/common/pay';
import { RedManager } from '#ui/red/RedManager';
import { RedPrompt } from '#ui/red/RedPrompt';
import type { bagCalls } from '../calls';
import { NewFunction } from '../functions/NewFunction';
import { Equip, Item } from '../items';
import { PlayerCom, type RedCheck } from '../PlayerCom';
import { BagContent, hasExpired } from './BagContent';
import { canUseNow, needsRoom } from './canUseNow';
import { Gains, onItemArrived } from './gains';
import { ranked, strongestFirst, usableFirst } from './ranked';
import { reserveOf, warnOfFull } from './reserve';
import { uselessEquips, uselessGoldEquips } from './useless';

/** Sub-type of items that are used as soon as they arrive. */
const INSTANT = 53;

/** Code of the red point for items that the player can use. */
const RED_USABLE = 11604;
/** Code of the red point for dismantling equipment. */
export const RED_RESOLVE = 11602;
/** Seconds between two checks for expired items. */
const EXPIRY_INTERVAL = 60;

/** Returns whether the effect can't be undone. The player has to confirm such effects. */
const isFinal = (effect: number) => effect >= 14 && effect <= 16;

type Loaded = Pick<Struct<'ItemInfo'>, 'idx' | 'id' | 'num' | 'extra'>;
type Change = Struct<'ItemChange'>;

/**
 * Returns whether a place in a bag contains an item after a change. Otherwise, the place is empty. `type` is a field of
 * the change.
 */
export const isFilled = ({ type }: { readonly type: number }): boolean => type === 1 || type === 2;

type Several = number | readonly number[];
const allows = (wanted: Several, value: number) => {
  const values: readonly number[] = typeof wanted === 'number' ? [wanted] : wanted;
  return values.includes(value) || values.includes(-1);
};

/**
 * The player's bag, which the server stores. Requests don't change its items directly. The server answers by calling
 * `onItemChange` with the changed places of the bag.
 */
export class BagItems extends PlayerCom implements Handles<typeof bagCalls> {
  static in: BagItems | undefined;
  /** Number of bag slots added by each purchase. */
  static readonly BUY_BAG_COUNT = 5;

  buyTimes = 0;
  maxBuyTimes = 0;

  private readonly content = new BagContent();

  /** Number of slots on each page of the bag. Empty between `onLoadItems` and `onItemCapacity`. */
  private readonly _itemCapacitys = new Map<number, number>();
  private cleanTimeId = 0;
  protected override readonly redChecks: readonly RedCheck[] = [
    [RED_USABLE, () => this.checkHasCanUseItem(BagTab.GOODS)],
    [RED_RESOLVE, () => use('ResolveCon')?.checkCanResolve() ?? false],
  ];

  override onCreate(): void {
    super.onCreate();
    this.maxBuyTimes = Data.getData('BuyBag').length;
  }

  override onDestroy(): void {
    this.clear();
    super.onDestroy();
  }

  override triggerRedTip(): void {
    if (NewFunction.isOpen(Feature.BAG)) super.triggerRedTip();
  }

  // Changing the content of the bag

  onLoadItems(_first: number, items: readonly Loaded[], _last?: number): void {
    this.clear();
    for (const { idx, id, num, extra } of items) this.addBagItem(idx, id, num, extra);
    this.triggerRedTip();
    use('ResolveCon')?.checkAutoResolve();
  }

  onItemChange(changes: readonly Change[]): void {
    const changed = new Set<number>();
    const flying = new Set<number>();
    const gains = new Gains();
    for (const change of changes) {
      const { idx, id, num, extra, fromId, mod } = change;
      const removed = this.delBagItem(idx);
      const added = isFilled(change) ? this.addBagItem(idx, id, num, extra, fromId) : undefined;
      if (added) {
        onItemArrived(added, change);
        if (mod > 0 && ItemFromID_D.isShowAlert(fromId)) gains.add(added, mod);
        if (mod > 0 && ItemFromID_D.isFlyDropItem(fromId)) flying.add(id);
      }
      for (const item of [removed, added]) {
        if (!item) continue;
        changed.add(item.id);
        RedManager.onItemSubtypeChange(item.subType);
        RedManager.onItemIdChange(item.id);
      }
    }
    const offers = classes.find('EquipWearPromptMgr');
    if (offers?.goodsMap.size) offers.in?.updateGoodsList();
    gains.showAlerts();

    const itemIds = [...changed];
    RedPrompt.instance.onItemChange(itemIds);
    this.triggerRedTip();
    App.dispatch(Events.itemsChanged, { itemIds });
    for (const id of itemIds) App.dispatch(`${Events.itemsChanged}_${id}`, id);
    if (flying.size) App.dispatch(Events.itemsFly, { itemIds: [...flying], toUI: BAG_BUTTON });
    use('ResolveCon')?.checkAutoResolve();
  }

  onItemCapacity(buyTimes: number, capacities: readonly { listType: number; count: number }[]): void {
    const isFirst = !this._itemCapacitys.size;
    this.buyTimes = buyTimes;
    for (const { listType, count } of capacities) this._itemCapacitys.set(listType, count);
    App.dispatch(Events.bagRoomKnown);
    this.checkAllCapability();
    if (!isFirst) return;
    // Uses items that need free bag slots. They couldn't be used before the capacity was known.
    for (const item of this.getItemsBySubType(INSTANT)) {
      if (needsRoom(item.useEffect)) this.useItemIndex(item.idx, item.num);
    }
    use('ResolveCon')?.checkAutoResolve();
  }

  onBuyItemGrids(ret: number, listType: number, buyTimes: number, count: number): void {
    if (ret) {
      Prompt.msgId(ret);
    } else {
      this.buyTimes = buyTimes;
      this._itemCapacitys.set(listType, count);
      this.triggerRedTip();
    }
    App.dispatch(Events.bagRoomBought, { result: ret });
  }

  /**
   * Puts an item into a place in the bag. Replaces the item that was there. Uses the new item immediately if its
   * sub-type is `INSTANT`. Returns undefined for an unknown item ID.
   */
  addBagItem(idx: number, id: number, num: number, extra?: string, fromId = 0): Item | undefined {
    const item = Item.getItemObject(idx, id, num, extra, fromId);
    if (!item) return undefined;
    this.content.put(item);
    if (this.#hasExpiringItems) this.cleanTimeId ||= this.addLoopTimer(EXPIRY_INTERVAL, this.#removeExpired);
    if (item.subType === INSTANT && (this._itemCapacitys.size || !needsRoom(item.useEffect))) {
      this.useItemIndex(idx, num);
    }
    return item;
  }

  /** Removes the item from a place in the bag and returns it. */
  delBagItem(idx: number): Item | undefined {
    return this.content.take(idx);
  }

  private clear(): void {
    this.content.clear();
    this._itemCapacitys.clear();
  }

  get #hasExpiringItems(): boolean {
    return this.content._expireTimes.count(0) > 0;
  }

  /** Asks the server to remove expired items. Returns false if the bag contains no more items that can expire. */
  #removeExpired(): boolean {
    const now = DateUtils.serverNow / 1000;
    for (const item of this.content._expireTimes.get(0)) {
      if (!hasExpired(item, now)) continue;
      if (item.disappearDropId) this.disappearIndex(item.idx);
      else this.dropItemIndex(item.idx);
    }
    if (!this.#hasExpiringItems) this.cleanTimeId = 0;
    return this.#hasExpiringItems;
  }

  // Reading the content of the bag. The returned lists are new, so callers can change them.

  getItemByIdx(idx: number): Item | undefined {
    return this.content.at(idx);
  }

  /**
   * Returns whether the bag still contains the item in the same place. Another item may have replaced it, for
   * example while a dialog was open.
   */
  holds(item: Item): boolean {
    const held = this.content.at(item.idx);
    return (
      held === item || (held?.id === item.id && JSON.stringify(held.extra) === JSON.stringify(item.extra))
    );
  }

  getItemsByItemId(id: number): Item[] {
    return this.content._itemIds.get(id);
  }

  getItemsByType(type: number): Item[] {
    return this.content._itemTypes.get(type);
  }

  getItemsBySubType(subType: number): Item[] {
    return this.content._itemSubTypes.get(subType);
  }

  getItemNumByItemId(id: number): number {
    return this.getItemsByItemId(id).reduce((sum, { num }) => sum + num, 0);
  }

  getAllItemsByPage(page: number, sorted = false): Item[] {
    const items = this.content._itemPageTypes.get(page);
    return sorted ? usableFirst(items) : items;
  }

  /** Returns the items of a page that are visible in the bag. */
  getDisplayItemsByPage(page: number, sorted = false): Item[] {
    const items = this.getAllItemsByPage(page).filter(item => item.displayInBag);
    return sorted ? usableFirst(items) : items;
  }

  /**
   * Returns the equipment for a body part: first the wearable items, then the others. Both groups are sorted
   * by strength.
   */
  getEquipsByEquipPart(part: number): Item[] {
    return strongestFirst(this.content._equipParts.get(part));
  }

  getItemByEquipPart(part: number): Item[] {
    return ranked(this.content._equipParts.get(part), item => [-item.equipLv]);
  }

  /** Returns the diamonds with these colours and levels. -1 means any colour or level. */
  getItemsByQualityAndLevel(colors: Several, levels: Several): Item[] {
    return this.content._diamondItems.sorted
      .filter(([{ color1, level }]) => allows(colors, color1) && allows(levels, level))
      .flat();
  }

  /** Unused in this project, but kept for extensions. */
  getUpStarEquip(slotId: number, subTypes: readonly number[], maxLevel: number, maxQuality = 6): Equip[] {
    return subTypes
      .flatMap(subType => this.getItemsBySubType(subType))
      .filter(item => item instanceof Equip)
      .filter(
        equip => equip.slotId === slotId && equip.equipLevel <= maxLevel && equip.quality <= maxQuality,
      );
  }

  getUselessEquips(): Equip[] {
    return uselessEquips(this.getItemsByType(ItemType.EQUIPMENT));
  }

  getUselessGoldEquips(): Equip[] {
    return uselessGoldEquips(this.getItemsBySubType(EquipKind.GOLDEN));
  }

  /** Returns whether the page contains an item that the player should be reminded to use. */
  checkHasCanUseItem(page: number): boolean {
    return this.content._useItems.get(page).some(item => item.checkItemCanUse());
  }

  // Capacity of the bag

  getBagCapability(page: number): number {
    return this._itemCapacitys.get(page) ?? 0;
  }

  getCurUsedCapability(page: number): number {
    return this.content._itemPageTypes.count(page);
  }

  getRemainCapability(page: number): number {
    return this.getBagCapability(page) - this.getCurUsedCapability(page);
  }

  /**
   * Returns whether the pages have free space for new items. With `hint`, shows a warning if a page is full.
   */
  checkAllCapability(hint = true, pages: readonly number[] = [BagTab.EQUIPMENT]): boolean {
    const full = (pages.length ? pages : [BagTab.EQUIPMENT]).find(
      page => this.getRemainCapability(page) <= reserveOf(page),
    );
    if (full !== undefined && hint) this.hintBagCapability(full);
    return full === undefined;
  }

  hintBagCapability(page: number): void {
    // The warning can stay open after the connection was lost. Then its button must not open a window.
    warnOfFull(page, () => BagItems.in === this);
  }

  /** Returns the number of purchases that are still possible, up to `times`, and their total price. */
  getGridPrice(times: number): { times: number; price: number } {
    const total = { times: 0, price: 0 };
    const last = Math.min(this.buyTimes + times, this.maxBuyTimes);
    for (let time = this.buyTimes + 1; time <= last; time++) {
      const row = Data.getItem('BuyBag', time);
      if (!row) continue;
      total.times++;
      total.price += row.price || 0;
    }
    return total;
  }

  buyItemGrids(page: number, times: number, hint = true): boolean {
    if (page !== BagTab.EQUIPMENT) {
      if (hint) Prompt.msgId('bag_buy_slot_type_error');
      return false;
    }
    const next = this.getGridPrice(times);
    if (!this.owner.checkCurrencyEnough(INGOT, next.price)) {
      Prompt.msgId('bag_igort_no_enough');
      return false;
    }
    payAgreed(this, { moneyType: INGOT, num: next.price }, () =>
      this.owner.hall.buyItemGrids(page, next.times),
    );
    return true;
  }

  // Using items

  /**
   * Uses items from any place in the bag. Returns whether the request was sent, or the player was asked to
   * confirm it.
   */
  useItem(id: number, num: number): boolean {
    const { hall } = this.owner;
    return this.#useHeld(
      id,
      num,
      () => this.getItemNumByItemId(id),
      () => hall.useItem(id, num),
    );
  }

  /** Uses items from a single place in the bag. `choice` is the selected content of a box. */
  useItemIndex(idx: number, num: number, choice = 0): boolean {
    const item = this.getItemByIdx(idx);
    if (!item) return false;
    const { hall } = this.owner;
    return this.#useHeld(
      item.id,
      num,
      () => (this.holds(item) ? this.getItemByIdx(idx)!.num : 0),
      () => {
        // After the last item, a second tap could use what takes this place next, for example the prize from a box.
        if (this.getItemByIdx(idx)?.num === num) pauseTaps();
        hall.useItemIndex(idx, num, choice);
      },
    );
  }

  #useHeld(id: number, num: number, held: () => number, send: () => void): boolean {
    const row = Data.getItem('ItemData', id);
    if (!row || !(num > 0) || (num > 1 && !row.isBatch)) return false;
    const isPossible = () => {
      if (held() >= num) return this.checkUseCondition(id);
      Prompt.msgId('sys_no_item');
      return false;
    };
    if (!isPossible()) return false;
    if (isFinal(row.useEffect ?? 0)) {
      // Checks the conditions again, because the bag can change before the player answers.
      Prompt.confirm(row.desc ?? '', '', '', () => {
        if (BagItems.in === this && isPossible()) send();
      });
    } else {
      send();
    }
    return true;
  }

  /** Returns whether an item can be used now. With `hint`, shows the reason if it can't. */
  checkUseCondition(id: number, hint = true): boolean {
    return canUseNow(id, hint);
  }

  // Requests that are sent without checking conditions

  dropItemIndex(idx: number): void {
    this.owner.hall.dropItemIndex(idx);
  }

  disappearIndex(idx: number): void {
    this.owner.hall.disappearIndex(idx);
  }

  // The methods below are unused in this project, but kept for extensions.

  disappearList(idxs: readonly number[]): void {
    this.owner.hall.disappearList(idxs);
  }

  arrangeItems(page: number): void {
    this.owner.hall.arrangeItems(page);
  }

  switchItem(idx: number, toIdx: number): void {
    this.owner.hall.switchItem(idx, toIdx);
  }

  splitItem(idx: number, num: number, toIdx: number): void {
    this.owner.hall.splitItem(idx, num, toIdx);
  }

  delItem(id: number, num: number): void {
    this.owner.hall.delItem(id, num);
  }

  delItemIndex(idx: number, num: number): void {
    this.owner.hall.delItemIndex(idx, num);
  }
}

classes.register('com.BagItems', BagItems);
