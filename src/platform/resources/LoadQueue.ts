/** A load in the queue. Its priority can still rise while it waits. */
export interface Turn {
  readonly priority: number;
}

/**
 * Maximum number of parallel loads for files with a priority below 0, which aren't needed yet. This leaves
 * connections for files that the player is waiting for.
 */
const AHEAD = 4;

/**
 * Limits the number of parallel loads. The load with the highest priority starts first. If priorities are equal, the
 * load that has waited longest starts first.
 */
export class LoadQueue {
  #running = 0;
  readonly #waiting: { turn: Turn; begin: () => void }[] = [];

  constructor(public limit: number) {}

  get isIdle(): boolean {
    return !this.#running && !this.#waiting.length;
  }

  /** Waits until the queue allows another load, then calls `load` and returns its result. */
  async run<T>(turn: Turn, load: () => Promise<T>): Promise<T> {
    await new Promise<void>(begin => {
      this.#waiting.push({ turn, begin });
      this.#advance();
    });
    try {
      return await load();
    } finally {
      this.#running--;
      this.#advance();
    }
  }

  #advance(): void {
    while (this.#running < this.limit && this.#waiting.length) {
      let next = 0;
      for (const [index, { turn }] of this.#waiting.entries()) {
        if (turn.priority > this.#waiting[next].turn.priority) next = index;
      }
      if (this.#waiting[next].turn.priority < 0 && this.#running >= AHEAD) return;
      this.#running++;
      this.#waiting.splice(next, 1)[0].begin();
    }
  }
}
