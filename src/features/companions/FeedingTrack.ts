import type { Prop } from '#data/PropUtils';
import { type Price, times } from '#player/growth/GrowthCom';
import { attsWithin } from '#player/growth/LevelTrack';
import { Player } from '#player/Player';
import type { CompanionCost } from './CompanionInfo';
import { CompanionTrack, type TrackOwner } from './CompanionTrack';
import type { FeedingLevel } from './tables';

/** Level that rises with experience. The player buys the experience with items and money. */
export abstract class FeedingTrack<O extends TrackOwner> extends CompanionTrack<O> {
  protected abstract rowAt(level: number): FeedingLevel | undefined;

  get curLevelCfg(): FeedingLevel | undefined {
    return this.rowAt(this.level);
  }
  get nextLevelCfg(): FeedingLevel | undefined {
    return this.rowAt(this.level + 1);
  }

  get needExp(): number {
    return this.curLevelCfg?.exp ?? 0;
  }
  /** Experience that one feeding gives. */
  get addExp(): number {
    return this.curLevelCfg?.addExp ?? 0;
  }
  get consumeType(): number {
    return this.curLevelCfg?.consumeItem ?? 0;
  }
  get consumeItem(): number {
    return this.consumeType;
  }
  get consumeNumber(): number {
    return this.curLevelCfg?.consumeNumber ?? 0;
  }
  get moneyType(): number {
    return this.curLevelCfg?.moneyType ?? 0;
  }
  get moneyNum(): number {
    return this.curLevelCfg?.moneyNum ?? 0;
  }
  /** The companion gets the attributes `curBaseAttId` for each `curBase` points of experience. */
  get curBase(): number {
    return this.curLevelCfg?.base ?? 0;
  }
  get curBaseAttId(): number {
    return this.curLevelCfg?.baseAttId ?? 0;
  }
  /** ID of the attributes that the level gives without experience. */
  get curAddAttId(): number {
    return this.curLevelCfg?.addAttId ?? 0;
  }
  get nextAddAttId(): number {
    return this.nextLevelCfg?.addAttId ?? 0;
  }
  get itemMarketId(): number {
    return this.curLevelCfg?.itemMarketId ?? 0;
  }
  /** Unused in this project, but kept for extensions. */
  get marketItemInfo() {
    return this.itemMarketId ? Player.in?.shop?.getMarketItemInfo(this.itemMarketId) : undefined;
  }

  get price(): Price {
    const { consumeType: itemId, consumeNumber: num, itemMarketId: marketId, moneyType, moneyNum } = this;
    return { itemId, num, marketId, moneyType, moneyNum };
  }
  /** Returns one part of the price for a feeding: the items for slot 1, the money for other slots. */
  costAt(slot: number): CompanionCost {
    return slot === 1
      ? { id: this.consumeType, num: this.consumeNumber }
      : { id: this.moneyType, num: this.moneyNum };
  }
  /** Price of all feedings that are still needed to reach the next level. */
  get restPrice(): Price {
    return times(this.price, Math.ceil((this.needExp - this.exp) / this.addExp));
  }

  override get isFullLevel(): boolean {
    return !this.nextLevelCfg;
  }

  protected override makeAtts(): Prop[] {
    const { curAddAttId, curBaseAttId, curBase, exp } = this;
    return attsWithin(curAddAttId, curBaseAttId, exp, this.givesByExp ? curBase : 0);
  }
  protected override makeNextAtts(): Prop[] {
    return attsWithin(this.nextAddAttId);
  }
}
