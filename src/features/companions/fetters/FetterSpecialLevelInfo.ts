import { Data } from '#data/Data';
import { type Prop, PropUtils } from '#data/PropUtils';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import { mergeAtts } from '#player/items/atts';
import { FetterTrack } from './FetterTrack';
import type { HighChainStep } from './tables';

/** Special level of a bond. Items give experience for it. The server calls this level `grade`. */
export class FetterSpecialLevelInfo extends FetterTrack<HighChainStep> {
  protected override readonly code = Events.chainSpecialRaised;

  protected override get steps(): readonly HighChainStep[] {
    return Data.getItem('HighChainUpgradeData', this.chain.highUpgradeId)?.datas ?? [];
  }

  get_consumeItem(): number {
    return this.step?.consumeItem ?? 0;
  }
  /** Experience that the next level requires. */
  get_consumeNumber(): number {
    return this.step?.consumeNumber ?? 0;
  }
  get_exp(): number {
    return this.exp;
  }
  get_singleAttId(): number {
    return Data.getSystemParam('CHAIN_ADDATT') ?? 0;
  }

  protected override makeAtts(): Prop[] {
    const fed = this.exp > 0 ? PropUtils.getPropsByRandomAttId(this.get_singleAttId(), this.exp) : [];
    return mergeAtts(fed, super.makeAtts());
  }

  /**
   * Sets the level and the experience. Surplus experience counts for the next levels. At the last level, surplus
   * experience is kept.
   */
  override setLevelAndExp(level?: number | null, exp?: number | null): void {
    let newLevel = level ?? this.level;
    let newExp = exp ?? this.exp;
    while (this.steps[newLevel]) {
      const need = this.steps[newLevel - 1]?.consumeNumber ?? 0;
      if (newExp < need) break;
      newExp -= need;
      newLevel++;
    }
    super.setLevelAndExp(newLevel, newExp);
  }
}

classes.register('com.FetterSpecialLevelInfo', FetterSpecialLevelInfo);
