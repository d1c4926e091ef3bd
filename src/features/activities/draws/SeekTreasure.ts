import { Claim } from '#data/Claims';
import { CronTriggerUtils } from '#data/CronTriggerUtils';
import { CronUtils } from '#data/CronUtils';
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import { ItemUtils } from '#data/ItemUtils';
import { Item, type ItemLike } from '#data/items';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import { Functor } from '#platform/core/Functor';
import { afterRequests } from '#platform/core/remote/answers';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { BagItems, isFilled } from '#player/bag/BagItems';
import { hasRoom } from '#player/bag/hasRoom';
import { NewFunction } from '#player/functions/NewFunction';
import type { Item as HeldItem } from '#player/items/Item';
import { PlayerCom, type RedCheck } from '#player/PlayerCom';
import { pay } from '#ui/common/pay';
import { UI } from '#ui/UI';
import { RankTargetRewardInfo, SCORE_RED } from '../ranks/pointRewards';
import type { drawCalls } from './calls';
import { DRAWS, DrawInfo, FIFTY_DRAWS } from './DrawInfo';
import type { RecruitCycleData } from './tables';

/** ID that the server receives as `fromId` when the player buys missing items for a draw. */
const FROM_DRAWS = 1501;
export const DRAW_RED = 13_601;
export const BAG_RED = 13_602;
// Values of `type` in `HeroRecruitData`.
const TALISMANS = 1;
const ALTAR = 2;

/** ID of the pool that opens a window with an offer after the player's first draws. */
export const FIRST_POOL = 1;
/** ID of the activity group whose first activity is the ranking by the recruiting score. */
export const RECRUIT_RANKING = 3000;
/** Number of places on a page of an altar's storage. */
const PAGE_SIZE = 30;

/** Types of altars, by the companions or equipment that the player can draw. */
export const AltarType = { EQUIPMENT: 1, PET: 2, SOLDIER: 3, PERI: 4 } as const;
/** Properties of the player with the IDs of the altars. */
const ALTARS = ['altarEquipId', 'altarPetId', 'altarSoldierId', 'altarPeriId'] as const;

/**
 * Texts by type of pool. `alert` is the ID of the message about missing items. `action` is the ID of the message that
 * asks the player to pay. `key` is the name under which the player's "Don't ask again" is stored.
 */
const TEXTS: Readonly<
  Record<number, { readonly alert: string; readonly action: string; readonly key: string }>
> = {
  [TALISMANS]: {
    alert: 'treasure_hunting_item_not_enough',
    action: 'treasure_hunting_action',
    key: 'drawCard_talisman',
  },
  [ALTAR]: { alert: 'common_item_un_enough', action: 'treasure_hunting_altar_action', key: 'drawCard_altar' },
};

type Altar = Readonly<RecruitCycleData>;
type Bag = Map<number, HeldItem>;

/** Returns the index of the first schedule that is open now, or −1 if none is open. */
const openIndex = (cycles: readonly number[] = []): number =>
  cycles.findIndex(id => CronUtils.instance.getDefaultStartTime(id) > 0);
const cyclesOf = ({ timesCycleIdArr = [], discountCycleIdArr = [] }: Altar) => [
  ...timesCycleIdArr,
  ...discountCycleIdArr,
];

/** Price of a draw. The draw only takes money if the pool has a price in money and the player has too few items. */
interface DrawCost {
  readonly itemId: number;
  readonly itemNum: number;
  /** Type of the money; 0 if the draw takes items. */
  readonly moneyType: number;
  readonly moneyNum: number;
  /** Factor by which the price is multiplied: 0.8 is a discount of 20 percent. */
  readonly factor: number;
}

/** Lets the player draw prizes from pools. There is a pool for talismans, and one for each of the player's altars. */
export class SeekTreasure extends PlayerCom implements Handles<typeof drawCalls> {
  static in: SeekTreasure | undefined;

