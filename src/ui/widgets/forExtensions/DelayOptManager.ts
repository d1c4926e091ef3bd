import { classes } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import { addTick, removeTick } from '#platform/core/frame';
import { guarded } from '#platform/core/log';

interface Operation {
  functionHandler(): void;
}

/** Queue of operations that take long. They are distributed over several frames. */
export class DelayOptManager {
  /**
   * Milliseconds after which no further operation starts in a frame. Each frame runs at least one operation.
   */
  static readonly TIME_THRESHOLD = 16;
  static #instance: DelayOptManager | undefined;
  readonly #queue: Operation[] = [];

  static get instance(): DelayOptManager {
    DelayOptManager.#instance ??= new DelayOptManager();
    return DelayOptManager.#instance;
  }

  push(operation: Operation): void {
    this.#queue.push(operation);
    addTick(this.#onTick, this);
  }

  #onTick(): void {
    if (!this.#queue.length) {
      removeTick(this.#onTick, this);
      return;
    }
    const start = engineTime();
    do {
      const operation = this.#queue.shift()!;
      guarded(operation.functionHandler, operation);
    } while (this.#queue.length && engineTime() - start < DelayOptManager.TIME_THRESHOLD);
  }
}

classes.register('DelayOptManager', DelayOptManager);
