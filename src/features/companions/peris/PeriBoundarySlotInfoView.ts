/*
 * Shows what a single boundary gives to a peri. `update` takes the record from `params`, fills the
 * title, name images and attribute lines, and switches between the active and inactive marks. The
 * skill text comes last and needs more than the record: the record holds only the peri's ID and
 * the skill level, so the skill is looked up through `PeriCon`.
 */
import { ColorUtils } from '#data/ColorUtils';
import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import { styled } from '#ui/widgets/attributes/styled';
import { show } from '#ui/widgets/show';
import type { PeriBoundarySlotInfo } from './PeriBoundarySlotInfo';
import { PeriCon } from './PeriCon';
import type { PeriBoundarySlotInfoViewSkin } from './skins';

/** Style ID of the attribute lines. */
const LINE = 47;

export interface PeriBoundarySlotInfoView extends PartsOf<typeof PeriBoundarySlotInfoViewSkin> {}

/** Window with the attributes and the skill level that a boundary (rank) gives to a peri. */
export class PeriBoundarySlotInfoView extends DialogView<PeriBoundarySlotInfo> {
  static override skin = 'PeriBoundarySlotInfoViewSkin';
  override autoClose = true;

  protected override initUI(): void {
    this.curSlotItem.isShowLock = false;
  }

  override update(): void {
    const { params: slot } = this;
    if (!slot) return;
    this.panelBottomView.title = slot.curName;
    this.curSlotItem.data = slot;
    for (const image of [this.nameImg1, this.nameImg2, this.nameImg3])
      image.source = ConstD.getPeriBoundarySlotNameImg(slot.curRes);
    this.propList.collection = styled(slot.curAddAtts, LINE);
    show(this.activeImg, slot.isUnlock);
    show(this.notActiveImg, !slot.isUnlock);
    this.#showSkill(slot);
  }

  #showSkill({ periId, curSkillLv: level }: PeriBoundarySlotInfo): void {
    // If the controller, the peri or its skill is not available, the method ends here and leaves
    // the four skill texts as they are.
    const skill = PeriCon.in?.periSysInfo.getPeriInfoById(periId)?.skillCfg;
    if (!skill) return;
    // The skill level doubles as the quality that selects the colour.
    const inColour = (text: string) => ColorUtils.getTipsTextByQuality(text, level);
    const name = Msg.getPHE('peri_skill_name_msg', skill.name, level);
    this.skillNameTxt.markup = inColour(name);
    this.descTxt.markup = Data.getSkillDesc(skill.id, level);
    this.lvOpenTxt2.text = Msg.getPHE('peri_skillLv_up_msg2', level);
    // The message is a comma-separated list indexed directly by level, so level 2 takes the third
    // word. A level beyond the list gives an empty word.
    const word = Msg.getContent('common_quality_desc2').split(',')[level] ?? '';
    this.lvOpenTxt3.markup = Msg.getPHE('peri_skillLv_up_msg3', inColour(word));
  }
}

classes.register('PeriBoundarySlotInfoView', PeriBoundarySlotInfoView);
