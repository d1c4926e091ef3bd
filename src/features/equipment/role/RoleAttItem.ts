/*
 * Turns one attribute, a name with a value, into a row of text. The name is looked up in the data
 * for its label and also decides how the value is written. The row is registered by name, since
 * the list skin refers to it by that string.
 */
import { Data } from '#data/Data';
import type { Prop } from '#data/PropUtils';
import { PropUtils } from '#data/PropUtils';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import type { RoleAttItemSkin } from './skins';

export interface RoleAttItem extends PartsOf<typeof RoleAttItemSkin> {}

/** Row with an attribute and its value. Every other row has a background. */
export class RoleAttItem extends ItemView<Prop | undefined> {
  static override skin = 'RoleAttItemSkin';

  override update(): void {
    const { name = '', value = 0 } = this.data ?? {};
    const row = Data.getOppProp(name);
    this.propName.text = row?.cname ?? '';
    // A name without a data row empties both labels, so nothing of the earlier data stays visible.
    this.prop_total.text = row ? PropUtils.getCeilValueString(value, name) : '';
    this.prop_bg.visible = this.itemIndex % 2 === 0;
  }
}

classes.register('RoleAttItem', RoleAttItem);
