import { inOrder } from '#data/Claims';
import { CurrencyConstD } from '#data/CurrencyConstD';
import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { PHE } from '#framework/messages/PHE';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { pauseTaps } from '#platform/core/remote/answers';
import type { Handles } from '#platform/core/remote/calls';
import { StringUtils } from '#platform/core/StringUtils';
import { BagItems } from '#player/bag/BagItems';
import { hasRoom } from '#player/bag/hasRoom';
import { NewFunction } from '#player/functions/NewFunction';
import { PlayerCom, type RedCheck } from '#player/PlayerCom';
import { payMoney } from '#ui/common/pay';
import { RedManager } from '#ui/red/RedManager';
import { RedPrompt } from '#ui/red/RedPrompt';
import { UI } from '#ui/UI';
import type { MarketOffer, ShopOffer, shopCalls } from './calls';
import { MarketItemInfo } from './MarketItemInfo';
import { progressOf } from './progress';
import { ShopItemInfo } from './ShopItemInfo';
import { type MarketPage, type ShopPage, ShopPageInfo } from './ShopPageInfo';

declare module '#platform/core/App' {
  interface AppEvents {
    [Events.marketKnown]: undefined;
    [Events.marketBought]: { id: number; num: number; result: number };
    [Events.shopBought]: { id: number; num: number; result: number };
    [Events.shopKnown]: { tag: number };
    [Events.shopRenewed]: { tag: number };
  }
}

// IDs of shops.
const EQUIPMENT_SHOP = 2005;
const GUILD_EXCHANGE = 10_001;
export const SVIP_SHOP = 15_001;

/** Codes of red points. `LEVELS` and `LEVEL` belong to the tabs for equipment. */
export const Red = { EXCHANGE: 20_517, RESOLVE: 12_910, LEVELS: 100_027, LEVEL: 100_028 };

/** IDs of the features that use purchased items immediately. */
const USED_AT_ONCE = [1500, 2000, 2001];

/** Milliseconds between two requests for offers after the login. */
const FIRST_DELAY = 10;

const redCodeOf = (key: number | string): number | undefined =>
  RedManager[`SHOP_TAG_${key}` as `SHOP_TAG_${number}`];

/** The market and all shops, with their pages and offers. */
export class Shop extends PlayerCom implements Handles<typeof shopCalls> {
  /** Pages of the shops and of the market. The key is the shop's ID (`tag`), or the label of the market's page. */
  readonly pages = new Map<number | string, ShopPage>();
  readonly equipmentPage: ShopPage[] = [];
  readonly ingotPage: ShopPage[] = [];
  readonly socialPage: ShopPage[] = [];
  readonly tournamentPage: ShopPage[] = [];
  readonly duelkingPage: ShopPage[] = [];
  readonly fetterPage: ShopPage[] = [];
  marketPage!: MarketPage;

  /** IDs of the shops whose offers are requested when a game feature opens. The key is the feature's ID. */
  readonly funcMap = new Map<number, number[]>();
  /** ID of the item whose offer is highlighted; −1 if none is. */
  shopLocateItem = -1;
  /**
   * Whether the player has opened the SVIP shop from the VIP window since the login. The shop's red point then stays
   * hidden.
   */
  closeSVIPShopRed = false;

  private readonly _marketItems = new Map<number, MarketItemInfo>();
  private readonly _randomItems = new Map<number, Map<number, ShopItemInfo>>();
  private readonly _refreshTimes = new Map<number, number>();

