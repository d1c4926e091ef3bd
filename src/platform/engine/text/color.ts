import { type ColorValue, parseColor } from '#platform/core/richText';

export function toColor(value: ColorValue | undefined, fallback: number): number {
  return parseColor(value) ?? fallback;
}

export function toCss(color: number, alpha = 1): string {
  return alpha === 1
    ? `#${color.toString(16).padStart(6, '0')}`
    : `rgba(${color >> 16},${(color >> 8) & 255},${color & 255},${alpha})`;
}
