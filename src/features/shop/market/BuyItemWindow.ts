/*
 * Lets the player choose how many times to buy one offer, then starts the payment. The offer is
 * taken from the parameters on opening, and `update()` draws it with its limit and price. After
 * the payment, the window stays open until the event of a purchase of this same offer arrives.
 * Until then, new offer lists and changes of money redraw it.
 */
import { BOUND_INGOT, INGOT } from '#data/CurrencyConstD';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { pay } from '#ui/common/pay';
import { DialogView } from '#ui/DialogView';
import { show } from '#ui/widgets/show';
import { MarketItemInfo } from './MarketItemInfo';
import { ShopItemInfo } from './ShopItemInfo';
import type { Offer } from './showOffers';
import type { BuyItemWindowSkin } from './skins';

/**
 * `item` can be anything, so `onOpen()` checks its class before use.
 */
interface Wanted {
  readonly item: unknown;
  readonly num?: number;
}

/**
 * A price in one of these currencies is affected by changes of either.
 */
const INGOTS = [INGOT, BOUND_INGOT];

export interface BuyItemWindow extends PartsOf<typeof BuyItemWindowSkin> {}

/** Window in which the player buys an offer and selects the number of purchases. */
export class BuyItemWindow extends DialogView<Wanted> {
  static override skin = 'BuyItemWindowSkin';
  override autoClose = true;
  #offer: Offer | undefined;
  override commands = [
    Events.moneyChanged,
    Events.marketBought,
    Events.shopBought,
    Events.marketKnown,
    Events.shopKnown,
  ];

  protected override onOpen(): void {
    const item = this.params?.item;
    // With anything else, the window has no offer: the texts stay empty and the button does
    // nothing.
    this.#offer = item instanceof ShopItemInfo || item instanceof MarketItemInfo ? item : undefined;
  }

  protected override initUI(): void {
    this.stepNumView.set_longPressEnable(true);
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.sureBtn, this.onSureBtnClick);
    this.stepNumView.minimum = 1;
    // Lifts the maximum so that an old one can't restrict the number set below. `#limit()` sets
    // the real maximum in `update()`.
    this.stepNumView.maximum = Number.POSITIVE_INFINITY;
    this.stepNumView.set_changeCallBack(this.#showPrice, this);
    this.stepNumView.num = this.params?.num ?? 1;
  }

  override update(): void {
    const item = this.#offer?.item;
    this.goodsItem.data = item;
    this.nameTxt.markup = item?.itemTipsColorName ?? '';
    this.descTxt.markup = item?.desc ?? '';
    this.costView.shopItem = this.#offer;
    this.#limit();
    this.#showPrice();
  }

  override command(...[code, data]: Heard<this>): void {
    if (code === Events.marketKnown || code === Events.shopKnown) {
      this.#refreshOffer();
      return;
    }
    if (code !== Events.moneyChanged) {
      // The answer to an earlier purchase doesn't close the window of another offer.
      const isFromMarket = this.#offer instanceof MarketItemInfo;
      // An offer of the market and one of a shop can have the same ID, so the kind must match too.
      // With shop offer 11 open, `marketBought` for ID 11 compares false with true and the window
      // stays.
      if (data.id === this.#offer?.id && isFromMarket === (code === Events.marketBought)) this.close();
      return;
    }
    const own = this.#offer?.moneyType ?? 0;
    const { currencyType } = data;
    // Skips changes that can't affect this offer. If the price is in `BOUND_INGOT`, a change of
    // `INGOT` still passes.
    if (currencyType !== own && !(INGOTS.includes(own) && INGOTS.includes(currencyType))) return;
    this.#limit();
    this.costView.updateIfReady();
    this.#showPrice();
  }

  /** Updates the price and the purchase limit after the server has sent the offers again. */
  #refreshOffer(): void {
    if (!this.#offer) return;
    this.#offer = latest(this.#offer);
    this.update();
  }

  #limit(): void {
    // Never below the minimum of 1: if the player can't buy any, `canBuyMax` is 0 and the window
    // still shows the price of one purchase.
    this.stepNumView.maximum = Math.max(1, this.#offer?.canBuyMax ?? 0);
    show(this.conditionTxt, this.#offer instanceof ShopItemInfo);
    this.conditionTxt.markup = this.#offer?.conditionText ?? '';
  }

  #showPrice(): void {
    this.costView.num = this.stepNumView.num;
  }

  /** Buys the offer as often as the player has selected. The window closes after the server's answer. */
  onSureBtnClick(): void {
    // The offer and the count are fixed at the tap, so a later change of the selection doesn't
    // alter this purchase.
    const offer = this.#offer;
    const item = offer?.item;
    if (!offer || !item) return;
    const count = this.stepNumView.num;
    const shop = Player.in?.shop;
    const buy = () =>
      offer instanceof MarketItemInfo
        ? shop?.reqBuyMarketItem(offer.id, count)
        : shop?.buyRandomShop(offer.id, count);
    // Names the total number of items: 3 purchases of 10 items give 30. An item number of 0 counts
    // as 1.
    const name = Msg.getPHE('item_drop_item_name', item.itemTipsColorName, count * (item.num || 1));
    // The price is passed as a function that looks up the offer again, so each call uses the
    // discount that the server sent last.
    pay(
      this,
      () => priceOf(latest(offer), count),
      { key: 'onSureBtnClick', actionMsg: Msg.getPHE('common_buy_something', name) },
      buy,
    );
  }
}

/** Returns an offer as the server has last sent it. */
function latest(offer: Offer): Offer {
  const shop = Player.in?.shop;
  const current =
    offer instanceof ShopItemInfo
      ? shop?.getRandomShopListById(offer.tag).find(({ id }) => id === offer.id)
      : shop?.getMarketItemInfo(offer.id);
  // An offer that is no longer listed is returned unchanged.
  return current ?? offer;
}

/**
 * Returns the price of `count` purchases after the discount. The window shows this price, and the server charges it.
 */
function priceOf(offer: Offer, count: number) {
  // `totalPrice` already includes the discount and the rounding.
  if (offer instanceof MarketItemInfo) {
    return { currencyArr: { moneyType: offer.moneyType, num: offer.totalPrice * count } };
  }
  // Rounds up for one purchase before multiplying: 5 at a rebate of 0.5 becomes 3, so 3 purchases
  // cost 9, not 8.
  const total = (num: number) => Math.ceil(num * offer.rebate) * count;
  return {
    itemArr: offer.costItems.map(({ id, num }) => ({ itemId: id, num: total(num) })),
    currencyArr: offer.costMoneys.map(({ moneyType, num }) => ({ moneyType, num: total(num) })),
  };
}

classes.register('BuyItemWindow', BuyItemWindow);
