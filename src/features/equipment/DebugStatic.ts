import { classes } from '#platform/core/classes';

/** Developer switch, set in the console: forging and the meridian repeat until the material runs out. */
export class DebugStatic {
  static debug = false;
}

classes.register('DebugStatic', DebugStatic);
