import { windowOf } from '../clock';
import { keepForAll } from '../core/area';
import type { World } from '../core/World';

export const CAMPS = [1, 2, 3];

export interface WarKind {
  /** Its row. */
  readonly id: number;
  readonly cityId: number;
  readonly funcId: number;
  /** Where a player has the time at which he left last. */
  readonly quitTime: 'threeQuitTime' | 'captureQuitTime';
}

/** How a war stands, also while nobody is there. It begins anew with each window. */
interface Standing {
  readonly since: number;
  /** By camp: its points, and when it has reached them. */
  readonly points: Record<number, number>;
  readonly times: Record<number, number>;
  /** By player: his own points, and the camp that he stays in. */
  readonly own: Record<number, number>;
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

/** As the client ranks them: of two with as many points, who had them first is before the other. */
export const rankedCamps = ({ points, times }: Standing): number[] =>
  [...CAMPS].sort(
    (a, b) => (points[b] ?? 0) - (points[a] ?? 0) || (times[a] ?? 0) - (times[b] ?? 0) || a - b,
  );
