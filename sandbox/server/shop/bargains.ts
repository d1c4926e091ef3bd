import type { Row } from '#data/tables';
import { offerSale } from '../../content/shop/bargains';
import { countedAt, eachDay, eachWeek, now, openDay, weekStart, windowOf } from '../clock';
import { answer, follow, greet, keep } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { retire } from '../hosts';
import { listed } from '../items';
import { codeOf, rowOf, rowsOf } from '../tables';
import { canPay, money, pay, reward } from '../wallet';
import { order, whenPaid } from './payment';

type Player = Entity<'Player'>;

// Weekly offers for a small sum of money

type Offer = Row<'OneYuanData'>;

const thisWeek = keep('oneYuan', () => ({ bought: [] as number[] }));
const offers = rowsOf('OneYuanData');
const hasBought = (player: Player, { id }: Offer) => thisWeek(player).bought.includes(id);

/** The bundle is for players without any offer of the group, and excludes the others after its purchase. */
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

/** Offer of recharge goods, and the coupon that they require. */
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
    // The client has marked this week's offer as bought, but the order belongs to last week.
    if (isLate) sendOffers(player);
    else thisWeek(player).bought.push(offer.id);
  },
  (player, { id }) => {
    const { offer, coupon } = saleOf(id);
    return offer && isForSale(player, offer) && canPay(player, coupon);
  },
);

// Packs of the server's first days

const PACKS = 70_063;
const [FOR_SALE, BOUGHT, OVER] = [1, 3, 4];
const [OPEN, READY, TAKEN] = [0, 1, 2];

type Pack = Row<'OpenGiftData'>;

/** Days with claimed rewards, by bought pack. */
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

/** Sends all packs. The client hides those of later days. */
const sendPacks = (player: Player) =>
  player.client.onGetOpenGiftInfo(rowsOf('OpenGiftData').map(pack => stateOf(player, pack)));

/** Removes the icon when nothing can be bought or claimed any more. */
function retirePacks(player: Player): void {
  const isLeft = rowsOf('OpenGiftData').some(pack => {
    const { status, gifts } = stateOf(player, pack);
    return status === BOUGHT
      ? gifts.some(gift => gift.status !== TAKEN)
      : (pack.days ?? 1) >= openDay(player);
  });
  if (!isLeft) retire(player, PACKS);
}

for (const visit of [greet, eachDay, follow.bind(undefined, 'level')]) visit(retirePacks);
greet(sendPacks);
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
    const isSold = pack && stateOf(player, pack).status === FOR_SALE && isOpenFor(player, PACKS);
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
