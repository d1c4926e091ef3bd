import { INGOT } from '#data/CurrencyConstD';
import { Data } from '#data/Data';
import { ItemFromID_D } from '#data/ItemFromID_D';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { payAgreed } from '#ui/common/pay';
import type { bagCalls } from '../calls';
import { Equip, Item } from '../items';
import { PlayerCom, type RedCheck } from '../PlayerCom';
import { BagContent, isOver } from './BagContent';
import { canUseNow, needsRoom } from './canUseNow';
import { Gains, welcome } from './gains';
import { ranked, strongestFirst, usableFirst } from './ranked';
import { reserveOf, warnOfFull } from './reserve';
import { uselessEquips, uselessGoldEquips } from './useless';

/** Pages. */
const GOODS = 1;
const EQUIPMENT = 2;

const EQUIP_TYPE = 3;
/** Sub-types: golden equipment; what is used the moment it comes. */
const GOLDEN = 4;
const INSTANT = 53;

const BAG_FUNCTION = 50010;
const RED_USABLE = 11604;
const RED_RESOLVE = 11602;
/** The button to which gains fly. */
const BAG_BUTTON = 'BB-BBAN';
const EXPIRY_SECONDS = 60;

/** It can't be undone, so the player is asked first. */
const isFinal = (effect: number) => effect >= 14 && effect <= 16;

type Loaded = Pick<Struct<'ItemInfo'>, 'idx' | 'id' | 'num' | 'extra'>;
type Change = Struct<'ItemChange'>;

type Several = number | readonly number[];
const allows = (wanted: Several, value: number) =>
  [wanted].flat().some(each => each === value || each === -1);

/**
 * The bag. The server owns it: requests go out, nobody waits for them, and what becomes of them comes back as
 * changes of places.
 */
export class BagItems extends PlayerCom implements Handles<typeof bagCalls> {
  static in: BagItems | undefined;
  /** Grids that one purchase adds. */
  static readonly BUY_BAG_COUNT = 5;

  buyTimes = 0;
  maxBuyTimes = 0;

  private readonly content = new BagContent();

  /** Grids of each page. Unknown from a full load on, until they are told again. */
  private readonly _itemCapacitys = new Map<number, number>();
  private cleanTimeId = 0;
  protected override readonly redChecks: readonly RedCheck[] = [
    [RED_USABLE, () => this.checkHasCanUseItem(GOODS)],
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
    if (use('NewFunction')?.isOpen(BAG_FUNCTION)) super.triggerRedTip();
  }

  /** Equipment is only resolved by itself in a bag that is known to be full. */
  checkAutoResolve(): void {
    if (this.getBagCapability(EQUIPMENT)) use('ResolveCon')?.checkAutoResolve();
  }

  // What the server tells

  onLoadItems(_first: number, items: readonly Loaded[], _last?: number): void {
    this.clear();
    for (const { idx, id, num, extra } of items) this.addBagItem(idx, id, num, extra);
    this.triggerRedTip();
  }

  onItemChange(changes: readonly Change[]): void {
    const changed = new Set<number>();
    const flying = new Set<number>();
    const gains = new Gains();
    for (const change of changes) {
      if (!change) continue;
      const { idx, type, id, num, extra, fromId, mod } = change;
      const removed = this.delBagItem(idx);
      const added = type === 1 || type === 2 ? this.addBagItem(idx, id, num, extra, fromId) : undefined;
      if (added) {
        welcome(added, change);
        if (mod > 0 && ItemFromID_D.isShowAlert(fromId)) gains.add(added, mod);
        if (mod > 0 && ItemFromID_D.isFlyDropItem(fromId)) flying.add(id);
      }
      for (const item of [removed, added]) {
        if (!item) continue;
        changed.add(item.id);
        use('RedManager')?.onItemSubtypeChange(item.subType);
        use('RedManager')?.onItemIdChange(item.id);
      }
    }
    const offers = classes.find('EquipWearPromptMgr');
    if (offers?.goodsMap.size) offers.in?.updateGoodsList();
    gains.tell();

    const itemIds = [...changed];
    use('RedPrompt')?.onItemChange(itemIds);
    this.triggerRedTip();
    App.dispatch(Events.itemsChanged, { itemIds });
    for (const id of itemIds) App.dispatch(`c75_${id}`, id);
    if (flying.size) App.dispatch(Events.itemsFly, { itemIds: [...flying], toUI: BAG_BUTTON });
    this.checkAutoResolve();
  }

