import { enoughColor } from '#data/ColorUtils';
import { Msg } from '#framework/messages/Msg';
import { DAY_SECONDS, DateUtils, HOUR_SECONDS } from '#platform/core/DateUtils';
import type { ColorValue, TextRun } from '#platform/core/richText';
import type { Label } from '#platform/kit/Label';

/** Returns the number of bytes of a text in UTF-8, which the server also uses for its limits. */
export function byteLen(text: string): number {
  return new TextEncoder().encode(text).length;
}

/**
 * Shortens a text to at most `limit` bytes without splitting a character. `reserve` of these bytes are for
 * the ellipsis.
 */
export function byteLimit(text: string, limit: number, ellipsis: string | null = '..', reserve = 2): string {
  const bytes = new TextEncoder().encode(text);
  if (bytes.length <= limit) return text;
  const kept = bytes.subarray(0, Math.max(0, limit - reserve));
  return new TextDecoder().decode(kept, { stream: true }) + (ellipsis ?? '');
}

const unitWords = () => Msg.getContent('common_remain_time_unit_text').split(',');

/**
 * Formats a remaining time: as days and hours, or as hours, minutes and seconds if less than a day is left.
 */
export function formatCycleTimeStr(seconds: number): string {
  if (seconds < DAY_SECONDS) return DateUtils.formatDigitTimespan(seconds);
  return DateUtils.formatTimespan(HOUR_SECONDS * Math.floor(seconds / HOUR_SECONDS), unitWords());
}

/**
 * Like `formatCycleTimeStr`, but also with minutes and seconds if more than a day is left. Hours and minutes
 * are shown even if they are 0.
 */
export function formatCycleTimeStr2(seconds: number): string {
  if (seconds < DAY_SECONDS) return DateUtils.formatDigitTimespan(seconds);
  // "#" marks hours and minutes, which are shown even if their number is 0. There can be fewer than four words.
  const words = unitWords().map((word, index) => (index === 1 || index === 2 ? `#${word}` : word));
  return DateUtils.formatTimespan(seconds, words);
}

/**
 * Multiplies a number by a power of ten, by moving the decimal point in its text. The operator * would turn 0.07 × 100
 * into 7.000000000000001.
 */
function shift(value: number, places: number): number {
  const [digits, exponent = 0] = String(value).split('e');
  return Number(`${digits}e${Number(exponent) + places}`);
}

export function numToPercent(value: number): number {
  return shift(value, 2);
}

export function percentToNum(value: number): number {
  return shift(value, -2);
}

/** Returns the text in a color, as markup. */
export const colored = (color: string | number, text: unknown): string =>
  Msg.getPHE('common_change_color', color, text);

/** Text colours: for a cost that the player can't pay, and for one that the player can pay. */
export type CostColors = readonly [lack: string, enough: string];
export const ON_PAPER: CostColors = [enoughColor(false), enoughColor(true)];
export const ON_DARK: CostColors = ['#F95555', '#31D935'];

/**
 * Returns the owned and the required amount, in green if the player has enough, otherwise in red. A `style`
 * of 0 is for dark backgrounds.
 */
export function costText(held: number, needed: number, style = 0): string {
  const [lack, enough] = style ? ON_PAPER : ON_DARK;
  return Msg.getPHE('common_progress_5', held, needed, held < needed ? lack : enough);
}

export function updateTxtColor(runs: TextRun[], textColor: ColorValue): TextRun[] {
  for (const run of runs) run.style = { ...run.style, textColor };
  return runs;
}

/** Shortens the text of a label to `limit` characters. Adds `ellipsis` only if the limit splits a `TextRun`. */
export function textOverFlow(field: Label, limit: number, ellipsis = '...'): void {
  const kept: TextRun[] = [];
  let left = limit;
  for (const run of field.runs) {
    const signs = Array.from(run.text);
    if (signs.length < left) {
      kept.push(run);
      left -= signs.length;
      continue;
    }
    const rest = signs.length > left ? ellipsis : '';
    field.runs = [...kept, { ...run, text: signs.slice(0, left).join('') + rest }];
    return;
  }
}
