import { classes } from '#platform/core/classes';
import { View } from '#ui/View';

/** Number that shows a change of power. `PowerFigures` sets the text. */
export class SystemFightPowerItem extends View {
  static override skin = 'SystemFightPowerItemSkin';
}

classes.register('SystemFightPowerItem', SystemFightPowerItem);
