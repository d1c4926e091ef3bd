import { DropGroupUtils } from '#data/DropGroupUtils';
import { Item, type ItemLike } from '#data/items';
import { type Config, numbersIn } from './activityTypes';

/** The items that are listed with their numbers. One that nobody knows leaves its place empty. */
export function itemsAt({ itemIds, itemNums }: Config): (ItemLike | undefined)[] {
  const amounts = numbersIn(itemNums);
  return numbersIn(itemIds).map((id, place) => Item.getItemObject(0, id, amounts[place]));
}

/** The rewards in a row: a drop group, else what is listed. */
export function itemsOf(row: Config): ItemLike[] {
  if (row.dropId) return DropGroupUtils.getAllDropItems(Number(row.dropId));
  return itemsAt(row).flatMap(item => item ?? []);
}
