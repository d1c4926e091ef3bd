import { ColorUtils } from '#data/ColorUtils';
import { INGOT } from '#data/CurrencyConstD';
import { Data } from '#data/Data';
import { ItemFromID_D } from '#data/ItemFromID_D';
import { Msg } from '#framework/messages/Msg';
import { App } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import type { Handles, Struct } from '#platform/core/remote/calls';
import type { RedCheck } from '#player/PlayerCom';
import * as Events from '../../framework/events';
import type { bagCalls } from '../calls';
import { Equip, Item } from '../items';
import { BagContent } from './BagContent';
import { offerActivation } from './offerActivation';

/** Pages. */
const GOODS = 1;
const EQUIPMENT = 2;

/** Sub-types: used the moment it comes; opened by an activity. */
const INSTANT = 53;
const ACTIVITY_BOX = 2;

const BAG_FUNCTION = 50010;
const RED_USABLE = 11604;
const RED_RESOLVE = 11602;
/** The button to which gains fly. */
const BAG_BUTTON = 'BB-BBAN';
const EXPIRY_SECONDS = 60;

/** How an item was gained. */
const IN_BATTLE = 1032;
const RISING_GAINS = [IN_BATTLE, 1140];

/** Effects of use that ask for something. */
const needsRoom = (effect: number) => effect === 2 || effect === 17;
const PROMOTE_EXP = 9;
/** Leads to the grade in `misc`, and none can be skipped. */
const PROMOTE_GRADE = 10;
/** It can't be undone, so the player is asked first. */
const isFinal = (effect: number) => effect >= 14 && effect <= 16;

const warningLimit = (page: number) => Data.getSystemParam('BAG_NUM_LIMIT_WARNING')?.[page] ?? 0;

type Loaded = Pick<Struct<'ItemInfo'>, 'idx' | 'id' | 'num' | 'extra'>;
type Change = Struct<'ItemChange'>;

/**
 * The bag. The server owns it: requests go out, nobody waits for them, and what becomes of them comes back as
 * changes of places.
 */
export class BagItems extends BagContent implements Handles<typeof bagCalls> {
  static in: BagItems | undefined;
  /** Grids that one purchase adds. */
  static readonly BUY_BAG_COUNT = 5;

