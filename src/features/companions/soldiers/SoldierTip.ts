/*
 * Fills the tip of one soldier. The two levels come from the tracks that all soldiers share, so
 * they are the same in the tip of every soldier, while the stars and the description belong to the
 * soldier itself.
 */
import { StarUtils } from '#data/StarUtils';
import { classes } from '#platform/core/classes';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import { PartnerTip } from '../PartnerTip';
import type { SoldierInfo } from './SoldierInfo';

export class SoldierTip extends PartnerTip<SoldierInfo> {
  protected override readonly state = 'soldierInfo_tips';

  protected override showPartner({ sysInfo, star, heroCfg }: SoldierInfo): void {
    this.lvTxt.text = String(sysInfo.levelInfo.level);
    this.typeLvTxt.text = String(sysInfo.gLevelInfo.level);
    this.starList.layout = new GridLayout({ columns: 7, gap: 4 });
    this.starList.itemRenderer = 'StarItemBase';
    StarUtils.setStarData(this.starList, star, 1, star);
    // A soldier without a configuration gets an empty description.
    this.descTxt.text = heroCfg?.intro ?? '';
  }
}

classes.register('SoldierTip', SoldierTip);
