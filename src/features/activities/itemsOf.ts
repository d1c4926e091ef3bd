import { DropGroupUtils } from '#data/DropGroupUtils';
import { Item, type ItemLike } from '#data/items';
import { type Config, numbersIn } from './activityTypes';

/** Items by position in a list. Undefined stands for an item that the item table doesn't have. */
export type SparseItems = (ItemLike | undefined)[];

/** Returns the items of `itemIds` with their amounts from `itemNums`. */
export function itemsAt({ itemIds, itemNums }: Config): SparseItems {
  const amounts = numbersIn(itemNums);
  return numbersIn(itemIds).map((id, index) => Item.getItemObject(0, id, amounts[index]));
}

/** Returns the items in the row's drop group. If the row has no drop group, returns the items of `itemIds`. */
export const rewardsAt = (row: Config): SparseItems =>
  row.dropId ? DropGroupUtils.getAllDropItems(Number(row.dropId)) : itemsAt(row);

/** Returns the rewards of a row, and leaves out items that the item table doesn't have. */
export const itemsOf = (row: Config): ItemLike[] => rewardsAt(row).flatMap(item => item ?? []);
