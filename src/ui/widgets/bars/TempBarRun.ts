import { Tween } from '#platform/engine/tween/Tween';
import { type Run, WHOLE_MS } from './BarRun';
import type { MultProgressBar } from './MultProgressBar';

/** Change of a level with temporary experience. */
interface TempRun extends Run {
  readonly oldTempExp: number;
  readonly newTempExp: number;
}

/**
 * Animates an experience bar like `BarRun`, but the bar also shows temporary experience behind the normal
 * experience. The temporary experience is animated last.
 */
export class TempBarRun {
  #bar: MultProgressBar | undefined;

  /** `need` returns the experience that the current level requires. */
  start(
    bar: MultProgressBar,
    run: TempRun,
    need: () => number,
    onStep?: () => void,
    onEnd?: () => void,
  ): void {
    this.stop();
    this.#bar = bar;
    const { oldLevel, oldExp, oldTempExp, newLevel, newExp, newTempExp } = run;
    const whole = need();
    const ms = (gain: number) => (whole > 0 ? (Math.max(0, gain) / whole) * WHOLE_MS : 0);
    showTempBar(bar, whole, oldExp, oldTempExp);
    onStep?.();
    const tween = Tween.on(this);
    if (oldLevel < newLevel) {
      const next = { ...run, oldLevel: oldLevel + 1, oldExp: 0, oldTempExp: 0 };
      tween
        .to({ value: whole - oldTempExp }, ms(whole - oldExp))
        .call(() => this.start(bar, next, need, onStep, onEnd));
    } else {
      tween
        .to({ value: newExp }, ms(newExp - oldExp))
        .to({ tempValue: newTempExp }, ms(newTempExp - oldTempExp))
        .call(() => onEnd?.());
    }
  }

  stop(): void {
    Tween.stop(this);
  }

  get value(): number {
    return this.#bar?.value ?? 0;
  }
  set value(value: number) {
    if (this.#bar) this.#bar.value = value;
  }

  get tempValue(): number {
    return this.#bar?.tempValue ?? 0;
  }
  set tempValue(value: number) {
    if (this.#bar) this.#bar.tempValue = value;
  }
}

export function showTempBar(bar: MultProgressBar, maximum: number, value: number, tempValue: number): void {
  // Switches off the bar's own animation, because `TempBarRun` animates the values.
  bar.slideDuration = 0;
  bar.minimum = 0;
  bar.maximum = maximum;
  bar.value = value;
  bar.tempValue = tempValue;
}
