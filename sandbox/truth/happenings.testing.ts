/*
 * Maps a description to a function that changes the player's server data or the game's clock
 * directly. The entries keep no state of their own, but their effects stay in the game.
 */
import { dayNumber, moveClock, now, TIME_ZONE } from '../server/clock';
import { everybody, personOf } from '../server/people';
import { areFriends, befriend } from '../server/social/friends';
import { sendMail } from '../server/social/mail';
import { rowOf, rowsOf } from '../server/tables';
import type { TroubledGame } from '../trouble/TroubledGame.testing';

const HOUR = 3_600_000;

/** What goes on while a window is open, without a tap in it. */
export const HAPPENINGS: Readonly<Record<string, (game: TroubledGame) => void>> = {
  'his money is gone': ({ player }) => {
    for (const { propName } of rowsOf('MoneyListData')) player.props[propName as 'gold'] = 0;
  },
  'he comes into money': ({ player }) => {
    for (const { propName } of rowsOf('MoneyListData')) player.props[propName as 'gold'] = 1e6;
  },
  'he rises a level': ({ player }) => {
    // A level without a row is out of reach, so nothing happens at the highest one.
    if (rowOf('LeaderLevelData', player.props.level + 1)) player.props.level++;
  },
  'a letter comes': ({ player }) =>
    sendMail(player, { title: '来信', text: '见字如面。', goods: [{ id: 101, num: 1 }] }),
  'somebody follows him': ({ player }) => {
    const self = personOf(player);
    const stranger = everybody(player).find(each => each !== self && !areFriends(each, self));
    if (stranger) befriend(stranger, self);
  },
  'another day begins': game => {
    // With day number 10 and a `TIME_ZONE` of 8, this gives 11 * 24 - 8 = 256 hours in
    // milliseconds.
    const midnight = (dayNumber(game) + 1) * 24 * HOUR - TIME_ZONE * HOUR;
    moveClock(game, midnight - now(game));
  },
};