  /** The player's altars by pool ID. */
  readonly altars = new Map<number, Altar>();
  /** The player's altars by type. */
  readonly altarTypes = new Map<number, Altar>();
  /** Number of altars that use a schedule, by schedule ID. The schedules are for discounts and raised draw limits. */
  readonly registerCycleIdMap = new Map<number, number>();
  /** Whether the player has skipped the animation of the current draw. */
  isTempSkip = false;
  /** Whether an offer opens when the player closes the result window. True after the first draws from `FIRST_POOL`. */
  isFirstEquip = false;
  rankTargetRewardInfoArr: readonly RankTargetRewardInfo[] = [];
  #pools: ReadonlyMap<number, DrawInfo> = new Map();
  readonly #bags = new Map<number, Bag>();
  #isSkipEffect = false;
  /** True until the server has answered the last draw. */
  #isDrawing = false;
  protected override readonly redChecks: readonly RedCheck[] = [
    [DRAW_RED, this.checkAltarRed],
    [BAG_RED, this.checkAltarBagRed],
    [SCORE_RED, this.checkTargetRewardCanGet],
  ];

  override onCreate(): void {
    super.onCreate();
    this.#pools = new Map(Data.getData('HeroRecruitData').map(row => [row.id, new DrawInfo().setCfg(row)]));
    this.rankTargetRewardInfoArr = Data.getData('RecruitRewardData')
      .map(row => new RankTargetRewardInfo(row))
      .sort((a, b) => a.sortNum - b.sortNum);
    for (const target of this.rankTargetRewardInfoArr) target.set_curVal(this.owner.recruitScore ?? 0);
    for (const name of ALTARS) this.onAltarIdChange(this.owner[name], 0, false);
  }

  override onDestroy(): void {
    for (const id of this.registerCycleIdMap.keys()) this.#unfollow(id);
    this.registerCycleIdMap.clear();
    this.altars.clear();
    this.altarTypes.clear();
    super.onDestroy();
  }

