import { classes } from '#platform/core/classes';
import { type BuffStars, CompanionBuffInfo } from '../CompanionBuffInfo';

interface Stars extends BuffStars {
  readonly isOpen: boolean;
}

/** Buff of a peri at a certain level. The stars determine the level. */
export class PeriBuffInfo extends CompanionBuffInfo<Stars> {
  constructor(
    stars: Stars,
    buffId: number,
    index = 0,
    unlockStar = 0,
    readonly buffLevel = 1,
  ) {
    super(stars, buffId, index, unlockStar);
  }

  override get isUnlock(): boolean {
    return this.stars.isOpen && super.isUnlock;
  }
}

classes.register('com.PeriBuffInfo', PeriBuffInfo, ['IComAssistBuff']);