  onItemCapacity(buyTimes: number, capacities: readonly { listType: number; count: number }[]): void {
    const isFirst = !this._itemCapacitys.size;
    this.buyTimes = buyTimes;
    for (const { listType, count } of capacities) this._itemCapacitys.set(Number(listType), count);
    App.dispatch(Events.bagRoomKnown);
    this.triggerRedTip();
    this.checkAllCapability();
    if (!isFirst) return;
    // What had to wait since the full load, when nobody knew how much room there is.
    for (const item of this.getItemsBySubType(INSTANT)) {
      if (needsRoom(item.useEffect)) this.useItemIndex(item.idx, item.num);
    }
    this.checkAutoResolve();
  }

  onBuyItemGrids(ret: number, listType: number, buyTimes: number, count: number): void {
    if (ret) {
      use('Prompt')?.msgId(ret);
    } else {
      this.buyTimes = buyTimes;
      this._itemCapacitys.set(listType, count);
      this.triggerRedTip();
    }
    App.dispatch(Events.bagRoomBought, { result: ret });
  }

  /** Puts an item into a place, where nothing else stays. Nothing for an id that ItemData doesn't know. */
  addBagItem(idx: number, id: number, num: number, extra?: string, fromId = 0): Item | undefined {
    const item = Item.getItemObject(idx, id, num, extra, fromId);
    if (!item) return undefined;
    this.content.put(item);
    if (this.hasMortals) this.cleanTimeId ||= this.addLoopTimer(EXPIRY_SECONDS, this.endMortals);
    if (item.subType === INSTANT && (this._itemCapacitys.size || !needsRoom(item.useEffect))) {
      this.useItemIndex(idx, num);
    }
    return item;
  }

  /** Empties a place, and gives what lay there. */
  delBagItem(idx: number): Item | undefined {
    return this.content.take(idx);
  }

  private clear(): void {
    this.content.clear();
    this._itemCapacitys.clear();
  }

  private get hasMortals(): boolean {
    return this.content._expireTimes.count(0) > 0;
  }

  /** Asks the server to take what has ended. False when nothing is left that ever will. */
  private endMortals(): boolean {
    const now = DateUtils.serverNow / 1000;
    for (const item of this.content._expireTimes.get(0)) {
      if (!isOver(item, now)) continue;
      if (item.disappearDropId) this.disappearIndex(item.idx);
      else this.dropItemIndex(item.idx);
    }
    if (!this.hasMortals) this.cleanTimeId = 0;
    return this.hasMortals;
  }

  // What lies in it. Lists are fresh, so that callers may sort and cut them.

  getItemByIdx(idx: number): Item | undefined {
    return this.content.at(idx);
  }

  /**
   * Whether the item's place still holds it. Places are used again: whatever remembers one, such as a question
   * to the player, asks this before it acts.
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

  /** Without those that the bag doesn't show. */
  getDisplayItemsByPage(page: number, sorted = false): Item[] {
    const items = this.getAllItemsByPage(page).filter(item => item.displayInBag);
    return sorted ? usableFirst(items) : items;
  }

  /** What can be worn first, and the strongest of it. */
  getEquipsByEquipPart(part: number): Item[] {
    return strongestFirst(this.content._equipParts.get(part));
  }

  getItemByEquipPart(part: number): Item[] {
    return ranked(this.content._equipParts.get(part), item => [-item.equipLv]);
  }

  /** Diamonds of these colours and levels; −1 stands for any. */
  getItemsByQualityAndLevel(colors: Several, levels: Several): Item[] {
    return this.content._diamondItems.sorted
      .filter(([{ color1, level }]) => allows(colors, color1) && allows(levels, level))
      .flat();
  }

