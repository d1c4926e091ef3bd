import { eachDay, seconds } from './clock';
import { keep, whenJoined, whenLeft } from './core/area';
import type { Entity } from './core/Entity';

type Player = Entity<'Player'>;

const times = keep('onlineTime', () => ({
  /** Seconds that the player was online today before the current session. */
  before: 0,
  /** Time in seconds at which the current session or the current day started, whichever is later. */
  since: 0,
}));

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
whenJoined(player => {
  begin(player, times(player).before);
  present.add(player);
}, -2);
whenLeft(player => begin(player, onlineToday(player)));
