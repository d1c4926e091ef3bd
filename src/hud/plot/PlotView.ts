import { classes } from '#platform/core/classes';
import { GameCom } from '#platform/core/entity/GameCom';

/** Component without a function of its own, which `Plot` creates. */
export class PlotView extends GameCom {}

classes.register('PlotView', PlotView);
