import { classes } from '#platform/core/classes';
import { GameCom } from '#platform/core/entity/GameCom';

/** Does nothing in this project, but extensions can replace it. `Plot` creates one for each player. */
export class PlotView extends GameCom {}

classes.register('PlotView', PlotView);
