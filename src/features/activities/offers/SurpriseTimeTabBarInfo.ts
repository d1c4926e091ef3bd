import { CronTriggerUtils } from '#data/CronTriggerUtils';
import type { ItemLike } from '#data/items';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import { isNewNumber } from '#platform/core/isNewNumber';
import { Activity, type ActivityRecord, activityType, type Config, numbersIn } from '../activityTypes';
import { itemsOf } from '../itemsOf';

/** Values of a pack's `status`. `CLOSED` means that the pack isn't available. */
export const Pack = { CLOSED: 0, OPEN: 1, BOUGHT: 2 } as const;

/**
 * Tells whether changes of a pack raise events. They don't while `SurpriseTimeCon` reads the server's first list of
 * packs.
 */
const raisesEvents = (): boolean => use('SurpriseTimeCon')?.isInitFinished ?? true;

/**
 * A pack that is available for a limited time. The player buys it with ingots, or gets it for free after buying enough
 * ingots.
 */
export class SurpriseTimeTabBarInfo implements ActivityRecord {
  readonly id: number;
  readonly name: string;
  /** Lowest player level for which the pack is available. Unused in this project, but kept for extensions. */
  readonly minLv: number;
  /** Highest player level for which the pack is available. Unused in this project, but kept for extensions. */
  readonly maxLv: number;
  readonly dropId: number;
  readonly itemIds: readonly number[];
  readonly itemNums: readonly number[];
  /** Price in ingots; 0 if the pack is free. */
  readonly ingot: number;
  /** Number of ingots that the player must buy to get the pack for free. */
  readonly chargeNumber: number;
  /** Seconds for which the pack is available. Unused in this project, but kept for extensions. */
  readonly duration: number;
  readonly res: string;
  readonly text: string;
  readonly desc: string;
  status: number = Pack.CLOSED;
  /**
   * Time until which the pack is available, in milliseconds on the server's clock. Only set for packs from the game's
   * tables.
   */
  endTime = 0;
  /** Number of ingots that the player has bought since the pack became available. */
  rechargeNum = 0;

  constructor(config: Config) {
    const number = (name: string) => Number(config[name]) || 0;
    const text = (name: string) => String(config[name] ?? '');
    this.id = number('id');
    this.name = text('name');
    this.minLv = number('minLv');
    this.maxLv = number('maxLv');
    this.dropId = number('dropId');
    this.itemIds = numbersIn(config.itemIds);
    this.itemNums = numbersIn(config.itemNums);
    this.ingot = number('ingot');
    this.chargeNumber = number('chargeNumber');
    this.duration = number('duration');
    this.res = text('res');
    this.text = text('text');
    this.desc = text('desc');
  }

  get remainingTime(): number {
    return Math.max(0, this.endTime - DateUtils.serverNow) / 1000;
  }

  get dropItemArr(): ItemLike[] {
    const { dropId, itemIds, itemNums } = this;
    return itemsOf({ dropId, itemIds, itemNums });
  }

  /** Types of the bag pages that need free places for the items of the pack. */
  get listTypeArr(): number[] {
    return [...new Set(this.dropItemArr.map(item => Number(item.listType)))];
  }

  /** Tells whether the player has bought enough ingots to get the pack for free. */
  get isEarned(): boolean {
    return this.rechargeNum >= this.chargeNumber;
  }

  isCanGetAfterRecharge(): boolean {
    return !this.ingot && this.isEarned && this.status === Pack.OPEN;
  }

  #raise(event: typeof Events.packTimeChanged | typeof Events.packBought | typeof Events.packPaid): void {
    if (raisesEvents()) App.dispatch(event, { id: this.id });
  }

  readonly #onEnd = () => this.#raise(Events.packTimeChanged);

  set_status(status: number): void {
    if (!isNewNumber(status, this.status)) return;
    this.status = status;
    this.#raise(Events.packBought);
  }

  set_endTime(ms: number): void {
    if (!isNewNumber(ms, this.endTime)) return;
    CronTriggerUtils.removeTriggerAbsoluteTime(this.endTime, this.#onEnd, this);
    this.endTime = ms;
    CronTriggerUtils.registerTriggerAbsoluteTime(ms, this.#onEnd, this);
    this.#raise(Events.packTimeChanged);
  }

  set_rechargeNum(ingots: number): void {
    if (!isNewNumber(ingots, this.rechargeNum)) return;
    this.rechargeNum = ingots;
    this.#raise(Events.packPaid);
  }

  hasReward(): boolean {
    if (this.status !== Pack.OPEN) return false;
    return !!this.ingot || (!!this.chargeNumber && this.isEarned);
  }

  hasSubReward(): boolean {
    return false;
  }
}

activityType(Activity.SURPRISE_PACK, {
  record: config => new SurpriseTimeTabBarInfo(config),
  arrives: (hall, id) => hall.getSurpriseTimeOperInfo(id),
});

classes.register('com.SurpriseTimeTabBarInfo', SurpriseTimeTabBarInfo);
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.packTimeChanged]: { readonly id: number };
    [Events.packBought]: { readonly id: number };
    [Events.packPaid]: { readonly id: number };
  }
}
