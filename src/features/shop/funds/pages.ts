/*
 * Shows the two kinds of fund page and the payout rows in their lists. `update()` draws a whole
 * page, and `command()` then redraws just the parts that an event can have changed. Taps pass to
 * the player's `fundController` and change nothing on the screen themselves: the page waits for
 * one of the events in its `commands`. The rows share a base class that draws the payout, while
 * the subclasses supply the red point and the claim.
 */
import { CurrencyConstD } from '#data/CurrencyConstD';
import { FiltersUtils } from '#data/FiltersUtils';
import { Feature } from '#data/features';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { PlatformUtils } from '#player/payment/PlatformUtils';
import { OFFER_SHOWN } from '#player/purchases/OfferWindow';
import { VipManager } from '#player/vip/VipManager';
import { formatCycleTimeStr } from '#ui/common/texts';
import { ItemView } from '#ui/ItemView';
import { RedManager } from '#ui/red/RedManager';
import { StackViewBase } from '#ui/StackViewBase';
import { showClaim } from '#ui/widgets/claiming';
import { show } from '#ui/widgets/show';
import { Sale } from '../Sale';
import { yuanOf } from '../yuanOf';
import type { FundTab } from './FundCon';
import {
  type InvestFundInfo,
  type InvestFundSubInfo,
  type LevelFundSubInfo,
  type Payout,
  RED,
} from './records';
import type { FundItemSkin, InvestFundViewSkin, LevelFundViewSkin } from './skins';

/**
 * Looked up at each call instead of being kept, so a tap uses the controller of the current player
 * and does nothing while there is none.
 */
const funds = () => Player.in?.fundController;

export interface LevelFundStackView extends PartsOf<typeof LevelFundViewSkin> {}

/** Page of the fund that pays out when the player reaches certain levels. */
export class LevelFundStackView extends StackViewBase<FundTab> {
  static override skin = 'LevelFundViewSkin';
  override commands = [Events.levelFundKnown, Events.levelFundBought, Events.levelFundTaken];

  protected override onShow(): void {
    RedManager.onOpen(RED.buyLevel);
  }

  protected override addUI(): void {
    super.addUI();
    this.addL(this.buyBtn, 'tap', () => funds()?.buyLevelFund());
    // The grey button still reacts to taps. The result of the check isn't used here.
    this.addL(this.boughtBtn, 'tap', () => funds()?.checkLevelBuy(true));
    this.boughtBtn.filters = FiltersUtils.GRAY_FILTER;
    this.bindItem(this.buyBtn, RED.buyLevel);
    // Only the first row counts. Without one, the button keeps the label from the skin and nothing
    // is logged, but the listeners and the red point above are already in place.
    const [goods] = VipManager.instance?.getLevelFundDatas() ?? [];
    if (!goods) return;
    this.buyBtn.label = Msg.getPHE('one_yuan_normal_button', yuanOf(goods));
    PlatformUtils.cpConsumeLog(OFFER_SHOWN, goods.id);
  }

  override update(): void {
    this.#showButton();
    this.#showList();
  }

  /**
   * A purchase only swaps the buttons. The other two events bring new payout states, so they
   * redraw the list.
   */
  override command(...[code]: Heard<this>): void {
    if (code === Events.levelFundBought) this.#showButton();
    else this.#showList();
  }

  #showButton(): void {
    const isBought = !!Player.in?.levelFundBought;
    this.buyBtn.visible = !isBought;
    this.boughtBtn.visible = isBought;
  }

  /**
   * `list` is sorted anew at each read, so assigning it again also updates the order: payouts with
   * status 1 come first, then 0, then 2, and by level within the same status.
   */
  #showList(): void {
    this.itemList.collection = funds()?.levelFund?.list ?? [];
  }
}

export interface InvestFundStackView extends PartsOf<typeof InvestFundViewSkin> {}

/** Page of a fund that pays out every day. */
export class InvestFundStackView extends StackViewBase<FundTab> {
  static override skin = 'InvestFundViewSkin';
  override commands = [Events.investmentsKnown, Events.investmentBought, Events.investmentTaken];

