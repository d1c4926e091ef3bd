/*
 * Reuses the base line for the current value and puts nextValue into a text of its own. Both
 * overrides call the base method first: buildAttForm then overwrites the two value strings, and
 * updateResult fills the second text or hides its group.
 */
import { PropUtils } from '#data/PropUtils';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import type { ShowPropItemSkin } from '../skins';
import { PropItemBase } from './PropItemBase';

export interface PropItemWithDelta extends PartsOf<typeof ShowPropItemSkin> {}

/** Line with an attribute's current value and its increase at the next level. */
export class PropItemWithDelta extends PropItemBase {
  static override skin = 'ShowPropItemSkin';

  override buildAttForm(): void {
    super.buildAttForm();
    const { name, property } = this.data;
    // Unlike the base class, this passes even 0 to getCeilValueString instead of falling back to
    // cvalue.
    this.propValueString_1 = PropUtils.getCeilValueString(this.mainNumber, name || property);
    this.propValueString_2 = '';
  }

  override updateResult(): void {
    super.updateResult();
    const { nextValue, name, property } = this.data;
    this.numAddGrp.visible = !!nextValue;
    this.numAddTxt.text = nextValue ? PropUtils.getCeilValueString(nextValue, name || property) : '';
  }
}

classes.register('PropItemWithDelta', PropItemWithDelta);