  get isSkipEffect(): boolean {
    return this.#isSkipEffect;
  }
  set isSkipEffect(value: boolean) {
    if (value === this.#isSkipEffect) return;
    this.#isSkipEffect = value;
    App.dispatch(Events.drawEffectsChanged);
  }

  getInfoById(drawId: number): DrawInfo | undefined {
    return this.#pools.get(drawId);
  }
  getAltarType(drawId: number): number {
    return this.altars.get(drawId)?.type ?? 0;
  }
  getAltarId(altarType: number): number {
    return this.altarTypes.get(altarType)?.recruitId ?? 0;
  }

  /**
   * Replaces an altar. Follows the schedules of the new altar instead of those of the old one. `raisesEvent` is false
   * at the login.
   */
  onAltarIdChange(now: number, old: number, raisesEvent: boolean): void {
    const row = now ? Data.getItem('RecruitCycleData', now) : undefined;
    const previous = old ? Data.getItem('RecruitCycleData', old) : undefined;
    if (previous) this.#release(previous);
    if (row) this.#hold(row);
    this.UpStateChange();
    this.triggerRedTip();
    if (!raisesEvent) return;
    const { type = 0 } = row ?? previous ?? {};
    App.dispatch(Events.altarChanged, { type, recruitId: row?.recruitId ?? 0, now, old });
  }
  #hold(altar: Altar): void {
    this.altars.set(altar.recruitId, altar);
    this.altarTypes.set(altar.type, altar);
    for (const id of cyclesOf(altar)) {
      const count = this.registerCycleIdMap.get(id) ?? 0;
      this.registerCycleIdMap.set(id, count + 1);
      if (!count) CronTriggerUtils.registerTriggerCycle(id, this.UpStateChange, this.UpStateChange, this);
    }
  }
  #release(altar: Altar): void {
    if (this.altars.get(altar.recruitId)?.id === altar.id) this.altars.delete(altar.recruitId);
    if (this.altarTypes.get(altar.type)?.id === altar.id) this.altarTypes.delete(altar.type);
    for (const id of cyclesOf(altar)) {
      const count = (this.registerCycleIdMap.get(id) ?? 0) - 1;
      if (count > 0) this.registerCycleIdMap.set(id, count);
      else if (this.registerCycleIdMap.delete(id)) this.#unfollow(id);
    }
  }
  #unfollow(id: number): void {
    CronTriggerUtils.removeTriggerCycle(id, this.UpStateChange, this.UpStateChange, this);
  }
  UpStateChange(): void {
    App.dispatch(Events.drawButtonsChanged);
  }

  /**
   * Returns the daily draw limit of the altar's open schedule; 0 for no limit. Returns undefined if no schedule is
   * open: the pool's own limit applies then.
   */
  timesNow(drawId: number): number | undefined {
    const { timesCycleIdArr, timesArr } = this.altars.get(drawId) ?? {};
    const index = openIndex(timesCycleIdArr);
    return index < 0 ? undefined : (timesArr?.[index] ?? 0);
  }
  /** Returns the time in seconds when the altar's discount or raised draw limit ends; 0 if neither is active. */
  boostEnd(drawId: number): number {
    const altar = this.altars.get(drawId);
    const ends = (altar ? cyclesOf(altar) : []).map(id => {
      const start = CronUtils.instance.getDefaultStartTime(id);
      return start > 0 ? start / 1000 + (Data.getItem('CycleData', id)?.duration ?? 0) : 0;
    });
    return Math.max(0, ...ends);
  }

  /** Tells whether the daily limit allows `draws` further draws. */
  hasTimes(pool: DrawInfo, draws = 1): boolean {
    const limit = this.timesNow(pool.drawId) ?? pool.limitNum;
    return !(limit > 0) || limit - pool.dayDrawNum >= draws;
  }

  costOf(pool: DrawInfo, kind: number): DrawCost {
    const { normalCostItem: itemId, normalCostType } = pool;
    const itemNum = pool.itemCost(kind);
    const takesItems = !normalCostType || (!!itemId && ownCount(itemId) >= itemNum);
    const { discountCycleIdArr, discoutArr } = this.altars.get(pool.drawId) ?? {};
    return {
      itemId,
      itemNum,
      moneyNum: pool.moneyCost(kind),
      moneyType: takesItems ? 0 : normalCostType,
      factor: discoutArr?.[openIndex(discountCycleIdArr)] || 1,
    };
  }

  // Requests

  /**
   * Draws prizes from a pool. `kind` is a key of `DRAWS`. With `isCoin`, the player also pays for missing items.
   * `showsMaterial` and `showsMessages` are only passed by extensions.
   */
  drawCard(drawId: number, kind: number, isCoin = false, showsMaterial = true, showsMessages = true): void {
    // An unanswered draw may use up the items, so that this one would cost ingots.
    if (this.#isDrawing) return;
    const pool = this.#isOpen(showsMessages) ? this.getInfoById(drawId) : undefined;
    if (!pool || !kind || !isPoolOpen(pool, showsMessages)) return;
    const draws = DRAWS[kind] ?? 0;
    if (!this.hasTimes(pool, draws)) {
      if (showsMessages) Prompt.msgId('treasure_hunting_today_times_not_enough');
      return;
    }
    const draw = (mayBuy: boolean) => {
      this.#isDrawing = true;
      this.owner.hall.drawCard(drawId, kind, mayBuy);
      afterRequests(() => {
        this.#isDrawing = false;
      });
    };
    if (kind === 1 && pool.isFree) {
      draw(false);
      return;
    }
    const price = () => {
      const { itemId, itemNum: num, moneyType, moneyNum, factor } = this.costOf(pool, kind);
      return moneyType
        ? { currencyArr: { moneyType, num: moneyNum * factor }, isCoin }
        : { itemArr: { itemId, num, marketId: pool.itemMarketId, fromId: FROM_DRAWS }, isCoin };
    };
    const { alert, action, key } = TEXTS[pool.type] ?? { alert: '', action: '', key: 'drawCard' };
    pay(
      this,
      price,
      {
        key,
        actionMsg: action && Msg.getPHE(action, draws),
        alertMsg: alert && Msg.getPHE(alert),
        hideAlert: !showsMessages,
        hideMaterial: !showsMaterial,
      },
      () => {
        draw(isCoin);
        App.dispatch(Events.drawPaid);
      },
    );
  }

  /** Unused in this project, but kept for extensions. */
  getBoxReward(drawId: number, index: number): void {
    if (this.getInfoById(drawId)?.getBoxInfoByIndex(index)?.canGet)
      this.owner.hall.getBoxReward(drawId, index);
  }
  /** Unused in this project, but kept for extensions. */
  getDrawLogInfo(drawId: number): void {
    this.owner.hall.getDrawLogInfo(drawId);
  }

  // Answers

  drawCardResult(
    ret: number,
    drawId: number,
    type: number,
    cd: number,
    drawNum: number,
    dayDrawNum: number,
    lucky: number,
    autoBuy: boolean,
    dropItems: readonly Struct<'ItemInfo'>[],
    _giveItems: readonly Struct<'ItemInfo'>[],
    specialDrawNum: number,
  ): void {
    const altarType = this.getAltarType(drawId);
    if (isRefused(ret)) {
      App.dispatch(Events.drawAnswered, { result: ret, drawId, type, altarType });
      return;
    }
    const pool = this.getInfoById(drawId);
    if (pool) {
      pool.cd = cd;
      pool.drawNum = drawNum;
      pool.dayDrawNum = dayDrawNum;
      pool.specialDrawNum = specialDrawNum;
      pool.lucky = lucky;
    }
    const items = shuffled(ItemUtils.decodeDropItems(dropItems)).slice(0, DRAWS[type] ?? 1);
    if (pool && items.length) this.#show(pool, { items, drawId, type, autoBuy, altarType });
    App.dispatch(Events.drawAnswered, { result: 0, drawId, type, altarType });
    use('TalismanCon')?.triggerRedTip();
    this.triggerRedTip();
  }

  #show(pool: DrawInfo, won: DrawnItems): void {
    if (pool.type === TALISMANS) UI.in.openUI('SeekTalismanRewardView', won);
    if (pool.type !== ALTAR) return;
    UI.in.openUI('SeekAltarResultView', won);
    const isFirstDraw = pool.specialDrawNum === DRAWS[won.type];
    if (pool.drawId === FIRST_POOL && won.type !== FIFTY_DRAWS && isFirstDraw) this.isFirstEquip = true;
  }

  onDrawInfos(pools: readonly Struct<'DrawState'>[], claimed: readonly number[]): void {
    for (const state of pools) this.getInfoById(state.drawId)?.setData(state);
    for (const id of claimed) this.#target(id)?.set_status(Claim.TAKEN);
    App.dispatch(Events.drawsKnown);
    this.triggerRedTip();
  }

  onGetBoxReward(ret: number, drawId: number, index: number): void {
    const box = this.getInfoById(drawId)?.getBoxInfoByIndex(index);
    if (!isRefused(ret) && box) box.hasGet = true;
    App.dispatch(Events.drawBoxTaken, { result: ret, drawId, index });
  }

  onDrawLogInfo(lines: readonly Struct<'DrawLogLine'>[]): void {
    for (const line of lines) this.getInfoById(line.drawId)?.addLogInfo(line);
    App.dispatch(Events.drawLogChanged);
  }
  onDrawAddLog(ret: number, rid: number, drawId: number, name: string, itemid: number, num: number): void {
    if (isRefused(ret)) return;
    this.getInfoById(drawId)?.addLogInfo({ rid, drawId, name, itemid, num });
    App.dispatch(Events.drawLogChanged);
  }

  // Storages of the altars

  /**
   * Returns the sorted items of an altar's storage. With `isPadded`, adds empty places until the last page is full. If
   * the items already fill all pages, adds an empty page.
   */
  getBagItems(bagIndex: number, isPadded = false): (HeldItem | undefined)[] {
    const items = [...(this.#bags.get(bagIndex)?.values() ?? [])].sort(
      (a, b) => a.subType - b.subType || b.quality - a.quality || a.id - b.id || a.idx - b.idx,
    );
    const empty = isPadded ? PAGE_SIZE - (items.length % PAGE_SIZE) : 0;
    return [...items, ...Array.from({ length: empty }, () => undefined)];
  }
  putItemsInBag(bagIndex: number): void {
    if (hasRoom() && bagIndex > 0 && this.getBagItems(bagIndex).length)
      this.owner.hall.putItemsInBag(bagIndex);
  }

  onLoadRecruitBag(bagIndex: number, items: readonly Struct<'ItemInfo'>[]): void {
    this.#bags.set(bagIndex, new Map());
    for (const item of items) this.#store(bagIndex, { ...item, fromId: 0 });
    this.triggerRedTip();
    App.dispatch(Events.drawBagChanged, { bagIndex });
  }
  onRecruitBagChange(bagIndex: number, changes: readonly (Struct<'RecruitBagChange'> | null)[]): void {
    for (const change of changes) {
      if (!change) continue;
      this.#bags.get(bagIndex)?.delete(change.idx);
      if (isFilled(change)) this.#store(bagIndex, change);
    }
    this.triggerRedTip();
    App.dispatch(Events.drawBagChanged, { bagIndex });
  }
  #store(bagIndex: number, held: Omit<Struct<'RecruitBagChange'>, 'type'>): void {
    const { idx, id, num, extra, fromId } = held;
    const item = Item.getItemObject(idx, id, num, extra, fromId);
    const bag = this.#bags.get(bagIndex) ?? new Map<number, HeldItem>();
    this.#bags.set(bagIndex, bag);
    if (item) bag.set(idx, item);
  }

  // Rewards for the recruiting score

  #target(id: number): RankTargetRewardInfo | undefined {
    return this.rankTargetRewardInfoArr.find(target => target.id === id);
  }
  /** Returns the first reward that wasn't claimed yet, or the last one if all were claimed. */
  getCurRewardInfo(): RankTargetRewardInfo | undefined {
    const targets = this.rankTargetRewardInfoArr;
    return targets.find(({ status }) => status !== Claim.TAKEN) ?? targets.at(-1);
  }
  reqRecruitScoreReward(id: number): void {
    if (this.#target(id)?.status === Claim.READY) this.owner.hall.reqRecruitScoreReward(id);
    else Prompt.msgId('treasure_rank_target_no_get');
  }
  onRecruitScoreReward(ret: number, id: number): void {
    if (isRefused(ret)) return;
    this.#target(id)?.set_status(Claim.TAKEN);
    this.triggerRedTip();
  }

  // Red points

  override triggerRedTip(): void {
    if (this.#isOpen(false)) super.triggerRedTip();
  }

  /** Tells whether the player can draw for free or for items. Ignores draws for money and the limits of schedules. */
  checkAltarRed(altarType: number, kind: number): boolean {
    const pool = this.#openAltar(altarType);
    if (!pool || !kind) return false;
    const { normalCostItem, limitNum, dayDrawNum } = pool;
    if (limitNum && limitNum - dayDrawNum < (DRAWS[kind] ?? 0)) return false;
    const hasItems = !!normalCostItem && ownCount(normalCostItem) >= pool.itemCost(kind);
    return (kind === 1 && pool.isFree) || hasItems;
  }
  checkAltarBagRed(altarType: number): boolean {
    const pool = this.#openAltar(altarType);
    return !!pool && this.getBagItems(pool.bagIndex).length > 0;
  }
  checkTargetRewardCanGet(): boolean {
    return this.rankTargetRewardInfoArr.some(({ status }) => status === Claim.READY);
  }

  #openAltar(altarType: number): DrawInfo | undefined {
    const pool = this.#isOpen(false) ? this.getInfoById(this.getAltarId(altarType)) : undefined;
    return pool?.type === ALTAR && isPoolOpen(pool, false) ? pool : undefined;
  }
  #isOpen(showsMessage: boolean): boolean {
    return NewFunction.isOpen(Feature.DRAWS, showsMessage);
  }
}

