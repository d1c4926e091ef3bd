import { Data } from '#data/Data';
import { Feature } from '#data/features';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { isA } from '#platform/core/classes';
import type { Struct } from '#platform/core/remote/calls';
import { BagItems, isFilled } from '#player/bag/BagItems';
import { hasRoom } from '#player/bag/hasRoom';
import { NewFunction } from '#player/functions/NewFunction';
import { Item } from '#player/items/Item';
import { PlayerCom } from '#player/PlayerCom';
import { functionOf, ONE_YUAN } from '#player/purchases/sources';
import { SceneManager } from '#scene/SceneManager';
import { getCostItem } from '#ui/common/costs';
import { UI } from '#ui/UI';
import { OFFER_DAYS, type TowerKind } from './kinds';
import type { DarkTowerData, DarkTowerSubData } from './TowerStage';
import type { TowerRow } from './tables';

/** Milliseconds between two checks whether a boss can be challenged automatically. */
const CHECK_MS = 1000;
/**
 * Maximum number of seconds to wait for the power of a used item. If the server refuses the item, the power
 * never increases.
 */
const PATIENCE = 5;
const LOST = -1;

type BagItem = Struct<'TowerBagItem'>;

/**
 * Base class of the two demon towers. Calling a boss costs power, and certain items restore power. Items that
 * bosses drop are stored in a separate bag.
 */
export abstract class Tower extends PlayerCom {
  protected abstract readonly kind: TowerKind;

  readonly items = new Map<number, DarkTowerData>();
  readonly bags = new Map<number, Item>();
  /** Items in the tower's bag, in the order in which they were added or changed. */
  bagList: Item[] = [];

  inBoss = false;
  /** ID of the boss in the current fight. 0 for none. */
  bossId = 0;
  /** Start of the current fight in server seconds. 0 for no fight, -1 after a defeat. */
  bossStartTime = 0;
  /** True while a request to call a boss waits for its answer. */
  reqBossLock = false;
  /** True after the use of a power item, until the power increases or five seconds have passed. */
  usingItem = false;
  /** ID of the boss that is called when the power has increased. 0 for none. */
  waitingToChallenge = 0;
  autoUseItem = false;
  autoChallenge = false;
  /** True while the player selects boss colours for the automatic challenge. */
  setBoss = false;
  readonly setColor = new Map<number, boolean>();
  /** True if the player has given up the current fight. */
  isCancel = false;
  /** True if the window with offers has already been shown. */
  showedAd = false;
  #useTimer = 0;
  protected abstract makeStage(row: TowerRow): DarkTowerData;
  protected abstract sendEnter(towerId: number): void;
  protected abstract sendBoss(index: number): void;
  protected abstract sendTakeAll(): void;

  override onCreate(): void {
    super.onCreate();
    const { name } = this.kind;
    for (const row of Data.getData(`${name}Data`)) if (row) this.items.set(row.id, this.makeStage(row));
    this.resetData();
  }

  override onDestroy(): void {
    this.items.clear();
    this.resetData();
    super.onDestroy();
  }

