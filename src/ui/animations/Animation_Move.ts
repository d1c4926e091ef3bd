import { classes } from '#platform/core/classes';
import { BaseAnimation } from '#platform/engine/animation/BaseAnimation';
import type { DisplayObject } from '#platform/engine/displayed';
import { Ease } from '#platform/engine/tween/Ease';
import type { Tween } from '#platform/engine/tween/Tween';

/** Step of an animation. `play` adds the step's movement to the tween. */
export interface AnimationStep {
  play(tween: Tween<DisplayObject>, obj: DisplayObject): void;
}

/** Moves an object by a distance in a direction. Angles are in degrees, clockwise from the right; -90 is up. */
export class Animation_Move extends BaseAnimation implements AnimationStep {
  readonly direction: number;
  readonly duration: number;

  constructor(
    direction = 0,
    private readonly distance = 100,
    msPerPoint = 4,
    rate?: number,
  ) {
    super(rate);
    this.direction = ((direction % 360) + 360) % 360;
    this.duration = (distance * msPerPoint) / this._rate;
  }

  play(tween: Tween<DisplayObject>): void {
    const angle = (this.direction * Math.PI) / 180;
    const ends: Record<string, number> = {};
    // Coordinates that are 0 stay unchanged, because the layout may not have set them yet.
    for (const [axis, share] of [
      ['x', Math.cos(angle)],
      ['y', Math.sin(angle)],
    ] as const) {
      const from = tween.endValue(axis);
      if (from) ends[axis] = from + this.distance * share;
    }
    tween.to(ends, this.duration, Ease.quadInOut);
  }
}

classes.register('com.Animation_Move', Animation_Move);