const isPoolOpen = ({ openfunctionId }: DrawInfo, showsMessage: boolean): boolean =>
  !openfunctionId || NewFunction.isOpen(openfunctionId, showsMessage);
const ownCount = (itemId: number): number => BagItems.in?.getItemNumByItemId(itemId) ?? 0;

/** Returns the list in a random order. */
function shuffled<T>(list: readonly T[]): T[] {
  const rest = [...list];
  return list.flatMap(() => rest.splice(Math.floor(Functor.random() * rest.length), 1));
}

/** Parameter of `SeekTalismanRewardView` and `SeekAltarResultView`. */
export interface DrawnItems {
  readonly items: readonly ItemLike[];
  readonly drawId: number;
  /** Kind of the draw: a key of `DRAWS`. */
  readonly type: number;
  readonly autoBuy: boolean;
  readonly altarType: number;
}

classes.register('com.SeekTreasure', SeekTreasure);
declare module '#platform/core/App' {
  interface AppEvents {
    /** The player's altar of this `type` has changed. `now` is the ID of the new altar; 0 if the player has none. */
    [Events.altarChanged]: { type: number; recruitId: number; now: number; old: number };
    [Events.drawsKnown]: undefined;
    [Events.drawAnswered]: { result: number; drawId: number; type: number; altarType: number };
    [Events.drawBoxTaken]: { result: number; drawId: number; index: number };
    [Events.drawLogChanged]: undefined;
    [Events.drawEffectsChanged]: undefined;
    [Events.drawPaid]: undefined;
    [Events.drawBagChanged]: { bagIndex: number };
    [Events.drawButtonsChanged]: undefined;
  }
}
