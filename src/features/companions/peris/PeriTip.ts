/*
 * Fills the tip of a peri: its level, the name of its boundary in the place for stars, and an
 * introduction that stays empty without a hero row.
 */
import { classes } from '#platform/core/classes';
import { PartnerTip } from '../PartnerTip';
import type { PeriInfo } from './PeriInfo';

export class PeriTip extends PartnerTip<PeriInfo> {
  protected override readonly state = 'periInfo_tips';

  protected override showPartner(peri: PeriInfo): void {
    this.lvTxt.text = String(peri.level);
    this.starTxt.text = peri.starInfo.curLvName;
    this.descTxt.text = peri.heroCfg?.intro ?? '';
  }
}

classes.register('PeriTip', PeriTip);
