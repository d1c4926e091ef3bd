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

eachDay(player => begin(player, 0));
greet(player => begin(player, times(player).before), -2);
farewell(player => begin(player, onlineToday(player)));
