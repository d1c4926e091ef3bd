import { Item } from '#data/items';
import type { Label } from '#platform/kit/Label';
import { BagItems } from '#player/bag/BagItems';
import { Player } from '#player/Player';
import { UI } from '#ui/UI';
import type { CostView } from '#ui/widgets/CostView';
import { type Config, rowsIn } from '../activityTypes';

// Reads and shows the prices of operators' games. If a price has several entries, only the first one is used.

export interface ItemCost {
  readonly id: number;
  readonly num: number;
}

export interface MoneyCost {
  readonly moneyType: number;
  readonly num: number;
}

export function itemCostOf(cost: Config | undefined): ItemCost | undefined {
  const [row] = rowsIn(cost?.item);
  return row && { id: Number(row.id) || 0, num: Number(row.num) || 0 };
}

export function moneyCostOf(cost: Config | undefined): MoneyCost | undefined {
  const [row] = rowsIn(cost?.money);
  return row && { moneyType: Number(row.moneyType) || 0, num: Number(row.num) || 0 };
}

export function hasItems(cost: ItemCost, times = 1): boolean {
  return !lackOf(cost, times);
}

/**
 * Opens the window that shows where to get an item. If the shop sells the item, the window also offers to buy `num` of
 * them.
 */
export function openSource(id: number, num = 0): void {
  const offer = Player.in?.shop?.getMarketItemByItemId(id);
  UI.in.openUI('BuyMaterialWindow', { item: offer ?? Item.getItemObject(0, id), num });
}

/** Returns how many items the player still needs to pay the price `times` times. */
export function lackOf({ id, num }: ItemCost, times = 1): number {
  return Math.max(0, num * times - (BagItems.in?.getItemNumByItemId(id) ?? 0));
}

/** Text of a price in items. `$0` is the number that the player has, `$1` the needed number, `$2` the color. */
const HELD_AND_NEEDED = '{color:$2}{$0}/{$1}{/color}';
/** Colors of a price that the player can't pay, and of one that the player can pay. */
const COLORS = ['#ff2121', '#2def02'] as const;

export function showItemCost(view: CostView, { id, num }: ItemCost, times: number): void {
  view.costForm_1 = HELD_AND_NEEDED;
  view.setColor(COLORS);
  view.itemId_1 = id;
  view.costNum_1 = num * times;
}

/** Stores the original texts of labels, such as "{0}/{1}", because filling a label replaces its text. */
export class LabelTemplates {
  readonly #templates = new Map<Label, string>();

  constructor(...labels: Label[]) {
    for (const label of labels) this.#templates.set(label, label.text);
  }

  of(label: Label): string {
    return this.#templates.get(label) ?? '';
  }
}
