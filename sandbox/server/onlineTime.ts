import { eachDay, seconds } from './clock';
import { farewell, greet, keep } from './core/area';
import type { Entity } from './core/Entity';

type Player = Entity<'Player'>;

/** Seconds before this session, and the start of the session or the day. */
const times = keep('onlineTime', () => ({ before: 0, since: 0 }));

const begin = (player: Player, before: number) =>
  Object.assign(times(player), { before, since: seconds(player) });

/** Seconds that the player has been online today. */
export function onlineToday(player: Player): number {
  const { before, since } = times(player);
  return before + seconds(player) - since;
}

export const setOnlineTime = begin;

/** Players who are online, and their seconds online on their previous day. */
const present = new WeakSet<Player>();
const lastDays = new WeakMap<Player, number>();

/** Seconds that the player was online on the previous day, for rewards that end with the day. */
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
