/*
 * Draws one link of the strip on the equipment page from an `EquipEntry`. The cell only displays
 * the entry; `EquipView` handles the tap and reads `className` and `params` from the same object.
 */
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { NewFunction } from '#player/functions/NewFunction';
import { ItemView } from '#ui/ItemView';
import type { EquipEntryListItemSkin } from './skins';

/** Link from the equipment page to another window. */
export interface EquipEntry {
  readonly res: string;
  readonly title: string;
  readonly funcId?: number;
  /** Red point code of the link. */
  readonly type?: number;
  readonly className: string;
  readonly params?: unknown;
}

export function isShown(funcId = 0): boolean {
  return NewFunction.isPreShow(funcId) && NewFunction.isTabShow(funcId);
}

export interface EquipEntryListItem extends PartsOf<typeof EquipEntryListItemSkin> {}

export class EquipEntryListItem extends ItemView<EquipEntry> {
  static override skin = 'EquipEntryListItemSkin';

  override update(): void {
    if (!this.data) return;
    const { res, title, funcId = 0, type = 0 } = this.data;
    this.icon.source = res;
    this.titleTxt.text = title;
    this.regFunc(this, funcId);
    // A cell may be updated with another entry, so an entry without a code has to drop the earlier
    // binding.
    if (type) this.bindItem(this, type);
    else this.unbindItem(this);
    // A hidden cell also leaves the layout, so that it takes up no space in the strip.
    this.visible = this.inLayout = isShown(funcId);
  }
}

classes.register('EquipEntryListItem', EquipEntryListItem);
