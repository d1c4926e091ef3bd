import { classes } from '#platform/core/classes';
import { GameCom } from '#platform/core/entity/GameCom';

/** Empty component. `Plot` creates one for each player. */
export class PlotView extends GameCom {}

classes.register('PlotView', PlotView);
