import { classes } from '#platform/core/classes';
import { View } from '../../View';

/** A change of power that floats up; the alerts write into it. */
export class SystemFightPowerItem extends View {
  static override skin = 'SystemFightPowerItemSkin';
}

classes.register('SystemFightPowerItem', SystemFightPowerItem);
