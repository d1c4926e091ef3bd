import { classes } from '#platform/core/classes';

/** An announcement that rolls over the screen now and then. Times are seconds of the server's clock. */
export class AnnounceInfo {
  id!: number;
  /** In display markup. */
  msg!: string;
  nextTime!: number;
  endTime!: number;
  interval!: number;
  /** Rolls of each showing, and those that are done. */
  repeat!: number;
  times = 0;
}

classes.register('AnnounceInfo', AnnounceInfo);
