import { classes } from '#platform/core/classes';

/** Announcement that scrolls over the screen repeatedly. Times are in seconds of the server's clock. */
export class AnnounceInfo {
  id!: number;
  /** Text in display markup. */
  msg!: string;
  nextTime!: number;
  endTime!: number;
  interval!: number;
  /** Number of runs for each showing, and of those that are finished. */
  repeat!: number;
  times = 0;
}

classes.register('AnnounceInfo', AnnounceInfo);
