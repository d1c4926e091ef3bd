/*
 * Converts colours to numbers and CSS strings; padding turns 0xff into `#0000ff`, not `#ff`.
 */
import { type ColorValue, parseColor } from '#platform/core/richText';

export function toColor(value: ColorValue | undefined, fallback: number): number {
  return parseColor(value) ?? fallback;
}

export function toCss(color: number): string {
  return `#${color.toString(16).padStart(6, '0')}`;
}
