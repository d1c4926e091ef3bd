/*
 * Fills a list with the rewards from `getItems` and connects a button to `takeAllItems`.
 * Subclasses override these two methods; without overrides, the list is empty and a tap has no
 * effect.
 */
import { Item } from '#data/items';
import { classes } from '#platform/core/classes';
import type { Button } from '#platform/kit/Button';
import type { List } from '#platform/kit/List';
import { DialogView } from '#ui/DialogView';

/** Base class of windows with rewards that are stored until the player takes them. */
export class WarehouseViewBase extends DialogView {
  declare readonly itemList: List;
  declare readonly takeAllBtn: Button;

  protected override initUI(): void {
    this.itemList.itemRenderer = 'SeekAltarBagItem';
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.takeAllBtn, this.takeAllItems);
  }

  override update(): void {
    // `flatMap` with `?? []` drops a reward for which `getItemObject` returns null or undefined,
    // instead of leaving a gap.
    this.itemList.collection = this.getItems().flatMap(({ id, num }) => Item.getItemObject(0, id, num) ?? []);
  }

  protected getItems(): readonly { readonly id: number; readonly num: number }[] {
    return [];
  }

  protected takeAllItems(): void {}
}

classes.register('WarehouseViewBase', WarehouseViewBase);
