import { classes } from '#platform/core/classes';
import { PartnerTip } from '../PartnerTip';
import type { PeriInfo } from './PeriInfo';

export class PeriTip extends PartnerTip<PeriInfo> {
  protected override readonly state = 'periInfo_tips';

  override update(): void {
    const peri: PeriInfo | undefined = this.tipVo?.data;
    // Before his head asks for it.
    if (peri) peri.redPointType = undefined;
    super.update();
  }

  protected override showPartner(peri: PeriInfo): void {
    this.lvTxt.text = String(peri.level);
    this.starTxt.text = peri.starInfo.curLvName;
    this.descTxt.text = peri.heroCfg?.intro ?? '';
  }
}

classes.register('PeriTip', PeriTip);
declare module '#platform/core/classes' {
  interface Classes {
    PeriTip: typeof PeriTip;
  }
}
