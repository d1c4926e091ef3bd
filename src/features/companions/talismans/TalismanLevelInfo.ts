import { type Prop, PropUtils } from '#data/PropUtils';
import { classes } from '#platform/core/classes';
import { Player } from '#player/Player';
import type { MagicWeaponLvData, MagicWeaponSoulData } from './tables';

const offerOf = (marketId: number | undefined) =>
  marketId ? Player.in?.shop?.getMarketItemInfo(marketId) : undefined;

/** A level of a slot, with the cost of the next level. */
export class TalismanLevelInfo {
  constructor(private readonly cfg: Readonly<MagicWeaponLvData>) {}

  get attRate(): number {
    return this.cfg.attRate ?? 0;
  }
  get costID(): number {
    return this.cfg.consumeItem ?? 0;
  }
  get costNumber(): number {
    return this.cfg.consumeNumber ?? 0;
  }
  get marketItem() {
    return offerOf(this.cfg.itemMarketId);
  }
  get buffLevel(): number {
    return this.cfg.buffLv ?? 0;
  }
  /** Unused in this project, but kept for extensions. */
  get name(): string {
    return this.cfg.name ?? '';
  }
}

/** A soul level of a slot, with the cost of one upgrade step. */
export class TalismanSoulInfo {
  constructor(private readonly cfg: Readonly<MagicWeaponSoulData>) {}

  /** Level that the slot needs for the next soul level. */
  get preLevel(): number {
    return this.cfg.baseLv ?? 0;
  }
  get soulAtt(): Prop[] {
    return PropUtils.getPropsByRandomAttId(this.cfg.attId);
  }
  /** Returns the additional attributes for the experience that the slot has gained within this soul level. */
  getBaseAtt(exp = 0): Prop[] {
    const { baseAttId, base } = this.cfg;
    return PropUtils.getPropsByRandomAttId(baseAttId, base ? exp / base : 0);
  }
  get costId(): number {
    return this.cfg.consumeItem ?? 0;
  }
  get costNum(): number {
    return this.cfg.consumeNumber ?? 0;
  }
  get marketInfo() {
    return offerOf(this.cfg.itemMarketId);
  }
  get maxExp(): number | undefined {
    return this.cfg.exp;
  }
}

classes.register('com.TalismanLevelInfo', TalismanLevelInfo);
classes.register('com.TalismanSoulInfo', TalismanSoulInfo);
