import { classes } from '#platform/core/classes';

/**
 * Switch for developers, which can be set in the browser's console. If `debug` is true, upgrades of equipment
 * and of the meridian repeat until the material runs out.
 */
export class DebugStatic {
  static debug = false;
}

classes.register('DebugStatic', DebugStatic);
