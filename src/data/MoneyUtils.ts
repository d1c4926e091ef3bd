import { classes } from '#platform/core/classes';
import { getUnitCount, wordsOf, writeNumerals } from './numerals';

/**
 * Writes amounts of money in the Chinese numerals that are used on receipts. Unused in this project, but kept for
 * extensions.
 */
export class MoneyUtils {
  static readonly getUnitCount = getUnitCount;

  static toCNUpper(amount: number): string {
    const digits = wordsOf('common_chinese_num1');
    const decimals = wordsOf('common_chinese_num2');
    const words = { digits, levels: wordsOf('common_chinese_num3'), units: wordsOf('common_chinese_num4') };
    const [whole, hundredths] = Math.max(0, amount || 0)
      .toFixed(2)
      .split('.');
    let text = writeNumerals(Number(whole), words);
    for (const [place, digit] of [...hundredths].entries()) {
      if (digit !== '0') text += digits[Number(digit)] + decimals[place];
    }
    return text || digits[0];
  }
}

classes.register('com.MoneyUtils', MoneyUtils);
