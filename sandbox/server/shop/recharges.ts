import { Feature } from '#data/features';
import { countedAt, dayNumber, dayOf, eachDay, nextWindow, windowOf } from '../clock';
import { answer, follow, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { retire } from '../hosts';
import { dropsOf } from '../items';
import { codeOf, rowOf, rowsOf } from '../tables';
import { sendUnclaimed } from '../unclaimed';
import { reward } from '../wallet';
import { afterPayment } from './payment';

type Player = Entity<'Player'>;

// Rewards for the first payment

const [ABSENT, FOR_SALE, BOUGHT, TAKEN] = [0, 1, 2, 3];

/** State of each offer that the player has bought: BOUGHT or TAKEN. */
const bought = keep('firstRecharge', (): Record<number, number> => ({}));

const offers = rowsOf('FirstRecahrgeData');
const windowFor = (player: Player, { cycleId = 0 }: (typeof offers)[number]) => windowOf(player, cycleId);

function sendOffers(player: Player): void {
  const list = offers.map(offer => {
    const window = windowFor(player, offer);
    return {
      id: offer.id,
      status: bought(player)[offer.id] ?? (window ? FOR_SALE : ABSENT),
      closeTime: Math.floor((window?.end ?? 0) / 1000),
    };
  });
  player.client.onGetFirstRechargeList(list);
  retireOffers(player);
}

/** Removes the icon of the first payment's rewards if no offer is available now or later. */
function retireOffers(player: Player): void {
  const isLeft = offers.some(offer => {
    const state = bought(player)[offer.id];
    return (
      state === BOUGHT || (!state && (windowFor(player, offer) || nextWindow(player, offer.cycleId ?? 0)))
    );
  });
  if (!isLeft) retire(player, Feature.FIRST_RECHARGE);
}
follow('level', retireOffers);

afterPayment((player, goods) => {
  const offer = offers.find(each => windowFor(player, each));
  if (!goods.first || !offer || bought(player)[offer.id]) return;
  bought(player)[offer.id] = BOUGHT;
  // Sends the offers later, because `windowOf` currently returns the periods at the time of the order.
  queueMicrotask(() => sendOffers(player));
});

// Rewards for the payments of a day, and all requests

const [OPEN, READY, DONE] = [0, 1, 2];

const days = keep('dailyRecharge', () => ({
  /** Number of the day to which `before` and `taken` belong. */
  day: 0,
  /** Total recharge of the player before this day. */
  before: 0,
  taken: [] as number[],
  /** Data of the previous day, for payments that arrive late. */
  former: { day: 0, paid: 0, taken: [] as number[] },
}));

const lists = rowsOf('DailyRechargeData');
const listOf = (day: number) => lists[day % lists.length];
const today = (player: Player) => listOf(days(player).day);
const paidToday = (player: Player) => player.props.rechargeIngotTotal - days(player).before;

function statesOf(player: Player) {
  const { taken } = days(player);
  return (today(player).items ?? []).map(({ index, amount = 0 }) => ({
    index,
    status: taken.includes(index) ? DONE : paidToday(player) >= amount ? READY : OPEN,
  }));
}

const sendDay = (player: Player) =>
  player.client.onSyncDailyRechargeList(today(player).id, paidToday(player), statesOf(player));

follow('rechargeIngotTotal', player => {
  for (const { index, status } of statesOf(player))
    player.client.onDialyRechargeItemChanged(today(player).id, paidToday(player), index, status);
});

whenJoined(sendDay);
/** Mails the unclaimed rewards of the previous day. */
function sendRest(player: Player): void {
  const { day, paid, taken } = days(player).former;
  const due = (listOf(day).items ?? []).filter(
    ({ index, amount = 0 }) => paid >= amount && !taken.includes(index),
  );
  taken.push(...due.map(({ index }) => index));
  const goods = due.flatMap(({ dropId }) => dropsOf(dropId));
  const text = '少侠日前充值，尚有礼未取，随信奉上，请及时领取。';
  sendUnclaimed(player, '每日充值', goods, text);
}

eachDay(player => {
  const { day, taken } = days(player);
  if (day) {
    days(player).former = { day, paid: paidToday(player), taken };
    sendRest(player);
  }
  const { rechargeIngotTotal: before } = player.props;
  Object.assign(days(player), { day: dayNumber(player), before, taken: [] });
  sendDay(player);
  sendOffers(player);
});

afterPayment((player, { price }) => {
  const own = days(player);
  if (dayOf(countedAt(player)) >= own.day || !own.former.day) return;
  own.before += price;
  own.former.paid += price;
  sendRest(player);
  sendDay(player);
});

answer('Player', {
  getFirstRechargeList: sendOffers,
  claimFirstRechargeReward(player, id) {
    const { client } = player;
    // Doesn't check whether the feature is unlocked: the reward is available before its icon is shown.
    if (bought(player)[id] !== BOUGHT) return client.onCommonRet(codeOf('recharge_reward_gone'));
    bought(player)[id] = TAKEN;
    client.onClaimFirstRechargeReward(id, reward(player, rowOf('FirstRecahrgeData', id)?.dropId));
    retireOffers(player);
  },

  claimDailyRechargeReward(player, index) {
    const { client } = player;
    const isReady = statesOf(player).some(tier => tier.index === index && tier.status === READY);
    if (!isReady || !isOpenFor(player, Feature.DAILY_RECHARGES))
      return client.onCommonRet(codeOf('recharge_reward_gone'));
    days(player).taken.push(index);
    const tier = today(player).items?.find(each => each.index === index);
    client.onClaimDailyRechargeReward(index, reward(player, tier?.dropId));
  },
});
