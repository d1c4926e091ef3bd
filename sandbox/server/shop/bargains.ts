import { Feature } from '#data/features';
import type { Row } from '#data/tables';
import { offerSale } from '../../content/shop/bargains';
import { countedAt, eachDay, eachWeek, now, openDay, weekStart, windowOf } from '../clock';
import { answer, follow, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { retire } from '../hosts';
import { listed } from '../items';
import { codeOf, rowOf, rowsOf } from '../tables';
import { canPay, money, pay, reward } from '../wallet';
import { order, whenPaid } from './payment';

type Player = Entity<'Player'>;

// Weekly offers at a low price

type Offer = Row<'OneYuanData'>;

const thisWeek = keep('oneYuan', () => ({ bought: [] as number[] }));
const offers = rowsOf('OneYuanData');
const hasBought = (player: Player, { id }: Offer) => thisWeek(player).bought.includes(id);

/**
 * Returns whether the player can buy an offer. An offer with `isTotal` is a bundle of all offers in its group. Players
 * can buy either the bundle or single offers.
 */
function isForSale(player: Player, offer: Offer): boolean {
  const { funcId = 0 } = offer;
  const bought = offers.filter(each => each.funcId === funcId && hasBought(player, each));
  const isBarred = offer.isTotal ? bought.length : bought.some(each => each === offer || each.isTotal);
  return !isBarred && isOpenFor(player, funcId);
}

function sendOffers(player: Player): void {
  const closeTime = Math.floor((windowOf(player, offerSale.cycle, now(player))?.end ?? 0) / 1000);
  player.client.onGetOneYuanInfo(
    offers.map(offer => ({ id: offer.id, closeTime, status: hasBought(player, offer) ? 1 : 0 })),
  );
}

eachWeek(player => {
  thisWeek(player).bought = [];
  sendOffers(player);
});

/** Returns the offer that belongs to a recharge product, and the coupon that this product requires. */
function saleOf(goodsId: number) {
  const offer = offers.find(({ rechargeId = [], couponChargeId = [] }) =>
    [...rechargeId, ...couponChargeId].includes(goodsId),
  );
  const isReduced = offer?.couponChargeId?.includes(goodsId);
  return { offer, coupon: isReduced ? [{ id: offer!.couponItemId!, num: 1 }] : [] };
}

whenPaid(
  offerSale.type,
  (player, { id }) => {
    const { offer, coupon } = saleOf(id);
    const isLate = countedAt(player) < weekStart(player);
    if (!offer || (!isLate && hasBought(player, offer)) || pay(player, coupon)) return false;
    player.client.onOneYuanBuy(offer.id, reward(player, listed(offer)));
    // The order is from last week, but the client has marked this week's offer as bought. Sends the offers again to
    // correct this.
    if (isLate) sendOffers(player);
    else thisWeek(player).bought.push(offer.id);
  },
  (player, { id }) => {
    const { offer, coupon } = saleOf(id);
    return offer && isForSale(player, offer) && canPay(player, coupon);
  },
);

// Packs for sale during the server's first days, and all requests

const [FOR_SALE, BOUGHT, OVER] = [1, 3, 4];
const [OPEN, READY, TAKEN] = [0, 1, 2];

type Pack = Row<'OpenGiftData'>;

/** Days whose reward the player has claimed, by the ID of the bought pack. */
const packs = keep('openGifts', (): Record<number, number[]> => ({}));

function stateOf(player: Player, { id, days = 1, items = [] }: Pack) {
  const taken = packs(player)[id];
  const today = openDay(player);
  return {
    id,
    status: taken ? BOUGHT : today === days ? FOR_SALE : OVER,
    gifts: items.map(({ day }) => ({
      day,
      status: taken?.includes(day) ? TAKEN : taken && today >= days + day - 1 ? READY : OPEN,
    })),
  };
}

/** Sends all packs. The client hides those that aren't for sale yet. */
const sendPacks = (player: Player) =>
  player.client.onGetOpenGiftInfo(rowsOf('OpenGiftData').map(pack => stateOf(player, pack)));

/** Removes the packs' icon when the player can neither buy a pack nor claim a reward any more. */
function retirePacks(player: Player): void {
  const isLeft = rowsOf('OpenGiftData').some(pack => {
    const { status, gifts } = stateOf(player, pack);
    return status === BOUGHT
      ? gifts.some(gift => gift.status !== TAKEN)
      : (pack.days ?? 1) >= openDay(player);
  });
  if (!isLeft) retire(player, Feature.OPENING_PACKS);
}

for (const visit of [whenJoined, eachDay, follow.bind(undefined, 'level')]) visit(retirePacks);
whenJoined(sendPacks);
eachDay(sendPacks);

answer('Player', {
  getOneYuanInfo: sendOffers,
  oneYuanBuy(player, id) {
    const { rechargeId, couponItemId = 0, couponChargeId } = rowOf('OneYuanData', id) ?? {};
    const isReduced = couponChargeId && canPay(player, [{ id: couponItemId, num: 1 }]);
    const ret = order(player, (isReduced ? couponChargeId : rechargeId)?.[0] ?? 0);
    if (ret) player.client.onCommonRet(codeOf('offer_gone'));
  },

  getOpenGiftInfo: sendPacks,
  openGiftBuy(player, id) {
    const { client, props } = player;
    const pack = rowOf('OpenGiftData', id);
    const isSold =
      pack && stateOf(player, pack).status === FOR_SALE && isOpenFor(player, Feature.OPENING_PACKS);
    if (!isSold || props.vipLevel < (pack.vip ?? 0)) return client.openGiftBuyResult(codeOf('offer_gone'));
    const ret = pay(player, [money(pack.moneyType ?? 0, pack.moneyNum ?? 0)]);
    if (ret) return client.openGiftBuyResult(ret);
    packs(player)[id] = [];
    reward(player, pack.buyDropId);
    client.openGiftBuyResult(0);
    client.onOpenGiftBuy(0, stateOf(player, pack));
  },
  openGiftReceiveGift(player, id, day) {
    const { client } = player;
    const pack = rowOf('OpenGiftData', id);
    const isReady =
      pack && stateOf(player, pack).gifts.some(gift => gift.day === day && gift.status === READY);
    if (!isReady) return client.onOpenGiftReceive(codeOf('offer_gone'), 0, id, day);
    packs(player)[id].push(day);
    reward(player, pack.items?.find(each => each.day === day)?.dropId);
    client.onOpenGiftReceive(0, 0, id, day);
    retirePacks(player);
  },
});
