import type { Row } from '#data/tables';
import { effects } from '#sandbox/content/goods';
import type { MarketRow } from '#sandbox/content/shop/offers';
import { onTurn, runningOf } from '../activities/running';
import { countOf, type Goods } from '../bag';
import { stagesPassed } from '../bosses/bloody';
import { eachDay, onWindow, windowOf } from '../clock';
import { answer, follow, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { guildOf } from '../guild/guilds';
import { isFullyGrown } from '../levels';
import { codeOf, rowOf, rowsOf } from '../tables';
import { money, pay, reward } from '../wallet';

// Shops don't sell items that the player can't use. Each feature registers a check for its items:
//
//   addUselessCheck((player, id) => id === TITLE && hasTitle(player));

type Player = Entity<'Player'>;
type OfferRow = Row<'RandomShopData'>;

type Test = (itemId: number) => boolean;
/**
 * Functions that return whether an item is useless. Each function reads the player's data once for a whole list of
 * items.
 */
const tests: ((player: Player) => Test)[] = [];
export const addUselessCheck = (test: (player: Player, itemId: number) => boolean): void =>
  void tests.push(player => itemId => test(player, itemId));
/**
 * Registers a function that finds useless items. For each upgrade item, `tracksOf` returns whether the upgrade that
 * uses the item is already at its highest level.
 */
export const addFinishedUpgrades = (
  tracksOf: (player: Player) => readonly (readonly [itemId: number | undefined, isAtEnd: boolean])[],
): void =>
  void tests.push(player => {
    const all = tracksOf(player);
    return itemId => {
      const tracks = all.filter(([id]) => id === itemId);
      return tracks.length > 0 && tracks.every(([, isAtEnd]) => isAtEnd);
    };
  });
/** Returns the ID of the item that upgrades equipment of this sub-type. */
export const upgradeItem = (subType: number): number | undefined =>
  rowsOf('ItemUpgradeData').find(({ id }) => rowOf('ItemData', id)?.subType === subType)?.cost?.item?.id;
function uselessFor(player: Player): (itemId?: number) => boolean {
  const own = tests.map(test => test(player));
  return (itemId = 0) => own.some(test => test(itemId));
}

addUselessCheck((player, itemId) => {
  const { useEffect = 0 } = rowOf('ItemData', itemId) ?? {};
  return [effects.experience, effects.level].includes(useEffect) && isFullyGrown(player);
});

// Market

const bought = keep('market', () => ({ today: {} as Record<number, number> }));
/** Returns the offers of the market. Some offers are only for sale while an activity is running. */
const offersFor = (player: Player) =>
  (rowsOf('MarketData') as MarketRow[]).filter(
    ({ offer: { during } }) =>
      !during || runningOf(player, during).some(({ funcId }) => isOpenFor(player, funcId)),
  );

/** Returns how often the player can still buy an offer today; −1 if there is no limit. */
function leftOf(player: Player, { id, vipLimit, offer }: MarketRow, isUseless = uselessFor(player)): number {
  if (isUseless(offer.itemId)) return 0;
  const limit = vipLimit?.[player.props.vipLevel] ?? -1;
  return limit < 0 ? limit : Math.max(0, limit - (bought(player).today[id] ?? 0));
}

function sendMarket(player: Player): void {
  const isUseless = uselessFor(player);
  const list = offersFor(player).map(row => {
    const { price: number, during: _, ...offer } = row.offer;
    const marks = { isBinding: offer.moneyType !== 1, isHot: offer.rebate < 1, isNew: false, timeLimit: 0 };
    return { id: row.id, ...offer, number, ...marks, personalLimit: leftOf(player, row, isUseless) };
  });
  player.client.onGetMarketList(list);
}

/**
 * Returns a price for actions that can also be paid with money: the items that the player has, and the market price of
 * the missing ones. `marketId` is the ID of the market's offer.
 */
export function withMarket(player: Player, { id, num }: Goods, marketId = id): Goods[] {
  const held = Math.min(num, countOf(player, id));
  const offer = offersFor(player).find(row => row.id === marketId)?.offer;
  if (held === num || !offer) return [{ id, num }];
  return [...(held ? [{ id, num: held }] : []), money(offer.moneyType, offer.price * (num - held))];
}

// Shops and requests

const shops = keep('shops', () => ({
  /**
   * Today's offers of each shop, by shop ID. `stock` is the number of remaining purchases, or −1 if there is no limit.
   */
  offers: {} as Record<number, { id: number; rebate: number; stock: number }[]>,
  refreshes: {} as Record<number, number>,
}));
/** Start of the schedule period in which each shop last got new offers, in milliseconds. */
const filled = keep('filledShops', (): Record<number, number> => ({}));

/** ID of the shop for members of a guild. Other players see an empty list. */
const GUILD_EXCHANGE = 10_001;
const DRAWN = 8;
const REBATES = [1, 1, 0.8, 0.5];
const anyOf = <T>(list: readonly T[]): T => list[Math.floor(Math.random() * list.length)];

/**
 * Returns the offers of a shop. If players can pay for new offers in a shop, its offers are a random selection, and
 * some have a discount.
 */
function offersOf(player: Player, tag: number) {
  const { offers } = shops(player);
  const { refreshCost, refreshTime } = rowOf('RandomShopRefreshData', tag) ?? {};
  const start = refreshTime ? windowOf(player, refreshTime)?.start : undefined;
  if (start && filled(player)[tag] !== start) {
    filled(player)[tag] = start;
    delete offers[tag];
  }
  const known = Object.hasOwn(offers, tag) ? offers[tag] : undefined;
  if (known) return known;
  const rows = rowsOf('RandomShopData').filter(row => row.tag === tag);
  const isDrawn = !!refreshCost;
  if (isDrawn) while (rows.length > DRAWN) rows.splice(Math.floor(Math.random() * rows.length), 1);
  const drawn = rows.map(({ id, stock, cost }) => ({
    id,
    // There is a discount only on offers that cost money.
    rebate: isDrawn && cost?.money?.length ? anyOf(REBATES) : 1,
    stock: stock || -1,
  }));
  if (rows.length) offers[tag] = drawn;
  return drawn;
}

function sendShop(player: Player, tag: number): void {
  const isUseless = uselessFor(player);
  const offers = tag === GUILD_EXCHANGE && !guildOf(player) ? [] : offersOf(player, tag);
  const list = offers.map(offer => {
    const { number: num = 0, item } = rowOf('RandomShopData', offer.id) ?? {};
    return { ...offer, ...(isUseless(item) && { stock: 0 }), num };
  });
  player.client.onGetRandomShopList(tag, list, 0);
}

function sendRefreshes(player: Player, tag: number): void {
  const times = Object.entries(shops(player).refreshes).map(([id, num]) => ({ id: Number(id), num }));
  player.client.onUpdateRandomShopRefreshTimes(tag, 0, times);
}

/** Player property that is compared with the `buyParam` of an offer, by the offer's `buyCondition`. */
const PROGRESS: Readonly<Record<number, keyof Entity<'Player'>['props']>> = {
  2: 'encounterRankCov',
  3: 'dartCarTimes',
  4: 'examTimes',
  5: 'materialChallengeCount',
  6: 'personalBossTimes',
  7: 'worldBossTotal',
  8: 'maxTowerId',
  10: 'kingTimes',
  11: 'kingHonorTotalTimes',
  12: 'vipLevel',
};
const GUILD_LEVEL = 1;
const RANK = 2;
const BLOODY_STAGES = 9;

function progressOf(player: Player, condition: number): number {
  if (condition === GUILD_LEVEL) return guildOf(player)?.level ?? 0;
  if (condition === BLOODY_STAGES) return stagesPassed(player);
  return Number(player.props[PROGRESS[condition]]) || 0;
}

function isOpen(player: Player, row: OfferRow): boolean {
  const { props } = player;
  const { buyCondition = 0, buyParam = 0, displayVipLv = 0, condition = {} } = row;
  const { minLv = 0, maxLv } = condition;
  const done = progressOf(player, buyCondition);
  const isDone = buyCondition === RANK ? done > 0 && done <= buyParam : done >= buyParam;
  return (
    (!buyCondition || isDone) &&
    props.vipLevel >= displayVipLv &&
    props.level >= minLv &&
    props.level <= (maxLv || Number.POSITIVE_INFINITY)
  );
}

answer('Player', {
  getMarketList: sendMarket,

  buyMarketItem(player, id, num, fromId) {
    const refuse = (ret: number) => player.client.onBuyMarketItem(id, num, ret, fromId);
    const row = offersFor(player).find(each => each.id === id);
    if (!row || num <= 0 || player.props.vipLevel < (row.displayVipLv ?? 0))
      return refuse(codeOf('shop_notexisit'));
    const left = leftOf(player, row);
    if (left !== -1 && left < num) return refuse(codeOf('shop_is_sell_out'));
    const { itemId, itemNum, moneyType, price, rebate } = row.offer;
    const ret = pay(player, [money(moneyType, Math.ceil(price * rebate) * itemNum * num)]);
    if (ret) return refuse(ret);
    const { today } = bought(player);
    today[id] = (today[id] ?? 0) + num;
    reward(player, [{ id: itemId, num: itemNum * num }]);
    player.client.onBuyMarketItem(id, num, 0, fromId);
  },

  getRandomShopList: sendShop,

  buyRandomShop(player, id, num) {
    const row = rowOf('RandomShopData', id);
    const offer = row && offersOf(player, row.tag).find(each => each.id === id);
    const refuse = (ret: number) => player.client.onBuyRandomShop(id, offer?.stock ?? 0, ret);
    if (!row || !offer || num <= 0) return refuse(codeOf('shop_notexisit'));
    if (!isOpen(player, row)) return refuse(codeOf('shop_is_lock'));
    const isGone = (offer.stock >= 0 && offer.stock < num) || uselessFor(player)(row.item);
    if (isGone) return refuse(codeOf('shop_is_sell_out'));
    const total = (amount: number) => Math.ceil(amount * offer.rebate) * num;
    const ret = pay(player, [
      ...(row.cost?.item ?? []).map(({ id, num = 1 }) => ({ id, num: total(num) })),
      ...(row.cost?.money ?? []).map(({ moneyType, num }) => money(moneyType, total(num))),
    ]);
    if (ret) return refuse(ret);
    if (offer.stock > 0) offer.stock -= num;
    reward(player, [{ id: row.item, num: row.number * num }]);
    player.client.onBuyRandomShop(id, offer.stock, 0);
  },

  updateRandomShop(player, tag) {
    const row = rowOf('RandomShopRefreshData', tag);
    const refuse = (ret: number) => player.client.onUpdateRandomShopRefreshTimes(tag, ret, []);
    if (!row?.refreshCost?.length) return refuse(codeOf('shop_limit_update_random_shop'));
    const { refreshes, offers } = shops(player);
    const used = refreshes[tag] ?? 0;
    if (used >= (row.maxRefresh ?? 0)) return refuse(codeOf('shop_today_refresh_use_up'));
    const price = row.refreshCost[Math.min(used, row.refreshCost.length - 1)];
    const hasItem = !!row.refreshItem && countOf(player, row.refreshItem) > 0;
    const isByItem = hasItem || !row.refreshMoney;
    const ret = pay(player, [
      isByItem ? { id: row.refreshItem ?? 0, num: 1 } : money(row.refreshMoney!, price),
    ]);
    if (ret) return refuse(ret);
    refreshes[tag] = used + 1;
    delete offers[tag];
    sendRefreshes(player, tag);
    sendShop(player, tag);
  },
});

whenJoined(player => sendRefreshes(player, 0));

eachDay(player => {
  bought(player).today = {};
  const own = shops(player);
  const known = Object.keys(own.offers);
  own.offers = {};
  own.refreshes = {};
  sendRefreshes(player, 0);
  sendMarket(player);
  for (const tag of known) sendShop(player, Number(tag));
});

for (const { id, refreshTime } of rowsOf('RandomShopRefreshData')) {
  if (!refreshTime) continue;
  onWindow(refreshTime, {
    open({ players }) {
      for (const player of players) if (Object.hasOwn(shops(player).offers, id)) sendShop(player, id);
    },
  });
}

// Sends the market again, because the purchase limits depend on the VIP level, and the unlocked activities on the
// player's level.
follow('vipLevel', sendMarket);
follow('level', sendMarket);
follow('partyId', player => sendShop(player, GUILD_EXCHANGE));
onTurn(sendMarket);
