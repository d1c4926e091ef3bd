import { classes } from '#platform/core/classes';
import { View } from '#ui/View';

/** The player's figure on the board. `BoardRun` moves it. */
export class HillPaintPlayer extends View {}

classes.register('HillPaintPlayer', HillPaintPlayer);
