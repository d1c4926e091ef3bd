import { classes } from '#platform/core/classes';
import { View } from '#ui/View';

/** Background of the speech bubbles. */
export class PlotDialogBg extends View {
  static override skin = 'PlotDialogBgSkin';
}

classes.register('PlotDialogBg', PlotDialogBg);
