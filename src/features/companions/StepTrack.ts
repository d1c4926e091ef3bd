import { type Prop, PropUtils } from '#data/PropUtils';
import { use } from '#platform/core/classes';
import type { Price } from '#player/growth/GrowthCom';
import { attsWithin, type TrackMove } from '#player/growth/LevelTrack';
import type { CompanionCost } from './CompanionInfo';
import { CompanionTrack, type TrackOwner } from './CompanionTrack';
import type { StarStep } from './tables';

/** Progress in steps, such as stars. Level 1 is the first entry of `steps`. */
export abstract class StepTrack<
  O extends TrackOwner & { readonly isLoaded: boolean },
  S extends StarStep,
> extends CompanionTrack<O> {
  protected abstract readonly steps: readonly S[];

  protected get curStarCfg(): S | undefined {
    return this.steps[this.level - 1];
  }
  protected get nextStarCfg(): S | undefined {
    return this.steps[this.level];
  }

  /** Number of stars that is shown. Several steps can have the same number. */
  get star(): number {
    return this.curStarCfg?.star ?? 0;
  }
  get nextStar(): number {
    return this.nextStarCfg?.star ?? 0;
  }
  get totalStar(): number {
    return Math.max(0, ...this.steps.map(({ star = 0 }) => star));
  }

  get consumeItem(): number {
    return this.curStarCfg?.consumeItem ?? 0;
  }
  /** Experience that the step needs to be completed. */
  get consumeNumber(): number {
    return this.curStarCfg?.consumeNumber ?? 0;
  }
  /** Number of items that are used up at a time. A step can need more items than this. */
  get singleUse(): number {
    return this.curStarCfg?.singleUse ?? 0;
  }
  get singleAttId(): number {
    return this.curStarCfg?.singleAttId ?? 0;
  }
  get curAttId(): number {
    return this.curStarCfg?.attId ?? 0;
  }
  get nextAttId(): number {
    return this.nextStarCfg?.attId ?? 0;
  }

  get isFullLevel(): boolean {
    return !this.nextStarCfg;
  }
  get isFullStar(): boolean {
    return this.star === this.totalStar;
  }

  get cost(): CompanionCost {
    return { id: this.consumeItem, num: this.singleUse };
  }
  /** Price of one use: the item, and the number of items that are used up at a time. */
  get price(): Price {
    return { itemId: this.consumeItem, num: this.singleUse };
  }
  /** Price for completing the current step. `num` is the missing experience, divided by `singleUse`. */
  get restPrice(): Price {
    return { itemId: this.consumeItem, num: (this.consumeNumber - this.exp) / this.singleUse };
  }

  protected override onSet(move: TrackMove): void {
    // A bond can only be activated with all its companions, and its stars depend on theirs.
    if (this.owner?.isLoaded) use('FetterCon')?.triggerRedTip();
    super.onSet(move);
  }

  protected override makeAtts(): Prop[] {
    return attsWithin(this.curAttId, this.singleAttId, this.exp, this.singleUse);
  }
  protected override makeNextAtts(): Prop[] {
    return PropUtils.getPropsByRandomAttId(this.nextAttId);
  }

  /** Finds the first step whose `field` has this value, and returns its field `shown`. */
  protected firstWith<K extends keyof S, V extends keyof S>(
    field: K,
    value: S[K],
    shown: V,
  ): S[V] | undefined {
    return this.steps.find(step => step[field] === value && step[shown])?.[shown];
  }
}