  /**
   * The cast relies on `FundView`, which uses this page only for tabs without `isLevelFund`.
   */
  get #fund(): InvestFundInfo | undefined {
    return this.viewData?.data as InvestFundInfo | undefined;
  }

  protected override addUI(): void {
    super.addUI();
    // The fund is read at the tap, not when the listener is added, so the call gets the ID of the
    // fund that the page shows then.
    this.addL(this.buyBtn, 'tap', () => {
      if (this.#fund) funds()?.buyInvestFund(this.#fund.id);
    });
    this.addL(this.boughtBtn, 'tap', () => {
      if (this.#fund) funds()?.checkInvestBuy(this.#fund.id, true);
    });
    this.boughtBtn.filters = FiltersUtils.GRAY_FILTER;
    if (this.#fund) this.bindItem(this.buyBtn, RED.buyInvest, [this.#fund.id]);
  }

  override update(): void {
    const fund = this.#fund;
    if (!fund) return;
    const isSmall = fund.funcId === Feature.SMALL_FUND;
    this.updateImage(this.bannerImg, isSmall ? 'fund_banner_2' : 'fund_banner_3');
    this.buyBtn.label = isSmall
      ? Msg.getPHE('invest_fund_button_now')
      : Msg.getPHE('invest_fund_button_label', fund.price);
    this.#showButton();
    this.#showList();
  }

  override command(...[code]: Heard<this>): void {
    // A claim doesn't affect the sale, so it leaves the buttons and the countdown alone. The list
    // is redrawn for all three events.
    if (code !== Events.investmentTaken) this.#showButton();
    this.#showList();
  }

  #showButton(): void {
    const fund = this.#fund;
    if (!fund) return;
    const isBought = fund.buyStatus === Sale.BOUGHT;
    show(this.timeGrp, !isBought);
    this.buyBtn.visible = !isBought;
    this.boughtBtn.visible = isBought;
    this.priceTxt.text = `${fund.price}${CurrencyConstD.getCurrencyNameByType(fund.moneyType)}`;
    // This method runs again after events, so the old countdown is removed before another one
    // starts. For a bought fund, none is started.
    this.removeTask(this.hashCode);
    if (isBought) return;
    this.addCycle(1000, this.#showTime);
    // Shows the time without waiting for a tick. It comes after `addCycle` so that a fund whose
    // sale has no end gets its new cycle removed at once.
    this.#showTime();
  }

  /**
   * `remainTime` is in seconds: an `endTime` of 5000 at a server time of 4,940,000 ms gives 60. It
   * is 0 for a sale without an end and negative after the end, and both stop the cycle.
   */
  #showTime(): void {
    const seconds = this.#fund?.remainTime ?? 0;
    if (seconds > 0) this.dayTxt.text = formatCycleTimeStr(seconds);
    else this.removeTask(this.hashCode);
  }

  #showList(): void {
    this.itemList.collection = this.#fund?.list ?? [];
  }
}

// biome-ignore lint/correctness/noUnusedVariables: both declarations must have the same parameters
export interface FundRow<T extends Payout> extends PartsOf<typeof FundItemSkin> {}

/** Row with a payout. If it can't be claimed yet, the button is grey and a tap shows the reason. */
export abstract class FundRow<T extends Payout> extends ItemView<T> {
  static override skin = 'FundItemSkin';

  protected abstract claim(): void;
  /**
   * Arguments for `bindItem`. The subclasses' getters use `this.data` unchecked, so read this only
   * when the row has data, as `update()` does.
   */
  protected abstract readonly red: readonly [code: number, indices: readonly number[]];

  protected override addUI(): void {
    super.addUI();
    this.goBtn.filters = FiltersUtils.GRAY_FILTER;
    // Both buttons make the same call, so the refusal of a payout that can't be claimed yet is
    // left to the controller.
    for (const button of [this.goBtn, this.getBtn]) {
      this.addL(button, 'tap', this.claim);
    }
  }

  override update(): void {
    if (!this.data) return;
    this.titleTxt.text = this.data.name;
    this.itemList.collection = this.data.dropItems;
    this.bindItem(this.getBtn, ...this.red);
    showClaim(this, this.data.status);
  }
}

export class LevelFundItemView extends FundRow<LevelFundSubInfo> {
  override commands = [Events.levelFundReached];

  protected get red() {
    return [RED.level, [this.data.level]] as const;
  }
  protected claim(): void {
    if (this.data) funds()?.claimLevelFund(this.data.level);
  }
  /**
   * One change of level can release several payouts: going from 9 to 20 with open payouts at 10,
   * 20 and 30 gives a `changeList` of 10 and 20. Each row picks out its own level and redraws only
   * its button.
   */
  override command(...[, { changeList }]: Heard<this>): void {
    if (this.data && changeList.includes(this.data.level)) showClaim(this, this.data.status);
  }
}

export class InvestFundItemView extends FundRow<InvestFundSubInfo> {
  protected get red() {
    // The day alone isn't unique, because each fund counts its own days, so the fund's ID comes
    // first.
    return [RED.invest, [this.data.id, this.data.day]] as const;
  }
  protected claim(): void {
    if (this.data) funds()?.claimInvestFund(this.data.id, this.data.day);
  }
}

classes.register('LevelFundStackView', LevelFundStackView);
classes.register('InvestFundStackView', InvestFundStackView);
// The skins name the row classes by these strings in `itemRenderer`, so a new name must be changed
// in both places.
classes.register('LevelFundItemView', LevelFundItemView);
classes.register('InvestFundItemView', InvestFundItemView);
