import { ConstD } from '#data/ConstD';
import { FiltersUtils } from '#data/FiltersUtils';
import type { ItemLike } from '#data/items';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import type { EventCode } from '#platform/core/App';
import { DateUtils } from '#platform/core/DateUtils';
import type { Heard } from '#platform/core/heard';
import { Tween } from '#platform/engine/tween/Tween';
import type { PartsOf } from '#platform/kit/skin';
import { setBtnEnabled } from '#ui/common/locks';
import { DialogView } from '#ui/DialogView';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { PlatformUtils } from '../payment/PlatformUtils';
import { FanLayout } from './FanLayout';
import type { offerSkin } from './offerSkin';

/** Type of the report to the platform that the player has seen an offer. */
export const OFFER_SHOWN = 1;
/** Value of `status` for offers that the player has bought. */
const BOUGHT = 1;
const MOVE_MS = 350;

/** Vertical positions in pixels of the window's two halves while the strip between them is visible. */
const OPEN = { upper: 0, lower: 441 };
/** Vertical positions in pixels of the window's two halves when there is no strip between them. */
const CLOSED = { upper: 40, lower: 400 };

/**
 * Offer of several items for a small price. If `isTotal` is set, the offer contains the items of all other
 * offers in the group.
 */
export interface Offer {
  readonly id: number;
  readonly status: number;
  readonly isTotal: boolean;
  readonly moneyNum: number;
  readonly label: string;
  readonly realRechargeId: number;
  get_items(): ItemLike[];
}

export interface OfferWindow<O extends Offer> extends PartsOf<{ parts: typeof offerSkin.parts }> {
  readonly offers: readonly O[];
}

/**
 * Base class of windows that show a group of offers. A strip in the middle of the window has a button for buying all
 * offers together. The window's parameter is the ID of the group in OpenFunctionData.
 */
export abstract class OfferWindow<O extends Offer> extends DialogView<number | string> {
  override commands: EventCode[] = [Events.oneYuanKnown, Events.oneYuanTimeChanged, Events.oneYuanBought];
  readonly #gleam = new EffectSlot();
  #hasMoved = false;

  /** Seconds until the offers end. */
  protected abstract readonly secondsLeft: number;
  protected abstract buy(id: number): void;
  /** Shows the pictures of the selected offer. */
  protected abstract showPictures(offer: O): void;

  protected override initUI(): void {
    this.itemList.layout = new FanLayout();
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.closeBtn, this.close);
    this.onTap(this.buyBtn, this.#buy);
    this.addL(this.offerBtn, 'tap', () => {
      if (this.total) this.buy(this.total.id);
    });
    this.addL(this.tabBar, 'itemTap', () => this.#showOffer());
    this.#hasMoved = false;
  }

  protected get funcId(): number {
    return Number(this.params) || 0;
  }
  protected get total(): O | undefined {
    return this.offers.findLast(({ isTotal }) => isTotal);
  }
  protected get offer(): O | undefined {
    return this.tabBar.selectedItem;
  }
  /**
   * Returns whether the player has bought one of the offers. All offers together can then no longer be
   * bought.
   */
  get #hasBought(): boolean {
    return this.offers.some(({ status }) => status === BOUGHT);
  }

  protected itemsOf(offer: O): ItemLike[] {
    return offer.get_items();
  }

  override update(): void {
    this.tabBar.selectedIndex = -1;
    this.#showTabs();
    this.#showOffer();
  }

  override command(...[code]: Heard<this>): void {
    if (code === Events.oneYuanKnown) {
      this.#showTabs();
      this.#showOffer(false);
    } else if (code === Events.oneYuanTimeChanged) this.#watchTime();
    else if (code === Events.oneYuanBought) this.#afterPurchase();
  }

  #showTabs(): void {
    const { offers } = this;
    this.tabBar.collection = offers;
    if (this.tabBar.selectedIndex < 0) {
      const place = offers.findIndex(({ isTotal, status }) =>
        isTotal ? !this.#hasBought : status !== BOUGHT,
      );
      this.tabBar.selectedIndex = Math.max(0, place);
    }
  }

  #showOffer(isReported = true): void {
    const { offer } = this;
    if (offer) {
      this.itemList.collection = this.itemsOf(offer);
      this.showPictures(offer);
      if (isReported) PlatformUtils.cpConsumeLog(OFFER_SHOWN, offer.realRechargeId);
    }
    this.#watchTime();
    this.#showButtons();
  }

  #watchTime(): void {
    this.addCycle(1000, this.#showTime);
    this.#showTime();
  }
  #showTime(): void {
    const seconds = this.secondsLeft;
    this.timeGrp.visible = seconds > 0;
    if (seconds) this.remainTimeTxt.text = DateUtils.formatDigitTimespan(seconds);
    else this.removeTask(this.hashCode);
  }

  /** Returns the name of the message on the button, and whether the offer can be bought. */
  #saleOf(offer: O): readonly [text: string, isForSale: boolean] {
    if (this.total?.status === BOUGHT || offer.status === BOUGHT) return ['common_has_buy', false];
    if (!offer.isTotal) return ['one_yuan_normal_button', true];
    return this.#hasBought ? ['pvip_buy_no_buy', false] : ['one_yuan_total_buy_now', true];
  }

  #buy(): void {
    const { offer } = this;
    if (!offer) return;
    const [text, isForSale] = this.#saleOf(offer);
    if (isForSale) this.buy(offer.id);
    else Prompt.msgId(text === 'common_has_buy' ? text : 'one_yuan_total_buy_some');
  }

  #showButtons(): void {
    const { offer, total } = this;
    if (offer) {
      const [text, isForSale] = this.#saleOf(offer);
      this.buyBtn.label = Msg.getPHE(text, offer.moneyNum);
      this.buyBtn.filters = isForSale ? null : FiltersUtils.GRAY_FILTER;
      // The button for all offers together stays enabled, so that a tap shows why they can't be bought.
      this.buyBtn.enabled = isForSale || offer.isTotal;
    }
    const isOpen = !!total && !this.#hasBought;
    this.offerBtn.label = total?.label ?? '';
    this.totalLabel.text = total ? Msg.getPHE('one_yuan_total_label', total.moneyNum) : '';
    setBtnEnabled(this.offerBtn, isOpen);
    this.totalGrp.visible = isOpen;
    this.#gleam.show(this.effect, ConstD.getUIEffect('saoguang/'), isOpen ? 'saoguang' : undefined);
    const places = isOpen ? OPEN : CLOSED;
    this.#stop();
    this.upGroup.y = places.upper;
    this.bottomGroup.y = places.lower;
  }

  #afterPurchase(): void {
    if (this.#hasMoved || (this.total && !this.#hasBought)) {
      this.#showButtons();
      return;
    }
    this.#hasMoved = true;
    this.#stop();
    // Disables the button for buying all offers together. The strip that contains this button is only hidden when
    // the two halves of the window cover it.
    this.offerBtn.enabled = false;
    Tween.on(this.upGroup).to({ y: CLOSED.upper }, MOVE_MS);
    Tween.on(this.bottomGroup).to({ y: CLOSED.lower }, MOVE_MS).call(this.#showButtons, this);
  }

  #stop(): void {
    for (const half of [this.upGroup, this.bottomGroup]) Tween.stop(half);
  }

  protected override removeUI(): void {
    this.#gleam.dispose();
    this.#stop();
  }
}
