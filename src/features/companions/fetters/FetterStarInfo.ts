import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import { FetterTrack } from './FetterTrack';
import type { ChainStarStep } from './tables';

/** Stars of a chain. They are free, and limited by the member with the fewest stars. */
export class FetterStarInfo extends FetterTrack<ChainStarStep> {
  protected override readonly code = Events.chainStarred;

  protected override get steps(): readonly ChainStarStep[] {
    return Data.getItem('ChainStarData', this.chain.starId)?.datas ?? [];
  }
  protected override get multiple(): number {
    return this.chain.value;
  }
  /** Number of stars, including those of a break. */
  protected override get place(): number {
    return this.get_sLevel();
  }

  get_sLevel(): number {
    return this.level + (this.chain.get_breakInfo()?.get_lv() ?? 0);
  }
  override get isFullLevel(): boolean {
    return !this.steps[this.level]?.isBasic;
  }

  /** Highest normal level that the current stars allow; undefined if no level requires more stars. */
  get_chainLv(): number | undefined {
    return this.chain.get_nLvInfo().getLevelLimitByStar(this.get_sLevel());
    /** Highest normal level that one more star would allow. */
  }
  get_nextChainLv(): number | undefined {
    return this.chain.get_nLvInfo().getLevelLimitByStar(this.get_sLevel() + 1);
  }
}

classes.register('com.FetterStarInfo', FetterStarInfo);
