/*
 * Tests `Shop` with small tables and a stubbed player instead of a server. Each test gets a new
 * shop on which `onCreate()` has already run. The tests play the server by calling the shop's
 * `on…` methods, then check its lists and prices, the requests in `player.requests`, and the
 * messages and windows recorded in `steps`.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { stub, useMessages, useTables } from '#data/testing';
import { Prompt } from '#framework/prompts/Prompt';
import { GameService } from '#platform/core/remote/GameService';
import { NewFunction } from '#player/functions/NewFunction';
import { stubPlayer, type TestPlayer } from '#player/testing';
import { Shop } from './Shop';

/**
 * Game feature that shop 2002 needs. `NewFunction.isOpen` returns false in all tests, so that shop
 * starts locked.
 */
const LOCKED = 50;

let player: TestPlayer & { money: Record<number, number> };
let shop: Shop;
let bag: Record<number, number>;
let steps: unknown[][];

/**
 * Both helpers build an offer as the server sends it, without a limit or a discount. `more`
 * overrides single values.
 */
const offer = (id: number, more: object = {}) => ({ id, num: 1, rebate: 1, stock: -1, ...more });
const marketOffer = (id: number, more: object = {}) => ({
  id,
  itemId: id,
  itemNum: 1,
  isBinding: false,
  moneyType: 2,
  number: 30,
  isHot: false,
  isNew: false,
  rebate: 1,
  personalLimit: -1,
  timeLimit: 0,
  ...more,
});

beforeEach(() => {
  // Must come before the shop is created, because the shop requests its offers with a delay.
  vi.useFakeTimers();
  useTables({
    MoneyListData: [1, 2, 3].map(id => ({ id, note: `money ${id}` })),
    RandomShopRefreshData: [
      { id: 2005, name: 'equipment', sortId: 2, isShowInShop: true, uiPosition: 1 },
      {
        id: 1002,
        name: 'refreshed',
        isShowInShop: true,
        uiPosition: 2,
        refreshMoney: 1,
        refreshCost: [10, 20, 50],
        maxRefresh: 5,
      },
      { id: 2002, name: 'later', sortId: 1, isShowInShop: true, uiPosition: 1, needFunction: LOCKED },
      { id: 3003, name: 'endless', isShowInShop: true, uiPosition: 3 },
      { id: 15001, name: 'alone', conditionType: 8, showText: '{0}-{1}' },
    ],
    RandomShopData: [
      { id: 1, tag: 2005, item: 1, stock: 0, cost: {} },
      {
        id: 2,
        tag: 1002,
        item: 2,
        stock: 3,
        cost: { item: [{ id: 7, num: 2 }], money: [{ moneyType: 3, num: 10 }] },
      },
      {
        id: 3,
        tag: 1002,
        item: 3,
        stock: 3,
        buyCondition: 12,
        buyParam: 4,
        cost: { money: [{ moneyType: 1, num: 10 }] },
      },
      { id: 4, tag: 2002, item: 4, stock: 1, cost: {} },
      { id: 5, tag: 3003, item: 5, stock: 0, cost: {} },
      { id: 6, tag: 1002, item: 6, stock: 1, displayVipLv: 9, cost: {} },
      { id: 7, tag: 1002, item: 7, stock: 1 },
    ],
    MarketData: [
      { id: 11, sort: 2 },
      { id: 12, sort: 1 },
      { id: 13, displayVipLv: 5 },
      { id: 14, vipLimit: [-2, -2, 5, 5] },
    ],
    TowerData: [{ id: 8, layer: 2, floor: 3 }],
  });
  useMessages({
    common_change_color: '{$1}',
    shop_sell_progress: '{$0}/{$1}',
    shop_market_tabbar_name: 'market',
  });
  bag = { 7: 5 };
  steps = [];
  vi.spyOn(NewFunction, 'isOpen').mockReturnValue(false);
  vi.spyOn(Prompt, 'msgId').mockImplementation((...values) => void steps.push(['says', ...values]));
  stub('BagItems', {
    in: { getItemNumByItemId: (id: number) => bag[id] ?? 0, checkAllCapability: () => true },
  });
  stub('UI', { in: { openUI: (...values: unknown[]) => void steps.push(['opens', ...values]) } });
  const money: Record<number, number> = { 1: 70, 2: 50, 3: 100 };
  player = stubPlayer({
    vipLevel: 2,
    maxTowerId: 8,
    money,
    // Money 1 can stand in for money 2: with `withIngot`, the player has 50 + 70 = 120 of money 2.
    ownCurrencyNum: (kind: number, withIngot = false) =>
      money[kind] + (withIngot && kind === 2 ? money[1] : 0),
  } as never) as never;
  shop = GameService.createGameCom(Shop, player as never);
  Object.assign(player, { shop });
  shop.onCreate();
});
afterEach(() => {
  vi.restoreAllMocks();
  vi.useRealTimers();
});

