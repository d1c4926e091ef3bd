import { Item } from '#data/items';
import { use } from '#platform/core/classes';
import type { Label } from '#platform/kit/Label';
import { UI } from '#ui/UI';
import type { CostView } from '#ui/widgets/CostView';
import { type Config, rowsIn } from '../activityTypes';

// Prices of operators' games. Only the first entry of a price list counts.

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

/** Opens the window that offers `num` items for sale and shows where else to get them. */
export function openSource(id: number, num = 0): void {
  const offer = use('Player')?.shop?.getMarketItemByItemId(id);
  UI.in.openUI('BuyMaterialWindow', { item: offer ?? Item.getItemObject(0, id), num });
}

/** Returns how many items are missing for the price. */
export function lackOf({ id, num }: ItemCost, times = 1): number {
  return Math.max(0, num * times - (use('BagItems')?.getItemNumByItemId(id) ?? 0));
}

/** Text with placeholders for the held and the needed number. The colours suit a dark background. */
const HELD_AND_NEEDED = '{color:$2}{$0}/{$1}{/color}';
const COLORS = ['#ff2121', '#2def02'] as const;

export function showItemCost(view: CostView, { id, num }: ItemCost, times: number): void {
  view.costForm_1 = HELD_AND_NEEDED;
  view.setColor(COLORS);
  view.itemId_1 = id;
  view.costNum_1 = num * times;
}

/** Remembers the original texts of labels, such as "{0}/{1}", so that they can be filled repeatedly. */
export class Forms {
  private readonly forms = new Map<Label, string>();

  constructor(...labels: Label[]) {
    for (const label of labels) this.forms.set(label, label.text);
  }

  of(label: Label): string {
    return this.forms.get(label) ?? '';
  }
}
