import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import { FetterTrack } from './FetterTrack';
import type { ChainStarStep } from './tables';

/**
 * Stars of a bond. They cost nothing, but a bond can only get a star if all its companions have more stars than the
 * bond.
 */
export class FetterStarInfo extends FetterTrack<ChainStarStep> {
  protected override readonly code = Events.chainStarred;

  protected override get steps(): readonly ChainStarStep[] {
    return Data.getItem('ChainStarData', this.chain.starId)?.datas ?? [];
  }
  protected override get multiple(): number {
    return this.chain.value;
  }
  /** Number of stars, including those from breakthroughs. */
  protected override get place(): number {
    return this.get_sLevel();
  }

  get_sLevel(): number {
    return this.level + (this.chain.get_breakInfo()?.get_lv() ?? 0);
  }
  override get isFullLevel(): boolean {
    return !this.steps[this.level]?.isBasic;
  }

  /**
   * Highest normal level that the bond can reach with its current stars. Undefined if the stars don't limit the level.
   */
  get_chainLv(): number | undefined {
    return this.chain.get_nLvInfo().getLevelLimitByStar(this.get_sLevel());
  }
  /** Highest normal level that the bond can reach with one more star. Undefined if the stars don't limit the level. */
  get_nextChainLv(): number | undefined {
    return this.chain.get_nLvInfo().getLevelLimitByStar(this.get_sLevel() + 1);
  }
}

classes.register('com.FetterStarInfo', FetterStarInfo);
