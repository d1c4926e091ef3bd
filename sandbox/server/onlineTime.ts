import { eachDay, seconds } from './clock';
import { farewell, greet, keep } from './core/area';
import type { Entity } from './core/Entity';

type Player = Entity<'Player'>;

/** Today, before this visit; and when the visit, or the day, began. */
const times = keep('onlineTime', () => ({ before: 0, since: 0 }));

const begin = (player: Player, before: number) =>
  Object.assign(times(player), { before, since: seconds(player) });

/** Seconds that the player has been here today. */
export function onlineToday(player: Player): number {
  const { before, since } = times(player);
  return before + seconds(player) - since;
}

export const setOnlineTime = begin;

/** Who is here, and how long whoever sees a new day was here on his last one. */
const present = new WeakSet<Player>();
const lastDays = new WeakMap<Player, number>();

/** For what a new day ends. */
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
