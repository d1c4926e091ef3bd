import type { Container } from 'pixi.js';
import { classes } from '../core/classes';
import type { DisplayObject } from '../engine/displayed';

export class DisplayObjectUtils {
  /** On the stage, and visible with all that holds it, up to the root where one is given. */
  static isVisible(object: DisplayObject | undefined, root?: Container): boolean {
    if (!object?.stage) return false;
    for (let at: Container | null = object; at; at = at === root ? null : at.parent) {
      if (!at.visible) return false;
    }
    return true;
  }
}

classes.register('core.DisplayObjectUtils', DisplayObjectUtils);
