import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { looseEqual } from '#platform/core/looseEqual';
import { Data } from './Data';
import type { Key } from './rows';

/** ID of the ingots in MoneyListData. */
export const INGOT = 1;
/** ID of the bound ingots in MoneyListData. */
export const BOUND_INGOT = 2;
/** ID of the gold in MoneyListData. */
export const GOLD = 3;

/** Names and items of currencies, and the short form of large amounts. */
export class CurrencyConstD {
  static getCurrencyNameByType(type: Key): string {
    return Data.getItem('MoneyListData', type)?.note ?? '';
  }

  /** Returns the ID of the item that represents a currency in lists, or 0 if there is none. */
  static getCurrencyItemId(type: Key): number {
    return Data.getItem('MoneyListData', type)?.itemId ?? 0;
  }

  static getCurrencyTypeByItemId(itemId: Key): number | undefined {
    return Data.getData('MoneyListData').find(row => looseEqual(row.itemId, itemId))?.id;
  }

  /** Formats an amount of money, for example as "1.5万" or "1.234亿". Rounds down or, with `upwards`, up. */
  static formatMoney(amount: number, upwards = false): string {
    const round = upwards ? Math.ceil : Math.floor;
    const words = () => Msg.getContent('common_big_num2').split(',');
    // The amount is only divided once before rounding. A second division could cause rounding errors that raise 1.1 to
    // 1.2.
    if (amount >= 100_000_000) return `${round(amount / 100_000) / 1000}${words()[2] ?? ''}`;
    if (amount >= 10_000) return `${round(amount / 1000) / 10}${words()[1] ?? ''}`;
    return String(amount);
  }
}

classes.register('com.CurrencyConstD', CurrencyConstD);
