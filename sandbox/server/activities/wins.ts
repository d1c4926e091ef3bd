import type { Goods } from '../bag';
import { type Here, seconds } from '../clock';
import { keepForAll } from '../core/area';
import type { Entity } from '../core/Entity';
import { everybody } from '../people';

// Lists of players' recent prizes, which activity windows show

export interface Win {
  readonly name: string;
  readonly time: number;
  readonly rid: number;
  readonly Items: readonly Goods[];
  readonly specialAward?: number;
  readonly posId?: number;
}

const KEPT = 20;
const [FIRST, MADE_UP] = [3, 6];
/** Seconds between two prizes of simulated players. */
const PAUSE = 1500;
const kept = keepForAll('turntables', (): Record<string, Win[]> => ({}));

/** Returns the log of prizes, after adding those that simulated players have won since the last call. */
export function winsOf(here: Here, key: string, prizes: readonly Goods[], firstPlace = 1): Win[] {
  const all = kept(here);
  const now = seconds(here);
  const log = (all[key] ??= []);
  const last = Math.max(log[0]?.time ?? 0, now - MADE_UP * PAUSE);
  if (last + PAUSE > now) return log;
  const others = everybody({ world: here.world })
    .filter(({ isMadeUp }) => isMadeUp)
    .slice(FIRST);
  for (let time = last + PAUSE; time <= now; time += PAUSE) {
    const turn = Math.floor(time / PAUSE);
    const { rid, name } = others[turn % others.length];
    const place = turn % Math.min(MADE_UP, prizes.length);
    log.unshift({ name, rid, time, Items: [prizes[place]], posId: firstPlace + place });
  }
  log.length = Math.min(log.length, KEPT);
  return log;
}

/** Returns a log of prizes in the format of the client's calls. */
export const told = (log: readonly Win[]) =>
  log.map(({ Items, ...line }) => ({
    ...line,
    Items: Items.map(item => ({ idx: 0, extra: '', ...item })),
  }));

/** Adds a prize of the player to the log. Call `winsOf` first, because it creates the log. */
export function noteWin(
  player: Entity<'Player'>,
  key: string,
  win: Omit<Win, 'name' | 'rid' | 'time'>,
): void {
  const log = kept(player)[key];
  const { name, rid } = player.props;
  log.unshift({ name, rid, time: seconds(player), ...win });
  log.length = Math.min(log.length, KEPT);
}
