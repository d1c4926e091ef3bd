import { classes } from '#platform/core/classes';
import { Player } from '#player/Player';
import { TabWindow } from '#ui/TabWindow';
import { isOfferPage, ShopMarketStackView, ShopStackView } from './pages';
import type { Shop } from './Shop';
import type { Located } from './showOffers';

interface Place {
  /** Index of the page to select. It can be a string, because links pass it as text. */
  readonly index?: number | string;
  /** ID of the item whose offer is highlighted. */
  readonly locateItem?: Located;
}

type Pages = Extract<keyof Shop, `${string}Page`>;

/** Base class of windows that have a page for each of several shops. */
abstract class ShopWindow extends TabWindow<Place> {
  /** Name of the property of `Shop` that has the pages of this window. */
  protected abstract readonly list: Exclude<Pages, 'marketPage'>;

  get #shopPages() {
    return Player.in?.shop?.[this.list] ?? [];
  }

  protected override get pages() {
    return this.#shopPages.map(page => (page.isMarket ? ShopMarketStackView : ShopStackView));
  }

  protected override get pageData() {
    return [...this.#shopPages];
  }

  protected override addUI(): void {
    this.tabBar.collection = [...this.#shopPages];
    super.addUI();
  }

  protected override get wantedTab(): unknown {
    return this.params?.index;
  }

  override update(): void {
    super.update();
    if (isOfferPage(this.page)) this.page.locate(this.params?.locateItem);
    // A later update without new parameters selects the first tab.
    this.params = undefined;
  }
}

export class ShopEquipmentView extends ShopWindow {
  static override skin = 'ShopEquipmentViewSkin';
  protected readonly list = 'equipmentPage';
}

export class ShopIngotsView extends ShopWindow {
  static override skin = 'ShopIngotsViewSkin';
  protected readonly list = 'ingotPage';
}

export class ShopSocialView extends ShopWindow {
  static override skin = 'ShopSocialViewSkin';
  protected readonly list = 'socialPage';
}

export class ShopTournamentView extends ShopWindow {
  static override skin = 'ShopTournamentViewSkin';
  protected readonly list = 'tournamentPage';
}

export class ShopDuelKingView extends ShopWindow {
  static override skin = 'ShopDuelKingViewSkin';
  protected readonly list = 'duelkingPage';
}

export class ShopFetterView extends ShopWindow {
  static override skin = 'FetterShopViewSkin';
  protected readonly list = 'fetterPage';
}

classes.register('ShopEquipmentView', ShopEquipmentView);
classes.register('ShopIngotsView', ShopIngotsView);
classes.register('ShopSocialView', ShopSocialView);
classes.register('ShopTournamentView', ShopTournamentView);
classes.register('ShopDuelKingView', ShopDuelKingView);
classes.register('ShopFetterView', ShopFetterView);
