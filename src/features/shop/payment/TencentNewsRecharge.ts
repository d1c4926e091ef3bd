import { enoughColor } from '#data/ColorUtils';
import { callPage } from '#platform/core/bridge';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { type Balance, endOrder, type PayOrder } from '#player/payment/PlatformUtils';
import { DialogView } from '#ui/DialogView';
import { show } from '#ui/widgets/show';
import type { TecentNewsRechargeSkin } from './skins';

export interface TencentNewsRecharge extends PartsOf<typeof TecentNewsRechargeSkin> {}

/** Window in which the player pays from the account on the platform, or adds money to this account. */
export class TencentNewsRecharge extends DialogView<Balance> {
  static override skin = 'TecentNewsRechargeSkin';
  override centerOffsetV = 0;

  protected override addUI(): void {
    super.addUI();
    // `params` must be read when the player taps, because another order can replace it while the window is open.
    const answer = (action: (order: PayOrder) => void) => () => {
      if (this.params) action(this.params.param);
      this.close();
    };
    this.onTap(
      this.buyBtn,
      answer(order => callPage('sdk_requestDeliverGoods', order)),
    );
    this.onTap(
      this.rechargeBtn,
      answer(order => callPage('sdk_buyGoods', order, '')),
    );
    const cancel = answer(endOrder);
    this.onTap(this.cancelBtn, cancel);
    this.panelBottomView.closeHandler = cancel;
  }

  override update(): void {
    if (!this.params) return;
    const { balance, costNum } = this.params;
    const isEnough = balance - costNum >= 0;
    this.balanceView.itemCostTxt_1!.text = String(balance);
    this.costView.itemCostTxt_1!.text = String(costNum);
    this.costView.itemCostTxt_1!.textColor = enoughColor(isEnough);
    show(this.buyBtn, isEnough);
    show(this.rechargeBtn, !isEnough);
  }
}

classes.register('TencentNewsRecharge', TencentNewsRecharge);
