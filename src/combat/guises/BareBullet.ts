import { ConstD } from '#data/ConstD';
import { callLater } from '#platform/core/frame';
import type { Clip } from '#platform/engine/animation/FrameArt';
import { FrameEvent } from '#platform/engine/animation/FrameEvent';
import { BareGuise } from './BareGuise';
import { BulletGuise } from './BulletGuise';
import { FrameCounter } from './FrameCounter';

/** Replaces a missing animation. Lasts half a second, and triggers the hit in the middle. */
const STAND_IN: Clip = {
  length: 12,
  frames: [
    { start: 0, end: 5 },
    { start: 5, end: 12, events: [{ frameEventName: FrameEvent.HIT, frameEventParam: '' }] },
  ],
};

/**
 * Replaces `GBullet` if nothing is displayed. Only triggers the movement, the hits and the end of the bullet.
 */
export class BareBullet extends BulletGuise {
  /**
   * Animations in front of the units and behind them. Only one of them moves the bullet: the front one, if it
   * exists.
   */
  readonly #halves = [0, 1].map(
    place =>
      new FrameCounter({
        onMove: (x, y) => {
          if (place === this.#carrier) this.moveBullet(x, y);
        },
        onEvent: name => {
          if (name === FrameEvent.HIT) this.owner?.bulletHit();
        },
        onEnd: () => {
          this.#playing[place] = false;
          if (!this.#playing.includes(true)) this.owner?.onBulletEffectEnd();
        },
      }),
  );
  #playing = [false, false];
  #carrier = 0;
  /** Number of times that the object was used. Calls that belong to an earlier use are ignored. */
  #useCount = 0;
  #hasBegun = false;

  override get isLoaded(): boolean {
    return this.#hasBegun;
  }

  override create(): void {
    super.create();
    callLater(this.#begin, this, ++this.#useCount);
  }

  /**
   * Starts the animations at the end of the frame. `GBullet` also needs at least this time to load its
   * pictures. So both classes trigger the hits in the same step.
   */
  #begin(use: number): void {
    if (use !== this.#useCount) return;
    this.#hasBegun = true;
    const { res, frontAction, backAction } = this.owner?.effectResCfg ?? {};
    const art = BareGuise.artOf(ConstD.getSkillEffectUrl(res));
    const actions = [frontAction, backAction];
    this.#playing = actions.map(action => !!action);
    this.#carrier = frontAction ? 0 : 1;
    actions.forEach((action, place) => {
      if (action) this.#halves[place].play(art?.clip(action) ?? STAND_IN, false);
    });
  }

  override renderAction(): void {
    this.#playing.forEach((plays, place) => {
      if (plays && !this.isDispose) this.#halves[place].step();
    });
  }

  protected override onDestroy(): void {
    this.#useCount++;
    this.#playing = [false, false];
    this.#hasBegun = false;
    for (const half of this.#halves) half.stop();
    super.onDestroy();
  }
}
