import { classes } from '#platform/core/classes';
import { getUnitCount, wordsOf, writeNumerals } from './numerals';

/** Writes integers in Chinese words. Used for grades, levels and days. */
export class GradeUtils {
  /** Unused in this project, but kept for extensions. */
  static readonly getUnitCount = getUnitCount;

  static toGradeUpper(number: number): string {
    const digits = wordsOf('common_big_num1');
    const whole = Math.max(0, Math.round(number) || 0);
    if (!whole) return digits[0];
    const words = { digits, levels: wordsOf('common_big_num2'), units: wordsOf('common_big_num3') };
    const text = writeNumerals(whole, words);
    // From 10 to 19, the word for "one" before the word for "ten" is omitted.
    return whole >= 10 && whole < 20 ? text.slice(1) : text;
  }
}

classes.register('com.GradeUtils', GradeUtils);
