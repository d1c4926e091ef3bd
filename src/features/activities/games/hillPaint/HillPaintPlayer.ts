import { classes } from '#platform/core/classes';
import { View } from '#ui/View';

/** The player's figure on the board, which the board moves. */
export class HillPaintPlayer extends View {}

classes.register('HillPaintPlayer', HillPaintPlayer);
