/** Change of the speed between two poses. */
export type Ease = 'soft' | 'fast' | 'slow' | 'even';

const EASES: Record<Ease, (progress: number) => number> = {
  soft: progress => progress * progress * (3 - 2 * progress),
  // Starts fast and slows down. Used for blows and falls.
  fast: progress => 1 - (1 - progress) ** 2.4,
  // Starts slowly and becomes faster.
  slow: progress => progress * progress,
  even: progress => progress,
};

export type Key<P> = readonly [tick: number, pose: Partial<P>, ease?: Ease];

/** Description of one action. The keys of `move`, `events` and `sounds` are ticks. A tick is 1/24 s. */
export interface Motion<P> {
  ticks: number;
  loop?: boolean;
  keys: readonly Key<P>[];
  /**
   * Ticks of the poses that are drawn. Each picture is shown from its tick on, but the first picture is already shown
   * from tick 0 on.
   */
  drawn: readonly number[];
  /** Wind from the front, which moves hair and cloth. */
  wind?: number;
  move?: Readonly<Record<number, readonly [number, number]>>;
  events?: Readonly<Record<number, readonly (readonly [string, string])[]>>;
  sounds?: Readonly<Record<number, string>>;
}

type Numbers = Record<string, number>;

/** Returns the pose at a time in ticks. If a key pose omits a value, the value of `rest` is used. */
export function poseAt<P extends object>(motion: Motion<P>, rest: P, time: number): P {
  const { keys, ticks, loop } = motion;
  const t = loop ? ((time % ticks) + ticks) % ticks : Math.max(0, Math.min(ticks, time));
  let i = keys.length - 1;
  while (i > 0 && keys[i][0] > t) i--;
  const value = (index: number, name: string) => {
    const key =
      keys[loop ? (index + keys.length) % keys.length : Math.max(0, Math.min(keys.length - 1, index))];
    return (key[1] as Numbers)[name] ?? (rest as Numbers)[name];
  };
  const next = keys[i + 1];
  const start = keys[i][0];
  const end = next ? next[0] : loop ? ticks : start;
  const progress = end > start ? (t - start) / (end - start) : 0;
  const eased = loop ? progress : EASES[next?.[2] ?? 'soft'](progress);
  const pose: Numbers = {};
  for (const name in rest) {
    const from = value(i, name);
    const to = value(i + 1, name);
    if (!loop) pose[name] = from + (to - from) * eased;
    else {
      const before = value(i - 1, name);
      const after = value(i + 2, name);
      const w2 = progress * progress;
      const w3 = w2 * progress;
      pose[name] =
        from +
        0.5 *
          ((to - before) * progress +
            (2 * before - 5 * from + 4 * to - after) * w2 +
            (3 * from - before - 3 * to + after) * w3);
    }
  }
  return pose as P;
}

/** Returns every `step`-th tick, from 0 to less than `ticks`. */
export const every = (step: number, ticks: number): number[] =>
  Array.from({ length: Math.ceil(ticks / step) }, (_, i) => i * step);
