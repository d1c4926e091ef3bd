/*
 * Handles daily sign-in for an activity, with late sign-ins and double rewards for a price, and a
 * red packet that can be opened once. A day's status is either recorded in the player's own state
 * or worked out from today's number, so only days with a sign-in are stored. The list goes out on
 * request and again at each new day, because the day that is ready then moves on.
 */
import { eachDay, ownDay, sinceNewDay, TIME_ZONE } from '../clock';
import { answer } from '../core/area';
import type { Entity } from '../core/Entity';
import { listed } from '../items';
import { codeOf } from '../tables';
import { money, pay, reward } from '../wallet';
import { paidIn } from './recharges';
import { openPacket, packetsOf } from './redPackets';
import { type Activity, operationOf, ownIn, runningOf } from './running';

type Player = Entity<'Player'>;

const SIGN_IN = 13;
const [LATER, READY, DONE, MISSED, DOUBLE] = [0, 1, 2, 3, 4];
const HOURS = 3600;

interface Own {
  /** Status of each day on which the player has signed in: normal or double reward. */
  signed?: Record<number, number>;
  hasPacket?: boolean;
}
function ownOf(player: Player, activity: Activity): Own & { signed: Record<number, number> } {
  const own = ownIn(player, activity, (): Own => ({}));
  // The state starts as an empty object, so the record is added on first use and later writes to
  // it are kept with the state.
  own.signed ??= {};
  return own as Own & { signed: Record<number, number> };
}

/** Seconds after midnight in which a sign-in for the previous day is still on time, and costs nothing. */
const LATE = 5;
export const isJustOver = (player: Player, day: number, now: number): boolean =>
  day === now - 1 && sinceNewDay(player) < LATE;

/** Returns the number of the current day in the activity. The activity's first day is 1. */
export function today(player: Player, { start }: Activity): number {
  // Shifts the start to local time before cutting it into days. If TIME_ZONE were 8, a start at
  // 16:00 UTC would already belong to the next day.
  const first = Math.floor((start + TIME_ZONE * HOURS) / 86_400);
  return ownDay(player) - first + 1;
}

function statusOf(player: Player, activity: Activity, day: number): number {
  const signed = ownOf(player, activity).signed[day];
  const now = today(player, activity);
  // A recorded status comes first. Otherwise, if today is day 3, day 2 is missed, day 3 is ready
  // and day 4 comes later.
  return signed ?? (day === now ? READY : day < now ? MISSED : LATER);
}

function send(player: Player, activity: Activity | undefined): void {
  if (!activity) return;
  const { config, names } = activity;
  const days = config.items.map(({ day }: { day: number }) => ({
    day,
    status: statusOf(player, activity, day),
  }));
  const packet = ownOf(player, activity).hasPacket ? 1 : 0;
  player.client.onGetSignInOperList(names[0], packet, paidIn(player, activity), days);
}

eachDay(player => {
  for (const activity of runningOf(player, SIGN_IN)) send(player, activity);
});

answer('Player', {
  getSignInOperList: (player, id) => send(player, operationOf(player, SIGN_IN, id)),
  signInOperSign(player, id, day, kind) {
    const activity = operationOf(player, SIGN_IN, id);
    if (!activity) return;
    const { client } = player;
    const { items, value = 0 } = activity.config;
    const row = items.find((each: { day: number }) => each.day === day);
    // An unknown day leaves this undefined, which fits no status below and is refused before row
    // is read.
    const present = row && statusOf(player, activity, day);
    const status = present === MISSED && isJustOver(player, day, today(player, activity)) ? READY : present;
    // A double sign-in may also follow a normal one on the same day, but nothing can follow a
    // double one.
    const fits = kind ? [READY, DONE, MISSED] : [READY, MISSED];
    if (!fits.includes(status) || paidIn(player, activity) < value)
      return client.onSignInOperSign(id, codeOf('sign_in_refused'));
    // A missed day with double reward costs both prices.
    const cost = [
      ...(status === MISSED ? [money(row.moneyType, row.moneyNum)] : []),
      ...(kind ? [money(row.loginMoneyType, row.loginMoneyNum)] : []),
    ];
    const ret = pay(player, cost);
    if (ret) return client.onSignInOperSign(id, ret);
    ownOf(player, activity).signed[day] = kind ? DOUBLE : DONE;
    // For a reward of 3, doubling at once gives 6. Doubling after a normal sign-in gives another
    // 3, as the first 3 have already been paid out.
    const times = kind && status !== DONE ? 2 : 1;
    const goods = listed(row).map(each => ({ ...each, num: times * each.num }));
    client.signInOperSignResult(id, day, kind, reward(player, goods));
  },
  signInOperReceiveRedPackets(player, id) {
    const activity = operationOf(player, SIGN_IN, id);
    if (!activity) return;
    // An activity with an actId gives out no packet here and answers as if it had been claimed.
    const hasPacket = ownOf(player, activity).hasPacket || activity.config.actId;
    if (hasPacket) player.client.onSignInOperReceiveRedPackets(id, codeOf('common_have_get'), []);
    else {
      ownOf(player, activity).hasPacket = true;
      player.client.onSignInOperReceiveRedPackets(id, 0, openPacket(player, activity.run));
    }
  },
  getSignInOperRedPacketRecords(player, id) {
    const activity = operationOf(player, SIGN_IN, id);
    if (activity) player.client.onGetSignInOperRedPacketRecords(id, packetsOf(player, activity.run));
  },
});
