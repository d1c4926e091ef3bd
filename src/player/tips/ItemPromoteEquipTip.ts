/*
 * Fills the tip of a piece of promotion equipment from the record in `tipVo`. A single `update`
 * sets the title, power, icon, texts and two attribute lists, and base and special attributes get
 * the same style.
 */
import { promotionPart } from '#data/itemKinds';
import { PropUtils } from '#data/PropUtils';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { show } from '#ui/widgets/show';
import { BaseTip } from './BaseTip';
import type { ItemPromoteEquipTipSkin } from './skins';

/** Number of a style in `PropStyleFormAndStroke`. */
const STYLE = 49;

export interface ItemPromoteEquipTip extends PartsOf<typeof ItemPromoteEquipTipSkin> {}

/** Tip of promotion equipment. */
export class ItemPromoteEquipTip extends BaseTip {
  static override skin = 'ItemPromoteEquipTipSkin';

  override update(): void {
    const equip = this.tipVo?.data;
    // Without a record, the views keep their previous contents.
    if (!equip) return;
    this.panelBottomView.title = equip.itemTipsColorName;
    this.powerNumView.text = equip.ability;
    this.goodsItem.data = equip;
    this.needGradeTxt.text = Msg.getPHE('common_grade_desc_2', equip.equipLv);
    this.typeTxt.text = equip.desc;
    const parts = Msg.getContent('promote_equip_part_name_arr').split(',');
    // `promotionPart` converts the equipment part to an index into the split names; an index
    // outside the list gives an empty text.
    this.equipPartTxt.text = parts[promotionPart(equip.equipPart)] ?? '';
    this.basePropList.collection = PropUtils.addListDataStyle(equip.getBaseAtts(), STYLE);
    const special = PropUtils.addListDataStyle(equip.getRandomAtts(), STYLE);
    // The heading is hidden together with its content when there are no random attributes.
    show(this.specialTitle, special.length > 0);
    this.specialPropList.collection = special;
  }
}

classes.register('ItemPromoteEquipTip', ItemPromoteEquipTip);
