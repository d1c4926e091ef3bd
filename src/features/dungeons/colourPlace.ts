import { ColorUtils } from '#data/ColorUtils';
import type { Component } from '#platform/kit/Component';
import type { Label } from '#platform/kit/Label';

const COMMON = 0x86310c;
const EDGE = 0x5a3510;

/** Texts of a ranking's row in the colour of its place. The gold of the first would be lost on paper without an edge. */
export function colourPlace(rank: number, ...texts: readonly Label[]): void {
  for (const text of texts) {
    text.textColor = ColorUtils.RANK_COLORS[rank - 1] ?? COMMON;
    text.stroke = rank === 1 ? 2 : 0;
    text.strokeColor = EDGE;
  }
}

const TOP = 3;

/** The first three have medals, all others their numbers. */
export function showPlace(rank: number, medal: Component, number: Label): void {
  medal.visible = rank >= 1 && rank <= TOP;
  if (medal.visible) medal.currentState = String(rank);
  number.visible = !medal.visible;
  number.text = rank;
}
