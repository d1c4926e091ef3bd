import { DOMAdapter } from 'pixi.js';

type Context = { font: string; measureText(text: string): { width: number } };

let context: Context | undefined;
let currentFont = '';
/** Known widths of short texts, by font. Most of them are single Chinese characters. */
const widths = new Map<string, Map<string, number>>();
/** Maximum number of characters in a text whose width is stored. Longer texts are rarely measured twice. */
const LONGEST = 12;
/** Maximum number of stored widths for each font. */
const MAX_WIDTHS = 20_000;

/** Returns the width of a text in pixels. */
export function measure(font: string, text: string): number {
  if (!text) return 0;
  let known = widths.get(font);
  if (!known) {
    known = new Map();
    widths.set(font, known);
  }
  let width = known.get(text);
  if (width !== undefined) return width;
  context ??= DOMAdapter.get().createCanvas(1, 1).getContext('2d') as unknown as Context;
  if (currentFont !== font) context.font = currentFont = font;
  width = context.measureText(text).width;
  if (known.size > MAX_WIDTHS) known.clear();
  if (text.length <= LONGEST) known.set(text, width);
  return width;
}