  get #power(): number {
    return this.owner[this.kind.power];
  }

  #tell(event: Exclude<keyof TowerKind['events'], 'entered'>): void {
    App.dispatch(this.kind.events[event]);
  }

  checkReward(): boolean {
    return this.bagList.length > 0;
  }

  // Stages and bosses

  /** Returns the stage `towerId`, or the stage of the current room if the ID is missing. */
  getData(towerId?: number): DarkTowerData | undefined {
    const room = SceneManager.in.room;
    const here = isA(room, `${this.kind.name}Room`) ? room.towerId : 0;
    return this.items.get(towerId || here);
  }

  getSubData(towerId?: number, bossId = this.bossId): DarkTowerSubData | undefined {
    return this.getData(towerId)?.getItem(bossId);
  }

  /**
   * Returns undefined for an unlocked stage, otherwise a message key and the level that the stage requires.
   */
  lockOf({ planLevel, roleLv }: DarkTowerData): readonly [message: string, level: number] | undefined {
    const plan = NewFunction.isOpen(Feature.PLANS) ? this.owner.planId : 0;
    if (planLevel > plan) return ['dark_tower_stage_awake', planLevel];
    return roleLv > this.owner.level ? ['dark_tower_stage_level', roleLv] : undefined;
  }

  getMaxId(): number {
    const free = [...this.items.values()].filter(stage => !this.lockOf(stage));
    return Math.max(1, ...free.map(({ id }) => id));
  }

  /** Returns the stages up to the highest allowed one, and the two stages after it. */
  getStageList(): DarkTowerData[] {
    const stages = [...this.items.values()].sort((a, b) => a.id - b.id);
    const last = stages.findIndex(({ id }) => id === this.getMaxId());
    return last < 0 ? stages : stages.slice(0, last + 3);
  }

  enter(towerId: number): void {
    const { sceneType, funcId } = this.kind;
    if (!SceneManager.in.checkCanEnterScene(sceneType)) return;
    if (NewFunction.isOpen(funcId, true)) this.sendEnter(towerId);
  }

  reqEnterDefaultTower(): void {
    this.enter(this.getMaxId());
  }

  protected entered(towerId: number, ret: number): void {
    if (isRefused(ret)) return;
    this.resetData();
    App.dispatch(this.kind.events.entered, { towerId });
    for (const view of ['HomeCityView', 'ActivityHallView', `${this.kind.name}StageView`])
      UI.in.closeUI(view);
  }

  // Fights

  callBoss(index: number): void {
    if (this.reqBossLock) return;
    if (this.inBoss) {
      Prompt.msgId('dark_tower_has_boss');
      return;
    }
    const stage = this.getData();
    if (!stage) return;
    if (this.#power < stage.vit) this.#findPower(index);
    else {
      this.reqBossLock = true;
      this.sendBoss(index);
    }
  }

  #findPower(index: number): void {
    if (this.autoUseItem && !this.usingItem) {
      if (!this.checkAutoUse(true)) return;
      this.waitingToChallenge = index;
      this.reqUseItem();
      return;
    }
    const { name, noPower } = this.kind;
    Prompt.msgId(noPower);
    const isEarly = NewFunction.openServerDay() <= OFFER_DAYS;
    const hasOffer = isEarly && (functionOf(Feature.FIRST_RECHARGE) || functionOf(ONE_YUAN[0]));
    UI.in.openUI(hasOffer ? `${name}PopUpView` : `${name}UseItemView`);
  }

  protected bossCalled(bossId: number, ret: number, startTime: number): void {
    this.reqBossLock = false;
    if (isRefused(ret)) return;
    this.inBoss = true;
    this.bossId = bossId;
    this.bossStartTime = startTime;
    SceneManager.in.onReqBoss(true, false);
    this.#tell('fight');
    UI.in.closeUI(`${this.kind.name}BossView`);
  }

  protected bossKilled(towerId: number, bossId: number, time: number): void {
    this.inBoss = false;
    this.bossId = 0;
    this.bossStartTime = 0;
    const boss = this.items.get(towerId)?.getItem(bossId);
    if (!boss) return;
    boss.killTime = time;
    this.#tell('fight');
  }

  /**
   * Called when the player has lost against a boss. The automatic challenge then skips all bosses of the same
   * colour.
   */
  onKilledByBoss(): void {
    const boss = this.getSubData();
    if (!boss) return;
    this.setColor.set(boss.color, false);
    this.inBoss = false;
    this.bossId = 0;
    this.bossStartTime = LOST;
    this.#tell('fight');
    if (this.isCancel) this.resetData();
  }

  resetData(): void {
    this.inBoss = this.reqBossLock = this.usingItem = this.setBoss = this.autoUseItem = this.isCancel = false;
    this.bossStartTime = this.waitingToChallenge = this.bossId = 0;
    this.setColor.clear();
    this.setAutoChallenge(false);
    this.#tell('reset');
  }

  // Power items and the automatic challenge

  reqUseItem(count = 1): void {
    this.usingItem = BagItems.in?.useItem(this.kind.itemId, count) ?? false;
    this.delTimer(this.#useTimer);
    this.#useTimer = this.addOnceTimer(PATIENCE, () => (this.usingItem = false));
  }

  protected powerChanged(old: number): void {
    if (this.#power > old) {
      this.usingItem = false;
      if (this.waitingToChallenge) {
        UI.in.closeUI(`${this.kind.name}UseItemView`);
        this.callBoss(this.waitingToChallenge);
        this.waitingToChallenge = 0;
      }
    }
    this.#tell('power');
  }

  /** Number of power items that the player can still use today. */
  get usesLeft(): number {
    const { used, max } = this.kind;
    return Math.max(0, (Data.getSystemParam(max) ?? 0) - this.owner[used]);
  }

  /**
   * Returns true if a power item can be used automatically. If `hint` is true, shows why no item can be used.
   */
  checkAutoUse(hint = false): boolean {
    const { itemId } = this.kind;
    if (!this.usesLeft) {
      if (hint) Prompt.msgId('dark_tower_use_item_times_max');
      return false;
    }
    if (!BagItems.in?.getItemNumByItemId(itemId)) {
      if (hint) Prompt.msgId('common_item_un_enough', getCostItem(itemId)?.itemTipsColorName ?? '');
      return false;
    }
    return this.autoUseItem;
  }

  setAutoUse(flag: boolean): void {
    this.autoUseItem = flag;
  }

  setAutoChallenge(flag: boolean): void {
    if (flag === this.autoChallenge) return;
    this.autoChallenge = flag;
    if (!flag) {
      this.removeTask();
      return;
    }
    this.addCycle(CHECK_MS, this.checkAutoChallenge);
    this.checkAutoChallenge();
  }

  /**
   * Calls the best boss that is ready and has a selected colour. If power is missing, uses a power item. If
   * no power item can be used, waits until all bosses are ready, then turns the automatic challenge off.
   */
  checkAutoChallenge(): void {
    const stage = this.getData();
    if (this.inBoss || this.usingItem || this.reqBossLock || !stage) return;
    const bosses = stage.getBossList().toSorted((a, b) => b.color - a.color);
    const chosen = bosses.find(({ isReady, color }) => isReady && this.setColor.get(color));
    if (!chosen) return;
    if (this.#power >= stage.vit) this.callBoss(chosen.id);
    else if (this.checkAutoUse()) this.reqUseItem();
    else if (bosses.every(({ isReady }) => isReady)) {
      this.autoUseItem = false;
      this.setAutoChallenge(false);
      Prompt.msgId(this.kind.noPower);
      this.#tell('reset');
    }
  }

  // Bag

  /** Takes all items out of the tower's bag. Returns true if the request was sent. */
  takeAll(): boolean {
    if (!this.bagList.length) {
      Prompt.msgId('dark_tower_no_reward');
      return false;
    }
    if (!hasRoom()) return false;
    this.sendTakeAll();
    return true;
  }

  addBagItem(idx: number, id: number, num: number, extra: string, fromId = 0): Item | undefined {
    const item = Item.getItemObject(idx, id, num, extra, fromId);
    if (!item) return undefined;
    this.delBagItem(idx);
    this.bags.set(idx, item);
    this.bagList.push(item);
    return item;
  }

  delBagItem(idx: number): Item | undefined {
    const item = this.bags.get(idx);
    this.bags.delete(idx);
    if (item) this.bagList = this.bagList.filter(each => each !== item);
    return item;
  }

  protected loaded(kills: readonly Struct<'TowerKill'>[], items: readonly BagItem[]): void {
    this.bags.clear();
    this.bagList = [];
    for (const { idx, id, num, extra } of items) this.addBagItem(idx, id, num, extra);
    this.#tell('bag');
    for (const { towerId, bossId, time } of kills) {
      const boss = this.items.get(towerId)?.getItem(bossId);
      if (boss) boss.killTime = time;
    }
    this.triggerRedTip();
  }

  protected bagChanged(changes: readonly (Struct<'TowerBagChange'> | undefined)[]): void {
    for (const change of changes) {
      if (!change) continue;
      const { idx, id, num, extra, fromId } = change;
      this.delBagItem(idx);
      if (isFilled(change)) this.addBagItem(idx, id, num, extra, fromId);
    }
    this.triggerRedTip();
    this.#tell('bag');
  }
}
