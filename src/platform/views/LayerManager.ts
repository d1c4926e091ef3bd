import { classes } from '../core/classes';
import type { DisplayObject } from '../engine/displayed';
import { Component } from '../kit/Component';

/**
 * Layers of the interface from back to front. Prompts are above the loading screen. The currencies and the menu of
 * `HomeView` (SCENE_PANEL) are above full-screen windows (GROUND_PANEL).
 */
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
 * Layers that are separate render groups. PixiJS rebuilds a whole group when a child is added or removed, which
 * happens often in these layers and would slow down the others.
 */
const SEPARATE: readonly string[] = ['MAP', 'BOTTOM_UI', 'GROUND_PANEL', 'SCENE_PANEL'];

/** Layer IDs by name, starting at 1. Views without a layer use `FLOAT_PANEL`. */
export const Layer = Object.fromEntries(LAYERS.map((name, index) => [name, index + 1])) as Record<
  (typeof LAYERS)[number],
  number
>;

/**
 * Creates the layers and adds objects to them. All layers have the same coordinates and accept no touches
 * themselves.
 */
export class LayerManager {
  static #layers: Component[] = [];

  static init(uiRoot: Component): void {
    LayerManager.#layers = LAYERS.map(name => {
      const layer = new Component();
      layer.name = name;
      layer.touchEnabled = false;
      layer.left = layer.right = layer.top = layer.bottom = 0;
      layer.isRenderGroup = SEPARATE.includes(name);
      uiRoot.addChild(layer);
      return layer;
    });
  }

  /**
   * Adds an object on top of a layer. If the object is already on the stage, `removeUI` and `addUI` are not called
   * again. Has no effect before `init`, for example in tests that simulate fights without displaying them.
   */
  static addLayer(id: number, display: DisplayObject): void {
    LayerManager.getLayer(id)?.moveHere(display);
  }

  /** Returns the layer with this ID. For 0, returns the layer `FLOAT_PANEL`. */
  static getLayer(id: number): Component {
    return LayerManager.#layers[(id || Layer.FLOAT_PANEL) - 1];
  }
}

classes.register('core.LayerManager', LayerManager);
