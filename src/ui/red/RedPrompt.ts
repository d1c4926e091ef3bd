import { Data } from '#data/Data';
import { EquipKind } from '#data/itemKinds';
import type { Loaded } from '#data/rows';
import { classes, use } from '#platform/core/classes';
import { Functor } from '#platform/core/Functor';
import type { Handler } from '#platform/core/Listeners';
import {
  BY_FUNCTION,
  BY_ITEM,
  DAILY_CODES,
  DAILY_ENTRY,
  DAILY_SUB_TABS,
  DAILY_TABS,
  HOOKS,
  PRESTIGE_TAB,
  USABLE_ITEMS,
} from './hooks';
import type { Carrier } from './RedMark';
import { RedPointHandler } from './RedPointHandler';

/** Delay in milliseconds between a change and the checks. All changes in this time are handled together. */
const BATCH_TIME = 300;

// IDs of items that only one feature uses
const WISH_ITEM = 124;
const EXCHANGE_ITEM = 106;

// Sub-types of items
const BOXES = [1, 2];
const BAG_CELLS = 3;

type Hooks = { [K in keyof typeof HOOKS]: (...ignored: unknown[]) => void };

/**
 * Manages the red points for which windows provide their own checks. For each event, the game calls the
 * method of the same name. The method queues the conditions that depend on the event.
 */
export interface RedPrompt extends Hooks {}
export class RedPrompt {
  // Styles of markers. Unused in this project, but kept for extensions.
  static readonly STYLE_SMALL = 'small';
  static readonly STYLE_BIG = 'big';
  static readonly STYLE_GEM = 'gem';

  static #instance: RedPrompt | undefined;

  private readonly _itemDic = new Map<number, RedPointHandler>();
  private readonly _waitTypes = new Set<number>();
  #batch: ReadonlySet<number> = new Set();
  private _timeId = 0;

  static get instance(): RedPrompt {
    RedPrompt.#instance ??= new RedPrompt();
    return RedPrompt.#instance;
  }

  /**
   * Registers the check for a control's red point. If the control is already registered, only the condition
   * is replaced.
   */
  register(
    conditionType: number,
    item: Carrier,
    checkHandler?: Handler,
    thisObj?: unknown,
    args?: readonly unknown[] | null,
    layout?: string | null,
    offP?: { readonly x: number; readonly y: number } | null,
    style?: string | null,
    itemShow = true,
  ): void {
    if (conditionType < 0) return;
    const condition = {
      conditionType,
      checkHandler,
      thisObj,
      args: args ?? [],
      layout,
      offP,
      style,
      itemShow,
    };
    const known = this._itemDic.get(item.hashCode);
    const handler = known ?? new RedPointHandler(item, condition);
    if (known) known.renew(condition);
    else this._itemDic.set(item.hashCode, handler);
    handler.update();
  }

  unregister(item: Carrier): void {
    this._itemDic.get(item.hashCode)?.dispose();
    this._itemDic.delete(item.hashCode);
  }

  checkRedByType(...conditionTypes: readonly number[]): void {
    for (const type of conditionTypes) if (!this.#batch.has(type)) this._waitTypes.add(type);
    this.#startBatch();
  }

  /** Short name of `checkRedByType`. */
  c(...conditionTypes: readonly number[]): void {
    this.checkRedByType(...conditionTypes);
  }

  /**
   * Starts the timer for the queued conditions. Conditions that are queued while the timer runs wait for the
   * next timer.
   */
  #startBatch(): void {
    if (this._timeId || !this._waitTypes.size) return;
    this.#batch = new Set(this._waitTypes);
    this._waitTypes.clear();
    this._timeId = Functor.delay(() => this.runBatch(), BATCH_TIME);
  }

  /** Checks the queued conditions. */
  runBatch(): void {
    const batch = this.#batch;
    this.#batch = new Set();
    for (const handler of [...this._itemDic.values()]) if (batch.has(handler.conditionType)) handler.update();
    this._timeId = 0;
    this.#startBatch();
  }

  /** Stops the timer. The queued conditions are checked after the first change in the next connection. */
  onDisconnect(): void {
    clearTimeout(this._timeId);
    this._timeId = 0;
    for (const type of this.#batch) this._waitTypes.add(type);
    this.#batch = new Set();
  }

  // Events that need more than a list of conditions. All others are listed in hooks.ts.

  onMakeWish(errorCode?: number): void {
    if (!errorCode) this.makeWishResult();
  }

  onDelParty(rid: number): void {
    if (rid === use('Player')?.rid) this.onLoadParty();
  }

  checkBloodyRedPoint(conditionType: number): void {
    this.c(conditionType);
  }

  checkAbyss(conditionType: number): void {
    this.c(conditionType);
  }

  onSyncNewFunc(functions: readonly { readonly funcId: number }[]): void {
    for (const { funcId } of functions) this.onFuncStateChange(funcId);
  }

  onFuncStateChanged(funcId: number, _state?: number): void {
    this.onFuncStateChange(funcId);
  }

  onFuncStateChange(funcId: number): void {
    this.c(...(BY_FUNCTION[funcId] ?? []));
  }

  onItemChange(itemIds: readonly number[]): void {
    for (const id of itemIds) {
      const row = Data.getItem('ItemData', id);
      if (row) this.#onItem(row);
    }
  }

  #onItem({ id, subType = 0, remindUse }: Loaded<'ItemData'>): void {
    if (remindUse) this.c(...USABLE_ITEMS);
    if (id === WISH_ITEM) this.makeWishResult();
    if (BOXES.includes(subType)) return;
    if (subType === BAG_CELLS) this.onBuyItemGrids();
    else if (id === EXCHANGE_ITEM) {
      const exchange = classes.find('ExchangeActivityData');
      if (exchange) exchange.isShow = true;
      this.onTImelimitExchange();
    } else if (subType === EquipKind.RED) use('DiamondCon')?.triggerRedTip_compose();
    else if (subType === EquipKind.JEWELLERY) this.onDiamondSuitInlay();
    else this.c(...(BY_ITEM[id] ?? []));
  }

  // Daily tasks

  /** Queues the conditions of all daily tasks. Returns whether a page of the daily tasks has a red point. */
  checkDailyRedTip(): boolean {
    this.c(...DAILY_CODES);
    return DAILY_ENTRY.some(code => this.checkDailyTabRedTip(code));
  }

  checkDailyTabRedTip(code: number): boolean {
    return code === PRESTIGE_TAB ? !!use('Prestige')?.canUpLv(false) : askDaily(DAILY_TABS[code]);
  }

  checkDailySubTabRedTip(code: number): boolean {
    return askDaily(DAILY_SUB_TABS[code]);
  }
}

const askDaily = (check: string | undefined): boolean =>
  !!check && !!(use('DailyTask') as Record<string, any> | undefined)?.[check]?.();

for (const [name, codes] of Object.entries(HOOKS)) {
  Object.assign(RedPrompt.prototype, {
    [name](this: RedPrompt) {
      this.c(...codes);
    },
  });
}

classes.register('com.RedPrompt', RedPrompt);
