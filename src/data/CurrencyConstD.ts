import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { looseEqual } from '#platform/core/looseEqual';
import { Data } from './Data';
import type { Key } from './rows';

/** The currencies that the code itself asks for, as "MoneyListData" numbers them. */
export const INGOT = 1;
export const BOUND_INGOT = 2;
export const GOLD = 3;

export class CurrencyConstD {
  static getCurrencyNameByType(type: Key): string {
    return Data.getItem('MoneyListData', type)?.note ?? '';
  }

  /** The item that stands for the currency; 0 for none. */
  static getCurrencyItemId(type: Key): number {
    return Data.getItem('MoneyListData', type)?.itemId ?? 0;
  }

  static getCurrencyTypeByItemId(itemId: Key): number | undefined {
    return Data.getData('MoneyListData').find(row => looseEqual(row.itemId, itemId))?.id;
  }

  /** "1.5万", "1.234亿": cut to one and to three decimals, or raised. */
  static formatMoney(amount: number, upwards = false): string {
    const round = upwards ? Math.ceil : Math.floor;
    const words = () => Msg.getContent('common_big_num2').split(',');
    // Divided once, so that 1.1 is not raised to 1.2 for what double precision adds to it.
    if (amount >= 100_000_000) return `${round(amount / 100_000) / 1000}${words()[2] ?? ''}`;
    if (amount >= 10_000) return `${round(amount / 1000) / 10}${words()[1] ?? ''}`;
    return String(amount);
  }

  /** What is asked for, beside what is there. Too little never reads as if it were enough. */
  static formatNeed(need: number, have: number): string {
    const text = CurrencyConstD.formatMoney(need);
    const isMisread = have < need && text === CurrencyConstD.formatMoney(have);
    return isMisread ? CurrencyConstD.formatMoney(need, true) : text;
  }
}

classes.register('com.CurrencyConstD', CurrencyConstD);
