import type { DisplayObject } from '#platform/engine/displayed';
import { Tween } from '#platform/engine/tween/Tween';
import { Layer, LayerManager } from '#platform/views/LayerManager';

/**
 * Milliseconds before a dialog panel starts to fade out. If the next dialog line is shown meanwhile, it uses
 * the same panel.
 */
const LINGER_MS = 100;

/** Fades in a panel. A panel that is fading out becomes visible again. */
export function fadeIn(panel: DisplayObject, ms: number): void {
  if (!panel.parent) {
    panel.alpha = 0;
    LayerManager.addLayer(Layer.PLOT_DIALOG, panel);
  }
  Tween.stop(panel);
  Tween.on(panel).to({ alpha: 1 }, ms);
}

export function fadeOut(panel: DisplayObject, ms: number, onGone?: () => void): void {
  Tween.stop(panel);
  const fade = Tween.on(panel).wait(LINGER_MS).to({ alpha: 0 }, ms);
  if (onGone) fade.call(onGone);
}

export function takeAway(panel: DisplayObject | undefined): void {
  if (!panel) return;
  Tween.stop(panel);
  panel.parent?.removeChild(panel);
}
