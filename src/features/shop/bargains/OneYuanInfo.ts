import { Data } from '#data/Data';
import { DropGroupUtils } from '#data/DropGroupUtils';
import { Item, type ItemLike } from '#data/items';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { App } from '#platform/core/App';
import { pageSetting } from '#platform/core/bridge';
import { classes } from '#platform/core/classes';
import { PlatformUtils } from '#player/payment/PlatformUtils';
import { VipManager } from '#player/vip/VipManager';
import type { OneYuanOffer } from './tables';

/** Value of `status` if the player has bought the offer. */
export const BOUGHT = 1;

/** A cheap offer. It comes from the game's tables or from an operator's activity. */
export class OneYuanInfo {
  readonly couponItemId: number;
  readonly couponChargeId: readonly number[];
  readonly itemIds: readonly number[];
  readonly itemNums: readonly number[];
  readonly bg: string;
  readonly sloganImg: string;
  readonly priceTxt: string;
  readonly discountTxt: string;
  readonly desc: string;
  readonly priceText: string;
  readonly bgResource: string;
  /** End of the offer on the server's clock, in milliseconds. */
  closeTime = 0;
  status = 0;

  constructor(readonly row: OneYuanOffer & { readonly id?: number; readonly index?: number }) {
    this.couponItemId = row.couponItemId ?? 0;
    this.couponChargeId = row.couponChargeId ?? [];
    this.itemIds = row.itemIds ?? [];
    this.itemNums = row.itemNums ?? [];
    this.bg = row.bg ?? '';
    this.sloganImg = row.sloganImg ?? '';
    this.priceTxt = row.priceTxt ?? '';
    this.discountTxt = row.discountTxt ?? '';
    this.desc = row.desc ?? '';
    this.priceText = row.priceText ?? '';
    this.bgResource = row.bgResource ?? '';
  }

  get id(): number {
    return this.row.id || this.row.index || 0;
  }
  get name(): string {
    return this.row.name ?? '';
  }
  get dropId(): number {
    return this.row.dropId ?? 0;
  }
  get isTotal(): boolean {
    return !!this.row.isTotal;
  }
  get rechargeId(): readonly number[] {
    return this.row.rechargeId ?? [];
  }

  get moneyNum(): number {
    return this.#priceOf(this.rechargeId);
  }
  get couponMoneyNum(): number {
    return this.#priceOf(this.couponChargeId);
  }

  /**
   * Returns the price of the goods with these IDs. Prefers goods for the player's platform to goods for all platforms.
   * Returns `moneyNum` if there are no such goods.
   */
  #priceOf(ids: readonly number[]): number {
    const goods = ids.flatMap(id => Data.getItem('ChargeData', id) ?? []);
    const own = pageSetting('$serverData')?.platform;
    const row =
      goods.findLast(({ platform, value }) => platform && platform === own && value) ??
      goods.findLast(({ platform }) => !platform);
    return row ? PlatformUtils.transformToRMB(row.value ?? 0) : (this.row.moneyNum ?? 0);
  }

  /** ID of the row in `ChargeData` that the player buys to get the offer. 0 if the server doesn't sell it. */
  get realRechargeId(): number {
    return soldOf(this.rechargeId);
  }
  /** Unused in this project, but kept for extensions. */
  get realCouponChargeId(): number {
    return soldOf(this.couponChargeId);
  }

  get label(): string {
    return Msg.getPHE(this.isTotal ? 'one_yuan_total_button' : 'one_yuan_normal_label', this.moneyNum);
  }

  get_items(): ItemLike[] {
    if (this.dropId) return DropGroupUtils.getAllDropOverlay(this.dropId, []);
    return this.itemIds.flatMap((id, place) => Item.getItemObject(0, id, this.itemNums[place]) ?? []);
  }

  set_closeTime(time: number): void {
    if (time === this.closeTime) return;
    this.closeTime = time;
    App.dispatch(Events.oneYuanTimeChanged, { id: this.id });
  }
  set_status(status: number): void {
    if (status === this.status) return;
    const isBuyTotal = status === BOUGHT && !this.status && this.isTotal;
    this.status = status;
    App.dispatch(Events.oneYuanBought, { id: this.id, isBuyTotal });
  }
}

const soldOf = (ids: readonly number[]): number =>
  ids.find(id => VipManager.instance?.rechargeListMap.has(id)) ?? 0;

classes.register('com.OneYuanInfo', OneYuanInfo);
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.oneYuanTimeChanged]: { id: number };
    [Events.oneYuanBought]: { id: number; isBuyTotal: boolean };
  }
}
