import { Msg } from '#framework/messages/Msg';

/** Chinese words that are needed to write numbers. */
export interface NumeralWords {
  /** Words for 0 to 9. */
  digits: readonly string[];
  /** Words for the value of each group of four digits, starting with the lowest group. */
  levels: readonly string[];
  /** Words for the thousands, hundreds and tens in a group of four digits. */
  units: readonly string[];
}

/** Lower numbers have at most four groups of digits, for which there are words. */
const LIMIT = 1e16;

/** Returns the words of a message that contains a comma-separated list. */
export function wordsOf(message: string): string[] {
  return Msg.getContent(message).split(',');
}

export function getUnitCount(number: number): number {
  return Math.ceil(Math.log10(number));
}

/**
 * Writes an integer in words. The digits are divided into groups of four. Several zeros between other digits are
 * written as one zero.
 */
export function writeNumerals(number: number, { digits, levels, units }: NumeralWords): string {
  if (number >= LIMIT) throw new Error('数字太大，无法处理！');
  let text = '';
  let zeroDue = false;
  const written = String(number);
  for (let level = Math.ceil(written.length / 4) - 1; level >= 0; level--) {
    const end = written.length - 4 * level;
    const group = written.slice(Math.max(0, end - 4), end).padStart(4, '0');
    if (group === '0000') continue;
    const words = writeGroup(group, digits, units) + (levels[level] ?? '');
    const zero = zeroDue || (text && group[0] === '0') ? digits[0] : '';
    text += zero + words;
    zeroDue = group[3] === '0';
  }
  return text;
}

function writeGroup(group: string, digits: readonly string[], units: readonly string[]): string {
  let text = '';
  let zeroDue = false;
  for (let place = 0; place < 4; place++) {
    const digit = Number(group[place]);
    if (!digit) zeroDue = text !== '';
    else {
      text += (zeroDue ? digits[0] : '') + digits[digit] + (units[place] ?? '');
      zeroDue = false;
    }
  }
  return text;
}