  /** Not used by the client itself. */
  getUpStarEquip(slotId: number, subTypes: readonly number[], maxLevel: number, maxQuality = 6): Equip[] {
    return subTypes
      .flatMap(subType => this.getItemsBySubType(subType))
      .filter(item => item instanceof Equip)
      .filter(
        equip => equip.slotId === slotId && equip.equipLevel <= maxLevel && equip.quality <= maxQuality,
      );
  }

  getUselessEquips(): Equip[] {
    return uselessEquips(this.getItemsByType(EQUIP_TYPE));
  }

  getUselessGoldEquips(): Equip[] {
    return uselessGoldEquips(this.getItemsBySubType(GOLDEN));
  }

  /** Whether an item of the page that the player is reminded of can be used now. */
  checkHasCanUseItem(page: number): boolean {
    return this.content._useItems.get(page).some(item => item.checkItemCanUse());
  }

  // Room

  getBagCapability(page: number): number {
    return this._itemCapacitys.get(page) ?? 0;
  }

  getCurUsedCapability(page: number): number {
    return this.content._itemPageTypes.count(page);
  }

  getRemainCapability(page: number): number {
    return this.getBagCapability(page) - this.getCurUsedCapability(page);
  }

  /** Whether the pages have room for what a request may bring. */
  checkAllCapability(hint = true, pages: readonly number[] = [EQUIPMENT]): boolean {
    const full = (pages.length ? pages : [EQUIPMENT]).find(
      page => this.getRemainCapability(page) <= reserveOf(page),
    );
    if (full !== undefined && hint) this.hintBagCapability(full);
    return full === undefined;
  }

  hintBagCapability(page: number): void {
    // The warning may outlast the player, when the connection is lost.
    warnOfFull(page, () => BagItems.in === this);
  }

  /** How many of the next purchases there still are, and what they cost together. */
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
    if (page !== EQUIPMENT) {
      if (hint) use('Prompt')?.msgId('bag_buy_slot_type_error');
      return false;
    }
    const next = this.getGridPrice(times);
    if (!this.owner.checkCurrencyEnough(INGOT, next.price)) {
      use('Prompt')?.msgId('bag_igort_no_enough');
      return false;
    }
    payAgreed(this, { moneyType: INGOT, num: next.price }, () =>
      this.owner.hall.buyItemGrids(page, next.times),
    );
    return true;
  }

  // Use

  /** Uses so many of an item, wherever they lie. True once it is asked for, also while the player is asked. */
  useItem(id: number, num: number): boolean {
    const { hall } = this.owner;
    return this.useHeld(
      id,
      num,
      () => this.getItemNumByItemId(id),
      () => hall.useItem(id, num),
    );
  }

  /** The same for one place. `choice` is what was chosen of a box that offers several things. */
  useItemIndex(idx: number, num: number, choice = 0): boolean {
    const item = this.getItemByIdx(idx);
    if (!item) return false;
    const { hall } = this.owner;
    return this.useHeld(
      item.id,
      num,
      () => (this.holds(item) ? this.getItemByIdx(idx)!.num : 0),
      () => hall.useItemIndex(idx, num, choice),
    );
  }

  private useHeld(id: number, num: number, held: () => number, send: () => void): boolean {
    const row = Data.getItem('ItemData', id);
    if (!row || !(num > 0) || (num > 1 && !row.isBatch)) return false;
    const isPossible = () => {
      if (held() >= num) return this.checkUseCondition(id);
      use('Prompt')?.msgId('sys_no_item');
      return false;
    };
    if (!isPossible()) return false;
    if (isFinal(row.useEffect ?? 0)) {
      // Much can happen before the player answers.
      const answer = () => BagItems.in === this && isPossible() && send();
      use('Prompt')?.confirm(row.desc ?? '', '', '', answer);
    } else {
      send();
    }
    return true;
  }

  /** Whether an item can be used now, and with `hint` why it can't. */
  checkUseCondition(id: number, hint = true): boolean {
    return canUseNow(id, hint);
  }

  // Requests that go out as they are

  dropItemIndex(idx: number): void {
    this.owner.hall.dropItemIndex(idx);
  }

  disappearIndex(idx: number): void {
    this.owner.hall.disappearIndex(idx);
  }

  // No screen asks for these yet.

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
