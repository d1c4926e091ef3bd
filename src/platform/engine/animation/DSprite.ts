import { classes } from '#platform/core/classes';
import { DisplayContainer } from '../DisplayContainer';

/** An object in a scene. Objects with the same vertical position are drawn in the order of their depths. */
export class DSprite extends DisplayContainer {
  depth = 0;
  #lastDepth = 0;

  /**
   * Returns the depth for a new bullet of this object. The front half of the bullet uses this depth and is drawn over
   * the object and its earlier bullets. The back half uses the negative value.
   */
  getNewDepth(): number {
    return ++this.#lastDepth;
  }
}

classes.register('core.DSprite', DSprite);
