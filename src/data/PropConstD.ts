import { classes } from '#platform/core/classes';

export class PropConstD {
  /** Names of the attributes whose changes are shown to the player. */
  static readonly MONITOR_CHANGE_ATTS: readonly string[] = ['pa', 'ma', 'pd', 'md', 'maxHp', 'ability'];
}

classes.register('com.PropConstD', PropConstD);
