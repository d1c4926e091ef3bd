/*
 * Fills a tooltip from the stoic that `showPartner` is given: name, level, enchant picture and
 * skill text.
 */
import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { PartnerTip } from '../PartnerTip';
import type { StoicInfo } from './StoicInfo';

export class StoicTip extends PartnerTip<StoicInfo> {
  protected override readonly state = 'stoicInfo_tips';

  protected override showPartner(stoic: StoicInfo): void {
    const { starName } = stoic.enchantModuleInfo.levelInfo;
    this.nameTxt.text = stoic.name;
    this.lvTxt.text = String(stoic.level);
    // Without a `starName` the picture is cleared, so that the one of an earlier stoic doesn't
    // stay.
    this.lvImg.source = starName ? ConstD.getStoicEnchantLevelImg(starName) : undefined;
    this.typeLvTxt.text = Msg.getPHE('common_grade_desc_2', stoic.level);
    // A stoic without `skillCfg` asks for skill 0.
    const desc = Data.getSkillDesc(stoic.skillCfg?.id ?? 0, stoic.skillLevel);
    this.descTxt.markup = desc;
  }
}

classes.register('StoicTip', StoicTip);
