/*
 * Collects changes of the player's currencies for half a second, then reports each changed
 * currency once, and tells how much of a currency the player holds. `currencyChange` and
 * `triggerCurrency` share the queue, the map and the timer ID, which are fields of the player, so
 * the methods need a `Player` as `this`.
 */
import { BOUND_INGOT } from '#data/CurrencyConstD';
import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { RedManager } from '#ui/red/RedManager';
import type { Player } from './Player';

/** Seconds in which changes of currencies are collected before they are reported. */
const BATCH_SECONDS = 0.5;

/** Change of a currency since the last report. */
export interface CurrencyChange {
  readonly currencyType: number;
  readonly old: number;
  now: number;
}

export interface Currencies {
  currencyChange(type: number, now: number, old: number): void;
  triggerCurrency(): void;
  /**
   * Returns whether the player has enough of a currency. Ingots replace missing bound ingots, unless
   * `withIngot` is false.
   */
  checkCurrencyEnough(type: number, amount: number, withIngot?: boolean): boolean;
  ownCurrencyNum(type: number, withIngot?: boolean): number;
}

export const currencies: Currencies & ThisType<Player> = {
  currencyChange(currencyType, now, old) {
    const pending = this._currencyMap.get(currencyType);
    if (pending) {
      // `old` stays as it was before the first change. If 10 becomes 15 and then 12, one report
      // says 10 to 12 with an `addValue` of -2.
      pending.now = now;
      return;
    }
    const change = { currencyType, old, now };
    this._currencyQueues.push(change);
    this._currencyMap.set(currencyType, change);
    this._currencyTimeId ||= this.addOnceTimer(BATCH_SECONDS, this.triggerCurrency);
  },

  triggerCurrency() {
    // The batch is reset before the reports, so a change that a listener causes starts a new batch
    // with its own timer.
    const changes = this._currencyQueues;
    this._currencyQueues = [];
    this._currencyMap.clear();
    this.delTimer(this._currencyTimeId);
    this._currencyTimeId = 0;
    for (const { currencyType, now, old } of changes) {
      App.dispatch(Events.moneyChanged, { currencyType, now, old, addValue: now - old });
      RedManager.onCurrencyChange(currencyType);
    }
  },

  checkCurrencyEnough(type, amount, withIngot = true) {
    return !!Data.getItem('MoneyListData', type) && this.ownCurrencyNum(type, withIngot) >= amount;
  },

  ownCurrencyNum(type, withIngot = false) {
    const row = Data.getItem('MoneyListData', type);
    if (!row) return 0;
    const held = Number(this[row.propName as keyof Player]) || 0;
    // With 30 bound ingots and 20 ingots, the result is 50 if `withIngot` is true, otherwise 30.
    return withIngot && type === BOUND_INGOT ? held + this.ingot : held;
  },
};
