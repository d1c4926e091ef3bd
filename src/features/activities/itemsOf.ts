import { DropGroupUtils } from '#data/DropGroupUtils';
import { Item, type ItemLike } from '#data/items';
import { type Config, numbersIn } from './activityTypes';

/** Returns the listed items with their counts, and undefined in place of unknown ones. */
export function itemsAt({ itemIds, itemNums }: Config): (ItemLike | undefined)[] {
  const amounts = numbersIn(itemNums);
  return numbersIn(itemIds).map((id, place) => Item.getItemObject(0, id, amounts[place]));
}

/** Returns the rewards of a row: those of its drop group if it has one, else the listed items. */
export function itemsOf(row: Config): ItemLike[] {
  if (row.dropId) return DropGroupUtils.getAllDropItems(Number(row.dropId));
  return itemsAt(row).flatMap(item => item ?? []);
}