  /** Windows with several shops, and the pages of each. The `uiPosition` of the first window is 1. */
  readonly #windows: readonly { readonly view: string; readonly pages: ShopPage[] }[] = [
    { view: 'ShopEquipmentView', pages: this.equipmentPage },
    { view: 'ShopIngotsView', pages: this.ingotPage },
    { view: 'ShopSocialView', pages: this.socialPage },
    { view: 'ShopTournamentView', pages: this.tournamentPage },
    { view: 'ShopDuelKingView', pages: this.duelkingPage },
    { view: 'ShopFetterView', pages: this.fetterPage },
  ];
  protected override readonly redChecks: readonly RedCheck[] = [
    [Red.EXCHANGE, this.checkExchangeRedTip],
    [Red.RESOLVE, this.checkCanResolve],
    [Red.LEVELS, this.checkEquipPageRed],
    [Red.LEVEL, this.checkEquipPageRed],
  ];

  override onCreate(): void {
    super.onCreate();
    this.getMarketList();
    this.#makePages();
    this.#fetchFirst();
    for (const key of this.pages.keys()) {
      const code = redCodeOf(key);
      if (code) RedManager.bindFunc(code, () => this.checkPageRed(Number(key)), this);
    }
  }

  #makePages(): void {
    const pages = Data.getData('RandomShopRefreshData').map(row => new ShopPageInfo(row));
    for (const page of pages) this.pages.set(page.id, page);
    for (const page of pages.sort((a, b) => a.sortId - b.sortId)) {
      if (page.isShowInShop) this.#windows[page.uiPosition - 1]?.pages.push(page);
    }
    this.marketPage = { isMarket: true, label: Msg.getContent('shop_market_tabbar_name') };
    this.pages.set(this.marketPage.label, this.marketPage);
    this.ingotPage.unshift(this.marketPage);
  }

  /**
   * Requests the offers of the equipment shop, and of all shops with a limited stock. If a shop is locked, its offers
   * are requested when its game feature opens. Other shops are requested when the player opens them.
   */
  #fetchFirst(): void {
    const seen = new Set<number>();
    let delay = 0;
    for (const { tag, stock } of Data.getData('RandomShopData')) {
      const page = this.getPageInfo(tag);
      if (seen.has(tag) || !(stock || tag === EQUIPMENT_SHOP) || !page || page.isMarket) continue;
      seen.add(tag);
      const { needFunction } = page;
      if (needFunction && !NewFunction.isOpen(needFunction)) {
        this.funcMap.set(needFunction, [...(this.funcMap.get(needFunction) ?? []), tag]);
      } else {
        this.addOnceTimer(delay / 1000, () => this.getRandomShopList(tag));
        delay += FIRST_DELAY;
      }
    }
  }

  onFuncChange(funcId: number): void {
    for (const tag of this.funcMap.get(funcId) ?? []) this.getRandomShopList(tag);
  }

  onSyncNewFunc(functions: readonly { readonly funcId: number }[]): void {
    for (const { funcId } of functions) this.onFuncChange(funcId);
  }

  // Pages

  getPageInfo(key: number | string): ShopPage | undefined {
    return this.pages.get(key);
  }

  /** Unused in this project, but kept for extensions. */
  getUIIndexByTag(tag: number): number {
    const page = this.getPageInfo(tag);
    if (!page || page.isMarket || !page.isShowInShop) return 0;
    return Math.max(0, this.#windows[page.uiPosition - 1]?.pages.indexOf(page) ?? 0);
  }

  /**
   * Opens a shop, or the market if `tag` is missing. If the shop has its own window, the windows `closeShowUI` open
   * when this window closes.
   */
  openShopUI(tag?: number, closeShowUI?: readonly string[]): void {
    if (!tag) {
      this.openMarketUI();
      return;
    }
    const page = this.getPageInfo(tag);
    if (!page || page.isMarket) return;
    if (!page.isShowInShop) {
      UI.in.openUI('ShopCommonView', { id: tag, label: page.label, closeShowUI });
      return;
    }
    const found = this.#windows[page.uiPosition - 1];
    if (found?.pages.includes(page)) UI.in.openUI(found.view, { index: found.pages.indexOf(page) });
  }

  openMarketUI(locateItem?: number): void {
    const found = this.#windows.find(({ pages }) => pages.includes(this.marketPage));
    if (found) UI.in.openUI(found.view, { index: found.pages.indexOf(this.marketPage), locateItem });
  }

  /**
   * Returns the text that a shop shows about the player's progress, such as the highest tower floor. This progress
   * unlocks offers.
   */
  pageShowText(tag: number): string {
    const page = this.getPageInfo(tag);
    if (!page || page.isMarket || !page.showText) return '';
    const progress = progressOf(page.conditionType);
    return progress ? PHE.format(StringUtils.substitute(page.showText, progress), progress) : '';
  }

  // Market

  getMarketList(): void {
    this.owner.hall.getMarketList();
  }

  onGetMarketList(offers: readonly MarketOffer[]): void {
    this._marketItems.clear();
    for (const offer of offers) this._marketItems.set(offer.id, new MarketItemInfo(offer));
    App.dispatch(Events.marketKnown);
  }

  getMarketItemInfo(id: number): MarketItemInfo | undefined {
    return this._marketItems.get(id);
  }

  getMarketItemByItemId(itemId: number, type = 1): MarketItemInfo | undefined {
    return [...this._marketItems.values()].find(offer => offer.type === type && offer.itemId === itemId);
  }

  /** Unused in this project, but kept for extensions. */
  getMarketListByType(type: number, name = ''): MarketItemInfo[] {
    return [...this._marketItems.values()]
      .filter(offer => offer.type === type && offer.isShow && (offer.item?.name ?? '').includes(name))
      .sort((a, b) => a.id - b.id);
  }

  /** Returns the offers that the player may see. Sold-out offers come last. */
  getMarketAllList(): MarketItemInfo[] {
    return [...this._marketItems.values()]
      .filter(offer => offer.isShow)
      .sort(
        inOrder(
          offer => (offer.isSellOut ? 1 : 0),
          offer => offer.sort,
          offer => offer.id,
        ),
      );
  }

  reqBuyMarketItem(id: number, num: number, fromId = -1): void {
    if (!hasRoom()) return;
    if (this._marketItems.has(id) && num > 0) this.owner.hall.buyMarketItem(id, num, fromId);
    else Prompt.msgId('shop_notexisit');
  }

  /** Unused in this project, but kept for extensions. */
  buyMarketItem(id: number, num: number, fromId = -1): void {
    if (hasRoom()) this.owner.hall.buyMarketItem(id, num, fromId);
  }

  onBuyMarketItem(id: number, num: number, ret: number, fromId: number): void {
    if (!isRefused(ret)) {
      const offer = this.getMarketItemInfo(id);
      if (offer && USED_AT_ONCE.includes(fromId)) {
        const [bought] = BagItems.in?.getItemsByItemId(offer.itemId) ?? [];
        if (bought) BagItems.in?.useItemIndex(bought.idx, num);
      }
      if (offer && offer.personalLimit >= 0) offer.personalLimit -= num;
      Prompt.msgId('shop_market_buy_item_succ');
    }
    App.dispatch(Events.marketBought, { id, num, result: ret });
  }

  // Shops

  getRandomShopList(tag: number): void {
    this.owner.hall.getRandomShopList(tag);
  }

  onGetRandomShopList(tag: number, offers: readonly ShopOffer[]): void {
    this._randomItems.set(tag, new Map(offers.map(offer => [offer.id, new ShopItemInfo(offer)])));
    this.triggerRedTip();
    App.dispatch(Events.shopKnown, { tag });
    if (tag === SVIP_SHOP) RedPrompt.instance.onSVIPShopChange();
  }

  /** Unused in this project, but kept for extensions. */
  getRandomShopListByTag(tag: number): ReadonlyMap<number, ShopItemInfo> | undefined {
    return this._randomItems.get(tag);
  }

  /** Returns the offers of a shop. With `isSorted`, sold-out offers come last, and locked offers before them. */
  getRandomShopListById(tag: number, isSorted = true): ShopItemInfo[] {
    const offers = [...(this._randomItems.get(tag)?.values() ?? [])].filter(offer => offer.tag === tag);
    if (!isSorted) return offers.sort((a, b) => a.id - b.id);
    return offers.sort(
      inOrder(
        offer => (offer.isSellOut ? 1 : 0),
        offer => (offer.isUnLock ? 0 : 1),
        offer => offer.sortId,
        offer => offer.location,
        offer => offer.id,
      ),
    );
  }

  buyRandomShop(id: number, num: number): void {
    if (!hasRoom()) return;
    pauseTaps();
    this.owner.hall.buyRandomShop(id, num);
  }

  /** Answer to a purchase. `stock` is the number of purchases that are left. */
  onBuyRandomShop(id: number, stock: number, ret: number): void {
    if (isRefused(ret)) {
      App.dispatch(Events.shopBought, { id, num: stock, result: 1 });
      this.triggerRedTip();
      return;
    }
    const tag = Data.getItem('RandomShopData', id)?.tag;
    const offers = tag && this._randomItems.get(tag);
    if (!offers) return;
    const offer = offers.get(id);
    if (offer) offer.remainStock = stock;
    Prompt.msgId('shop_exchange_item_succ');
    App.dispatch(Events.shopBought, { id, num: stock, result: 0 });
    this.triggerRedTip();
    if (tag === SVIP_SHOP) RedPrompt.instance.onSVIPShopChange();
  }

  // Refreshing a shop

  /** Returns the price of the next refresh. After the last price in the table, the price stays the same. */
  getRandomShopRefreshCost(tag: number): number {
    const prices = Data.getItem('RandomShopRefreshData', tag)?.refreshCost ?? [];
    return prices[Math.min(this._refreshTimes.get(tag) ?? 0, prices.length - 1)] || 0;
  }

  getRandomShopRefreshCount(tag: number): number {
    const { refreshCost, maxRefresh = 0 } = Data.getItem('RandomShopRefreshData', tag) ?? {};
    return refreshCost?.length ? maxRefresh - (this._refreshTimes.get(tag) ?? 0) : 0;
  }

  isHasRefreshTime(tag: number): boolean {
    return this.getRandomShopRefreshCount(tag) > 0;
  }

  updateRandomShop(tag: number): void {
    const row = Data.getItem('RandomShopRefreshData', tag);
    if (!row) return;
    const { refreshItem = 0, refreshMoney = 0 } = row;
    const request = () => this.owner.hall.updateRandomShop(tag);
    if (!refreshItem && !refreshMoney) {
      Prompt.msgId('shop_limit_update_random_shop');
    } else if (!this.isHasRefreshTime(tag)) {
      Prompt.msgId('shop_today_refresh_use_up');
    } else if (refreshItem && BagItems.in?.getItemNumByItemId(refreshItem)) {
      pauseTaps();
      request();
    } else {
      const price = this.getRandomShopRefreshCost(tag);
      const money = CurrencyConstD.getCurrencyNameByType(refreshMoney);
      const question = Msg.getPHE('exchange_shop_refresh_prompt', price, money);
      const asking = { question, tellsShortage: true };
      const offers = this._randomItems.get(tag);
      // Refreshes the shop only if its price and its offers are still the same. Otherwise asks the player again.
      const requestIfSame = () =>
        this.getRandomShopRefreshCost(tag) === price && this._randomItems.get(tag) === offers
          ? request()
          : this.updateRandomShop(tag);
      payMoney(this, { moneyType: refreshMoney, num: price }, asking, requestIfSame);
    }
  }

  onUpdateRandomShopRefreshTimes(
    tag: number,
    ret: number,
    times: readonly { readonly id: number; readonly num: number }[],
  ): void {
    if (isRefused(ret)) return;
    this._refreshTimes.clear();
    for (const { id, num } of times) this._refreshTimes.set(id, num);
    this.triggerRedTip();
    App.dispatch(Events.shopRenewed, { tag });
  }

  // Red points

  override triggerRedTip(): void {
    for (const code of Object.values(Red)) RedManager.addCheckType(code);
    for (const key of this.pages.keys()) {
      const code = redCodeOf(key);
      if (code) RedManager.addCheckType(code);
    }
  }

  checkPageRed(tag: number): boolean {
    return this.getRandomShopListById(tag).some(offer =>
      tag === EQUIPMENT_SHOP ? offer.checkEquipRedTip() : offer.checkRedTip(),
    );
  }

  checkExchangeRedTip(): boolean {
    return this.getRandomShopListById(GUILD_EXCHANGE, false).some(offer => offer.canBuy());
  }

  checkCanResolve(): boolean {
    return !!BagItems.in?.getUselessGoldEquips().length;
  }

  /** Always returns false: the tabs for equipment have no red point. */
  checkEquipPageRed(_id?: number): boolean {
    return false;
  }

  checkSVIPShop(): boolean {
    return !this.closeSVIPShopRed && this.getRandomShopListById(SVIP_SHOP).some(offer => offer.checkRedTip());
  }
}

classes.register('com.Shop', Shop);
