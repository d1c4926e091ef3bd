import type { Container } from 'pixi.js';
import { classes } from '../core/classes';
import type { DisplayObject } from '../engine/displayed';

export class DisplayObjectUtils {
  /** Returns whether the object is on the stage, and visible together with all its parents up to `root`. */
  static isVisible(object: DisplayObject | undefined, root?: Container): boolean {
    if (!object?.stage) return false;
    for (let at: Container | null = object; at; at = at === root ? null : at.parent) {
      if (!at.visible) return false;
    }
    return true;
  }
}

classes.register('core.DisplayObjectUtils', DisplayObjectUtils);
