import type { Goods } from '../bag';
import { type Here, seconds } from '../clock';
import { keepForAll } from '../core/area';
import type { Entity } from '../core/Entity';
import { everybody } from '../people';

// What players have won lately, for the logs of lotteries.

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
const kept = keepForAll('turntables', (): Record<string, Win[]> => ({}));

/** The made-up have been here before, and have won one of these each. */
export function winsOf(here: Here, key: string, prizes: readonly Goods[], firstPlace = 1): Win[] {
  const all = kept(here);
  all[key] ??= everybody({ world: here.world })
    .filter(({ isMadeUp }) => isMadeUp)
    .slice(FIRST, FIRST + MADE_UP)
    .map(({ rid, name }, index) => {
      const place = index % prizes.length;
      const time = seconds(here) - 700 * (index + 1);
      return { name, rid, time, Items: [prizes[place]], posId: firstPlace + place };
    });
  return all[key];
}

/** As the client gets them. */
export const told = (log: readonly Win[]) =>
  log.map(({ Items, ...line }) => ({
    ...line,
    Items: Items.map(item => ({ idx: 0, extra: '', ...item })),
  }));

/** Behind a call of `winsOf`. */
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
