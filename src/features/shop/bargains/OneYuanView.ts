import { inOrder } from '#data/Claims';
import { ConstD } from '#data/ConstD';
import { FiltersUtils } from '#data/FiltersUtils';
import type { ItemLike } from '#data/items';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import type { AppEvents } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import { Tween } from '#platform/engine/tween/Tween';
import type { PartsOf } from '#platform/kit/skin';
import { NewFunction } from '#player/functions/NewFunction';
import { disableBtn, enableBtn } from '#ui/common/locks';
import { DialogView } from '#ui/DialogView';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { FanLayout } from './FanLayout';
import type { OneYuanInfo } from './OneYuanInfo';
import type { OneYuanViewSkin } from './skins';

const OFFER_SHOWN = 1;
const BOUGHT = 1;
/** These groups come and go while their window is open. */
const LASTING = [70_060, 70_062];
const ENDING_MS = 30_000;
const MOVE_MS = 350;

/** Where the upper and the lower half of the window stand, with the strip between them and without it. */
const OPEN = { upper: 0, lower: 441 };
const CLOSED = { upper: 40, lower: 400 };

const offers = () => use('OneYuanCon');

export interface OneYuanView extends PartsOf<typeof OneYuanViewSkin> {}

/** The offers of one group. Its parameter is the group's function. */
export class OneYuanView extends DialogView<number | string> {
  static override skin = 'OneYuanViewSkin';
  override commands = ['c480', 'c481', 'c482', 'c48'];
  readonly #gleam = new EffectSlot();
  #hasMoved = false;

  protected override initUI(): void {
    super.initUI();
    this.itemList.layout = new FanLayout();
  }

