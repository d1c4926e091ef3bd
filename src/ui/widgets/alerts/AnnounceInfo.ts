import { classes } from '#platform/core/classes';

/**
 * Announcement of the operator. Its text scrolls over the screen at regular intervals. Times are in seconds of the
 * server's clock.
 */
export class AnnounceInfo {
  id!: number;
  /** Text of the announcement, in markup. */
  msg!: string;
  nextTime!: number;
  endTime!: number;
  interval!: number;
  /** Number of times that the text scrolls over the screen each time the announcement is shown. */
  repeat!: number;
  /** Number of times that the text has already scrolled over the screen. */
  times = 0;
}

classes.register('AnnounceInfo', AnnounceInfo);
