import { DropGroupUtils } from '#data/DropGroupUtils';
import { Item, type ItemLike } from '#data/items';
import { type Config, numbersIn } from './activityTypes';

/** The rewards in a row: a drop group, else the items that are listed with their numbers. */
export function itemsOf({ dropId, itemIds, itemNums }: Config): ItemLike[] {
  if (dropId) return DropGroupUtils.getAllDropItems(Number(dropId));
  const amounts = numbersIn(itemNums);
  return numbersIn(itemIds).flatMap((id, place) => Item.getItemObject(0, id, amounts[place]) ?? []);
}
