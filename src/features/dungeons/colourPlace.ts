import { ColorUtils } from '#data/ColorUtils';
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
