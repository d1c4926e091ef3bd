import { onLayout } from '../core/frame';
import { guarded } from '../core/log';
import { validateLayout } from './layout/layoutQueue';

/** Components for which a method has to be called before the next frame is drawn. */
class Requests {
  #waiting = new Set<object>();

  constructor(private readonly method: 'commitState' | 'updateDisplay') {}

  add(control: object): void {
    this.#waiting.add(control);
  }

  /** Removes a request. Returns whether there was one. */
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

export const stateRequests = new Requests('commitState');
export const displayRequests = new Requests('updateDisplay');

onLayout(() => {
  stateRequests.run();
  validateLayout();
  displayRequests.run();
  validateLayout();
});