  protected override addUI(): void {
    super.addUI();
    for (const button of [this.closeBtn, this.buyBtn, this.offerBtn]) this.bindSound(button);
    this.addL(this.closeBtn, 'tap', this.close);
    this.addL(this.buyBtn, 'tap', this.#buy);
    this.addL(this.offerBtn, 'tap', () => {
      if (this.#total) offers()?.oneYuanBuy(this.#total.id);
    });
    this.addL(this.tabBar, 'itemTap', () => this.#showOffer());
    this.#hasMoved = false;
  }

  get #funcId(): number {
    return Number(this.params) || 0;
  }
  get #total(): OneYuanInfo | undefined {
    return offers()?.getTotalInfo(this.#funcId);
  }
  get #offer(): OneYuanInfo | undefined {
    return this.tabBar.selectedItem;
  }
  /** Who has bought something can't have all at once any longer. */
  get #hasBought(): boolean {
    const all = offers();
    return !all || all.isBuySome(this.#funcId) || all.isBuyTotal(this.#funcId);
  }

  override update(): void {
    if (!this.isReady) return;
    super.update();
    const total = this.#total;
    this.tabBar.selectedIndex = -1;
    this.updateImage(this.bgImg, ConstD.getOneYuanBg(total?.bgResource));
    this.totalTxt.text = total ? Msg.getPHE('one_yuan_total_label', total.moneyNum) : '';
    this.#showTabs();
    this.#showOffer();
  }

  override command(code: string, data?: unknown): void {
    if (code === 'c480') {
      this.#showTabs();
      this.#showOffer(false);
    } else if (code === 'c481') this.#watchTime();
    else if (code === 'c482') this.#afterPurchase();
    else this.#checkFunction(data as AppEvents['c48']);
  }

  #showTabs(): void {
    const all = offers()?.getInfoListByFuncId(this.#funcId) ?? [];
    this.tabBar.collection = all;
    if (this.tabBar.selectedIndex >= 0) return;
    const place = all.findIndex(({ isTotal, status }) => (isTotal ? !this.#hasBought : status !== BOUGHT));
    this.tabBar.selectedIndex = Math.max(0, place);
  }

  #showOffer(isReported = true): void {
    const offer = this.#offer;
    if (offer) {
      const items = offer.get_items();
      if (offer.isTotal)
        items.sort(
          inOrder<ItemLike>(
            item => -((item as any).quality ?? 0),
            ({ id }) => id,
          ),
        );
      this.itemList.collection = items;
      this.updateImage(this.sloganImg, offer.priceText);
      if (isReported) use('PlatformUtils')?.cpConsumeLog(OFFER_SHOWN, offer.realRechargeId);
    }
    this.#watchTime();
    this.#showDeeds();
  }

  #watchTime(): void {
    this.removeTask(this.hashCode);
    this.addCycle(1000, this.#showTime);
    this.#showTime();
  }
  #showTime(): void {
    const seconds = Math.max(0, (this.#offer?.closeTime ?? 0) - DateUtils.serverNow) / 1000;
    this.timeGrp.visible = seconds > 0;
    if (seconds) this.timeTxt.text = DateUtils.formatDigitTimespan(seconds);
    else this.removeTask(this.hashCode);
  }

  // Buying

  /** What the button says, and whether the offer can be bought. */
  #saleOf(offer: OneYuanInfo): readonly [text: string, isForSale: boolean] {
    const isTotalBought = !!offers()?.isBuyTotal(this.#funcId);
    if (isTotalBought || offer.status === BOUGHT) return ['common_has_buy', false];
    if (!offer.isTotal) return ['one_yuan_normal_button', true];
    return this.#hasBought ? ['pvip_buy_no_buy', false] : ['one_yuan_total_buy_now', true];
  }

  #buy(): void {
    const offer = this.#offer;
    if (!offer) return;
    const [text, isForSale] = this.#saleOf(offer);
    if (isForSale) offers()?.oneYuanBuy(offer.id);
    else Prompt.msgId(text === 'common_has_buy' ? text : 'one_yuan_total_buy_some');
  }

  #showDeeds(): void {
    const offer = this.#offer;
    if (offer) {
      const [text, isForSale] = this.#saleOf(offer);
      this.buyBtn.label = Msg.getPHE(text, offer.moneyNum);
      this.buyBtn.filters = isForSale ? null : FiltersUtils.GRAY_FILTER;
      // That of all at once says why not.
      this.buyBtn.enabled = isForSale || offer.isTotal;
    }
    const total = this.#total;
    const isOpen = !!total && !this.#hasBought;
    this.offerBtn.label = total?.label ?? '';
    if (isOpen) enableBtn(this.offerBtn);
    else disableBtn(this.offerBtn);
    this.totalGrp.visible = isOpen;
    this.#gleam.show(this.gleamGrp, ConstD.getUIEffect('saoguang/'), isOpen ? 'saoguang' : undefined);
    const places = isOpen ? OPEN : CLOSED;
    this.#stop();
    this.upperGrp.y = places.upper;
    this.lowerGrp.y = places.lower;
  }

  #afterPurchase(): void {
    if (this.#hasMoved || (this.#total && !this.#hasBought)) {
      this.#showDeeds();
      return;
    }
    this.#hasMoved = true;
    this.#stop();
    this.totalGrp.visible = false;
    Tween.on(this.upperGrp).to({ y: CLOSED.upper }, MOVE_MS);
    Tween.on(this.lowerGrp).to({ y: CLOSED.lower }, MOVE_MS).call(this.#showDeeds, this);
  }

  #stop(): void {
    for (const half of [this.upperGrp, this.lowerGrp]) Tween.stop(half);
  }

  #checkFunction({ funcId }: AppEvents['c48']): void {
    if (LASTING.includes(funcId)) return;
    const total = this.#total;
    const isEnding = !!total && total.closeTime - DateUtils.serverNow < ENDING_MS;
    const hasEnded = funcId === this.#funcId && !NewFunction.isShow(funcId) && isEnding;
    if (!this.#funcId || !total || hasEnded) this.close();
  }

  protected override removeUI(): void {
    this.#gleam.dispose();
    this.#stop();
    super.removeUI();
  }
}

classes.register('OneYuanView', OneYuanView);
declare module '#platform/core/classes' {
  interface Classes {
    OneYuanView: typeof OneYuanView;
  }
}
