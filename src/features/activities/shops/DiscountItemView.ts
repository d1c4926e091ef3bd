/*
 * Draws one row of a discount shop and turns a tap on its button into a purchase call. `update`
 * copies the offer's values into the parts that the merged interface takes from the skin. The
 * operator variant inherits all of this and replaces only the skin name and the controller call,
 * so a change to the drawing affects both kinds of shop.
 */
import { FiltersUtils } from '#data/FiltersUtils';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { PlatformUtils } from '#player/payment/PlatformUtils';
import { FontMerge } from '#ui/FontMerge';
import { ItemView } from '#ui/ItemView';
import { DynamicActivityCon } from '../dynamic/DynamicActivityCon';
import { TimeLimitCon } from '../timeLimit/TimeLimitCon';
import type { DiscountActivitySubData } from './DiscountActivityData';
import type { DiscountActivityItemViewSkin } from './skins';

export interface DiscountActivityItemView extends PartsOf<typeof DiscountActivityItemViewSkin> {}

/** Row of an offer, with its original and its reduced price. */
export class DiscountActivityItemView extends ItemView<DiscountActivitySubData> {
  static override skin = 'DiscountActivityItemViewSkin';

  protected override addUI(): void {
    super.addUI();
    this.addL(this.buyBtn, 'tap', () => {
      // `data` is read at the time of the tap, so the listener stays right when the row gets
      // another offer. Without data the tap goes to `openPay`, just as with too little currency.
      if (this.data?.checkCurrencyEnough) this.buy(this.data);
      else PlatformUtils.openPay();
    });
  }

  protected buy({ openId, index, subIndex }: DiscountActivitySubData): void {
    TimeLimitCon.in?.discountShopBuy(openId, index, subIndex);
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    const { rebateNum } = data;
    // Hides the original price if there is no rebate.
    for (const part of [this.rebateGroup, this.deleteLine, this.originalPrice, this.currencyIcon1])
      part.visible = !!rebateNum;
    // Set even without a rebate, because the group around this text is hidden then.
    this.rebateNum.text = FontMerge.getKey('discount_1', rebateNum);
    this.item.data = data.item;
    this.nameTxt.runs = data.nameText;
    this.originalPrice.text = data.originalPrice;
    this.currentPrice.text = data.currentPrice;
    this.updateImage(this.currencyIcon1, data.currencyIcon);
    this.updateImage(this.currencyIcon2, data.currencyIcon);

    const canBuy = data.canBuy();
    this.num.markup = data.currentNum;
    this.buyBtn.enabled = canBuy;
    // Null removes the filter again when the row changes from an unavailable offer to one that can
    // be bought.
    this.buyBtn.filters = canBuy ? null : FiltersUtils.GRAY_FILTER;
    // The button and the sold-out text lie in the same cell of the skin, so they need opposite
    // conditions.
    this.buyBtn.visible = data.checkNumEnough;
    this.soldOutTxt.visible = !data.checkNumEnough;
  }
}

/** Row of an offer in an operator's shop. */
export class DynamicDiscountItemView extends DiscountActivityItemView {
  static override skin = 'DynamicDiscountItemViewSkin';

  /**
   * Leaves out `index`, because the ID alone identifies an operator's shop.
   */
  protected override buy({ openId, subIndex }: DiscountActivitySubData): void {
    DynamicActivityCon.in?.discountShopOperBuy(openId, subIndex);
  }
}

classes.register('DiscountActivityItemView', DiscountActivityItemView);
classes.register('DynamicDiscountItemView', DynamicDiscountItemView);
