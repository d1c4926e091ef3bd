import { Tween } from '#platform/engine/tween/Tween';
import type { ProgressBar } from '#platform/kit/ProgressBar';
import type { Range } from '#platform/kit/Range';

/** Change of level and experience. */
export interface Run {
  readonly oldLevel: number;
  readonly oldExp: number;
  readonly newLevel: number;
  readonly newExp: number;
}

/** Milliseconds in which an experience bar is filled from the start to the end. */
export const WHOLE_MS = 300;

/**
 * Animates an experience bar. The bar is filled once for each level that was gained, and then up to the new
 * experience.
 */
export class BarRun {
  #bar: Range | undefined;

  /**
   * `need` returns the experience that a level requires. `onStep` is called each time the bar begins a level,
   * `onEnd` at the end of the animation.
   */
  start(
    bar: Range,
    run: Run,
    need: (level: number) => number,
    onStep?: () => void,
    onEnd?: () => void,
  ): void {
    this.stop();
    this.#bar = bar;
    const { oldLevel, oldExp, newLevel, newExp } = run;
    const whole = need(oldLevel);
    showBar(bar, whole, oldExp);
    onStep?.();
    const rises = newLevel > oldLevel;
    const value = rises ? whole : newExp;
    const ms = whole > 0 ? ((value - oldExp) / whole) * WHOLE_MS : 0;
    const next = { oldLevel: oldLevel + 1, oldExp: 0, newLevel, newExp };
    Tween.on(this)
      .to({ value }, ms)
      .call(() => {
        if (rises) this.start(bar, next, need, onStep, onEnd);
        else onEnd?.();
      });
  }

  stop(): void {
    Tween.stop(this);
  }

  // The tween changes this property and not the bar itself, because setting a bar's value stops all tweens of
  // the bar.
  get value(): number {
    return this.#bar?.value ?? 0;
  }
  set value(value: number) {
    if (this.#bar) this.#bar.value = value;
  }
}

export function showBar(bar: Range, maximum: number, value: number): void {
  bar.minimum = 0;
  bar.maximum = maximum;
  bar.value = value;
}

/**
 * Shows the experience towards the next level. If the current level is the last one, the bar is full and has
 * no text.
 */
export function showExp(bar: ProgressBar, isLast: boolean, need: number, exp: number): void {
  bar.labelFunction = isLast ? () => '' : undefined;
  if (isLast) showBar(bar, 1, 1);
  else showBar(bar, need, exp);
}
