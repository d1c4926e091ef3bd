import { ObjectPool } from '#platform/core/ObjectPool';
import { Tween } from '#platform/engine/tween/Tween';
import { Label } from '#platform/kit/Label';
import { Layer, LayerManager } from '#platform/views/LayerManager';

/**
 * Shows a message that floats upwards above everything else. The text can contain markup for rich text. Several
 * messages can be visible at the same time.
 */
export function floatMsg(text = ''): void {
  const label = ObjectPool.pop(Label, 'msgTxt');
  label.fontSize = 22;
  label.textColor = 0xffffff;
  label.stroke = 3;
  label.markup = text;
  label.touchEnabled = false;
  label.horizontalCenter = 0;
  label.top = 600;
  label.alpha = 1;
  LayerManager.addLayer(Layer.SYSTEM_MSG, label);
  Tween.stop(label);
  Tween.on(label).to({ top: 450, alpha: 0 }, 1000).call(drop, undefined, label);
}

function drop(label: Label): void {
  Tween.stop(label);
  label.parent?.removeChild(label);
  ObjectPool.push(label);
}
