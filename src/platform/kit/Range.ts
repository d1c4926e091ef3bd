import { Component } from './Component';

/**
 * Base class of components with a value between two bounds. The value is limited when it is drawn, not when
 * it is set.
 */
export class Range extends Component {
  #minimum = 0;
  #maximum = 100;
  #value = 0;
  /** Step between two allowed values, or 0 for any value. Unused in this project, but kept for extensions. */
  snap = 0;

  get minimum(): number {
    return this.#minimum;
  }
  set minimum(value: number) {
    this.#minimum = value;
    this.invalidateDisplay();
  }

  get maximum(): number {
    return this.#maximum;
  }
  set maximum(value: number) {
    this.#maximum = value;
    this.invalidateDisplay();
  }

  get value(): number {
    return this.#value;
  }
  set value(value: number) {
    if (value === this.#value) return;
    this.#value = value;
    this.invalidateDisplay();
  }

  /** Returns the nearest allowed value. */
  clamp(value: number): number {
    const { minimum, maximum, snap } = this;
    const stepped = snap > 0 ? minimum + Math.round((value - minimum) / snap) * snap : value;
    return Math.max(minimum, Math.min(maximum, stepped)) || 0;
  }

  override updateDisplay(): void {
    this.#value = this.clamp(this.#value);
  }
}
