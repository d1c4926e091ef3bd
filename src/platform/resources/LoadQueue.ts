/** Whoever waits for a turn; its priority may still rise while it waits. */
export interface Turn {
  readonly priority: number;
}

/**
 * Of what nobody waits for yet, with a priority below 0, so many load at a time: whoever opens a window needs the line, and
 * one of the few connections that a browser has.
 */
const AHEAD = 4;

/** Lets so many loads run at a time. Next comes the one of highest priority, else the one that waits longest. */
export class LoadQueue {
  #running = 0;
  readonly #waiting: { turn: Turn; begin: () => void }[] = [];

  constructor(public limit: number) {}

  get isIdle(): boolean {
    return !this.#running && !this.#waiting.length;
  }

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
