/*
 * Lets the player choose a number of slots, shows the price and hands the purchase to `BagItems`.
 * The stepper counts slots but `BagItems` counts purchases, so `#times` converts between them.
 * Changes of the stepper reach `#onStep`, which corrects the number or refreshes the price.
 */
import { INGOT } from '#data/CurrencyConstD';
import { BagTab } from '#data/itemKinds';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { pay } from '#ui/common/pay';
import { DialogView } from '#ui/DialogView';
import { BagItems } from './BagItems';
import type { OpenSlotViewSkin } from './skins';

const GREEN = '#0c690e';

export interface OpenSlotView extends PartsOf<typeof OpenSlotViewSkin> {}

/** Window in which the player buys bag slots for equipment. */
export class OpenSlotView extends DialogView {
  static override skin = 'OpenSlotViewSkin';
  override autoClose = true;

  protected override initUI(): void {
    this.stepNumView.set_longPressEnable(true);
    this.stepNumView.stepNum = BagItems.BUY_BAG_COUNT;
    this.costView.costForm_1 = Msg.getContent('common_progress_6');
    this.costView.currencyId_1 = INGOT;
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.cancelBtn, this.close);
    this.onTap(this.sureBtn, this.onSureBtnClick);
    const { stepNumView } = this;
    const { buyTimes = 0, maxBuyTimes = 0 } = BagItems.in ?? {};
    stepNumView.set_changeCallBack(this.#onStep, this);
    // With 3 of 10 purchases made, the maximum is (10 - 3) * 5 = 35 slots.
    stepNumView.maximum = (maxBuyTimes - buyTimes) * BagItems.BUY_BAG_COUNT;
    stepNumView.minimum = 0;
    stepNumView.num = BagItems.BUY_BAG_COUNT;
  }

  override update(): void {
    this.#showPrice();
  }

  /** Number of purchases. Each purchase adds several bag slots. */
  get #times(): number {
    return this.stepNumView.num / BagItems.BUY_BAG_COUNT;
  }

  get #price(): number {
    return BagItems.in?.getGridPrice(this.#times).price ?? 0;
  }

  /** Rounds a typed number of bag slots up, because each purchase adds five slots. */
  #onStep(): void {
    const { num } = this.stepNumView;
    // An input of 7 gives ceil(1.4) * 5 = 10. The price is only shown for whole multiples, because
    // 7 slots would make `#times` 1.4.
    const whole = Math.ceil(num / BagItems.BUY_BAG_COUNT) * BagItems.BUY_BAG_COUNT;
    if (whole === num) this.#showPrice();
    else this.stepNumView.num = whole;
  }

  #showPrice(): void {
    this.costView.costNum_1 = this.#price;
  }

  onSureBtnClick(): void {
    // Keeps the number from the moment of the tap for `buy`. The price function below reads the
    // stepper each time it is called.
    const times = this.#times;
    const buy = () => {
      // True means that the purchase was passed on for payment, not that the server has added the
      // slots. If the currency is short, the window stays open.
      if (BagItems.in?.buyItemGrids(BagTab.EQUIPMENT, times)) this.close();
    };
    pay(
      this,
      () => ({ currencyArr: { moneyType: INGOT, num: this.#price } }),
      { key: 'onSureBtnClick', actionMsg: Msg.getPHE('bag_open_slot_action', GREEN, this.stepNumView.num) },
      buy,
    );
  }
}

classes.register('OpenSlotView', OpenSlotView);
