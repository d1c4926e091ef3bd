/*
 * Sells two kinds of offers: cheap ones bought through recharge products, and a surprise pack that
 * costs ingots or is free after enough recharges. A cheap offer starts as an order and is handed
 * over only when the payment arrives, where the sale is checked again. Purchases are kept in the
 * player's state for each activity, and the pack's status is sent again whenever the recharge
 * total changes.
 */
import { operatorSale } from '../../content/activities/offers';
import { answer, follow } from '../core/area';
import type { Entity } from '../core/Entity';
import { type Listed, listed } from '../items';
import { order, whenPaid } from '../shop/payment';
import { codeOf } from '../tables';
import { canPay, INGOT, money, pay, reward } from '../wallet';
import { paidIn } from './recharges';
import { type Activity, onArrival, onRest, operationOf, ownIn, runningOf } from './running';

type Player = Entity<'Player'>;

const [OFFERS, PACK] = [11, 12];

// Cheap offers

interface Offer extends Listed {
  readonly index: number;
  readonly isTotal?: boolean;
  readonly rechargeId: readonly number[];
  readonly couponItemId?: number;
  readonly couponChargeId?: readonly number[];
}

const boughtIn = (player: Player, activity: Activity): number[] =>
  ownIn(player, activity, () => ({ bought: [] as number[] })).bought;

/**
 * Returns whether the player can buy an offer. The offer that contains all others is only for players who have bought
 * nothing yet.
 */
function isForSale(player: Player, activity: Activity, { index, isTotal }: Offer): boolean {
  // With offers 1 to 3 and a total offer 4, buying 1 closes 4 but leaves 2 and 3 open. Buying 4
  // closes all of them.
  const bought = boughtIn(player, activity);
  const total = activity.config.items.find((each: Offer) => each.isTotal)?.index;
  return isTotal ? !bought.length : !bought.includes(index) && !bought.includes(total);
}

/** Returns the offer that belongs to a recharge product, and the coupon that the player needs for the reduced price. */
function saleOf(player: Player, goodsId: number) {
  // Returns the first match. A product listed under couponChargeId needs one coupon, and a product
  // at the normal price needs an empty list of goods.
  for (const activity of runningOf(player, OFFERS)) {
    for (const offer of activity.config.items as Offer[]) {
      const isReduced = !!offer.couponChargeId?.includes(goodsId);
      const coupon = isReduced ? [{ id: offer.couponItemId!, num: 1 }] : [];
      if (isReduced || offer.rechargeId.includes(goodsId)) return { activity, offer, coupon };
    }
  }
  return undefined;
}

whenPaid(
  operatorSale.type,
  (player, { id }) => {
    const sale = saleOf(player, id);
    // The coupon is paid last, so it is spent only if the offer exists and is still for sale.
    // Returning false reports that nothing was handed over.
    if (!sale || !isForSale(player, sale.activity, sale.offer) || pay(player, sale.coupon)) return false;
    const { activity, offer } = sale;
    boughtIn(player, activity).push(offer.index);
    player.client.onOneYuanOperBuy(activity.names[0], offer.index, reward(player, listed(offer)));
  },
  (player, { id }) => {
    const sale = saleOf(player, id);
    // Makes the same checks as the handover, but canPay takes the place of pay, as this step must
    // not use up the coupon.
    return sale && isForSale(player, sale.activity, sale.offer) && canPay(player, sale.coupon);
  },
);

answer('Player', {
  getOneYuanOperList(player, id) {
    const activity = operationOf(player, OFFERS, id);
    if (!activity) return;
    const bought = boughtIn(player, activity);
    player.client.onGetOneYuanOperList(
      id,
      activity.config.items.map(({ index }: Offer) => ({ index, status: bought.includes(index) ? 1 : 0 })),
    );
  },
  oneYuanOperBuy(player, id, index, hasCoupon) {
    const activity = operationOf(player, OFFERS, id);
    const offer: Offer | undefined = activity?.config.items.find((each: Offer) => each.index === index);
    if (!activity) return;
    // The client names an offer, not a product, so its first product is ordered. An unknown offer,
    // or one without a coupon product, gives 0.
    const goods = (hasCoupon ? offer?.couponChargeId : offer?.rechargeId)?.[0] ?? 0;
    if (order(player, goods)) player.client.onCommonRet(codeOf('offer_gone'));
  },
});

// Surprise packs

const packOf = (player: Player, activity: Activity) => ownIn(player, activity, () => ({ hasPack: false }));

function sendPack(player: Player, activity: Activity | undefined): void {
  if (!activity) return;
  const status = packOf(player, activity).hasPack ? 2 : 1;
  player.client.onGetSurpriseTimeOperInfo(activity.names[0], status, paidIn(player, activity));
}

onArrival(PACK, paidIn);
/** Mails a free pack that the player has earned, but not claimed. */
onRest(PACK, (player, activity) => {
  const { ingot = 0, chargeNumber = 0 } = activity.config;
  // A pack with an ingot price is never due, however much the player has recharged. A free one
  // with a chargeNumber of 100 is due from 100 on.
  const isDue = !ingot && paidIn(player, activity) >= chargeNumber && !packOf(player, activity).hasPack;
  return isDue ? listed(activity.config) : [];
});

answer('Player', {
  getSurpriseTimeOperInfo: (player, id) => sendPack(player, operationOf(player, PACK, id)),
  buySurpriseTimeOper(player, id) {
    const activity = operationOf(player, PACK, id);
    if (!activity) return;
    const own = packOf(player, activity);
    const { ingot = 0, chargeNumber = 0 } = activity.config;
    // The recharge condition counts only for free packs. A pack with a price can be bought without
    // any recharge, but also only once.
    const isBarred = own.hasPack || (!ingot && paidIn(player, activity) < chargeNumber);
    const ret = isBarred ? codeOf('offer_gone') : pay(player, [money(INGOT, ingot)]);
    // The return code goes out in all cases; the goods follow in a second message only after
    // success.
    player.client.onBuySurpriseTimeOper(ret);
    if (ret) return;
    own.hasPack = true;
    player.client.buySurpriseTimeOperResult(id, reward(player, listed(activity.config)));
  },
});

// A recharge can make a free pack available, so the client gets the new amount without asking.
follow('rechargeIngotTotal', player => {
  for (const activity of runningOf(player, PACK)) sendPack(player, activity);
});
