/*
 * Turns an attribute record into one line of marked-up text. On each update, buildAttForm first
 * fills three protected strings from the record, then updateResult puts them into the format of
 * the record's style. Subclasses can override either step, but updateResult takes its texts from
 * those strings, so the order matters.
 */
import { Data } from '#data/Data';
import { PropStyleFormAndStroke } from '#data/PropStyleFormAndStroke';
import { type PropLine, PropUtils } from '#data/PropUtils';
import { Msg } from '#framework/messages/Msg';
import { PHE } from '#framework/messages/PHE';
import { classes } from '#platform/core/classes';
import { findSkin, type PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import type { PropItemNameValue_22_Skin2 } from '../skins';

/** Attribute to show in a line. `style` is the number of a style in `PropStyleFormAndStroke`. */
export interface PropRecord extends PropLine {
  style?: number | string;
}

/** Name that is shown for attributes without a name. */
const NAMELESS = '属性';

export interface PropItemBase extends PartsOf<typeof PropItemNameValue_22_Skin2> {}

/** Line with the name and the value of an attribute. */
export class PropItemBase<T extends PropRecord = PropRecord> extends ItemView<T> {
  protected propNameString = '';
  protected propValueString_1 = '';
  protected propValueString_2 = '';

  protected override defaultSkin() {
    return findSkin('PropItemNameValue_22_Skin2');
  }

  override update(): void {
    if (!this.data) return;
    this.buildAttForm();
    this.updateResult();
  }

  /**
   * Zero counts as missing, so the first number other than zero wins: value 0 with baseValue 120
   * gives 120.
   */
  protected get mainNumber(): number {
    const { value, baseValue, num } = this.data;
    return value || baseValue || num || 0;
  }

  buildAttForm(): void {
    const { name, cname, property, cvalue, randomValue, specialValue, extraValue } = this.data;
    if (!name && !cname && !property) return;
    const key = name || property || '';
    // Just one of these is shown, not their sum: randomValue 0, specialValue 30 and extraValue 5
    // give 30.
    const second = randomValue || specialValue || extraValue;
    this.propNameString = cname || Data.getOppProp(key)?.cname || NAMELESS;
    // Without a main number, the text in cvalue is used. If that is missing too, the string stays
    // empty and updateResult shows 0.
    this.propValueString_1 = this.mainNumber
      ? PropUtils.getCeilValueString(this.mainNumber, key)
      : String(cvalue ?? '');
    this.propValueString_2 = second
      ? Msg.getContent('common_att_bound_symbol_1') + PropUtils.getCeilValueString(second, key)
      : '';
  }

  updateResult(): void {
    const { AttForm, AttStroke } = PropStyleFormAndStroke.instance;
    // A missing style and style 0 both select STYLE_1.
    const style = `STYLE_${this.data.style || 1}`;
    const values = [this.propNameString, this.propValueString_1 || '0', this.propValueString_2];
    this.propTxt.stroke = AttStroke[style] ?? 0;
    this.propTxt.markup = PHE.format(AttForm[style], values);
  }
}

classes.register('PropItemBase', PropItemBase);
