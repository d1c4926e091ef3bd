import { classes } from '#platform/core/classes';
import { BaseAnimation } from '#platform/engine/animation/BaseAnimation';
import type { DisplayObject } from '#platform/engine/displayed';
import { Ease } from '#platform/engine/tween/Ease';
import { Tween } from '#platform/engine/tween/Tween';
import { Animation_Move, type AnimationStep } from './Animation_Move';

const UP = -90;
/** Distance in pixels by which the item rises. */
const RISE = 135;
/** Vertical position in pixels at which the item appears. */
const START = 964;
/** Milliseconds before the item rises. */
const REST = 1000;

/** Shows a rare item above the lower bar, where it rises and fades. */
export class Animation_RareItem extends BaseAnimation implements AnimationStep {
  play(tween: Tween<DisplayObject>, obj: DisplayObject): void {
    const rest = REST / this._rate;
    const rise = new Animation_Move(UP, RISE, undefined, this._rate);
    tween.set({ horizontalCenter: 0, y: START }).wait(rest);
    rise.play(tween);
    Tween.on(obj)
      .wait(rest)
      .to({ alpha: 0 }, rise.duration + rest, Ease.quadInOut);
  }
}

classes.register('com.Animation_RareItem', Animation_RareItem);
