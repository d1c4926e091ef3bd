import { classes } from '#platform/core/classes';
import { GameCom } from '#platform/core/entity/GameCom';

/** The plot's part of the player. */
export class PlotView extends GameCom {}

classes.register('PlotView', PlotView);
