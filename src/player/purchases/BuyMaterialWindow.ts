import { ColorUtils } from '#data/ColorUtils';
import { BOUND_INGOT, INGOT } from '#data/CurrencyConstD';
import { Data } from '#data/Data';
import type { ItemLike } from '#data/items';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { DisplayEvent } from '#platform/engine/events';
import type { ItemTap } from '#platform/kit/List';
import type { PartsOf } from '#platform/kit/skin';
import { pay } from '#ui/common/pay';
import { DialogView } from '#ui/DialogView';
import { show } from '#ui/widgets/show';
import { Player } from '../Player';
import { PlatformUtils } from '../payment/PlatformUtils';
import type { BuyMaterialWindowSkin } from './skins';
import { followSource, nextSource } from './sources';

/** Offer of the market. The item is sold in bundles, and the price is for one bundle. */
export interface MarketGoods {
  readonly id: number;
  readonly item: ItemLike | undefined;
  readonly moneyType: number;
  /** Price of one bundle after all discounts. */
  readonly totalPrice: number;
  /**
   * Number of bundles that the player can still buy, or -1 if there is no limit. -2 means that the player
   * can't buy any.
   */
  readonly personalLimit: number;
}

interface Wanted {
  /**
   * Offer of the market, or the item that the player needs. For an item, `marketId` is the ID of the offer.
   */
  readonly item: MarketGoods | ItemLike | undefined;
  readonly marketId?: number;
  readonly num?: number;
  /** ID of the feature that needs the item. Sent to the server with the purchase. */
  readonly fromId?: number;
  /** Key under which "don't ask again" is stored. */
  readonly isHideIndex?: string;
}

const NO_LIMIT = -1;
/** Template that only shows the cost, in a colour that tells whether the player has enough. */
const FORM = '{color:$2}{$1}{/color}';

const isGoods = (item: MarketGoods | ItemLike | undefined): item is MarketGoods =>
  !!item && 'totalPrice' in item;

export interface BuyMaterialWindow extends PartsOf<typeof BuyMaterialWindowSkin> {}

/**
 * Window for an item of which the player doesn't have enough. Shows the market's offer and other sources of
 * the item.
 */
export class BuyMaterialWindow extends DialogView<Wanted> {
  static override skin = 'BuyMaterialWindowSkin';
  override autoClose = true;
  #goods: MarketGoods | undefined;
  #item: ItemLike | undefined;
  override commands = [Events.moneyChanged, Events.marketBought, Events.marketKnown];

  protected override onOpen(): void {
    const { item, marketId } = this.params ?? {};
    if (isGoods(item)) {
      this.#goods = item;
      this.#item = item.item;
    } else {
      this.#goods = marketId ? Player.in?.shop?.getMarketItemInfo(marketId) : undefined;
      this.#item = item;
    }
  }

  protected override initUI(): void {
    this.priceCostView.costForm_1 = this.costView.costForm_1 = FORM;
    this.stepNumView.set_longPressEnable(true);
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.rechargeBtn, () => PlatformUtils.openPay());
    this.onTap(this.sureBtn, this.onSureBtnClick);
    this.addL(this.getWayList, 'itemTap', this.#onSource);
    this.stepNumView.set_changeCallBack(this.#showPrice, this);
    this.getWayList.scrollV = 0;
    this.#limit();
    if (!this.#goods) return;
    const needed = Math.ceil((this.params?.num || 1) / this.#bundle);
    this.stepNumView.num = Math.max(this.stepNumView.minimum, Math.min(needed, this.#affordable(false)));
  }

  override update(): void {
    const sources = this.#item ? Data.getSourceIdList(this.#item.id) : [];
    // States of the skin. 1: offer and sources, 2: only the offer, 3: only sources.
    const withGoods = this.#item?.gainSource.length ? '1' : '2';
    this.currentState = this.#goods ? withGoods : '3';
    this.goodsItem.data = this.#item;
    this.getWayList.collection = sources;
    this.nextWayTxt.text = sources.length ? '' : nextSource(this.#item?.gainSource ?? []);
    show(this.nextWayTxt, this.nextWayTxt.text !== '');
    this.#showPrice();
  }

  override command(...[code, data]: Heard<this>): void {
    if (code === Events.marketKnown && this.#goods) {
      this.#goods = latest(this.#goods);
      this.#limit();
      this.update();
    }
    const own = this.#goods?.moneyType;
    const paysWith = own === INGOT || own === BOUND_INGOT ? [INGOT, BOUND_INGOT] : [own];
    if (
      code === Events.marketBought ||
      (code === Events.moneyChanged && paysWith.includes(data.currencyType))
    )
      this.#limit();
  }

  /** Number of items in one bundle. */
  get #bundle(): number {
    return this.#item?.num || 1;
  }

  /**
   * Returns the number of bundles that the player's money and the purchase limit allow. With `withIngots`, ingots also
   * count as bound ingots.
   */
  #affordable(withIngots: boolean): number {
    if (!this.#goods) return 0;
    const { moneyType, totalPrice, personalLimit } = this.#goods;
    const owned = Player.in?.ownCurrencyNum(moneyType, withIngots) ?? 0;
    const max = Math.max(0, Math.floor(owned / totalPrice) || 0);
    return personalLimit === NO_LIMIT ? max : Math.min(max, Math.max(0, personalLimit));
  }

  /**
   * Limits the number of bundles to what the player can pay. One bundle is always allowed, because the payment
   * then shows what is missing.
   */
  #limit(): void {
    this.stepNumView.maximum = this.#affordable(true);
    if (this.#goods) this.stepNumView.minimum = 1;
    this.#showPrice();
  }

  #showPrice(): void {
    if (!this.#goods) return;
    const { moneyType, totalPrice } = this.#goods;
    const bound = Player.in?.ownCurrencyNum(BOUND_INGOT) ?? 0;
    // Ingots replace missing bound ingots.
    const currency = moneyType === BOUND_INGOT && bound >= totalPrice ? BOUND_INGOT : INGOT;
    this.priceCostView.currencyId_1 = this.costView.currencyId_1 = currency;
    this.priceCostView.costNum_1 = totalPrice;
    this.costView.costNum_1 = totalPrice * this.stepNumView.num;
  }

  onSureBtnClick(): void {
    const goods = this.#goods;
    const item = this.#item;
    const count = this.stepNumView.num;
    if (!goods || !item || count <= 0) return;
    if (goods.personalLimit !== NO_LIMIT && goods.personalLimit <= 0) {
      Prompt.msgId('shop_is_sell_out');
      return;
    }
    const { fromId, isHideIndex } = this.params ?? {};
    const name = ColorUtils.getTextByQuality(`${item.name}*${count * this.#bundle}`, item.quality);
    const buy = () => {
      Player.in?.shop?.reqBuyMarketItem(goods.id, count, fromId || -1);
      this.close();
    };
    const price = () => {
      const { moneyType, totalPrice } = latest(goods);
      return { currencyArr: { moneyType, num: totalPrice * count } };
    };
    pay(
      this,
      price,
      { key: isHideIndex || 'onSureBtnClick', actionMsg: Msg.getPHE('common_buy_something', name) },
      buy,
    );
  }

  #onSource({ data }: DisplayEvent<ItemTap<number>>): void {
    if (this.#item) followSource(data.item, this.#item.id);
  }
}

/** Returns an offer as the server has last sent it. */
const latest = (goods: MarketGoods): MarketGoods => Player.in?.shop?.getMarketItemInfo(goods.id) ?? goods;

classes.register('BuyMaterialWindow', BuyMaterialWindow);
