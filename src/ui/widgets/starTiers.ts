import { StarUtils, tierOf } from '#data/StarUtils';
import { NumberUtils } from '#platform/core/NumberUtils';
import type { List } from '#platform/kit/List';
import { RowLayout } from '#platform/kit/layout/BoxLayout';

/** Number of stars in a row. Further stars replace those in the row from the left, in a different colour. */
const PER_TIER = 7;
const UNLIT = '1';
const LIT = ['2', '3', '4'];

/** Returns the position of a star in the row: 7 for the seventh star, and 1 for the eighth. */
export const starsInTier = (star: number): number => star - tierOf(star, PER_TIER) * PER_TIER;

/** Returns the state of the star's skin, which determines the colour. */
export const litKind = (star: number): string =>
  LIT[NumberUtils.limit(tierOf(star, PER_TIER), 0, LIT.length - 1)];

const inRow = (list: List) => {
  if (!(list.layout instanceof RowLayout)) list.layout = new RowLayout({ gap: 2 });
};

/** Shows the whole row, including the stars that the player doesn't have yet. */
export function showStars(list: List, star: number): void {
  inRow(list);
  StarUtils.setStarData_Mul(list, star, 1, PER_TIER, UNLIT, LIT);
}

export function showLitStars(list: List, star: number): void {
  inRow(list);
  StarUtils.setStarData_Mul(list, star, 1, PER_TIER, UNLIT, LIT, false);
}
