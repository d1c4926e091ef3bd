import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import { PropUtils } from '#data/PropUtils';
import { SuitConstD } from '#data/SuitConstD';
import { Msg } from '#framework/messages/Msg';
import { type Classes, classes } from '#platform/core/classes';
import { StringUtils } from '#platform/core/StringUtils';
import type { PartsOf } from '#platform/kit/skin';
import { updateTxtColor } from '#ui/common/texts';
import { ItemView } from '#ui/ItemView';
import { show } from '../show';
import type { ItemEquipUpStarItemSkin } from '../skins';

interface SuitRow {
  readonly equip: InstanceType<Classes['Equip']>;
  readonly suitInfo: any;
  readonly isEquiped: boolean;
  readonly isOthers: boolean;
}

/** Type of the suit with two pieces. The suits with four, six and eight pieces have the next types. */
const FIRST_SUIT = 14;
const LIT = 0xf572fa;
const LIT_BUFF = 0x3ae497;
const GREY = 0x9b9b9b;
// Styles of the attributes in `PropStyleFormAndStroke`
const LIT_STYLE = 55;
const GREY_STYLE = 54;

export interface ItemEquipUpStarItem extends PartsOf<typeof ItemEquipUpStarItemSkin> {}

/**
 * Row for a suit to which a piece of equipment belongs. Shows the condition for the suit, and the attributes that
 * the suit gives.
 */
export class ItemEquipUpStarItem extends ItemView<SuitRow> {
  static override skin = 'ItemEquipUpStarItemSkin';

  override update(): void {
    if (!this.data) return;
    const { equip, suitInfo, isEquiped, isOthers } = this.data;
    const place = suitInfo.type - FIRST_SUIT;
    const level = Number(equip.suitLvs?.[place]) || suitInfo.curIndex || 0;
    const LevelInfo = classes.find('SuitLevelInfo');
    const info = LevelInfo && new LevelInfo(suitInfo, suitInfo.cfg, Math.max(1, level));
    const isShownWorn = isEquiped || isOthers;

    const conditions = suitInfo.getSuitPara(level) ?? [];
    const { isMeet } = SuitConstD.getCurNum(suitInfo.type, conditions, suitInfo.othersEquipInfos);
    this.suitNameTxt.textColor = this.conditionTxt.textColor = isMeet && isShownWorn ? LIT : GREY;
    const isFull = level >= (suitInfo.cfg?.data?.length ?? Number.POSITIVE_INFINITY);
    const pieces = 2 * (place + 1);
    this.suitNameTxt.text = Msg.getPHE('equip_suit_num', pieces, isFull ? 'Max' : `Lv ${level}`);
    this.conditionTxt.markup = suitInfo.curConditionDesc(conditions, isShownWorn);

    const isActive = suitInfo.curIndex >= level && isShownWorn;
    const color = isActive ? LIT_BUFF : GREY;
    const lines = PropUtils.addListDataStyle(info?.curAtts, isActive ? LIT_STYLE : GREY_STYLE);
    this.suitPropList.collection = lines;
    this.buffName.textColor = color;
    this.buffDesc.runs = updateTxtColor(
      StringUtils.textToRichText(info?.buffDesc || info?.skillDesc || ''),
      color,
    );
    this.#showGift(info);
  }

  /** Shows the skill or the buff that the suit gives. Only skills have a picture. */
  #showGift(info: { skillId?: number; buffId?: number } | undefined): void {
    const skill = Data.getItem('SkillDataNew', info?.skillId ?? 0);
    const buff = skill ? undefined : Data.getItem('BuffDataNew', info?.buffId ?? 0);
    show(this.skillGrp, !!(skill ?? buff));
    show(this.buffIconGrp, !!skill);
    show(this.buffName, !!buff);
    this.buffName.text = (skill ?? buff)?.name ?? '';
    if (skill) this.updateImage(this.buffIcon, ConstD.getSkillIconUrl(skill.icon));
  }
}

classes.register('ItemEquipUpStarItem', ItemEquipUpStarItem);
