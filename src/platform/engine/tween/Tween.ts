import { Tween as Interpolation } from '@tweenjs/tween.js';
import { engineTime } from '#platform/core/clock';
import type { Handler } from '#platform/core/Listeners';
import { guarded } from '#platform/core/log';
import { Ease, type EaseFunction } from './Ease';

type Values = Record<string, number>;

/** A step of a tween. */
interface Step {
  /** Values that the step sets at its end. */
  readonly ends?: Readonly<Record<string, unknown>>;
  /** True if the step can run as soon as it is added. */
  readonly instant?: boolean;
  begin?(target: any, now: number): void;
  /** Updates the target. Returns the time at which the step has ended, or undefined if the step is still running. */
  run(target: any, now: number, begun: number): number | undefined;
}

interface TweenOptions<T> {
  loop?: boolean;
  onChange?: (target: T) => void;
}

const running = new Set<Tween<any>>();

/**
 * Animates an object in steps: `Tween.on(icon).to({ y: 0 }, 300, Ease.backOut).wait(200).call(this.close, this)`. The
 * tween continues if the object is removed from the stage. `Tween.stop(target)` cancels all tweens of an object.
 */
export class Tween<T extends object> {
  readonly #steps: Step[] = [];
  #index = 0;
  #begun = Number.NaN;

  private constructor(
    private readonly target: T,
    private readonly options: TweenOptions<T>,
  ) {}

  static on<T extends object>(target: T, options: TweenOptions<T> = {}): Tween<T> {
    const tween = new Tween(target, options);
    running.add(tween);
    return tween;
  }

  static stop(target: object): void {
    for (const tween of running) if (tween.target === target) running.delete(tween);
  }

  /** Number of running tweens. */
  static get count(): number {
    return running.size;
  }

  /** Updates all tweens. Called in each frame. */
  static update(now: number): void {
    for (const tween of [...running]) if (running.has(tween)) guarded(tween.#advance, tween, now);
  }

  /**
   * Changes numeric properties to the given values within `ms`. With a duration of 0, they are set in the
   * next frame.
   */
  to(
    values: Partial<Record<keyof T & string, number>> | Values,
    ms = 0,
    ease: EaseFunction = Ease.linear,
  ): this {
    const ends = { ...values } as Values;
    let interpolation: Interpolation | undefined;
    return this.#add({
      ends,
      begin: (target, now) => {
        interpolation = undefined;
        if (!(ms > 0)) return;
        // Properties without a value start at 0, for example layout constraints.
        for (const name of Object.keys(ends)) if (!Number.isFinite(target[name])) target[name] = 0;
        interpolation = new Interpolation(target)
          .to({ ...ends }, ms)
          .easing(ease)
          .start(now, true);
      },
      run: (target, now, begun) => {
        if (interpolation) {
          if (now < begun + ms) {
            interpolation.update(now, false);
            return undefined;
          }
          Object.assign(target, ends);
          return begun + ms;
        }
        if (now <= begun) return undefined;
        Object.assign(target, ends);
        return now;
      },
    });
  }

  wait(ms: number): this {
    const length = ms || 0;
    return this.#add({ run: (_, now, begun) => (now >= begun + length ? begun + length : undefined) });
  }

  set(values: Partial<T> | Record<string, unknown>): this {
    return this.#add({
      ends: values,
      instant: true,
      run: (target, now) => {
        Object.assign(target, values);
        return now;
      },
    });
  }

  call(fn: Handler, owner?: unknown, ...values: unknown[]): this {
    return this.#add({
      run: (_, now) => {
        guarded(fn, owner, ...values);
        return now;
      },
    });
  }

  /** Returns the value of a property after all steps that have been added. */
  endValue(name: keyof T & string): number {
    const last = this.#steps.findLast(step => step.ends && name in step.ends);
    return (last ? last.ends![name] : this.target[name]) as number;
  }

  /** Adds a step, even if the tween is running or has already ended. */
  #add(step: Step): this {
    this.#steps.push(step);
    running.add(this);
    // Starts the step immediately, with the current values of the target, if no other step of the tween is running.
    if (this.#index === this.#steps.length - 1 && Number.isNaN(this.#begun)) {
      const now = engineTime();
      if (step.instant) {
        step.run(this.target, now, now);
        this.#index++;
      } else {
        this.#begun = now;
        step.begin?.(this.target, now);
      }
    }
    return this;
  }

  #advance(now: number): void {
    // Runs each step at most once in a frame. Otherwise a loop of steps without duration would never end.
    for (let left = this.#steps.length; left > 0; left--) {
      if (this.#index >= this.#steps.length) {
        if (!this.options.loop || !this.#steps.length) break;
        this.#index = 0;
      }
      const step = this.#steps[this.#index];
      if (Number.isNaN(this.#begun)) {
        this.#begun = now;
        step.begin?.(this.target, now);
      }
      const ended = step.run(this.target, now, this.#begun);
      if (!running.has(this)) return;
      if (ended === undefined) break;
      this.#index++;
      const next = this.#steps[this.#index] ?? (this.options.loop ? this.#steps[0] : undefined);
      this.#begun = next ? ended : Number.NaN;
      next?.begin?.(this.target, ended);
    }
    this.options.onChange?.(this.target);
    if (this.#index >= this.#steps.length && !this.options.loop) running.delete(this);
  }
}
