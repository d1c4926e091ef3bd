/*
 * Describes one event of a running plot script: its type, the script it comes from and, when a
 * step starts, that step. Listeners register for the type strings defined here.
 */
import { classes } from './classes';
import type { PlotScript } from './PlotScript';
import type { PlotStepBase } from './PlotStepBase';

export class PlotEvent {
  static readonly PLOT_START = 'plotStart';
  static readonly PLOT_FINISH = 'plotFinish';
  static readonly PLOT_ABORT = 'plotAbort';
  static readonly PLOT_STEP_START = 'plotStepStart';

  constructor(
    readonly type: string,
    readonly target: PlotScript,
    /** The step that starts. Only set for `PLOT_STEP_START`. */
    readonly step?: PlotStepBase,
  ) {}
}

classes.register('core.PlotEvent', PlotEvent);
