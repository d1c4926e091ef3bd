import { Item } from '#data/items';
import { use } from '#platform/core/classes';
import type { Label } from '#platform/kit/Label';
import { UI } from '#ui/UI';
import type { CostView } from '#ui/widgets/CostView';
import { type Config, rowsIn } from '../activityTypes';

// What games of operators cost: the first entry of a list counts.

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

export function hasItems({ id, num }: ItemCost, times = 1): boolean {
  return (use('BagItems')?.getItemNumByItemId(id) ?? 0) >= num * times;
}

/** Where there is more of an item. */
export function openSource(id: number): void {
  UI.in.openUI('BuyMaterialWindow', { item: Item.getItemObject(0, id) });
}

/** What the player has of what he needs. The colours are for dark ground. */
const HELD_AND_NEEDED = '{color:$2}{$0}/{$1}{/color}';
const COLORS = ['#ff2121', '#2def02'] as const;

export function showItemCost(view: CostView, { id, num }: ItemCost, times: number): void {
  view.costForm_1 = HELD_AND_NEEDED;
  view.setColor(COLORS);
  view.itemId_1 = id;
  view.costNum_1 = num * times;
}

/** Labels whose skin has a text with places, such as "{0}/{1}". They are filled again and again. */
export class Forms {
  private readonly forms = new Map<Label, string>();

  constructor(...labels: Label[]) {
    for (const label of labels) this.forms.set(label, label.text);
  }

  of(label: Label): string {
    return this.forms.get(label) ?? '';
  }
}
