import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import type { AppEvents } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import { Ease } from '#platform/engine/tween/Ease';
import { Tween } from '#platform/engine/tween/Tween';
import type { PartsOf } from '#platform/kit/skin';
import { bob, stopBob } from '#ui/common/bob';
import { showWithPicture } from '#ui/common/showWithPicture';
import { beginShow, endShow, FLOWING, inTurn, isCalm, isShowingBeside, When } from '#ui/inTurn';
import { UI } from '#ui/UI';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { FigureSlot } from '#ui/widgets/FigureSlot';
import { EquipWearPromptMgr } from '../EquipWearPromptMgr';
import type { ActivityIconView } from './ActivityIconView';
import { IconGroupViewBase } from './IconGroupViewBase';
import type { FirstRechargeAdViewSkin } from './skins';

const WINDOW = 'FirstRechargeMainView';
/** Its show. */
const ADVERT = 'advert';
/** Milliseconds until it looks again whether it is calm. */
const LOOKS = 1000;
/** Milliseconds in which he has seen it. Nothing else comes by itself meanwhile. */
const STANDS = 6000;

/** The exam's card asks for him, one question after the other. */
const isCalled = () => !!use('ImperialExamCon')?.isRunning;

export interface FirstRechargeAdView extends PartsOf<typeof FirstRechargeAdViewSkin> {}

/** Icons of the main interface, and beside that of the first payment an advert for it. */
export class FirstRechargeAdView extends IconGroupViewBase {
  static override skin = 'FirstRechargeAdViewSkin';
  override commands = [
    Events.functionStateChanged,
    Events.windowOpened,
    Events.firstChargeChanged,
    Events.firstChargeAdChanged,
  ];
  readonly #task = `${this.hashCode}_${ADVERT}`;
  readonly #figure = new FigureSlot();
  readonly #glow = new EffectSlot();
  /** Then he has seen it. */
  #until = Number.POSITIVE_INFINITY;

  protected override addUI(): void {
    super.addUI();
    this.addL(this.firstRechargeAd, 'tap', () => {
      UI.in.openUI(WINDOW);
      use('FirstChargeCon')?.onCloseAd();
      this.hideAd();
    });
  }

  override update(): void {
    super.update();
    this.updateAd();
  }

  override command(
    code: string,
    data?: AppEvents[typeof Events.functionStateChanged | typeof Events.windowOpened],
  ): void {
    if (code === Events.functionStateChanged)
      super.command(code, data as AppEvents[typeof Events.functionStateChanged]);
    // The last advert ends without a word: with the window that it is for, or with the purchase.
    else if (
      code !== Events.windowOpened ||
      (data as AppEvents[typeof Events.windowOpened]).className === WINDOW
    )
      this.later(this.updateAd);
  }

  override finishNewFunctionOpen(icon?: ActivityIconView, isVisible = true): void {
    super.finishNewFunctionOpen(icon, isVisible);
    this.updateAd();
  }

  updateAd(): void {
    if (!this.isReady || !this.isEntered) return;
    if (!this.#isOffered) this.hideAd();
    else if (this.adGroup.visible) this.showAd();
    else inTurn(this.#unfold, When.LAST);
  }

  /** It steps aside for all that the player has done himself, and comes back when it is calm again. */
  #giveWay(): void {
    const isSeen = engineTime() > this.#until;
    if (!isSeen && !isShowingBeside(...FLOWING, ADVERT) && !isCalled()) return;
    if (isSeen) use('FirstChargeCon')?.onCloseAd();
    this.#fold();
    this.updateAd();
  }

  #fold(): void {
    this.removeTask(this.#task);
    if (!this.adGroup.visible) return;
    this.adGroup.visible = false;
    endShow(ADVERT);
  }

  get #isOffered(): boolean {
    const isFree = !EquipWearPromptMgr.in?.isRunning && use('PlatformUtils')?.canPay(false);
    return !!isFree && !!use('FirstChargeCon')?.showRechargeAd;
  }

  readonly #unfold = () => {
    if (!this.isEntered || !this.#isOffered) return;
    if (!isCalm() || isCalled()) {
      this.addCycle(LOOKS, this.updateAd, this.#task);
      return;
    }
    this.showAd();
  };

  showAd(): void {
    const offer = use('FirstChargeCon')?.curInfo;
    if (!offer) return;
    const { adGroup, titleEffect, effect, item } = this;
    // Beside the highest icons: lower down the heroes' titles pass.
    adGroup.x = Math.ceil(this.shownCount / this.MaxRow) * this.ColumnGap;
    this.updateImage(this.firstRechargeAd, ConstD.getFirstRechargeAdUrl(offer.id));
    if (!adGroup.visible) {
      adGroup.visible = true;
      this.#until = Number.POSITIVE_INFINITY;
      showWithPicture(adGroup, this.firstRechargeAd, () => {
        if (!adGroup.visible) return;
        this.#until = engineTime() + STANDS;
        beginShow(STANDS, ADVERT);
      });
    }
    this.addFrame(this.#giveWay, this.#task);

    const prize = offer.showItem;
    titleEffect.visible = !prize;
    effect.visible = item.visible = !titleEffect.visible;
    item.data = prize;
    if (prize) bob(item, 90, 100, Ease.quadInOut);
    else stopBob(item);
    this.#glow.show(effect, ConstD.getUIEffect('guangquan02/'), prize && 'idle');
    titleEffect.scaleX = titleEffect.scaleY = 0.45;
    this.#figure.show(titleEffect, offer.heroRes);
  }

  hideAd(): void {
    this.#fold();
    this.updateImage(this.firstRechargeAd, '');
    this.#figure.show(this.titleEffect, undefined);
    this.#glow.show(this.effect, '', undefined);
    this.item.data = undefined;
    for (const part of [this.item, this.titleEffect]) Tween.stop(part);
  }

  protected override removeUI(): void {
    this.#figure.dispose();
    this.#glow.dispose();
    for (const part of [this.item, this.titleEffect]) Tween.stop(part);
    super.removeUI();
  }
}

classes.register('FirstRechargeAdView', FirstRechargeAdView);
