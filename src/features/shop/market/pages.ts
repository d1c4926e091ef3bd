/*
 * Lists the offers of a shop or of the market on a page. When the page is shown, `onShow` only
 * asks the server for offers; the list is filled in `update` and `locate` from what the player's
 * shop data holds at that time. The base class does the filling, while the subclasses supply the
 * offers, the row class and the events.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { RedManager } from '#ui/red/RedManager';
import { StackViewBase } from '#ui/StackViewBase';
import type { ShopPage } from './ShopPageInfo';
import { forgetLocated, type Located, layOutOffers, type Offer, showOffers, showPurse } from './showOffers';
import type { ShopStackViewSkin } from './skins';

/** Requests the offers of a shop and removes the red point on its tab. */
export function enterShop(tag: number): void {
  Player.in?.shop?.getRandomShopList(tag);
  const code = RedManager[`SHOP_TAG_${tag}`];
  // Shops without an entry in `RedManager` are skipped. For the shop 2003, the entry is
  // `SHOP_TAG_2003`.
  if (code) RedManager.onOpen(code);
}

export const offersOf = (tag: number): Offer[] =>
  Player.in?.shop?.getRandomShopListById(tag).filter(offer => offer.isShow) ?? [];

export interface OfferPage extends PartsOf<typeof ShopStackViewSkin> {}

/** Base class of the pages with offers. */
export abstract class OfferPage extends StackViewBase<ShopPage> {
  static override skin = 'ShopStackViewSkin';
  /**
   * Kept after `locate`, because the offers can arrive later. Every fill passes it on, so an
   * update scrolls to this offer again.
   */
  #located: Located = undefined;

  protected abstract readonly renderer: 'ShopItemView' | 'ShopMarketItemView';
  protected abstract get offers(): Offer[];

  /** Highlights the offer of an item and scrolls to this offer. */
  locate(itemId: Located): void {
    if (itemId === this.#located) return;
    this.#located = itemId;
    this.#fill();
  }

  protected override initUI(): void {
    // Replaces the renderer from the shared skin. As a subclass field, `renderer` has no value
    // until the base constructor has finished.
    this.itemList.itemRenderer = this.renderer;
    layOutOffers(this.itemList);
  }

  protected override addUI(): void {
    super.addUI();
    this.itemList.scrollV = 0;
  }

  override update(): void {
    showPurse(this, this.viewData?.id);
    this.#fill();
  }

  #fill(): void {
    if (this.isReady) showOffers(this.itemList, this.offers, this.#located);
  }

  protected override onHide(): void {
    // The rows read the located item from the shop, not from the page, so both must be reset.
    // Otherwise the old highlight would outlast the page.
    this.#located = undefined;
    forgetLocated();
  }
}

/** Page with the offers of a shop. */
export class ShopStackView extends OfferPage {
  protected readonly renderer = 'ShopItemView';
  override commands = [
    Events.shopKnown,
    Events.shopRenewed,
    Events.shopBought,
    Events.levelChanged,
    Events.vipLevelChanged,
  ];

  protected get offers(): Offer[] {
    return offersOf(this.viewData?.id ?? 0);
  }

  protected override onShow(): void {
    if (this.viewData?.id) enterShop(this.viewData.id);
  }
}

/** Page with the offers of the market. */
export class ShopMarketStackView extends OfferPage {
  protected readonly renderer = 'ShopMarketItemView';
  override commands = [Events.marketKnown];

  protected get offers(): Offer[] {
    return Player.in?.shop?.getMarketAllList() ?? [];
  }

  protected override onShow(): void {
    Player.in?.shop?.getMarketList();
  }
}

export const isOfferPage = (page: unknown): page is OfferPage => page instanceof OfferPage;

classes.register('ShopStackView', ShopStackView);
classes.register('ShopMarketStackView', ShopMarketStackView);
