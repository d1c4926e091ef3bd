/*
 * These named triggers change the server's data about the player directly, or move the game's
 * clock, so that an open window can fall behind without a tap. Witness draws them in random order:
 * `wait` triggers at most two on a page, and `wander` mixes them with taps. The triggers aren't
 * awaited, so the caller has to let time pass before it looks at the window. Nothing here undoes a
 * change: effects add up from page to page until Witness loads its saved state. The keys are also
 * data, because they become part of a fault's `after` text, which the patterns in EXCEPTIONS
 * match. A renamed key therefore needs the same change there.
 */
import { countOf, give, take } from '../server/bag';
import { dayNumber, moveClock, now, TIME_ZONE } from '../server/clock';
import { guildOf, Job, remove } from '../server/guild/guilds';
import { everybody, personById, personOf } from '../server/people';
import { deliver } from '../server/shop/payment';
import { areFriends, befriend } from '../server/social/friends';
import { sendMail } from '../server/social/mail';
import { rowOf, rowsOf } from '../server/tables';
import type { TroubledGame } from '../trouble/TroubledGame.testing';

const HOUR = 3_600_000;
/**
 * In milliseconds, like HOUR. The event of a week adds six days to the rest of the current day.
 * With 6 hours left, the clock moves by 6 + 144 = 150 hours and stops at a midnight, not at the
 * same hour a week later.
 */
const DAY = 24 * HOUR;
/** ID of the offer that costs 60 yuan. */
const CHEST = 2;

/**
 * Both columns must be 1. The events that empty and fill the bag share this filter, so they work
 * on the same rows.
 */
const materials = () => rowsOf('ItemData').filter(({ type, listType }) => type === 1 && listType === 1);
/**
 * Milliseconds until the next local midnight. The day number counts local days, so the product is
 * a local time, and subtracting the time zone brings it to the scale of `now`. For example, on day
 * 0 with a time zone of 8, midnight lies at 24 - 8 = 16 hours. If `now` is at 10 hours, the result
 * is 6 hours.
 */
const untilMidnight = (game: TroubledGame) => (dayNumber(game) + 1) * DAY - TIME_ZONE * HOUR - now(game);

/** Events that can change the content of a window although the player doesn't tap anything in it. */
export const EVENTS: Readonly<Record<string, (game: TroubledGame) => void>> = {
  'the player loses all money': ({ player }) => {
    // The table names the properties, so this covers each currency that has a row, not just gold.
    // The cast only satisfies the compiler: at run time, the name in the row decides which
    // property is written.
    for (const { propName } of rowsOf('MoneyListData')) player.props[propName as 'gold'] = 0;
  },
  'the player receives money': ({ player }) => {
    // Sets the balance and doesn't add to it. A player with 3,000,000 has 1,000,000 afterwards, so
    // this event can also lower a number in a window.
    for (const { propName } of rowsOf('MoneyListData')) player.props[propName as 'gold'] = 1e6;
  },
  'the player reaches the next level': ({ player }) => {
    // The row of the next level must exist. At the highest level in the table, the event does
    // nothing, so the player never gets a level without data.
    if (rowOf('LeaderLevelData', player.props.level + 1)) player.props.level++;
  },
  'a letter arrives': ({ player }) =>
    sendMail(player, { title: '来信', text: '见字如面。', goods: [{ id: 101, num: 1 }] }),
  'the player gets a new follower': ({ player }) => {
    const self = personOf(player);
    // Finds the first person who is neither the player nor already a friend. The player is
    // excluded by identity, so `personOf` must return the same object that `everybody` lists. If
    // no stranger is left, the result is undefined and the event changes nothing.
    const stranger = everybody(player).find(each => each !== self && !areFriends(each, self));
    if (stranger) befriend(stranger, self);
  },
  'the player loses all materials': ({ player }) => {
    // Takes the whole stock of each material, as counted just before. For a material that the
    // player doesn't have, this is a call with 0.
    for (const { id } of materials()) take(player, id, countOf(player, id));
  },
  'the player receives one of each material': ({ player }) => {
    // Goes through all material rows, not just those in the bag, so a window can gain new entries
    // as well as higher numbers.
    for (const { id } of materials()) give(player, [{ id, num: 1 }]);
  },
  'the player has paid': ({ player }) => deliver(player, `${player.character.rid}-0`, CHEST),
  'the guild expels the player': ({ player }) => {
    const guild = guildOf(player);
    const leader = guild?.members.find(({ job }) => job === Job.LEADER);
    const self = personOf(player);
    // The leader carries out the expulsion, so nothing happens if the player has no guild, if the
    // guild has no leader, or if the player is the leader. The member entry only supplies the
    // leader's `rid`, with which the person is looked up. The `!` relies on the leader being known
    // to the server as a person.
    if (guild && leader && leader.rid !== self.rid) remove(self, guild, personById(player, leader.rid)!);
  },
  'an hour passes': game => moveClock(game, HOUR),
  'the next day begins': game => moveClock(game, untilMidnight(game)),
  'a week passes': game => moveClock(game, untilMidnight(game) + 6 * DAY),
};
