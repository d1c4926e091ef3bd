import { classes } from '#platform/core/classes';
import { DisplayContainer } from '../DisplayContainer';

/** An object in a scene. Objects with the same vertical position are drawn in the order of their depths. */
export class DSprite extends DisplayContainer {
  depth = 0;
  #given = 0;

  /**
   * Returns the depth for the front half of a new bullet, which is drawn over this object and earlier bullets. The back
   * half uses the negative value.
   */
  getNewDepth(): number {
    return ++this.#given;
  }
}

classes.register('core.DSprite', DSprite);
