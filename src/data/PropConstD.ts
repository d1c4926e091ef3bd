import { classes } from '#platform/core/classes';

export class PropConstD {
  /** Unused in this project, but kept for extensions. */
  static readonly MONITOR_CHANGE_ATTS: readonly string[] = ['pa', 'ma', 'pd', 'md', 'maxHp', 'ability'];
}

classes.register('com.PropConstD', PropConstD);
