import { Component } from './Component';

/** A value between two bounds, in steps of `snap`. It is clamped where it is drawn, not where it is set. */
export class Range extends Component {
  #minimum = 0;
  #maximum = 100;
  #value = 0;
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

  /** The nearest value that the range allows. */
  clamp(value: number): number {
    const { minimum, maximum, snap } = this;
    const stepped = snap > 0 ? minimum + Math.round((value - minimum) / snap) * snap : value;
    return Math.max(minimum, Math.min(maximum, stepped)) || 0;
  }

  override updateDisplay(): void {
    this.#value = this.clamp(this.#value);
  }
}