/**
 * Empties the record as it reads it, so each call returns only the requests since the last one.
 * Some tests call it just to discard earlier requests.
 */
const asked = () => player.requests.splice(0);

test('requests the offers of unlocked shops after the login, and those of a locked shop when its game feature opens', () => {
  expect(asked()).toEqual([['getMarketList']]);
  vi.advanceTimersByTime(100);
  expect(asked()).toEqual([
    ['getRandomShopList', 2005],
    ['getRandomShopList', 1002],
  ]);
  shop.onSyncNewFunc([{ funcId: LOCKED }, { funcId: 1 }]);
  expect(asked()).toEqual([['getRandomShopList', 2002]]);
});

test("`openShopUI` selects the shop's page in a shop window, or opens the shop's own window", () => {
  // Shops 2005 and 2002 share a window, where `sortId` puts 2002 first. Shop 15001 isn't marked
  // `isShowInShop` and gets its own window. The unknown tag 99 opens nothing, hence four steps for
  // five tags.
  for (const tag of [0, 2005, 2002, 15001, 99]) shop.openShopUI(tag);
  expect(steps).toEqual([
    ['opens', 'ShopIngotsView', { index: 0, locateItem: undefined }],
    ['opens', 'ShopEquipmentView', { index: 1 }],
    ['opens', 'ShopEquipmentView', { index: 0 }],
    ['opens', 'ShopCommonView', { id: 15001, label: 'alone', closeShowUI: undefined }],
  ]);
  expect([shop.getUIIndexByTag(2005), shop.getUIIndexByTag(15001)]).toEqual([1, 0]);
  // The player's `maxTowerId` is 8, and that row of TowerData has layer 2 and floor 3.
  expect(shop.pageShowText(15001)).toBe('2-3');
});

test('calculates the price and the purchase limit of market offers, and reduces the limit after a purchase', () => {
  shop.onGetMarketList([
    marketOffer(11, { personalLimit: 3 }),
    marketOffer(12, { personalLimit: 0 }),
    marketOffer(13),
    marketOffer(14, { personalLimit: 5, rebate: 0.55, number: 9, itemNum: 10 }),
  ]);
  // Offer 13 is missing because it needs VIP level 5 and the player has 2. Offer 12 is sold out
  // and comes last despite its lower `sort`.
  expect(shop.getMarketAllList().map(({ id }) => id)).toEqual([14, 11, 12]);
  const [first, last] = [11, 14].map(id => shop.getMarketItemInfo(id)!);
  // Offer 14 costs 9 × 0.55 = 4.95, rounded up to 5, for each of 10 items, so 50. The player's 120
  // pays for 2 purchases. For offer 11 at 30, the money would do for 4, but the limit is 3. VIP
  // level 2 is the first whose limit isn't −2.
  expect([first.canBuyMax, last.totalPrice, last.canBuyMax, last.limitVipLv]).toEqual([3, 50, 2, 2]);
  shop.onBuyMarketItem(14, 2, 0, -1);
  expect([last.personalLimit, last.conditionText]).toEqual([3, '3/5']);
  // The third argument is an error code. With 508 instead of 0, the limit stays at 3.
  shop.onBuyMarketItem(14, 2, 508, -1);
  expect(last.personalLimit).toBe(3);
  asked();
  // An unknown offer and a count of 0 send nothing, so only the third call leads to a request.
  shop.reqBuyMarketItem(99, 1);
  shop.reqBuyMarketItem(11, 0);
  shop.reqBuyMarketItem(11, 2);
  expect(asked()).toEqual([['buyMarketItem', 11, 2, -1]]);
});

