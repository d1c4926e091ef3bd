import { DropGroupUtils } from '#data/DropGroupUtils';
import { Item, type ItemLike } from '#data/items';
import { type Config, numbersIn } from './activityTypes';

/** Items with undefined in place of unknown ones. */
export type Listed = (ItemLike | undefined)[];

/** Returns the listed items with their counts. */
export function itemsAt({ itemIds, itemNums }: Config): Listed {
  const amounts = numbersIn(itemNums);
  return numbersIn(itemIds).map((id, place) => Item.getItemObject(0, id, amounts[place]));
}

/** Returns the rewards of a row: those of its drop group if it has one, else the listed items. */
export const rewardsAt = (row: Config): Listed =>
  row.dropId ? DropGroupUtils.getAllDropItems(Number(row.dropId)) : itemsAt(row);

/** Returns the rewards of a row without unknown items. */
export const itemsOf = (row: Config): ItemLike[] => rewardsAt(row).flatMap(item => item ?? []);
