import { engineTime } from '#platform/core/clock';
import { TimerManager } from '#platform/core/TimerManager';
import type { DisplayObject } from '#platform/engine/displayed';

const CELLS = 8;
const SECTOR = 360 / CELLS;

/** Milliseconds between two steps, before the pointer slows down. */
const STEP = 50;
/** Milliseconds by which each step takes longer than the previous one while the pointer slows down. */
const SLOWING = 50;
/** Milliseconds after the start when the pointer begins to slow down. */
const FAST = 1500;
/** The pointer can stop as soon as the time between two steps has reached this number of milliseconds. */
const SLOW = 300;

/** Turns the pointer of a wheel. It slows down step by step, and stops on the cell that was hit. */
export class WheelSpin {
  isRunning = false;
  #cell = 0;
  /** Rotation of the pointer in degrees. Stored here, because `pointer.rotation` is rounded. */
  #rotation = 0;
  #task: number | string | undefined;
  #interval = STEP;
  #elapsed = 0;
  #last = 0;

  constructor(
    private readonly pointer: DisplayObject,
    private readonly onStop: () => void,
  ) {}

  /** Moves the pointer to a cell without a spin. `cell` is the number of the cell, from 1; 0 stands for the last one. */
  rest(cell: number): void {
    this.#cell = cell;
    this.#turn((cell - 1) * SECTOR);
  }

  start(cell: number, isSkipped: boolean): void {
    this.#reset();
    this.#cell = cell;
    if (isSkipped || !(cell >= 1 && cell <= CELLS)) {
      this.finish();
      return;
    }
    this.#last = engineTime();
    this.isRunning = true;
    this.#task = TimerManager.addFrameTask(() => this.tick(), this.pointer);
  }

  /** Ends the spin immediately, with the pointer on the cell that was hit. */
  finish(): void {
    this.rest(this.#cell);
    this.#stop();
  }

  tick(now = engineTime()): void {
    const passed = now - this.#last;
    if (!this.isRunning || passed < this.#interval) return;
    this.#elapsed += passed;
    this.#last = now;
    const turned = this.#rotation + SECTOR;
    const rotation = turned > 360 ? turned - 360 : turned;
    if (this.#elapsed >= FAST) this.#interval += SLOWING;
    // Stops if the next step would leave the cell that was hit.
    if (this.#interval >= SLOW && Math.floor(rotation / SECTOR) === this.#cell) this.#stop();
    else this.#turn(rotation);
  }

  #turn(rotation: number): void {
    this.#rotation = rotation;
    this.pointer.rotation = rotation;
  }

  #stop(): void {
    this.#reset();
    this.onStop();
  }

  #reset(): void {
    if (this.#task !== undefined) TimerManager.removeTask(this.#task);
    this.#task = undefined;
    this.isRunning = false;
    this.#interval = STEP;
    this.#elapsed = 0;
  }
}
