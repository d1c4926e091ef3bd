import type { Image } from '#platform/kit/Image';
import type { Label } from '#platform/kit/Label';

const MEDALS = 3;

/**
 * Shows a medal for the first three places, and the number for other places. Without `isNumbered`, other places show
 * nothing.
 */
export function showPlace(
  parts: { readonly placeImg: Image; readonly placeTxt: Label },
  place: number,
  isNumbered = true,
): void {
  const hasMedal = place <= MEDALS;
  parts.placeImg.visible = hasMedal;
  if (hasMedal) parts.placeImg.source = `word_rank_${place}`;
  parts.placeTxt.visible = !hasMedal && isNumbered;
  parts.placeTxt.text = place;
}
