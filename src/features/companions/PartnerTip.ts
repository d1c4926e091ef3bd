import { ColorUtils } from '#data/ColorUtils';
import { ConstD } from '#data/ConstD';
import type { PartsOf } from '#platform/kit/skin';
import { BaseTip } from '#player/tips/BaseTip';
import type { PlayerInfoTipsViewSkin } from './skins';

interface Partner {
  readonly name: string;
  readonly quality: number;
  readonly headRes?: string;
}

type State = 'petInfo_tips' | 'periInfo_tips' | 'soldierInfo_tips' | 'stoicInfo_tips';

// biome-ignore lint/correctness/noUnusedVariables: both declarations must have the same parameters
export interface PartnerTip<P extends Partner> extends PartsOf<typeof PlayerInfoTipsViewSkin> {}

/** Tip for a companion of another player. */
export abstract class PartnerTip<P extends Partner> extends BaseTip {
  static override skin = 'PlayerInfoTipsViewSkin';
  protected abstract readonly state: State;

  /** Shows the details that only this kind of companion has. */
  protected abstract showPartner(partner: P): void;

  override update(): void {
    const partner: P | undefined = this.tipVo?.data;
    if (!partner) return;
    this.currentState = this.state;
    this.qualityImg.source = ConstD.getQualityWordUrl(partner.quality);
    this.nameTxt.markup = ColorUtils.getTextByQuality(partner.name, partner.quality);
    this.showPartner(partner);
    this.item.data = partner;
  }
}
