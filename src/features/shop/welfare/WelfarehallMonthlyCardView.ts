/*
 * Sells the month card, shows its remaining time and benefits, and lets the player claim the daily
 * rebate. The card's state comes from `Welfarehall`, while the goods to buy come from
 * `VipManager`. Two events keep the page current: one restarts the countdown, the other refreshes
 * the rebate button. The rows take everything from the card record and their own index, not from
 * the list's data.
 */
import { Claim } from '#data/Claims';
import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import type { ItemLike } from '#data/items';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { refuses } from '#framework/prompts/refusals';
import { classes } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import type { Heard } from '#platform/core/heard';
import type { Image } from '#platform/kit/Image';
import type { Label } from '#platform/kit/Label';
import type { PartsOf } from '#platform/kit/skin';
import { PlatformUtils } from '#player/payment/PlatformUtils';
import { OFFER_SHOWN } from '#player/purchases/OfferWindow';
import { VipManager } from '#player/vip/VipManager';
import { setBtnEnabled } from '#ui/common/locks';
import { colored, formatCycleTimeStr } from '#ui/common/texts';
import { ItemView } from '#ui/ItemView';
import { LinkUtils } from '#ui/links/LinkUtils';
import { yuanOf } from '../yuanOf';
import type { WelfarehallMonthlyCardItemSkin, WelfarehallMonthlyCardViewSkin } from './skins';
import { MONTH_CARD, RED, Welfarehall } from './Welfarehall';
import { WelfarePage } from './WelfarePage';

const TIME_COLOR = '#2BB423';

const cardGoods = () => VipManager.instance?.getMonthCardDatas() ?? [];
const card = () => Welfarehall.in?.monthCardInfo;

/** Returns the seconds until the player's month card expires. */
const timeLeft = () => Math.max(0, ((card()?.monthCard_m ?? 0) - DateUtils.serverNow) / 1000);

export interface WelfarehallMonthlyCardView extends PartsOf<typeof WelfarehallMonthlyCardViewSkin> {}

/** Page of the month card. Shows its benefits and the remaining time, and sells the card. */
export class WelfarehallMonthlyCardView extends WelfarePage {
  static override skin = 'WelfarehallMonthlyCardViewSkin';
  override commands = [Events.monthCardChanged, Events.monthRebateChanged];
  protected readonly banner = 1;

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.getBtn, () => Welfarehall.in?.getMonthCardPrize(MONTH_CARD));
    this.onTap(this.buyBtn, this.#buy);
    this.bindItem(this.getBtn, RED.monthCard);
    this.itemList.scrollV = 0;
    // Only the first entry is offered, and `#buy` picks it the same way. If there is none, the
    // label isn't set and no offer is logged.
    const [goods] = cardGoods();
    if (!goods) return;
    this.buyBtn.label = Msg.getPHE('one_yuan_normal_button', yuanOf(goods));
    PlatformUtils.cpConsumeLog(OFFER_SHOWN, goods.id);
  }

  protected override showPage(): void {
    // Empty objects are enough, because a row uses only its index. Their number decides how many
    // benefits appear.
    this.itemList.collection = [{}, {}, {}];
    this.#watchTime();
    this.#showRebate();
  }

  override command(...[code]: Heard<this>): void {
    if (code === Events.monthCardChanged) this.#watchTime();
    else this.#showRebate();
  }

  /**
   * Removes the old timer before adding one, so that repeated calls don't leave several running.
   * The time is also shown at once, since the first tick comes a second later. Without any time
   * left, no timer is needed.
   */
  #watchTime(): void {
    this.removeTask(this.hashCode);
    if (timeLeft() > 0) this.addCycle(1000, this.#showTime);
    this.#showTime();
  }

  #showTime(): void {
    // An expiry time of 0 or a missing card means not activated. The timer isn't what decides
    // this, so the text is also right when no timer runs.
    if (!card()?.monthCard_m) {
      this.timeTxt.text = Msg.getPHE('common_not_activated', Msg.getContent('welfarehall_month_card'));
      return;
    }
    const time = Msg.getPHE('common_remaining_time_1', formatCycleTimeStr(timeLeft()));
    const text = colored(TIME_COLOR, time);
    this.timeTxt.markup = text + Msg.getContent('welfarehall_month_card_prompt');
  }

  #showRebate(): void {
    // A missing card counts as state 0. The label differs only for a taken rebate, but the button
    // is enabled only for `READY`, so a rebate that isn't ready yet keeps the normal label on a
    // disabled button.
    const state = card()?.monthCardPrize_m ?? 0;
    this.getBtn.label = Msg.getContent(
      `welfarehall_month_card_get_rebate_btn_label_${state === Claim.TAKEN ? 1 : 0}`,
    );
    setBtnEnabled(this.getBtn, state === Claim.READY);
  }

  #buy(): void {
    // The limit is in seconds, like `timeLeft`. With a limit of 1000, a card with 1001 seconds
    // left is refused and one with exactly 1000 can still be extended. Without a setting the limit
    // is 0, so buying has to wait until the card has expired.
    const max = Data.getSystemParam('MONTH_CARD_PURCHASE_MAX_TIME') ?? 0;
    if (refuses([timeLeft() > max, 'recharge_month_card_time_too_much'])) return;
    const [goods] = cardGoods();
    if (goods) VipManager.instance?.buyGoods(goods.id);
  }
}

export interface WelfarehallMonthlyCardItem extends PartsOf<typeof WelfarehallMonthlyCardItemSkin> {}

/** Row with a benefit of the month card. The index of the row determines which benefit it shows. */
export class WelfarehallMonthlyCardItem extends ItemView<object> {
  static override skin = 'WelfarehallMonthlyCardItemSkin';

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.linkBtn, () => {
      // Reads the card at the moment of the tap, so the link is current even if the record was
      // replaced after the row was built.
      const { linkType = 0, linkProcess } = card() ?? {};
      LinkUtils.openTypeLink(linkType, linkProcess);
    });
  }

  override update(): void {
    const info = card();
    if (!info) return;
    this.currentState = `state_${this.itemIndex}`;
    this.updateImage(this.iconImg, `welfarehall_month_card_${this.itemIndex}`);
    const { rewardItem, dailyAwardItem } = info;
    this.#showAmount(this.rewardIcon, this.rewardTxt, rewardItem);
    this.#showAmount(this.dailyIcon, this.dailyTxt, dailyAwardItem);
    // The total is the daily amount times the days of the card: 100 a day for 30 days shows 3000.
    this.#showAmount(this.totalIcon, this.totalTxt, dailyAwardItem, info.day);
    this.expTxt.text = info.addExpStr;
    this.coinTxt.text = info.addCoinStr;
    this.bagTxt.text = info.addBagStr;
  }

  /**
   * Without an item, the image gets no source and the text is emptied, so nothing from an earlier
   * update remains.
   */
  #showAmount(icon: Image, label: Label, item: ItemLike | undefined, times = 1): void {
    this.updateImage(icon, item && ConstD.getItemIcon(item.icon));
    label.text = item ? String(item.num * times) : '';
  }
}

classes.register('WelfarehallMonthlyCardView', WelfarehallMonthlyCardView);
classes.register('WelfarehallMonthlyCardItem', WelfarehallMonthlyCardItem);