test('lists unlocked offers before locked and sold-out ones, and calculates how many purchases the player can pay', () => {
  shop.onGetRandomShopList(1002, [
    offer(7),
    offer(3, { stock: 3 }),
    offer(2, { stock: 3, rebate: 0.5 }),
    offer(6, { stock: 0 }),
    offer(1),
  ]);
  const offers = shop.getRandomShopListById(1002);
  // Offer 1 is dropped because its row belongs to shop 2005. Offer 3 is locked and offer 6 is sold
  // out, so they follow the others.
  expect(offers.map(({ id }) => id)).toEqual([2, 7, 3, 6]);
  // At half price, offer 2 costs 1 of item 7 and 5 of money 3. That is enough for 5 and 20
  // purchases, so the stock of 3 decides. Offer 7 has no cost in its row and gives 0.
  expect(offers.map(({ canBuyMax }) => canBuyMax)).toEqual([3, 0, 3, 0]);
  expect(offers.map(({ isShow, isUnLock }) => [isShow, isUnLock])).toEqual([
    [true, true],
    [true, true],
    [true, false],
    [false, true],
  ]);
  expect(shop.checkPageRed(1002)).toBe(true);
  bag[7] = 0;
  // Without item 7, offer 2 can't be paid. Offer 3 still can, but it is locked and so doesn't make
  // the page red.
  expect(shop.checkPageRed(1002)).toBe(false);
  // The second argument is the stock that is left, not the number bought: 1 of 3 remains.
  shop.onBuyRandomShop(2, 1, 0);
  expect(shop.getRandomShopListByTag(1002)!.get(2)!.conditionText).toBe('1/3');
});

test.each<[string, () => void, number[]]>([
  [
    'pays a higher price',
    () => shop.onUpdateRandomShopRefreshTimes(1002, 0, [{ id: 1002, num: 4 }]),
    [10, 50],
  ],
  ['loses the offers of a new day', () => shop.onGetRandomShopList(1002, [offer(2)]), [10, 10]],
])('nobody %s by agreeing to an old question about a refresh', (_, change, prices) => {
  const ingotBuy = vi.fn();
  stub('PlatformUtils', { ingotBuy });
  asked();
  shop.updateRandomShop(1002);
  change();
  // The fifth argument runs when the player agrees. It is called only after `change()`, so it
  // answers a question that is out of date.
  const [, , , , agree] = ingotBuy.mock.calls[0];
  agree();
  // The old answer sends no request. Instead, the player is asked again with the current price: 50
  // after four refreshes, or 10 again if only the offers are new.
  expect([ingotBuy.mock.calls.map(([, , , price]) => price), asked()]).toEqual([prices, []]);
});

test('charges more for each refresh of a shop, and refuses it after the daily limit', () => {
  const ingotBuy = vi.fn();
  stub('PlatformUtils', { ingotBuy });
  shop.onUpdateRandomShopRefreshTimes(1002, 0, [{ id: 1002, num: 4 }]);
  // The list of costs has three entries, so after 4 refreshes the last one, 50, still applies. Of
  // the 5 refreshes allowed, 1 is left.
  expect([shop.getRandomShopRefreshCost(1002), shop.getRandomShopRefreshCount(1002)]).toEqual([50, 1]);
  shop.updateRandomShop(1002);
  expect(ingotBuy.mock.calls[0].slice(2, 4)).toEqual([1, 50]);
  shop.onUpdateRandomShopRefreshTimes(1002, 0, [{ id: 1002, num: 5 }]);
  shop.updateRandomShop(1002);
  // Shop 2005 has no refresh cost in its row, so it is refused with a different message from the
  // used-up shop.
  shop.updateRandomShop(2005);
  expect(steps).toEqual([
    ['says', 'shop_today_refresh_use_up'],
    ['says', 'shop_limit_update_random_shop'],
  ]);
  // The one call comes from before the limit was reached; the refused refreshes don't ask for
  // money.
  expect(ingotBuy).toHaveBeenCalledTimes(1);
});
