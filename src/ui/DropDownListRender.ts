import { classes } from '#platform/core/classes';
import type { Label } from '#platform/kit/Label';
import { findSkin } from '#platform/kit/skin';
import { ItemView } from './ItemView';

/** Returns the text of a row: the record's `label`, otherwise its `name`, otherwise the record itself. */
export function rowText(record: any): string {
  return String(record?.label ?? record?.name ?? record ?? '');
}

export class DropDownListRender extends ItemView {
  declare labelDisplay: Label;

  protected override defaultSkin() {
    return findSkin('DropDownRowSkin');
  }

  override update(): void {
    this.labelDisplay.text = rowText(this.data);
  }
}

classes.register('com.DropDownListRender', DropDownListRender);
