import { Ease } from './Ease';
import { Tween } from './Tween';

/** Animates a number. The current value can be read, and is passed to a callback. */
export class ValueAnimation {
  from = 0;
  to = 0;
  /** Duration in milliseconds. A change applies to the next `play`. */
  duration = 300;
  currentValue = 0;
  isPlaying = false;

  constructor(
    private readonly onStep: (value: number) => void,
    private readonly onEnd?: () => void,
  ) {}

  play(): void {
    Tween.stop(this);
    this.currentValue = this.from;
    this.isPlaying = true;
    // `#end` reports the last value, and is called before the last `onChange`.
    const onChange = () => {
      if (this.isPlaying) this.onStep(this.currentValue);
    };
    Tween.on(this, { onChange })
      .to({ currentValue: this.to }, this.duration, Ease.sineInOut)
      .call(this.#end, this);
  }

  stop(): void {
    Tween.stop(this);
    this.isPlaying = false;
  }

  #end(): void {
    this.onStep(this.currentValue);
    this.isPlaying = false;
    this.onEnd?.();
  }
}
