import { classes } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import { addTick, removeTick } from '#platform/core/frame';
import { type Handler, Listeners } from '#platform/core/Listeners';

/** Shows a text in a label letter by letter. */
export class TypingTextEffect {
  static readonly COMPLETE = 'complete';

  readonly #complete = new Listeners();
  #letters: string[] = [];
  #label: { text: string } | undefined;
  #begun = 0;
  #duration = 0;

  /** Starts with an empty label. `ms` is the duration for the whole text or, if `whole` is false, for each letter. */
  start(text: string, label: { text: string }, ms = 1000, whole = true): void {
    this.#letters = [...text];
    this.#label = label;
    this.#begun = engineTime();
    this.#duration = whole ? ms : ms * this.#letters.length;
    label.text = '';
    addTick(this.#type, this);
  }

  /** Stops without raising "complete". The label keeps its current text. */
  clear(): void {
    this.#label = undefined;
    removeTick(this.#type, this);
  }

  /** Listens to "complete", which is raised when the whole text is visible. */
  addListener(_type: typeof TypingTextEffect.COMPLETE, fn: Handler, owner?: unknown): void {
    this.#complete.add(fn, owner);
  }

  /** Unused in this project, but kept for extensions. */
  removeListener(_type: typeof TypingTextEffect.COMPLETE, fn: Handler, owner?: unknown): void {
    this.#complete.remove(fn, owner);
  }

  #type(now: number): void {
    const share = this.#duration > 0 ? Math.min(1, (now - this.#begun) / this.#duration) : 1;
    this.#label!.text = this.#letters.slice(0, Math.floor(share * this.#letters.length)).join('');
    if (share < 1) return;
    this.clear();
    this.#complete.emit([]);
  }
}

classes.register('core.TypingTextEffect', TypingTextEffect);
