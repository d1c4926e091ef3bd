import { CurrencyConstD } from '#data/CurrencyConstD';
import { Data } from '#data/Data';
import { ItemUtils } from '#data/ItemUtils';
import type { ItemLike } from '#data/items';
import { VipRight } from '#data/VipRight';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { pauseTaps } from '#platform/core/remote/answers';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { BagItems } from '#player/bag/BagItems';
import { PlayerCom, type RedCheck } from '#player/PlayerCom';
import { RED_EXCHANGE } from '#player/purchases/GoldExchangeView';
import { VipManager } from '#player/vip/VipManager';
import { payAgreed } from '#ui/common/pay';
import { inTurn } from '#ui/inTurn';
import { UI } from '#ui/UI';
import type { roundCalls } from './calls';

/** Rewards for the time in which the player was offline. */
export interface OfflineRewards {
  /** Time in seconds for which the player was offline. */
  readonly totalTime: number;
  readonly money: number;
  readonly exp: number;
  readonly items: readonly ItemLike[];
}

/** Exchanges ingots or vouchers for gold. Also shows the rewards for the time in which the player was offline. */
export class PlayerRound extends PlayerCom implements Handles<typeof roundCalls> {
  /** Type of the money that the player gets for one exchange. 0 until the server has sent it. */
  excMoneyType = 0;
  /** Amount of money that the player gets for one exchange. 0 until the server has sent it. */
  excMoneyNum = 0;
  protected override readonly redChecks: readonly RedCheck[] = [[RED_EXCHANGE, this.checkItemExchange]];

  get #hasVouchers(): boolean {
    const bag = BagItems.in;
    return Object.values(Data.getSystemParam('MONEY_CONVERSION_COST')?.item ?? {}).every(
      ({ id = 0, num = 0 }) => num <= 0 || (bag?.getItemNumByItemId(id) ?? 0) >= num,
    );
  }
  get #isKnown(): boolean {
    return !!this.excMoneyType && !!this.excMoneyNum;
  }

  checkItemExchange(): boolean {
    return this.#hasVouchers && this.#isKnown;
  }

  /**
   * Exchanges vouchers for gold, or ingots if the player has no vouchers. Only ingots have a daily limit. Returns
   * whether the request was sent.
   */
  reqMoneyConversion(show = true): boolean {
    let refusal = this.#hasVouchers ? undefined : this.#shortage();
    if (!refusal && !this.#isKnown) refusal = ['round_exc_no_gold'];
    const price = this.#hasVouchers ? [] : this.#price;
    let isSent = false;
    const send = () => {
      pauseTaps();
      this.owner.hall.reqMoneyConversion();
      isSent = true;
    };
    if (!refusal) payAgreed(this, price, send);
    else if (show) Prompt.msgId(...refusal);
    return isSent;
  }

  get #price() {
    const { money = {} } = Data.getSystemParam('MONEY_CONVERSION_COST') ?? {};
    return Object.values(money).map(({ moneyType = 0, num = 0 }) => ({ moneyType, num }));
  }

  #shortage(): Refusal | undefined {
    const { owner } = this;
    for (const { moneyType, num } of this.#price) {
      if (!owner.checkCurrencyEnough(moneyType, num))
        return ['common_item_un_enough', CurrencyConstD.getCurrencyNameByType(moneyType)];
    }
    const allowed = VipManager.instance?.getVipAddCount(VipRight.GOLD_EXCHANGES, owner.vipLevel) ?? 0;
    return owner.moneyConverTimes >= allowed ? ['round_not_exc_num_up_vip'] : undefined;
  }

  reqExcGoldInfo(): void {
    this.owner.hall.reqExcGoldInfo();
  }

  onExcGoldInfo(moneyType: number, num: number): void {
    this.excMoneyType = moneyType;
    this.excMoneyNum = num;
    this.triggerRedTip();
    App.dispatch(Events.goldExchangeKnown);
  }

  /**
   * Called when the server has answered an exchange. Raises the event even if the exchange was refused, because the
   * window waits for it.
   */
  onMoneyConversion(ret: number): void {
    if (!isRefused(ret)) this.triggerRedTip();
    App.dispatch(Events.goldExchanged, { result: ret });
  }

  onOfflineRewards(
    ret: number,
    totalTime: number,
    money: number,
    exp: number,
    list: readonly Struct<'ItemInfo'>[],
  ): void {
    if (isRefused(ret)) return;
    const rewards: OfflineRewards = { totalTime, money, exp, items: ItemUtils.decodeDropItems(list) };
    inTurn(() => UI.in.openUI('OfflineRewardsView', rewards));
  }
}

type Refusal = [msgId: string, ...values: unknown[]];

classes.register('com.PlayerRound', PlayerRound);
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.goldExchanged]: { result: number };
    [Events.goldExchangeKnown]: undefined;
  }
}