  buyTimes = 0;
  maxBuyTimes = 0;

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
    const gains = new Map<number, Gain>();
    for (const change of changes) {
      if (!change) continue;
      const { idx, type, id, num, extra, fromId, mod } = change;
      const removed = this.delBagItem(idx);
      const added = type === 1 || type === 2 ? this.addBagItem(idx, id, num, extra, fromId) : undefined;
      if (added) {
        this.welcome(added, change);
        if (mod > 0 && ItemFromID_D.isShowAlert(fromId)) addGain(gains, added, mod);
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
    showGains(gains);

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

  /** What a new item sets off beside its place in the lists. */
  private welcome(item: Item, { extra, fromId, mod }: Change): void {
    if (mod > 0 && item.showItemEffect && ItemFromID_D.isPlayRareItemAnimation(fromId)) {
      use('AnimationCon')?.add_rareItem(Item.getItemObject(0, item.id, mod, extra)!);
    }
    const candidates = classes.find('EquipWearPromptMgr')?.goodsMap;
    const isWearable = item instanceof Equip && item.isNormalEquip && item.canUse && item.canWear(true);
    if (candidates && fromId === IN_BATTLE && isWearable) {
      if (item.selfIsBetter(candidates.get(item.slotId))) candidates.set(item.slotId, item);
    }
    if (mod > 0) offerActivation(item);
    if (item.subType === ACTIVITY_BOX) use('DynamicActivityCon')?.triggerRedTip();
  }

  override addBagItem(idx: number, id: number, num: number, extra?: string, fromId = 0): Item | undefined {
    const item = super.addBagItem(idx, id, num, extra, fromId);
    if (this.hasMortals) this.cleanTimeId ||= this.addLoopTimer(EXPIRY_SECONDS, this.endMortals);
    if (item?.subType === INSTANT && (this._itemCapacitys.size || !needsRoom(item.useEffect))) {
      this.useItemIndex(idx, num);
    }
    return item;
  }

  protected override clear(): void {
    super.clear();
    this._itemCapacitys.clear();
  }

  /** Asks the server to take what has ended. False when nothing is left that ever will. */
  private endMortals(): boolean {
    const now = DateUtils.serverNow / 1000;
    for (const item of this.mortals) {
      const { existSeconds, existTimeStamp, disappearDropId, extra, idx } = item;
      const isOver =
        (existSeconds > 0 && now > (extra?.gtime ?? now) + existSeconds) ||
        (disappearDropId > 0 && existTimeStamp > 0 && now > existTimeStamp);
      if (!isOver) continue;
      if (disappearDropId) this.disappearIndex(idx);
      else this.dropItemIndex(idx);
    }
    if (!this.hasMortals) this.cleanTimeId = 0;
    return this.hasMortals;
  }

  // Room

  getBagCapability(page: number): number {
    return this._itemCapacitys.get(page) ?? 0;
  }

  getRemainCapability(page: number): number {
    return this.getBagCapability(page) - this.getCurUsedCapability(page);
  }

  /** Whether the pages have room for what a request may bring. */
  checkAllCapability(hint = true, pages: readonly number[] = [EQUIPMENT]): boolean {
    const full = (pages.length ? pages : [EQUIPMENT]).find(
      page => this.getRemainCapability(page) <= warningLimit(page),
    );
    if (full !== undefined && hint) this.hintBagCapability(full);
    return full === undefined;
  }

  hintBagCapability(page: number): void {
    const title = Msg.getContent('common_alert_title_tishi');
    const opens = (view: string, params?: number) => () => {
      // The warning may outlast the player, when the connection is lost.
      if (BagItems.in === this) use('UI')?.openUI(view, params);
    };
    if (page === EQUIPMENT) {
      const text = Msg.getPHE('bag_equip_capability_unenough', warningLimit(page));
      use('Prompt')?.alert(text, title, Msg.getContent('bag_go_resolve'), opens('ResolveView'), this, true);
    } else if (page === GOODS) {
      const text = Msg.getPHE('bag_item_capability_unenough', warningLimit(page));
      use('Prompt')?.confirm(text, title, Msg.getContent('bag_open_item_bag'), opens('BagView', 1));
    }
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
    this.owner.hall.buyItemGrids(page, next.times);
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
    const row = Data.getItem('ItemData', id);
    if (!row) return false;
    const { useEffect = 0, misc = [] } = row;
    if (needsRoom(useEffect)) return this.checkAllCapability(hint);
    if (useEffect !== PROMOTE_EXP && useEffect !== PROMOTE_GRADE) return true;

    const system = use('PromoteCon')?.getSysInfoById(misc[0]);
    if (!system || !use('NewFunction')?.isOpen(system.funcId, hint)) return false;
    const { level, isFullLevel } = system.levelModuleInfo;
    if (useEffect === PROMOTE_GRADE) {
      const needed = misc[1] - 1;
      if (isFullLevel && hint) use('Prompt')?.msgId('common_grade_max_2', system.name);
      else if (level < needed && hint) use('Prompt')?.msgId('promote_grade_needed', system.name, needed);
      return !isFullLevel && level >= needed;
    }
    if (level !== misc[2] && hint) {
      const name = ColorUtils.getTextByQuality(row.name, row.color);
      const grade = Msg.getPHE('common_grade_desc_2', misc[2]);
      use('Prompt')?.msgId('promote_temp_exp_item_use', name, system.name, grade);
    }
    return level === misc[2];
  }

  // Requests that go out as they are

  dropItemIndex(idx: number): void {
    this.owner.hall.dropItemIndex(idx);
  }

  disappearIndex(idx: number): void {
    this.owner.hall.disappearIndex(idx);
  }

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

/** What the player is told of an item that he gains. */
interface Gain {
  readonly itemColorName: string;
  readonly color: number | undefined;
  readonly fromId: number;
  num: number;
}

function addGain(gains: Map<number, Gain>, item: Item, num: number): void {
  const { id, itemTipsColorName, color, fromId } = item;
  const gain = gains.get(id) ?? { itemColorName: itemTipsColorName, num: 0, color, fromId };
  gain.num += num;
  gains.set(id, gain);
}

function showGains(gains: ReadonlyMap<number, Gain>): void {
  const alerts = use('SystemAlertManager');
  for (const [, gain] of [...gains].sort(([a], [b]) => a - b)) {
    if (RISING_GAINS.includes(gain.fromId)) alerts?.showGainAlert(gain);
    else alerts?.showGainItemAlert(gain);
  }
}

classes.register('com.BagItems', BagItems);
