import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import { FeedingTrack } from '../FeedingTrack';
import type { PetInfo } from './PetInfo';

/** Level of a pet. All pets use the same table of levels. */
export class PetLevelInfo extends FeedingTrack<PetInfo> {
  protected override readonly code = Events.petFed;
  protected override readonly givesByExp = false;

  protected override rowAt(level: number) {
    return Data.getItem('PetLvData', level);
  }
}

classes.register('com.PetLevelInfo', PetLevelInfo);
