import type { Act, Frame } from '../motion/figure';
import type { Pen } from '../Pen';

/** Draws one moment of an effect; `way` runs from 0 to 1. */
export type Scene = (pen: Pen, way: number) => void;

/** An effect as a film: so many pictures, each for so many ticks. */
export interface Film {
  scene: Scene;
  frames: number;
  hold?: number;
  /** Comes round without a seam: the last picture leads on to the first. */
  loop?: boolean;
  /** Pictures that strike, and how far the whole moves forward at each tick. */
  hits?: readonly number[];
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
    const way = i / (loop ? frames : frames - 1 || 1);
    const events: (readonly [string, string])[] = [];
    if (hits.includes(i)) events.push(['hit', '']);
    if (shake?.[0] === i) events.push(['play_shake', shake[1]]);
    list.push({
      picture: pen => scene(pen, way),
      hold,
      move: speed ? [speed, 0] : undefined,
      events: events.length ? events : undefined,
      sound: i ? undefined : sound,
    });
  }
  return { frames: list, points };
}

/** The same at the size of a boss. What shakes the ground shakes it more. */
export const great = (own: Film): Film => ({
  ...own,
  scene: (pen, way) => pen.within(0, 0, 0, 1.7, () => own.scene(pen, way)),
  shake: own.shake && [own.shake[0], '3:8:12:260'],
});

/** What floats over a head, where others fight beside it. */
export const small = (own: Film): Film => ({
  ...own,
  scene: (pen, way) => pen.within(0, 0, 0, 0.6, () => own.scene(pen, way)),
});

/** The same so much higher, where something else stands in the middle. */
export const raised = (own: Film, height: number): Film => ({
  ...own,
  scene: (pen, way) => pen.within(0, -height, 0, 1, () => own.scene(pen, way)),
});

/** The i-th of endless numbers between 0 and 1 that look like chance and never change. */
export function scatter(i: number): number {
  const value = Math.sin(i * 127.1 + 11.7) * 43758.5453;
  return value - Math.floor(value);
}

/** Rises to 1 until `top`, then falls: for what flares up and fades. */
export const flare = (way: number, top = 0.25): number =>
  way <= 0 || way >= 1 ? 0 : way < top ? way / top : 1 - (way - top) / (1 - top);

export const settle = (way: number): number => 1 - (1 - Math.max(0, Math.min(1, way))) ** 3;

/** A tongue of fire, 20 wide, its root at the lower edge. */
export const FLAME = 'M0 10C-11 9 -11 -2 -3 -9C-2 -16 2 -20 5 -23C4 -14 11 -8 10 0C9 7 5 10 0 10Z';
