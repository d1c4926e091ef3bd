import { classes } from '#platform/core/classes';
import { View } from '#ui/View';

/** Behind the lines of a plot. */
export class PlotDialogBg extends View {
  static override skin = 'PlotDialogBgSkin';
}

classes.register('PlotDialogBg', PlotDialogBg);
