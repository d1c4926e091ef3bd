import { Data } from '#data/Data';
import type { Prop } from '#data/PropUtils';
import { classes, reach } from '#platform/core/classes';
import type { Price } from '#player/growth/GrowthCom';
import { attsWithin } from '#player/growth/LevelTrack';
import { CompanionTrack } from '../CompanionTrack';
import type { PetInfo } from './PetInfo';

/** How far a pet has been fed. */
export class PetLevelInfo extends CompanionTrack<PetInfo> {
  protected override readonly code = 'c191';
  protected override readonly givesByExp = false;

  get curLevelCfg() {
    return Data.getItem('PetLvData', this.level);
  }
  get nextLevelCfg() {
    return Data.getItem('PetLvData', this.level + 1);
  }

  get needExp(): number {
    return this.curLevelCfg?.exp ?? 0;
  }
  get addExp(): number {
    return this.curLevelCfg?.addExp ?? 0;
  }
  get consumeType(): number {
    return this.curLevelCfg?.consumeItem ?? 0;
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
  get itemMarketId(): number {
    return this.curLevelCfg?.itemMarketId ?? 0;
  }
  get marketItemInfo() {
    return this.itemMarketId ? reach('Player')?.shop?.getMarketItemInfo(this.itemMarketId) : undefined;
  }

  /** Of one feeding. */
  get price(): Price {
    const { consumeType: itemId, consumeNumber: num, itemMarketId: marketId, moneyType, moneyNum } = this;
    return { itemId, num, marketId, moneyType, moneyNum };
  }

  override get isFullLevel(): boolean {
    return !this.nextLevelCfg;
  }

  protected override makeAtts(): Prop[] {
    return attsWithin(this.curLevelCfg?.addAttId ?? 0);
  }
  protected override makeNextAtts(): Prop[] {
    return attsWithin(this.nextLevelCfg?.addAttId ?? 0);
  }
}

classes.register('com.PetLevelInfo', PetLevelInfo);
declare module '#platform/core/classes' {
  interface Classes {
    PetLevelInfo: typeof PetLevelInfo;
  }
}
