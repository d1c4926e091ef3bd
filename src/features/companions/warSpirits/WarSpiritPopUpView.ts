import { ConstD } from '#data/ConstD';
import { classes } from '#platform/core/classes';
import { Tween } from '#platform/engine/tween/Tween';
import type { PartsOf } from '#platform/kit/skin';
import { PlatformUtils } from '#player/payment/PlatformUtils';
import { bob, stopBob } from '#ui/common/bob';
import { View } from '#ui/View';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import type { BattleSoulPopUpViewSkin } from './skins';

const FOLDER = 'yx_bianshen/';
const STRIKES = 'SP_skill';
const STANDS = 'C_idle';
const REST_MS = 1000;
/** Positions in pixels between which the sign moves. */
const SIGN = { from: 454, to: 462 };

export interface WarSpiritPopUpView extends PartsOf<typeof BattleSoulPopUpViewSkin> {}

/**
 * Offer for a recharge, shown over the page with the war spirits. At first, only a small sign is visible. A tap on
 * the sign opens the offer.
 */
export class WarSpiritPopUpView extends View {
  static override skin = 'BattleSoulPopUpViewSkin';
  readonly #effect = new EffectSlot();

  constructor() {
    super();
    // The view covers the whole page, so it must let touches through.
    this.horizontalCenter = 0;
    this.verticalCenter = 0;
    this.touchEnabled = false;
  }

  protected override addUI(): void {
    super.addUI();
    this.addL(this.smallGrp, 'tap', () => this.#open());
    this.onTap(this.rechargeBtn, () => PlatformUtils.openPay());
    this.onTap(this.closeBtn, () => this.#collapse());
  }

  override update(): void {
    this.updateImage(this.bgImg, ConstD.getWarSpiritAdUrl());
    this.#collapse();
  }

  #open(): void {
    this.smallGrp.visible = false;
    this.offerGrp.visible = true;
    this.#strike();
  }
  #collapse(): void {
    this.#end();
    this.offerGrp.visible = false;
    this.smallGrp.visible = true;
    bob(this.smallGrp, SIGN.from, SIGN.to);
  }

  #strike(): void {
    const player = this.#play(STRIKES, false);
    player?.addOnceListener('renderPlayEnd', () => {
      if (!this.offerGrp.visible || player.getCurActionName() !== STRIKES) return;
      this.#play(STANDS, true);
      Tween.on(this.effectContainer).wait(REST_MS).call(this.#strike, this);
    });
  }
  #play(action: string, loops: boolean) {
    return this.#effect.show(this.effectContainer, ConstD.getUIEffect(FOLDER), action, loops);
  }
  #end(): void {
    Tween.stop(this.effectContainer);
    this.#effect.dispose();
  }

  protected override removeUI(): void {
    stopBob(this.smallGrp);
    this.#end();
  }
}

classes.register('WarSpiritPopUpView', WarSpiritPopUpView);
