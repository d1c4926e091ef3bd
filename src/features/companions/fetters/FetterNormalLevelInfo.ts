import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { FetterInfo } from './FetterInfo';
import { FetterTrack } from './FetterTrack';
import type { ChainUpgradeStep } from './tables';

/** Normal level of a bond. It costs items and money, and the bond's stars limit it. */
export class FetterNormalLevelInfo extends FetterTrack<ChainUpgradeStep> {
  protected override readonly code = Events.chainRaised;
  /** The key is a number of stars. The value is the highest level that a bond with fewer stars can reach. */
  readonly #caps = new Map<number, number>();

  constructor(chain: FetterInfo) {
    super(chain);
    for (const [place, { star = 0 }] of this.steps.entries()) {
      if (!this.#caps.has(star)) this.#caps.set(star, place + 1);
    }
    const last = this.steps.at(-1);
    if (last) this.#caps.set((last.star ?? 0) + 1, this.steps.length);
  }

  protected override get steps(): readonly ChainUpgradeStep[] {
    return Data.getItem('ChainUpgradeData', this.chain.upgradeId)?.datas ?? [];
  }
  protected override get multiple(): number {
    return this.chain.value;
  }

  get_consumeItem(): { itemId: number; num: number; marketId?: number }[] {
    return (this.step?.cost?.item ?? []).map(({ id, num, marketId }) => ({ itemId: id, num, marketId }));
  }
  get_consumeMoney(): { moneyType: number; num: number }[] {
    return this.step?.cost?.money ?? [];
  }
  /** Player level that is required for the next level. */
  get_roleLv(): number {
    return this.step?.rolelv ?? 0;
  }
  get_star(): number {
    return this.step?.star ?? 0;
  }

  get lastLevel(): number {
    return this.steps.length;
  }
  /**
   * Returns the highest level that a bond with this number of stars can reach. Returns undefined if the stars don't
   * limit the level.
   */
  getLevelLimitByStar(star: number): number | undefined {
    return this.#caps.get(star + 1);
  }
}

classes.register('com.FetterNormalLevelInfo', FetterNormalLevelInfo);
