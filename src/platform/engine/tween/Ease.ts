/*
 * Gives short names to the tween.js easing curves, each mapping the elapsed share of a step to its
 * progress.
 */
import { Easing } from '@tweenjs/tween.js';

export type EaseFunction = (share: number) => number;

export const Ease = {
  linear: Easing.Linear.None,
  quadOut: Easing.Quadratic.Out,
  quadInOut: Easing.Quadratic.InOut,
  quintIn: Easing.Quintic.In,
  backIn: Easing.Back.In,
  backOut: Easing.Back.Out,
  backInOut: Easing.Back.InOut,
  sineInOut: Easing.Sinusoidal.InOut,
} satisfies Record<string, EaseFunction>;
