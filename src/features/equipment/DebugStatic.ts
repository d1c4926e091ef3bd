import { classes } from '#platform/core/classes';

/** For developers, from the console: one tap raises a piece of equipment, or the meridian, until the material ends. */
export class DebugStatic {
  static debug = false;
}

classes.register('DebugStatic', DebugStatic);
