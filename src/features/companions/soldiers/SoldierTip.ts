import { StarUtils } from '#data/StarUtils';
import { classes } from '#platform/core/classes';
import { RowLayout } from '#platform/kit/layout/BoxLayout';
import { PartnerTip } from '../PartnerTip';
import type { SoldierInfo } from './SoldierInfo';

export class SoldierTip extends PartnerTip<SoldierInfo> {
  protected override readonly state = 'soldierInfo_tips';

  protected override showPartner({ sysInfo, star, heroCfg }: SoldierInfo): void {
    this.lvTxt.text = String(sysInfo.levelInfo.level);
    this.typeLvTxt.text = String(sysInfo.gLevelInfo.level);
    this.starList.layout = new RowLayout({ gap: -2 });
    this.starList.itemRenderer = 'StarItemBase';
    StarUtils.setStarData(this.starList, star, 1, star);
    this.descTxt.text = heroCfg?.intro ?? '';
  }
}

classes.register('SoldierTip', SoldierTip);
