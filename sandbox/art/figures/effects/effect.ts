import type { Act, Frame } from '../motion/figure';
import type { Pen } from '../Pen';

/** Draws one picture of an effect. `t` is the progress of the effect from 0 to 1. */
export type Scene = (pen: Pen, t: number) => void;

/**
 * Animated effect. `frames` is the number of its pictures. `hold` is the duration of each picture in ticks of 1/24 s.
 */
export interface Film {
  scene: Scene;
  frames: number;
  hold?: number;
  /** True if the effect repeats, so that its first picture follows its last one. */
  loop?: boolean;
  /** Indices of the pictures at which the effect hits its target. */
  hits?: readonly number[];
  /** Movement of the effect in pixels per tick. */
  speed?: number;
  shake?: readonly [picture: number, text: string];
  sound?: string;
}

export function film(
  { scene, frames, hold = 1, loop, hits = [], speed = 0, shake, sound }: Film,
  points?: Act['points'],
): Act {
  const list: Frame[] = [];
  for (let i = 0; i < frames; i++) {
    const t = i / (loop ? frames : frames - 1 || 1);
    const events: (readonly [string, string])[] = [];
    if (hits.includes(i)) events.push(['hit', '']);
    if (shake?.[0] === i) events.push(['play_shake', shake[1]]);
    list.push({
      picture: pen => scene(pen, t),
      hold,
      move: speed ? [speed, 0] : undefined,
      events: events.length ? events : undefined,
      sound: i ? undefined : sound,
    });
  }
  return { frames: list, points };
}

/**
 * Returns a larger version of the effect, for powerful attacks. If the effect shakes the screen, the shaking is also
 * stronger.
 */
export const great = (own: Film): Film => ({
  ...own,
  scene: (pen, t) => pen.within(0, 0, 0, 1.7, () => own.scene(pen, t)),
  shake: own.shake && [own.shake[0], '3:8:12:260'],
});

/** Returns the effect at 60% of its size, for the place above a figure's head. */
export const small = (own: Film): Film => ({
  ...own,
  scene: (pen, t) => pen.within(0, 0, 0, 0.6, () => own.scene(pen, t)),
});

/** Returns an effect that is moved up by `height` pixels. */
export const raised = (own: Film, height: number): Film => ({
  ...own,
  scene: (pen, t) => pen.within(0, -height, 0, 1, () => own.scene(pen, t)),
});

/** Returns the i-th number of a fixed sequence of pseudo-random numbers between 0 and 1. */
export function scatter(i: number): number {
  const value = Math.sin(i * 127.1 + 11.7) * 43758.5453;
  return value - Math.floor(value);
}

/** Returns a brightness for the progress `t`: it rises from 0 to 1 until `top`, and then falls to 0. */
export const flare = (t: number, top = 0.25): number =>
  t <= 0 || t >= 1 ? 0 : t < top ? t / top : 1 - (t - top) / (1 - top);

export const settle = (t: number): number => 1 - (1 - Math.max(0, Math.min(1, t))) ** 3;

/** SVG path of a flame that is 20 pixels wide. The base is at the bottom. */
export const FLAME = 'M0 10C-11 9 -11 -2 -3 -9C-2 -16 2 -20 5 -23C4 -14 11 -8 10 0C9 7 5 10 0 10Z';
