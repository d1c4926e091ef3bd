import type { Container } from 'pixi.js';
import { classes } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import { BaseAnimation } from '#platform/engine/animation/BaseAnimation';
import type { DisplayObject } from '#platform/engine/displayed';
import { objectAt } from '#platform/engine/objectAt';
import { Ease } from '#platform/engine/tween/Ease';
import { Tween } from '#platform/engine/tween/Tween';
import { Button } from '#platform/kit/Button';
import { Layer, LayerManager } from '#platform/views/LayerManager';
import { Animation_Move, type AnimationStep } from './Animation_Move';

const UP = -90;
/** Distance in pixels by which the item rises. */
const RISE = 135;
/** Vertical position in pixels at which the item appears. */
const START = 964;
/** Milliseconds before the item rises. */
const REST = 1000;
/**
 * Milliseconds between the start of the message and the check for changed buttons. The server's answer that contains the item
 * often changes them a moment later.
 */
const ANSWER = 100;

/** Shows a rare item above the lower bar, where it rises and fades. */
export class Animation_RareItem extends BaseAnimation implements AnimationStep {
  play(tween: Tween<DisplayObject>, obj: DisplayObject): void {
    const rest = REST / this._rate;
    const rise = new Animation_Move(UP, RISE, undefined, this._rate);
    tween
      .set({ horizontalCenter: 0, y: START })
      .wait(ANSWER)
      .call(() => hideChanges(obj, rest + rise.duration - ANSWER))
      .wait(rest - ANSWER);
    rise.play(tween);
    Tween.on(obj)
      .wait(rest)
      .to({ alpha: 0 }, rise.duration + rest, Ease.quadInOut);
  }
}

/**
 * Called `ms` milliseconds before a message disappears. If a button behind the message has changed in the last `ms`
 * milliseconds, the change counts from the moment when the message disappears, because this message or an earlier one may have
 * hidden the new label or price. Windows in front of the message react as usual.
 */
function hideChanges(message: DisplayObject, ms: number): void {
  const now = engineTime();
  const windows = LayerManager.getLayer(Layer.GROUND_PANEL);
  for (const share of [0.1, 0.5, 0.9]) {
    let behind: Container | null =
      objectAt(windows, message.x + message.width * share, message.y + message.height / 2) ?? null;
    while (behind && !(behind instanceof Button)) behind = behind.parent;
    if (behind && behind.replacedAt > now - ms) behind.replacedAt = now + ms;
  }
}

classes.register('com.Animation_RareItem', Animation_RareItem);
