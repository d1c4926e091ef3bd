import { Tween } from '#platform/engine/tween/Tween';
import type { ProgressBar } from '#platform/kit/ProgressBar';
import type { Range } from '#platform/kit/Range';

/** From where to where a level and its experience have gone. */
export interface Run {
  readonly oldLevel: number;
  readonly oldExp: number;
  readonly newLevel: number;
  readonly newExp: number;
}

const WHOLE_MS = 300;

/** Fills a bar once for each level that was gained, and then as far as the new one has come. */
export class BarRun {
  #bar: Range | undefined = undefined;

  /** `need` tells what a level takes; `onStep` runs when the bar starts anew, `onEnd` when it has arrived. */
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
      .call(() => (rises ? this.start(bar, next, need, onStep, onEnd) : onEnd?.()));
  }

  stop(): void {
    Tween.stop(this);
  }

  // The bar stops what moves it when its value is set, so the tween moves this in its place.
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

/** The way to the next level. At the last one the bar is full, and counts nothing. */
export function showWay(bar: ProgressBar, isLast: boolean, need: number, exp: number): void {
  bar.labelFunction = isLast ? () => '' : undefined;
  if (isLast) showBar(bar, 1, 1);
  else showBar(bar, need, exp);
}
