import { windowOf } from '../clock';
import { keepForAll } from '../core/area';
import type { World } from '../core/World';

export const CAMPS = [1, 2, 3];

export interface WarKind {
  /** Row of `AreaBattleData`. */
  readonly id: number;
  readonly cityId: number;
  readonly funcId: number;
  /** Field of the player with the time of the last exit. */
  readonly quitTime: 'threeQuitTime' | 'captureQuitTime';
}

/** Standing of a war. Kept while nobody is in the city, and reset for each window. */
interface Standing {
  readonly since: number;
  /** Points by camp. */
  readonly points: Record<number, number>;
  /** Time in seconds at which each camp reached its points. */
  readonly times: Record<number, number>;
  /** Points by player ID. */
  readonly own: Record<number, number>;
  /** Camp by player ID. */
  readonly sides: Record<number, number>;
}
export const standings = keepForAll('camps', (): Record<number, Standing> => ({}));

export function standingOf(world: World, { id, funcId }: WarKind) {
  const all = standings({ world });
  const since = windowOf({ world }, funcId)?.start ?? 0;
  if (!all[id] || (since && all[id].since !== since))
    all[id] = { since, points: {}, times: {}, own: {}, sides: {} };
  return all[id];
}

/** Ranks the camps like the client: by points, then by the earlier time. */
export const rankedCamps = ({ points, times }: Standing): number[] =>
  [...CAMPS].sort(
    (a, b) => (points[b] ?? 0) - (points[a] ?? 0) || (times[a] ?? 0) - (times[b] ?? 0) || a - b,
  );
