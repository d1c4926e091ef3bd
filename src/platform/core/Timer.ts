import { classes } from './classes';
import { type Hashed, nextHashCode } from './hash';
import { type Handler, Listeners } from './Listeners';
import { TimerManager } from './TimerManager';

/** "tick" is raised after each delay. "complete" is raised after the last tick, if `repeatCount` is set. */
export type TimerEvent = 'tick' | 'complete';

/** A repeating timer that counts its ticks and can be paused. */
export class Timer implements Hashed {
  readonly hashCode = nextHashCode();
  currentCount = 0;
  protected readonly listeners: Record<TimerEvent, Listeners> = {
    tick: new Listeners(),
    complete: new Listeners(),
  };

  /** `delay` is in milliseconds. With a `repeatCount` of 0, the timer never ends. */
  constructor(
    public delay = 1000,
    public repeatCount = 0,
  ) {}

  get running(): boolean {
    return TimerManager.hasTask(this.hashCode);
  }

  get #isDone(): boolean {
    return this.repeatCount > 0 && this.currentCount >= this.repeatCount;
  }

  /** Starts the timer, or continues after `stop` with the same count. */
  start(): void {
    if (!this.running && !this.#isDone) TimerManager.addCycleTask(this.delay, this.onTick, this);
  }

  /** Pauses the timer and keeps its count. */
  stop(): void {
    TimerManager.removeTask(this.hashCode);
  }

  reset(): void {
    this.stop();
    this.currentCount = 0;
  }

  addListener(type: TimerEvent, fn: Handler, owner?: unknown): void {
    this.listeners[type].add(fn, owner);
  }

  removeListener(type: TimerEvent, fn: Handler, owner?: unknown): void {
    this.listeners[type].remove(fn, owner);
  }

  protected onTick(): void {
    this.currentCount++;
    const isLast = this.#isDone;
    if (isLast) this.stop();
    this.listeners.tick.emit([]);
    if (isLast) this.listeners.complete.emit([]);
  }
}

classes.register('core.Timer', Timer);
