import { ItemUtils } from '#data/ItemUtils';
import { BagTab } from '#data/itemKinds';
import type { ItemLike } from '#data/items';
import { VipRight } from '#data/VipRight';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { tellRefusal } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import { pauseTaps } from '#platform/core/remote/answers';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { BagItems } from '../bag/BagItems';
import { holds } from '../growth/GrowthCom';
import type { Equip, Item } from '../items/index';
import { PlayerCom } from '../PlayerCom';
import { SettingManager } from '../SettingManager';
import { VipManager } from '../vip/VipManager';
import type { resolveCalls } from './calls';

declare module '#platform/core/App' {
  interface AppEvents {
    /** `result` is 0 or an error code. */
    [Events.equipResolved]: { result: number; items: ItemLike[] };
  }
}

/** Number of cells for equipment that the player can dismantle together. */
const CELLS = 9;
/** Fraction of the bag that must be in use before equipment is dismantled automatically. */
const FULL = 0.8;
// The red point appears if the bag contains at least `MANY` pieces of equipment, or has at most `FEW_FREE` free slots.
const MANY = 200;
const FEW_FREE = 40;
/** Seconds until equipment is dismantled automatically. */
const DELAY_SECONDS = 3;

/** Dismantles equipment, which turns it into other items. */
export class ResolveCon extends PlayerCom implements Handles<typeof resolveCalls> {
  static in: ResolveCon | undefined;
  private _autoTimeId = 0;
  /** Equipment that the player has removed from the cells since the page was opened. */
  kept = new WeakSet<Equip>();

  /** Dismantles the selected items. If none of them can be dismantled, shows a message and returns false. */
  resolveChosen(items: readonly (Item | undefined)[]): boolean {
    const isSent = this.resolvedEquips(items);
    if (!isSent) Prompt.msgId('resolve_nothing');
    return isSent;
  }

  /** Dismantles the items that are still at their bag position. Returns false if no item is left. */
  resolvedEquips(items: readonly (Item | undefined)[]): boolean {
    const infos = items
      .filter(item => item && BagItems.in?.holds(item))
      .map(item => ({ idx: item!.idx, id: item!.id, num: item!.num, extra: '' }));
    if (!infos.length) return false;
    pauseTaps();
    this.owner.hall.resolvedEquips(infos);
    return true;
  }

  /** Returns the equipment for the nine cells. Empty cells are undefined. */
  getResolveEquips(): (Equip | undefined)[] {
    return this.complementedResolveList(this.#useless, CELLS);
  }
  complementedResolveList<T>(list: readonly T[], count: number): (T | undefined)[] {
    return Array.from({ length: count }, (_, place) => list[place]);
  }

  vipResolvedEquips(): boolean {
    const count = VipManager.instance?.getVipAddCount(VipRight.DISMANTLING, this.owner.vipLevel) || CELLS;
    return this.resolvedEquips(this.#useless.slice(0, count));
  }

  resolveActiveItem(itemId: number, num: number): boolean {
    if (!holds(itemId, num)) {
      Prompt.msgId('common_material_num_not_enough');
      return false;
    }
    this.owner.hall.resolveActiveItem(itemId, num);
    return true;
  }

  checkCanResolve(): boolean {
    const bag = BagItems.in;
    if (!bag) return false;
    return (
      bag.getCurUsedCapability(BagTab.EQUIPMENT) >= MANY ||
      bag.getRemainCapability(BagTab.EQUIPMENT) <= FEW_FREE
    );
  }

  get #useless(): Equip[] {
    return (BagItems.in?.getUselessEquips() ?? []).filter(piece => !this.kept.has(piece));
  }

  private get hasMonthCard(): boolean {
    return !!use('Welfarehall')?.hasMonthCard();
  }

  get #isDue(): boolean {
    const bag = BagItems.in;
    const grids = bag?.getBagCapability(BagTab.EQUIPMENT);
    if (!grids || !this.hasMonthCard || !SettingManager.in?.getIsAutoResolve()) return false;
    return bag!.getCurUsedCapability(BagTab.EQUIPMENT) / grids >= FULL;
  }

  checkAutoResolve(isAtOnce = false): void {
    if (!this.#isDue) return;
    if (isAtOnce) this.autoResolvedEquips();
    else this._autoTimeId ||= this.addOnceTimer(DELAY_SECONDS, this.autoResolvedEquips);
  }

  autoResolvedEquips(): boolean {
    this.#cancel();
    return this.resolvedEquips(this.#useless);
  }

  setAutoResolve(isOn: boolean, showMsg = true): void {
    const isAllowed = isOn && this.hasMonthCard;
    if (isOn && !isAllowed && showMsg) Prompt.msgId('resolve_set_auto_error');
    SettingManager.in?.setIsAutoResolve(isAllowed);
    if (isAllowed) this.checkAutoResolve(true);
    else this.#cancel();
  }

  #cancel(): void {
    this.delTimer(this._autoTimeId);
    this._autoTimeId = 0;
  }

  onResolvedEquips(ret: number, items: readonly Struct<'ItemInfo'>[]): void {
    tellRefusal(ret);
    App.dispatch(Events.equipResolved, { result: ret, items: ItemUtils.decodeDropItems(items) });
  }
  onResolveActiveItem(ret: number): void {
    tellRefusal(ret);
  }
  /** The client ignores this call. */
  onGetResolvedEquips(): void {}

  override onDestroy(): void {
    this.#cancel();
    super.onDestroy();
  }
}

classes.register('com.ResolveCon', ResolveCon);
