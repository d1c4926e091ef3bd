import { Item, type ItemLike } from '#data/items';
import { use } from '#platform/core/classes';

interface Cost {
  item?: readonly { id: number; num: number }[];
  money?: readonly { moneyType: number; num: number }[];
}

/** Returns an item with the amount 0, to show its name and picture. */
export function getCostItem(itemId: number): ItemLike | undefined {
  return Item.getItemObject(0, itemId, 0);
}

// Functions that return whether the player can pay a price. If there is no price, they return true.

export function checkCostItem(items?: Cost['item'] | null): boolean {
  const bag = use('BagItems');
  return !items?.some(({ id, num }) => (bag?.getItemNumByItemId(id) ?? 0) < num);
}

export function checkCostMoney(money?: Cost['money'] | null): boolean {
  const player = use('Player');
  return !money?.some(({ moneyType, num }) => (player?.ownCurrencyNum(moneyType) ?? 0) < num);
}

export function checkCost(cost?: Cost | null): boolean {
  return checkCostMoney(cost?.money) && checkCostItem(cost?.item);
}
