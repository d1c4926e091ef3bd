import { Item } from '#data/items';
import { BagItems } from '#player/bag/BagItems';
import type { Equip } from '#player/items/Equip';

const HIGHEST_QUALITY = 7;
const HIGHEST_LEVEL = 8;
const above = (value: number, highest: number) =>
  Array.from({ length: Math.max(0, highest - value) }, (_, index) => value + 1 + index);

/** Returns the diamond that is mounted on a piece of equipment. Without one, returns the equipment itself. */
export const diamondOf = (piece: Equip) => {
  const { diamond } = piece.extra ?? {};
  return (diamond ? Item.getItemObject(0, diamond) : undefined) ?? piece;
};

/**
 * Returns the equipment in the bag that has a better diamond than `piece` and belongs to the same equipment
 * part.
 */
export function betterDiamonds(piece: Equip): Equip[] {
  const bag = BagItems.in;
  const { color1: quality, level } = diamondOf(piece);
  const found = [
    ...(bag?.getItemsByQualityAndLevel(quality, above(level, HIGHEST_LEVEL)) ?? []),
    ...(bag?.getItemsByQualityAndLevel(above(quality, HIGHEST_QUALITY), -1) ?? []),
  ];
  return found.filter(({ equipPart }) => equipPart === piece.equipPart) as Equip[];
}
