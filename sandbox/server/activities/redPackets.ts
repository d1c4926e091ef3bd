import type { Entity } from '../core/Entity';
import { BOUND_INGOT, money, reward } from '../wallet';
import { noteWin, told, winsOf } from './wins';

type Player = Entity<'Player'>;

const [LEAST, MOST] = [18, 88];
/** Contents of red packets that simulated players have opened. */
const FOUND = [66, 28, 88, 36, 52, 18].map(num => money(BOUND_INGOT, num));

/** Returns the red packets that were opened in a run of an activity. The newest is last. */
export const packetsOf = (player: Player, run: string) =>
  told(winsOf(player, run, FOUND))
    .map(({ name, Items }) => ({ name, items: Items }))
    .reverse();

export function openPacket(player: Player, run: string): ReturnType<typeof reward> {
  const items = reward(player, [money(BOUND_INGOT, LEAST + Math.floor(Math.random() * (MOST - LEAST + 1)))]);
  winsOf(player, run, FOUND);
  noteWin(player, run, { Items: items });
  return items;
}
