import { type Clip, frameAt } from '#platform/engine/animation/FrameArt';

/** Receives the events of an action. */
export interface FrameListener {
  onMove(x: number, y: number): void;
  onEvent(name: string, parameter: string): void;
  onEnd(): void;
}

/**
 * Runs an animation without displaying it. All frame events are raised in the same steps as with pictures.
 */
export class FrameCounter {
  #clip: Clip | undefined;
  #loops = false;
  #at = 0;
  #ended = true;
  /** Changes when the animation is replaced or stopped, which an event can do during a step. */
  #plays = 0;

  constructor(private readonly listener: FrameListener) {}

  play(clip: Clip | undefined, loops: boolean): void {
    this.#plays++;
    this.#clip = clip;
    this.#loops = loops;
    this.#at = 0;
    this.#ended = false;
  }

  stop(): void {
    this.#plays++;
    this.#clip = undefined;
    this.#ended = true;
  }

  step(): void {
    const { listener } = this;
    const plays = this.#plays;
    const at = this.#at;
    const frame = this.#ended || !this.#clip ? undefined : frameAt(this.#clip, at);
    listener.onMove(frame?.move?.offsetx ?? 0, frame?.move?.offsety ?? 0);
    if (this.#ended || plays !== this.#plays) return;
    if (frame?.start === at) {
      for (const { frameEventName, frameEventParam } of frame.events ?? []) {
        listener.onEvent(frameEventName, frameEventParam);
        if (plays !== this.#plays) return;
      }
    }
    if (++this.#at < (this.#clip?.length ?? 1)) return;
    if (this.#loops && this.#clip) {
      this.#at = 0;
      return;
    }
    this.#ended = true;
    if (!this.#loops) listener.onEnd();
  }
}
