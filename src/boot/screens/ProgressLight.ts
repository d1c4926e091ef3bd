import { classes } from '#platform/core/classes';
import { Image } from '#platform/kit/Image';

/** Glow at the end of a loading bar. */
export class ProgressLight extends Image {
  constructor() {
    super();
    this.source = 'preload_login_bar_light';
    this.width = 69;
    this.height = 92;
    this.touchEnabled = false;
  }
}

classes.register('login.ProgressLight', ProgressLight);
