/*
 * Ties the feeding logic of `FeedingTrack` to a peri's level: the level itself is the row ID in
 * `SpiritLvData`, and changes are reported as `periRaised`.
 */
import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import { FeedingTrack } from '../FeedingTrack';
import type { PeriInfo } from './PeriInfo';

export class PeriLevelInfo extends FeedingTrack<PeriInfo> {
  protected override readonly code = Events.periRaised;

  protected override rowAt(level: number) {
    return Data.getItem('SpiritLvData', level);
  }
}

classes.register('com.PeriLevelInfo', PeriLevelInfo);
