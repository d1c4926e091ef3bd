/*
 * Finds the upgrade of the equipment that a slot currently wears: the worn item's ID leads to its
 * table row, which names the next item and holds the cost. Nothing is cached, so every read
 * follows a change of `worn` at once.
 */
import { Data } from '#data/Data';
import type { Loaded } from '#data/rows';
import { Player } from '../Player';
import type { Price } from './GrowthCom';

type Row = Loaded<'ItemUpgradeData'>;

const rowOf = (itemId = 0): Row | undefined => Data.getOppItem('ItemUpgradeData', itemId) ?? undefined;

/** Next item into which a slot's equipment can be upgraded, and the price. */
export class UpgradeChain {
  constructor(private readonly slot: { readonly worn: { readonly id: number } | undefined }) {}

  get curLevelCfg(): Row | undefined {
    return rowOf(this.slot.worn?.id);
  }
  get nextLevelItemId(): number {
    return this.curLevelCfg?.nextItemId ?? 0;
  }
  get nextLevelCfg(): Row | undefined {
    return rowOf(this.nextLevelItemId);
  }
  /**
   * The next item needs a row of its own: a `nextItemId` without one also counts as full level.
   */
  get isFullLevel(): boolean {
    return !this.nextLevelCfg;
  }

  get curCostItem(): number {
    return this.curLevelCfg?.cost?.item?.id ?? 0;
  }
  get curCostItemNum(): number {
    return this.curLevelCfg?.cost?.item?.number ?? 0;
  }
  get curItemMarketId(): number {
    return this.curLevelCfg?.cost?.item?.marketId ?? 0;
  }
  /** Unused in this project, but kept for extensions. */
  get curMarketItemInfo() {
    return Player.in?.shop?.getMarketItemInfo(this.curItemMarketId);
  }
  get curCostCurrency(): number {
    return this.curLevelCfg?.cost?.money?.id ?? 0;
  }
  get curCostCurrencyNum(): number {
    return this.curLevelCfg?.cost?.money?.number ?? 0;
  }

  /**
   * A snapshot for the item worn now. Missing costs become 0, not undefined, so they pass the
   * check for finite amounts in `GrowthCom.pay`, which therefore doesn't replace a check of
   * `isFullLevel`.
   */
  get price(): Price {
    return {
      itemId: this.curCostItem,
      num: this.curCostItemNum,
      marketId: this.curItemMarketId,
      moneyType: this.curCostCurrency,
      moneyNum: this.curCostCurrencyNum,
    };
  }
}
