import { ConstD } from '#data/ConstD';
import { INGOT } from '#data/CurrencyConstD';
import { HtmlUtils } from '#data/HtmlUtils';
import { Prompt } from '#framework/prompts/Prompt';
import { classes, use } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { payAgreed } from '#ui/common/pay';
import { DialogView } from '#ui/DialogView';
import { show } from '#ui/widgets/show';
import { Player } from '../Player';
import { PlatformUtils } from '../payment/PlatformUtils';
import { VipManager } from '../vip/VipManager';
import type { BuyTimesLimitWindowSkin } from './skins';

interface Times {
  /** Kind of purchase, which is a key of `PURCHASES`. */
  readonly type?: number;
  readonly price?: number;
  /** Maximum number of purchases per day. */
  readonly limitTime: number;
  /** Number of purchases that are left today. */
  readonly curTime: number;
  readonly moneyType?: number;
  /** ID of the VIP right that allows more purchases. The window shows a hint about this right. */
  readonly vipType?: number;
}

const LEFT = 0x86310c;
const NONE_LEFT = 0xc00c0c;

/**
 * Functions that request a purchase from the server, by kind of purchase. The window closes when the server
 * answers.
 */
const PURCHASES: Readonly<Record<number, () => unknown>> = {
  0: () => Prompt.msgId('buy_type_error'),
  5: () => use('DuelKingCon')?.buyKingCount(1),
};

export interface BuyTimeWindow extends PartsOf<typeof BuyTimesLimitWindowSkin> {}

/** Window in which the player buys one more challenge. */
export class BuyTimeWindow extends DialogView<Times> {
  static override skin = 'BuyTimesLimitWindowSkin';
  override autoClose = true;

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.sureBtn, this.#onSure);
    this.onTap(this.cancelBtn, this.close);
  }

  override update(): void {
    if (!this.params) return;
    const { price = 0, limitTime, curTime, moneyType = INGOT, vipType = 0 } = this.params;
    this.updateImage(this.coinIcon, ConstD.getCurrencyIconByType(moneyType));
    this.price.text = price;
    const left = HtmlUtils.color(curTime > 0 ? LEFT : NONE_LEFT, String(curTime));
    this.timeLimit.markup = `${left}/${limitTime}`;
    show(this.vipTxt, vipType > 0);
    if (vipType > 0) this.vipTxt.text = VipManager.instance?.getVipAddCountTipMsg(vipType) ?? '';
  }

  #onSure(): void {
    const { type = 0, price = 0, curTime, moneyType = INGOT } = this.params!;
    if (curTime <= 0) Prompt.msgId('sys_buy_times_fail');
    else if ((Player.in?.ownCurrencyNum(moneyType) ?? 0) >= price)
      payAgreed(this, { moneyType, num: price }, () => PURCHASES[type]?.());
    else {
      Prompt.msgId('common_currency_not_enough');
      if (moneyType !== INGOT) return;
      PlatformUtils.openPay();
      this.close();
    }
  }
}

classes.register('BuyTimeWindow', BuyTimeWindow);
