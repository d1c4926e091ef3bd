import { eachDay, seconds } from './clock';
import { farewell, greet, keep } from './core/area';
import type { Entity } from './core/Entity';

type Player = Entity<'Player'>;

/**
 * `before`: seconds that the player was online today before this session. `since`: time in seconds at which the session
 * or the day started.
 */
const times = keep('onlineTime', () => ({ before: 0, since: 0 }));

const begin = (player: Player, before: number) =>
  Object.assign(times(player), { before, since: seconds(player) });

/** Seconds that the player has been online today. */
export function onlineToday(player: Player): number {
  const { before, since } = times(player);
  return before + seconds(player) - since;
}

export const setOnlineTime = begin;

/** Players who are currently online. */
const present = new WeakSet<Player>();
/** Seconds that each player was online on the previous day. */
const lastDays = new WeakMap<Player, number>();

/**
 * Returns the seconds that the player was online on the previous day. Needed for rewards that are sent after midnight.
 */
export const onlineLastDay = (player: Player): number => lastDays.get(player) ?? 0;

eachDay(player => {
  lastDays.set(player, present.has(player) ? onlineToday(player) : times(player).before);
  begin(player, 0);
});
greet(player => {
  begin(player, times(player).before);
  present.add(player);
}, -2);
farewell(player => begin(player, onlineToday(player)));
