/*
 * Adds an advert to a group of feature icons and keeps it beside one of them. The base class lays
 * out and animates the icons, while `updateAd` decides from the state in `FirstChargeCon` and the
 * ability to pay whether the advert is shown. It runs after each layout by `update`, after each
 * icon animation and after events about the first charge. The position is derived from the icon's
 * slot, so the slots must be calculated first.
 */
import { ConstD } from '#data/ConstD';
import { Feature } from '#data/features';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import { Ease } from '#platform/engine/tween/Ease';
import { Tween } from '#platform/engine/tween/Tween';
import type { PartsOf } from '#platform/kit/skin';
import { FirstChargeCon } from '#player/payment/FirstChargeCon';
import { PlatformUtils } from '#player/payment/PlatformUtils';
import { bob, stopBob } from '#ui/common/bob';
import { UI } from '#ui/UI';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { FigureSlot } from '#ui/widgets/FigureSlot';
import type { ActivityIconView } from './ActivityIconView';
import { IconGroupViewBase } from './IconGroupViewBase';
import type { FirstRechargeAdViewSkin } from './skins';

const WINDOW = 'FirstRechargeMainView';
/** Position of the advert in pixels, relative to the icon. */
const OFFSET = { x: 105, y: -206 };
/** Position in the group, in pixels, that replaces the position of the icon if the group doesn't contain the icon. */
const WITHOUT_ICON = { left: 100, bottom: 318 };

export interface FirstRechargeAdView extends PartsOf<typeof FirstRechargeAdViewSkin> {}

/**
 * Group of icons on the left side of the main interface. Also shows the advert beside the icon of the first
 * recharge.
 */
export class FirstRechargeAdView extends IconGroupViewBase {
  static override skin = 'FirstRechargeAdViewSkin';
  /**
   * Replaces the list of the base class, so `functionStateChanged` has to be repeated here for the
   * icons to keep reacting.
   */
  override commands = [
    Events.functionStateChanged,
    Events.windowOpened,
    Events.firstChargeChanged,
    Events.firstChargeAdChanged,
  ];
  readonly #figure = new FigureSlot();
  readonly #glow = new EffectSlot();

  protected override addUI(): void {
    super.addUI();
    this.addL(this.firstRechargeAd, 'tap', () => {
      UI.in.openUI(WINDOW);
      FirstChargeCon.in?.onCloseAd();
      this.hideAd();
    });
  }

  override update(): void {
    super.update();
    this.updateAd();
  }

  override command(...heard: Heard<this>): void {
    const [code, data] = heard;
    if (code === Events.functionStateChanged) super.command(...heard);
    // The advert ends when `FirstRechargeMainView` opens. After the last advert, `firstChargeAdChanged` isn't
    // sent, so the window's opening is checked as well.
    else if (code !== Events.windowOpened || data.className === WINDOW) this.later(this.updateAd);
  }

  /**
   * An animation can move the icon of the first recharge to another slot, so the advert is placed
   * again.
   */
  override finishNewFunctionOpen(icon?: ActivityIconView, isVisible = true): void {
    super.finishNewFunctionOpen(icon, isVisible);
    this.updateAd();
  }

  updateAd(): void {
    // Events and animation ends can call this before the parts exist or while the view isn't
    // entered.
    if (!this.isReady || !this.isEntered) return;
    const isShown = FirstChargeCon.in?.showRechargeAd && PlatformUtils.canPay(false);
    if (isShown) this.showAd();
    else this.hideAd();
  }

  showAd(): void {
    const offer = FirstChargeCon.in?.curInfo;
    if (!offer) return;
    const icon = this.icons.find(({ funcId }) => funcId === Feature.FIRST_RECHARGE);
    // A hidden icon also has a slot, the one that it would get if visible. For an icon at (0, 300)
    // the advert lands at (105, 94). Without the icon, in a group 600 pixels high, it lands at
    // (205, 76).
    const slot = icon ? this.slotOf(icon) : { x: WITHOUT_ICON.left, y: this.height - WITHOUT_ICON.bottom };
    if (!slot) return;
    const { adGroup, titleEffect, effect, item } = this;
    adGroup.x = slot.x + OFFSET.x;
    adGroup.y = slot.y + OFFSET.y;
    adGroup.visible = true;
    this.updateImage(this.firstRechargeAd, ConstD.getFirstRechargeAdUrl(offer.id));

    const prize = offer.showItem;
    // The prize with its glow and the figure exclude each other: an offer without `showItem` shows
    // the figure instead.
    titleEffect.visible = !prize;
    effect.visible = item.visible = !!prize;
    item.data = prize;
    if (prize) bob(item, 90, 100, Ease.quadInOut);
    else stopBob(item);
    this.#glow.show(effect, ConstD.getUIEffect('guangquan02/'), prize && 'idle');
    titleEffect.scaleX = titleEffect.scaleY = 0.45;
    this.#figure.show(titleEffect, offer.heroRes);
  }

  /**
   * Also empties the image, figure, glow and item, and stops the bobbing, which would otherwise go
   * on unseen. `showAd` fills them all again.
   */
  hideAd(): void {
    this.adGroup.visible = false;
    this.updateImage(this.firstRechargeAd, '');
    this.#figure.show(this.titleEffect, undefined);
    this.#glow.show(this.effect, '', undefined);
    this.item.data = undefined;
    for (const part of [this.item, this.titleEffect]) Tween.stop(part);
  }

  /**
   * The base class then cancels the delayed icon changes, clears the queue and stops the icons'
   * animations.
   */
  protected override removeUI(): void {
    this.#figure.dispose();
    this.#glow.dispose();
    for (const part of [this.item, this.titleEffect]) Tween.stop(part);
    super.removeUI();
  }
}

classes.register('FirstRechargeAdView', FirstRechargeAdView);
