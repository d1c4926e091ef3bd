import { onLayout } from '../core/frame';
import { guarded } from '../core/log';
import { validateLayout } from './layout/layoutQueue';

/** What a control asks for once a frame, before it is drawn: its state first, the layout, then its redraw. */
class Requests {
  #waiting = new Set<object>();

  constructor(private readonly method: 'commitState' | 'updateDisplay') {}

  add(control: object): void {
    this.#waiting.add(control);
  }

  /** Runs a request early, or not at all. */
  take(control: object): boolean {
    return this.#waiting.delete(control);
  }

  run(): void {
    if (!this.#waiting.size) return;
    const controls = this.#waiting;
    this.#waiting = new Set();
    for (const control of controls) guarded((control as any)[this.method], control);
  }
}

export const states = new Requests('commitState');
export const displays = new Requests('updateDisplay');

onLayout(() => {
  states.run();
  validateLayout();
  displays.run();
  validateLayout();
});
