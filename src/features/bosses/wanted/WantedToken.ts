import { DropGroupUtils } from '#data/DropGroupUtils';
import { Item, type ItemLike } from '#data/items';
import type { RewardTokenData } from '#data/tables';
import { DateUtils } from '#platform/core/DateUtils';
import type { Struct } from '#platform/core/remote/calls';
import type { RewardTokenShopData, WantedBoss } from './tables';

/**
 * Returns the number of whole seconds until `end`, which is in server seconds. Negative if `end` has passed.
 */
export const secondsUntil = (end: number): number => Math.trunc(end - DateUtils.serverNow / 1000);

export type WantedTokenSub = WantedBoss;

/** Kind of wanted order. If `info` is set, the record is a single order that the player owns. */
export class WantedToken {
  readonly id: number;
  readonly name: string;
  readonly itemId: number;
  readonly power: number;
  readonly personMin: number;
  readonly personMax: number;
  /** Unused in this project, but kept for extensions. */
  readonly resetType: number;
  readonly playNum: number;
  readonly showItems: number;
  readonly items = new Map<number, WantedTokenSub>();

  constructor(
    row: RewardTokenData,
    readonly info?: Struct<'TokenInfo'>,
  ) {
    this.id = row.id;
    this.name = row.name ?? '';
    this.itemId = row.itemId ?? 0;
    this.power = row.power ?? 0;
    this.personMin = row.personMin ?? 0;
    this.personMax = row.personMax ?? 0;
    this.resetType = row.resetType ?? 0;
    this.playNum = row.playNum ?? 0;
    this.showItems = row.showItems ?? 0;
    for (const boss of row.items ?? []) this.items.set(boss.bossId, boss);
  }

  /** Index of an order that the player owns. A list row notices by it that it shows another order of the same kind. */
  get idx(): number | undefined {
    return this.info?.idx;
  }

  getSubData(): WantedTokenSub | undefined {
    return this.info && this.items.get(this.info.bossId);
  }
  getSubDataByBossId(bossId: number): WantedTokenSub | undefined {
    return this.items.get(bossId);
  }
  getWantedItem(): ItemLike | undefined {
    return Item.getItemObject(0, this.itemId);
  }
  /** Returns the items that the player can get, without their amounts. */
  showItemRewards(): ItemLike[] {
    const items = DropGroupUtils.getAllDropItems(this.showItems);
    return DropGroupUtils.getShowItems(items.map(({ id }) => id));
  }
  getRemainTime(): number {
    return this.info ? Math.max(0, secondsUntil(this.info.expiry)) : 0;
  }
}

/** Wanted order that the shop offers. */
export class WantedShopData {
  readonly id: number;
  readonly name: string;
  readonly sortId: number;
  readonly buyType: number;
  readonly moneyType: number;
  readonly moneyNum: number;
  readonly buyNum: number;
  readonly presentItemId: number;
  /**
   * The player's purchases of this wanted order. `buyNum` is their number, `endTime` the time when the free
   * order is available again.
   */
  record: { itemId: number; buyNum: number; endTime: number } | undefined;

  constructor(row: RewardTokenShopData, record?: Struct<'TokenShopInfo'>) {
    this.id = row.id;
    this.name = row.name ?? '';
    this.sortId = row.sortId ?? 0;
    this.buyType = row.buyType ?? 0;
    this.moneyType = row.moneyType ?? 0;
    this.moneyNum = row.moneyNum ?? 0;
    this.buyNum = row.buyNum ?? 0;
    this.presentItemId = row.presentItemId ?? 0;
    this.record = record && { itemId: record.itemId, buyNum: record.buyNum, endTime: record.endTime };
  }

  get isFree(): boolean {
    return this.buyType === 1;
  }
  getSubData(): ItemLike | undefined {
    return this.record?.itemId ? Item.getItemObject(0, this.record.itemId) : undefined;
  }
  getRemainCount(): number {
    return this.record ? this.buyNum - this.record.buyNum : 0;
  }
  getRemainTime(): number {
    return this.record ? secondsUntil(this.record.endTime) : 0;
  }
}
