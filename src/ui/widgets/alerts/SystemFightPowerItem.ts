import { classes } from '#platform/core/classes';
import { View } from '../../View';

/** Floating change of power. `SystemAlertManager` sets the text. */
export class SystemFightPowerItem extends View {
  static override skin = 'SystemFightPowerItemSkin';
}

classes.register('SystemFightPowerItem', SystemFightPowerItem);
