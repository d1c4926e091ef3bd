import { Data } from '#data/Data';
import { FiltersUtils } from '#data/FiltersUtils';
import { PropStyleFormAndStroke } from '#data/PropStyleFormAndStroke';
import { Msg } from '#framework/messages/Msg';
import { PHE } from '#framework/messages/PHE';
import { classes } from '#platform/core/classes';
import { findSkin, type PartsOf } from '#platform/kit/skin';
import { colored } from '#ui/common/texts';
import { PropItemBase, type PropRecord } from '#ui/widgets/attributes/PropItemBase';
import type { CameoPropItemSkin } from './skins';

interface CameoProp extends PropRecord {
  readonly slotId: number;
  /** Index of the attribute among the attributes of the slot's cameo gem. */
  readonly index: number;
  readonly unactiveColor?: string;
}

/** Attributes with a smaller value are inactive. */
const LEAST = 0.0001;

export interface CameoPropItem extends PartsOf<typeof CameoPropItemSkin> {}

/**
 * Row with an attribute of a cameo gem. For an inactive attribute, it shows the level that activates the
 * attribute.
 */
export class CameoPropItem extends PropItemBase<CameoProp> {
  /**
   * Text colour of inactive attributes on a light background. Rows on other backgrounds set `unactiveColor`.
   */
  static readonly style_unactive_color: string = '#5D5856';

  protected override defaultSkin() {
    return findSkin('CameoPropItemSkin');
  }

  override buildAttForm(): void {
    super.buildAttForm();
    this.propNameString = Msg.getPHE('equip_gem_desc', this.propNameString);
  }

  override updateResult(): void {
    const { value = 0, style = 1, slotId, index, unactiveColor } = this.data;
    const inactiveColor = unactiveColor ?? CameoPropItem.style_unactive_color;
    const isActive = value > LEAST;
    this.icon.filters = isActive ? null : FiltersUtils.GRAY_FILTER;
    const { AttForm, AttStroke } = PropStyleFormAndStroke.instance;
    this.propTxt.stroke = AttStroke[`STYLE_${style}`] ?? 0;
    const text = isActive
      ? PHE.format(AttForm[`STYLE_${style}`], [
          this.propNameString,
          this.propValueString_1 || '0',
          this.propValueString_2,
        ])
      : colored(inactiveColor, Msg.getPHE('common_not_activated', this.propNameString)) +
        conditionOf(slotId, index);
    this.propTxt.markup = text;
  }
}

function conditionOf(slotId: number, index: number): string {
  const level = Data.getItem('GemData', slotId)?.propActiveLv?.[index];
  return level ? Msg.getPHE('equip_cameo_active_level', level) : '';
}

classes.register('CameoPropItem', CameoPropItem);
