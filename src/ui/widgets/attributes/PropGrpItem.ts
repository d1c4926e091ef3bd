import { ColorUtils } from '#data/ColorUtils';
import { Data } from '#data/Data';
import { PropUtils } from '#data/PropUtils';
import { Msg } from '#framework/messages/Msg';
import { classes, isA, use } from '#platform/core/classes';
import { StringUtils } from '#platform/core/StringUtils';
import { ListCollection } from '#platform/kit/ListCollection';
import { findSkin, type PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { show } from '../show';
import type { PropGrpItemSkin } from '../skins';
import type { PropGrpInfo } from './PropGrpInfo';

const ACTIVE = 0x3ae497;
const INACTIVE = 0xbdb5b3;
/** Style of inactive attributes in `PropStyleFormAndStroke`. */
const GREY_STYLE = 60;
/** Kind of the attribute group that is inactive until the soul seal has been upgraded. */
const RAISED = 111;
/** Level of the soul in the preview. */
const PREVIEW_LEVEL = 2;
/** Grade of the soul seal in the preview. */
const PREVIEW_GRADE = 1;

/** Soul or soul seal that a group shows. If it isn't active yet, `info` contains a preview. */
interface Soul {
  readonly info: any;
  readonly isActive: boolean;
  readonly isSpirit: boolean;
}

function soulOf({ params, type }: PropGrpInfo): Soul | undefined {
  const info = params?.spiritSoulInfo;
  if (isA(info, 'SpiritSoulInfo')) {
    const isActive = info.lv > 0;
    return { info: isActive ? info : info.getTempInfo(PREVIEW_LEVEL), isActive, isSpirit: true };
  }
  if (!isA(info, 'SoulSlotInfoVo')) return undefined;
  const isActive = type !== RAISED || info.rLv > 0;
  const shown = isActive ? info : use('SoulSeal')?.getInfoFromCps(PREVIEW_GRADE, info.id);
  return shown && { info: shown, isActive, isSpirit: false };
}

export interface PropGrpItem extends Partial<PartsOf<typeof PropGrpItemSkin>> {}

/** Group of attributes: a title with a line for each attribute below it. */
export class PropGrpItem extends ItemView<PropGrpInfo> {
  readonly #lines = new ListCollection();

  protected override defaultSkin() {
    return findSkin('PropGrpItemSkin');
  }

  protected override partAdded(name: string, part: any): void {
    super.partAdded(name, part);
    if (name === 'propList') part.collection = this.#lines;
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    if (data.skinName) this.skinName = data.skinName;
    if (this.titleTxt) this.titleTxt.text = data.title;
    if (this.titleBg) this.titleBg.source = data.titleBg;

    const soul = soulOf(data);
    const isOwn = !!data.params?.isSpiritSoulInfo;
    const isLit = !soul || (soul.isActive && isOwn);
    if (this.propList) {
      this.propList.itemRenderer = data.itemRenderer;
      this.propList.itemRendererSkinName = data.itemRendererSkinName;
      this.#lines.replaceAll(isLit ? data.propArr : PropUtils.addListDataStyle(data.propArr, GREY_STYLE));
    }
    this.#showSkill(soul);
    show(this.descTxt, !!soul);
    if (this.descTxt) {
      this.descTxt.textColor = isLit ? ACTIVE : INACTIVE;
      this.descTxt.text = soul ? plain(descriptionOf(soul)) : '';
    }
    show(this.repeatImgView, !!soul?.isSpirit);
    if (this.repeatImgView && soul?.isSpirit) {
      this.repeatImgView.set_iconSource(soul.info.itemIcon);
      this.repeatImgView.set_curVal(data.params?.spiritSoulInfo.lv);
    }
  }

  #showSkill(soul: Soul | undefined): void {
    const { buffItem, skillIconItem } = this;
    show(buffItem, !!soul && !soul.isSpirit);
    show(skillIconItem, !!soul?.isSpirit);
    if (!soul) return;
    const { skillCfg, skillLv, skillId, skillLevel } = soul.info;
    if (soul.isSpirit && skillIconItem) skillIconItem.data = { skillCfg, skillLevel: skillLv };
    else if (!soul.isSpirit && buffItem) {
      buffItem.lvFormat = Msg.getPHE('common_level_desc', '{0}');
      buffItem.data = { buffCfg: skillCfg, buffId: skillId, buffLevel: skillLevel };
    }
  }
}

function descriptionOf({ info, isSpirit }: Soul): string {
  if (isSpirit) return Data.getSkillDesc(info.skillCfg?.id ?? 0, info.skillLv);
  const { name = '', color = 0 } = Data.getItem('BuffDataNew', info.skillId) ?? {};
  return `${ColorUtils.getTextByQuality(name, color)}:${Data.getBuffDesc(info.skillId, info.skillLevel)}`;
}

/** Removes colours from a text, so that the label's own colour is used for the whole text. */
const plain = (markup: string): string =>
  StringUtils.textToRichText(markup)
    .map(run => run.text)
    .join('');

classes.register('PropGrpItem', PropGrpItem);
