import { classes } from '../core/classes';
import type { DisplayObject } from '../engine/displayed';
import { Component } from '../kit/Component';

/** The layers of the interface, from the back to the front. Prompts show over loading, the home bar over full panels. */
const LAYERS = [
  'MAP',
  'MAP_EFFECT',
  'BOTTOM_UI',
  'GROUND_PANEL',
  'SCENE_PANEL',
  'SCENE_EFFECT',
  'FLOAT_PANEL',
  'DIALOG',
  'FLOAT_DIALOG',
  'PLOT_DIALOG',
  'GUIDE',
  'FLOAT_GUIDE',
  'FLOAT_EFFECT',
  'SCENE_SYS_MSG',
  'LOADING',
  'PROMPT',
  'FLOAT_PROMPT',
  'SYSTEM_MSG',
  'ANNOUNCEMENT',
] as const;

/**
 * PixiJS plans anew how to draw a whole group when anything in it comes or goes. Figures do so at nearly every step,
 * and floating lines all the time: that must not cost the planning of the bars and menus.
 */
const PLANNED_ALONE: readonly string[] = ['MAP', 'BOTTOM_UI', 'GROUND_PANEL', 'SCENE_PANEL'];

/** Ids start at 1: a view that names none stands on `FLOAT_PANEL`. */
export const Layer = Object.fromEntries(LAYERS.map((name, index) => [name, index + 1])) as Record<
  (typeof LAYERS)[number],
  number
>;

/** Makes the layers and puts things on them. They share one coordinate space and take no touches themselves. */
export class LayerManager {
  static #layers: Component[] = [];

  static init(uiRoot: Component): void {
    LayerManager.#layers = LAYERS.map(name => {
      const layer = new Component();
      layer.name = name;
      layer.touchEnabled = false;
      layer.left = layer.right = layer.top = layer.bottom = 0;
      layer.isRenderGroup = PLANNED_ALONE.includes(name);
      uiRoot.addChild(layer);
      return layer;
    });
  }

  /** On top; what is there already moves there without leaving the stage. */
  static addLayer(id: number, display: DisplayObject): void {
    LayerManager.getLayer(id)?.moveHere(display);
  }

  /** Takes free containers as well, and honours their constraints. */
  static getLayer(id: number): Component {
    return LayerManager.#layers[(id || Layer.FLOAT_PANEL) - 1];
  }
}

classes.register('core.LayerManager', LayerManager);
