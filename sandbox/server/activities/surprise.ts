import { funcs } from '../../content/activities/surprise';
import { countedAt, eachWeek, seconds } from '../clock';
import { answer, follow, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { HIDDEN, isOpenFor, SHOWN, setFunction } from '../functions';
import { listed } from '../items';
import { afterPayment } from '../shop/payment';
import { codeOf, rowOf, rowsOf } from '../tables';
import { sendUnclaimed } from '../unclaimed';
import { INGOT, money, pay, reward } from '../wallet';

type Player = Entity<'Player'>;

const [CLOSED, OPEN, BOUGHT] = [0, 1, 2];

interface Pack {
  end: number;
  /** Total recharge of the player when the pack became available. */
  readonly paidBefore: number;
  isBought?: boolean;
  /** Whether the pack has expired. Payments that were ordered later don't count for it. */
  isOver?: boolean;
  /** Whether the pack was sent by mail. */
  isSent?: boolean;
}

type Packs = Record<number, Pack>;
const thisWeek = keep('surprises', () => ({
  packs: {} as Packs,
  /** Packs of the previous week. They are needed for payments that arrive late. */
  former: {} as Packs,
  isHidden: false,
}));

function statusOf(player: Player, id: number): number {
  const pack = thisWeek(player).packs[id];
  if (pack?.isBought) return BOUGHT;
  return pack && seconds(player) < pack.end ? OPEN : CLOSED;
}

const paidFor = ({ props }: Player, pack: Pack | undefined): number =>
  pack ? props.rechargeIngotTotal - pack.paidBefore : 0;

/** Offers the packs for the player's current level, if surprise packs are unlocked. */
function meet(player: Player): void {
  if (!isOpenFor(player, funcs.packs)) return;
  const { props } = player;
  const { packs } = thisWeek(player);
  for (const { id, minLv, maxLv, duration } of rowsOf('SurpriseTimeData')) {
    if (packs[id] || props.level < minLv || props.level > maxLv) continue;
    packs[id] = { end: seconds(player) + duration, paidBefore: props.rechargeIngotTotal };
  }
}

/** Ends expired packs, and mails those that the player has earned, but not claimed. */
function endPacks(player: Player, isWeekOver = false): void {
  for (const [id, pack] of Object.entries(thisWeek(player).packs)) {
    if (pack.isBought || pack.isOver || (seconds(player) < pack.end && !isWeekOver)) continue;
    pack.isOver = true;
    pack.end = Math.min(pack.end, seconds(player));
    sendPack(player, Number(id), pack);
  }
}
function sendPack(player: Player, id: number, pack: Pack): void {
  const { name = '', ingot, chargeNumber = 0, ...contents } = rowOf('SurpriseTimeData', id)!;
  if (ingot || paidFor(player, pack) < chargeNumber) return;
  pack.isSent = true;
  sendUnclaimed(player, name, listed(contents));
}

// A payment can arrive after the pack has expired. The payment counts if it was ordered before the end of the pack.
afterPayment(player => {
  const { packs, former } = thisWeek(player);
  for (const [id, pack] of [former, packs].flatMap(each => Object.entries(each))) {
    if (pack.isOver && !pack.isBought && !pack.isSent && countedAt(player) < pack.end)
      sendPack(player, Number(id), pack);
  }
});

function send(player: Player): void {
  meet(player);
  const own = thisWeek(player);
  player.client.onSyncSurpriseTimeList(
    rowsOf('SurpriseTimeData').map(({ id }) => ({
      id,
      status: statusOf(player, id),
      endTime: own.packs[id]?.end ?? 0,
      recharge: paidFor(player, own.packs[id]),
    })),
  );
  showIcon(player);
}

/** Shows the icon while a pack is available, and hides it otherwise. */
function showIcon(player: Player): void {
  const own = thisWeek(player);
  const isHidden = !rowsOf('SurpriseTimeData').some(({ id }) => statusOf(player, id) === OPEN);
  if (own.isHidden === isHidden || !isOpenFor(player, funcs.packs)) return;
  own.isHidden = isHidden;
  setFunction(player, funcs.packs, isHidden ? HIDDEN : SHOWN);
}

whenJoined(player => {
  endPacks(player);
  send(player);
  player.addLoopTimer(1, () => {
    endPacks(player);
    showIcon(player);
  });
}, 1);
eachWeek(player => {
  endPacks(player, true);
  const own = thisWeek(player);
  Object.assign(own, { packs: {}, former: own.packs });
  send(player);
});
for (const name of ['level', 'rechargeIngotTotal'] as const) follow(name, send);

answer('Player', {
  buySurpriseTime(player, id) {
    const { client } = player;
    const row = rowOf('SurpriseTimeData', id);
    const pack = thisWeek(player).packs[id];
    const { ingot = 0, chargeNumber = 0 } = row ?? {};
    const isEarned = ingot || paidFor(player, pack) >= chargeNumber;
    const isForSale = row && statusOf(player, id) === OPEN && isEarned;
    const ret = isForSale ? pay(player, [money(INGOT, ingot)]) : codeOf('offer_gone');
    client.onBuySurpriseTime(ret);
    if (ret) return;
    pack.isBought = true;
    client.buySurpriseTimeResult(id, reward(player, listed(row!)));
    showIcon(player);
  },
});
