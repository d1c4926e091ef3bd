/*
 * Reads a bond's breakthrough steps from `ChainBreakData` and offers the level and cost of the
 * current step. When its attributes change, it also makes the star track update.
 */
import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import { FetterTrack } from './FetterTrack';
import type { ChainBreakStep } from './tables';

/** Breakthrough level of a bond. It gives the bond additional stars. Some bonds have no breakthroughs. */
export class FetterBreakInfo extends FetterTrack<ChainBreakStep> {
  protected override readonly code = Events.chainBroken;

  protected override get steps(): readonly ChainBreakStep[] {
    return Data.getItem('ChainBreakData', this.chain.breakId)?.datas ?? [];
  }

  get_lv(): number {
    return this.step?.lv ?? 0;
  }
  get_consumeItem(): number {
    return this.step?.consumeItem ?? 0;
  }
  get_consumeNumber(): number {
    return this.step?.consumeNumber ?? 0;
  }

  protected override onAtts(): void {
    super.onAtts();
    // Extra stars move the star attributes too: in the test, break level 2 changes star row 402 to
    // 403.
    this.chain.get_starInfo().updateAtts();
  }
}

classes.register('com.FetterBreakInfo', FetterBreakInfo);
