import { FiltersUtils } from '#data/FiltersUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes, use } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { Button } from '#platform/kit/Button';
import type { PartsOf } from '#platform/kit/skin';
import { BagItems } from '#player/bag/BagItems';
import { DialogView } from '#ui/DialogView';
import { BOUGHT } from '../offers/OneYuanGrpInfo';
import type { DoubleElevenGiftViewSkin } from './skins';

// IDs of the offers on the left and on the right.
const LEFT = 10_001;
const RIGHT = 10_002;
/**
 * Prices in real money on the left and the right button. `reduced` replaces `right` if the check box for the coupon is
 * selected. Only this display depends on the check box: the server uses a coupon whenever the player has one.
 */
const PRICES = { left: 1, right: 648, reduced: 328 };

const offerOf = (id: number) => use('OneYuanCon')?.getInfoById(id);

export interface DoubleElevenGiftView extends PartsOf<typeof DoubleElevenGiftViewSkin> {}

/** Window that sells a small and a large gift pack for the festival. */
export class DoubleElevenGiftView extends DialogView {
  static override skin = 'DoubleElevenGiftViewSkin';
  override commands = [Events.itemsChanged, Events.oneYuanKnown, Events.oneYuanBought];

  protected override onOpen(): void {
    use('OneYuanCon')?.getOneYuanInfo();
  }

  protected override addUI(): void {
    super.addUI();
    this.addL(this.leftBuyBtn, 'tap', () => use('OneYuanCon')?.oneYuanBuy(LEFT));
    this.addL(this.rightBuyBtn, 'tap', () => use('OneYuanCon')?.oneYuanBuy(RIGHT));
    this.addL(this.checkBox, 'change', this.#showButtons);
    this.addL(this.closeBtn, 'tap', this.close);
  }

  override update(): void {
    const left = offerOf(LEFT);
    const right = offerOf(RIGHT);
    if (!left || !right) return;
    this.leftList.collection = left.get_items();
    this.rightList.collection = right.get_items();
    const hasCoupon = !!BagItems.in?.getItemNumByItemId(right.couponItemId);
    this.checkBox.selected = this.checkBox.visible = hasCoupon;
    this.noDiscountTxt.visible = !hasCoupon;
    this.#showButtons();
  }

  override command(...[code, data]: Heard<this>): void {
    const coupon = offerOf(RIGHT)?.couponItemId ?? 0;
    if (code !== Events.itemsChanged || data.itemIds.includes(coupon)) this.update();
  }

  #showButtons(): void {
    this.#showButton(this.leftBuyBtn, LEFT, PRICES.left);
    this.#showButton(this.rightBuyBtn, RIGHT, this.checkBox.selected ? PRICES.reduced : PRICES.right);
  }

  #showButton(button: Button, id: number, price: number): void {
    const isBought = offerOf(id)?.status === BOUGHT;
    button.label = isBought ? Msg.getContent('common_has_buy') : Msg.getPHE('double_eleven_gift_buy', price);
    button.filters = isBought ? FiltersUtils.GRAY_FILTER : null;
  }
}

classes.register('DoubleElevenGiftView', DoubleElevenGiftView);
