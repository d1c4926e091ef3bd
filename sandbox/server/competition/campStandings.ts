import { windowOf } from '../clock';
import { keepForAll } from '../core/area';
import type { World } from '../core/World';

export const CAMPS = [1, 2, 3];

export interface WarKind {
  /** ID of the war's row in `AreaBattleData`. */
  readonly id: number;
  readonly cityId: number;
  readonly funcId: number;
  /** Player property with the time of the last exit from the city. */
  readonly quitTime: 'threeQuitTime' | 'captureQuitTime';
}

/** Points of a war. They are kept while nobody is in the city, and reset when the next war starts. */
interface Standing {
  readonly since: number;
  /** Points of each camp, by camp number. */
  readonly points: Record<number, number>;
  /** Time in seconds at which each camp reached its current points, by camp number. */
  readonly times: Record<number, number>;
  /** Points of each player, by player ID. */
  readonly own: Record<number, number>;
  /** Camp of each player, by player ID. */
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

/**
 * Returns the camps sorted by points. If two camps have the same points, the camp that reached them earlier is first.
 */
export const rankedCamps = ({ points, times }: Standing): number[] =>
  [...CAMPS].sort(
    (a, b) => (points[b] ?? 0) - (points[a] ?? 0) || (times[a] ?? 0) - (times[b] ?? 0) || a - b,
  );
