import { classes } from '#platform/core/classes';
import { DisplayContainer } from '../DisplayContainer';

/** What stands in a scene. Those on one line are drawn in the order of their depths. */
export class DSprite extends DisplayContainer {
  depth = 0;
  #given = 0;

  /** For a bullet's front half, which covers this object and earlier bullets; its back half takes the negative. */
  getNewDepth(): number {
    return ++this.#given;
  }
}

classes.register('core.DSprite', DSprite);
