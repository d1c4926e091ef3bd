import { classes } from '#platform/core/classes';

export class PropConstD {
  /** The attributes whose changes are watched. */
  static readonly MONITOR_CHANGE_ATTS: readonly string[] = ['pa', 'ma', 'pd', 'md', 'maxHp', 'ability'];
}

classes.register('com.PropConstD', PropConstD);
