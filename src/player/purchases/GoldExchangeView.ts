/*
 * Shows what the next exchange costs, how much gold it yields and how many exchanges are left
 * today, and sends the request for it. Opening the window requests the gain, which arrives later
 * as an event. Each event then refreshes the parts that depend on it, and these read their values
 * again from the player, the tables and the VIP rights, so the view stores no amounts itself.
 */
import { enoughColor } from '#data/ColorUtils';
import { GOLD } from '#data/CurrencyConstD';
import { Data } from '#data/Data';
import { VipRight } from '#data/VipRight';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import { show } from '#ui/widgets/show';
import { BagItems } from '../bag/BagItems';
import { Player } from '../Player';
import { VipManager } from '../vip/VipManager';
import type { GoldExchangeViewSkin } from './skins';

/** Code of the red point for exchanging vouchers. */
export const RED_EXCHANGE = 110_000;

/**
 * Merges with the class of the same name, so that the skin's parts, such as `getBtn` and
 * `costView`, are typed fields without being declared in the class.
 */
export interface GoldExchangeView extends PartsOf<typeof GoldExchangeViewSkin> {}

/**
 * Window in which the player exchanges ingots or vouchers for gold. The number of exchanges per day is
 * limited.
 */
export class GoldExchangeView extends DialogView {
  static override skin = 'GoldExchangeViewSkin';
  override autoClose = true;
  override commands = [
    Events.goldExchanged,
    Events.goldExchangeKnown,
    Events.itemsChanged,
    Events.moneyChanged,
    Events.moneyConverTimesChanged,
    Events.vipLevelChanged,
    Events.maxRoundIdChanged,
    Events.mainChapterIdChanged,
    Events.monthCardChanged,
  ];

  protected override initUI(): void {
    this.gainView.costForm_1 = Msg.getContent('common_progress_7');
  }

  protected override addUI(): void {
    super.addUI();
    this.bindItem(this.getBtn, RED_EXCHANGE);
    this.onTap(this.getBtn, this.#onExchange);
    this.#requestGain();
    this.getBtn.enabled = true;
  }

  override update(): void {
    this.#showGain();
    this.#showCost();
    this.#showTimes();
  }

  override command(...[code]: Heard<this>): void {
    if (code === Events.goldExchanged) this.getBtn.enabled = true;
    else if (code === Events.goldExchangeKnown) this.#showGain();
    else if (code === Events.itemsChanged || code === Events.moneyChanged) this.#showCost();
    else if (code === Events.moneyConverTimesChanged) this.#showTimes();
    else {
      // A new VIP level changes the number of exchanges as well as the hint. Like the other events
      // that end up in this branch, it also requests the gain again.
      if (code === Events.vipLevelChanged) this.#showTimes();
      this.#requestGain();
    }
  }

  /** Requests the amount of gold for the next exchange. The answer raises `Events.goldExchangeKnown`. */
  #requestGain(): void {
    Player.in?.round?.reqExcGoldInfo();
  }

  #showGain(): void {
    this.gainView.currencyId_1 = GOLD;
    this.gainView.costNum_1 = Player.in?.round?.excMoneyNum ?? 0;
  }

  /**
   * Vouchers take precedence over money, but only if the player has enough for a whole exchange.
   * If an exchange costs 2 vouchers, a player with 2 sees the voucher price, and a player with 1
   * sees the money price.
   */
  #showCost(): void {
    const { item, money } = Data.getSystemParam('MONEY_CONVERSION_COST') ?? {};
    const voucher = item?.[1];
    const { costView } = this;
    if (voucher?.id && (BagItems.in?.getItemNumByItemId(voucher.id) ?? 0) >= voucher.num) {
      costView.costForm_1 = Msg.getContent('common_progress_5');
      costView.itemId_1 = voucher.id;
      costView.costNum_1 = voucher.num;
    } else if (money?.[1]) {
      costView.costForm_1 = Msg.getContent('common_progress_6');
      costView.currencyId_1 = money[1].moneyType;
      costView.costNum_1 = money[1].num;
    }
  }

  #showTimes(): void {
    const player = Player.in;
    const rights = VipManager.instance;
    const allowed = rights?.getVipAddCount(VipRight.GOLD_EXCHANGES, player?.vipLevel ?? 0) ?? 0;
    // With 5 exchanges allowed and 3 used, 2 are left. If more are used than are now allowed, the
    // result is 0 instead of a negative number.
    const left = Math.max(0, allowed - (player?.moneyConverTimes ?? 0));
    this.timesTxt.markup = Msg.getPHE('round_exc_gold_remain', enoughColor(left > 0), left);
    const hint = rights?.getVipAddCountTipMsg(VipRight.GOLD_EXCHANGES) ?? '';
    show(this.vipTxt, hint !== '');
    this.vipTxt.markup = hint;
  }

  /** Requests an exchange, and disables the button until the server has answered. */
  #onExchange(): void {
    // The button is only disabled if the call reports success. Otherwise it stays usable, since it
    // is `Events.goldExchanged` that enables it again.
    if (Player.in?.round?.reqMoneyConversion()) this.getBtn.enabled = false;
  }
}

classes.register('GoldExchangeView', GoldExchangeView);
