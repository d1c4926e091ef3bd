import { ColorUtils } from '#data/ColorUtils';
import type { Label } from '#platform/kit/Label';

const COMMON = 0x86310c;
const EDGE = 0x5a3510;

/**
 * Texts of a ranking's row in the colour of its place. The gold of the first would be lost on paper: it stands on a
 * dark bar, or gets an edge where the row has none.
 */
export function colourPlace(
  rank: number,
  firstBg: { visible: boolean } | undefined,
  ...texts: readonly Label[]
): void {
  const isFirst = rank === 1;
  if (firstBg) firstBg.visible = isFirst;
  for (const text of texts) {
    text.textColor = ColorUtils.RANK_COLORS[rank - 1] ?? COMMON;
    text.stroke = isFirst && !firstBg ? 2 : 0;
    text.strokeColor = EDGE;
  }
}
