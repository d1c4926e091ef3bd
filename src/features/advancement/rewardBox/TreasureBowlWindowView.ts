/*
 * Shows the idle income that has built up since the last claim and lets the player claim it. The
 * elapsed server time drives both the time text and the amounts, which combine the stage income
 * from `incomeBase` with the rates from `bonusRates`. `update` draws the whole window and starts a
 * cycle of one second; its ticks refresh the time, and the income when a new minute begins. The
 * amounts are only computed for display, since the claim request carries no numbers.
 */
import { CurrencyConstD } from '#data/CurrencyConstD';
import { EXPERIENCE, Item, type ItemLike } from '#data/items';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes, use } from '#platform/core/classes';
import { DAY_SECONDS, DateUtils, MINUTE_SECONDS } from '#platform/core/DateUtils';
import { Ease } from '#platform/engine/tween/Ease';
import { Tween } from '#platform/engine/tween/Tween';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { numToPercent } from '#ui/common/texts';
import { DialogView } from '#ui/DialogView';
import { UI } from '#ui/UI';
import { GoodsItem_Base } from '#ui/widgets/icons/GoodsItem_Base';
import { bonusRates, incomeBase, KINDS, perMinute, wholePercent } from './income';
import { RewardBoxCon } from './RewardBoxCon';
import type { TreasureBowlWindowViewSkin } from './skins';

/** Function ID of the activity that the window advertises beside the box. */
const OFFER = 1003;

/**
 * Merges with the class of the same name, which gives it the parts of the skin as typed fields,
 * such as `itemList`.
 */
export interface TreasureBowlWindowView extends PartsOf<typeof TreasureBowlWindowViewSkin> {}

/** Window with the income and items that the reward box has collected since the last claim. */
export class TreasureBowlWindowView extends DialogView {
  static override skin = 'TreasureBowlWindowViewSkin';
  override commands = [Events.treasureBowlKnown, Events.treasureBowlWorn, Events.treasureBowlFilled];

  protected override initUI(): void {
    this.itemList.params = GoodsItem_Base.LIST_STYLE_1;
    this.itemList.layout = new GridLayout({ columns: 4, gap: 34, pad: 4 });
  }

  protected override addUI(): void {
    super.addUI();
    this.regUI(this.getBtn, 'BX-GJSY-LQAN');
    this.regGuide('TreasureBowlWindowView.onGetTap', this.onGetTap);
    this.onTap(this.getBtn, this.onGetTap);
    this.addL(this.helpBtn, 'tap', () => UI.in.openUI('IntroductionView', { skinName: this.skinName }));
    // Reads the offer at the time of the tap, so a view class that arrived or went away after
    // opening is respected.
    this.onTap(this.adGrp, () => {
      const view = this.#offer?.viewClass;
      if (view) UI.in.openUI(view, OFFER);
    });
  }

  onGetTap(): void {
    RewardBoxCon.in?.reqGetRewardBox();
  }

  override update(): void {
    this.#showIncome();
    this.addCycle(1000, this.#tick);
    this.#showTime();
    this.#showOffer();
  }

  /**
   * Seconds since the last claim, with fractions. The lower limit covers a claim time slightly
   * ahead of the server clock, and the upper one stops the income after a day.
   */
  get #elapsed(): number {
    const seconds = DateUtils.serverNow / 1000 - (Player.in?.rewardBoxLastTime ?? 0);
    return Math.min(Math.max(seconds, 0), DAY_SECONDS);
  }

  #tick(): void {
    this.#showTime();
    // 120.6 seconds leave 0.6 and redraw the income, while 119.6 leave 59.6 and don't. At the
    // limit of a day the remainder is 0, so each tick redraws it.
    if (this.#elapsed % MINUTE_SECONDS < 1) this.#showIncome();
  }

  #showTime(): void {
    const units = Msg.getContent('common_remain_time_unit_text_3').split(',');
    this.offlineTimeTxt.text = DateUtils.formatTimespan(Math.floor(this.#elapsed), units);
  }

  #showIncome(): void {
    const box = RewardBoxCon.in;
    // Without a box the profit is 0, but the month card, talents and spirits still count.
    const rates = bonusRates(box?.get_curInfo().get_realProfit() ?? 0);
    const base = incomeBase();
    const minutes = Math.floor(this.#elapsed / MINUTE_SECONDS);
    const total = { money: 0, exp: 0, ingots: 0 };
    for (const kind of KINDS) {
      const income = perMinute(base[kind], rates[kind]);
      // Rounds after multiplying, so that fractions add up: 125 per minute with a rate of 0.1 is
      // 137.5, which gives 1375 after 10 minutes, not 1370. The text below shows 137.
      total[kind] = Math.floor(income * minutes);
      // Uses the same rounding as `perMinute`, so that the percentage matches the income: 0.127
      // counts and shows as 12%. The part names in the skin must start with the names in `KINDS`.
      this[`${kind}Percent`].text = `${numToPercent(wholePercent(rates[kind]))}%`;
      this[`${kind}Txt`].text = Msg.getPHE('comm_num_min', CurrencyConstD.formatMoney(Math.floor(income)));
    }
    // Amounts of 0 and items that can't be created become empty arrays, which `flatMap` drops. In
    // the first minute only the collected items remain.
    const gains = [
      [CurrencyConstD.getCurrencyItemId(base.moneyType), total.money],
      [EXPERIENCE, total.exp],
      [CurrencyConstD.getCurrencyItemId(base.ingotsType), total.ingots],
    ].flatMap(([id, num]): ItemLike | ItemLike[] => (num ? (Item.getItemObject(0, id, num) ?? []) : []));
    this.itemList.collection = [...gains, ...(box?.rewardItems ?? [])];
  }

  get #offer() {
    return use('DynamicActivityCon')?.getInfoArrByFuncId(OFFER)[0]?.data;
  }

  #showOffer(): void {
    const isOpen = this.#offer?.infoArr?.[0]?.status === 0;
    this.adGrp.visible = isOpen;
    // Stops the old loop before the check, so that repeated updates don't stack loops and a hidden
    // offer isn't animated.
    Tween.stop(this.tipImg);
    if (!isOpen) return;
    // Starts and ends at -10, so that the loop repeats without a jump.
    Tween.on(this.tipImg, { loop: true })
      .set({ y: -10 })
      .to({ y: 0 }, 500, Ease.quadInOut)
      .to({ y: -10 }, 500, Ease.quadInOut);
  }

  protected override removeUI(): void {
    // The loop has no end of its own and would go on moving the label after the window has closed.
    Tween.stop(this.tipImg);
  }
}

classes.register('TreasureBowlWindowView', TreasureBowlWindowView);
