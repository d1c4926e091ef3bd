/*
 * Runs a weekly sign-in with a reward for each day and one red packet a week. Only the signed days
 * and the use of the packet are saved. The status of a day is worked out from them and the current
 * weekday, so the list is sent again every day. Signing and taking the packet both require the ID
 * of this festival and an open feature.
 */
import { festival, funcs } from '../../content/activities/festivalLogin';
import { eachDay, eachWeek, ownDay, weekStart } from '../clock';
import { answer, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { listed } from '../items';
import { codeOf, rowOf } from '../tables';
import { money, pay, reward } from '../wallet';
import { isJustOver } from './login';
import { openPacket, packetsOf } from './redPackets';

type Player = Entity<'Player'>;

/**
 * These numbers go to the client as the status of a day.
 */
const [LATER, READY, DONE, MISSED] = [0, 1, 2, 3];
const DAY = 86_400;
const WEEK = 7;

const thisWeek = keep('festivalLogin', () => ({
  signed: [] as number[],
  hasPacket: false,
  /**
   * True if the player didn't sign in last Sunday. A request that arrives just after midnight still counts for Sunday.
   */
  lacksSunday: false,
}));

/** Returns the day of the week, from 1 for Monday to 7 for Sunday. */
const today = (player: Player): number => ((ownDay(player) + 3) % WEEK) + 1;

/**
 * On Wednesday, which is day 3, an unsigned day 2 is missed, day 3 is ready and day 4 comes later.
 * Signed days are checked first, so they stay done for the rest of the week.
 */
function statusOf(player: Player, day: number): number {
  if (thisWeek(player).signed.includes(day)) return DONE;
  const now = today(player);
  return day === now ? READY : day < now ? MISSED : LATER;
}

function send(player: Player): void {
  const startTime = weekStart(player);
  const { id, items } = rowOf('ContinuousLoginData', festival.id)!;
  player.client.onContinuousLoginList([
    {
      id,
      startTime,
      stopTime: startTime + WEEK * DAY,
      redPacket: thisWeek(player).hasPacket ? 1 : 0,
      items: items.map(({ day }) => ({ day, status: statusOf(player, day) })),
    },
  ]);
}

whenJoined(send);
eachWeek(player => {
  const own = thisWeek(player);
  // `lacksSunday` is worked out from the old list before `signed` is replaced. Emptying the list
  // first would make it true for everyone.
  Object.assign(own, { signed: [], hasPacket: false, lacksSunday: !own.signed.includes(WEEK) });
  // `runOf` now names the new week, so this replaces the packets of the previous week on the
  // client.
  player.client.onGetRedPacketRecords(festival.id, packetsOf(player, runOf(player)));
});
eachDay(send);

const isHere = (player: Player, id: number): boolean => id === festival.id && isOpenFor(player, funcs.login);
/**
 * The start of the week makes the name unique, which keeps the packets of different weeks apart.
 */
const runOf = (player: Player) => `festival ${weekStart(player)}`;

answer('Player', {
  continuousLoginSign(player, id, day) {
    const { client } = player;
    const row = isHere(player, id)
      ? rowOf('ContinuousLoginData', id)!.items.find(each => each.day === day)
      : undefined;
    const own = thisWeek(player);
    // On Monday, `today` is 1, so adding 7 gives 8, the day right after Sunday's 7. Without this
    // branch, day 7 would already belong to the new week and be refused as a later day.
    if (row && day === WEEK && own.lacksSunday && isJustOver(player, WEEK, today(player) + WEEK)) {
      // Cleared before the reward, so a second late request can't get Sunday's reward again.
      own.lacksSunday = false;
      reward(player, listed(row));
      return client.onContinuousLoginSign(0);
    }
    const status = row ? statusOf(player, day) : LATER;
    if (!row || (status !== READY && status !== MISSED))
      return client.onContinuousLoginSign(codeOf('sign_in_refused'));
    const isLate = isJustOver(player, day, today(player));
    // A missed day costs the price in its row. It is free if the day has only just ended, because
    // the request may have been sent before midnight.
    const ret = status === MISSED && !isLate ? pay(player, [money(row.moneyType!, row.moneyNum!)]) : 0;
    if (ret) return client.onContinuousLoginSign(ret);
    // The day is only recorded after the payment has succeeded, so a player who can't pay may try
    // again.
    own.signed.push(day);
    client.continuousLoginSignResult(id, day, reward(player, listed(row)));
    client.onContinuousLoginSign(0);
  },
  continuousLoginReceiveRedPackets(player, id) {
    const own = thisWeek(player);
    const isOpen = isHere(player, id) && !own.hasPacket;
    if (!isOpen) return player.client.onContinuousLoginReceiveRedPackets(id, codeOf('common_have_get'), []);
    // Marks the packet as used for this week. Later requests get an error code and an empty list
    // until `eachWeek` resets it.
    own.hasPacket = true;
    player.client.onContinuousLoginReceiveRedPackets(id, 0, openPacket(player, runOf(player)));
  },
  getContinuousLoginRedPacketRecords: (player, id) =>
    player.client.onGetRedPacketRecords(id, id === festival.id ? packetsOf(player, runOf(player)) : []),
});
