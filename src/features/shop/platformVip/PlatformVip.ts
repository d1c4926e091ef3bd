import { Claim } from '#data/Claims';
import { INGOT } from '#data/CurrencyConstD';
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { isRefused, refuses } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { callPage } from '#platform/core/bridge';
import { classes } from '#platform/core/classes';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { NewFunction } from '#player/functions/NewFunction';
import { PlayerCom, type RedCheck } from '#player/PlayerCom';
import { pay } from '#ui/common/pay';
import { Sale } from '../Sale';
import type { platformVipCalls } from './calls';
import { PlatformVipData, type PlatformVipSubData } from './records';

export const RED = { daily: 12_500, packs: 12_601 };

type States = readonly Struct<'PlatformVipStateStruct'>[];

/** Gifts for VIP levels on the platform. Only some platforms have such levels. */
export class PlatformVip extends PlayerCom implements Handles<typeof platformVipCalls> {
  static in: PlatformVip | undefined;
  /** ID of the platform whose gifts are shown. */
  static readonly PLATFORM_WANBA_ID = 1000;

  /** Whether the packs have a red point. Set to false when the player opens the window that sells the packs. */
  vipBuyRedPointTab = true;
  readonly #platforms = new Map(
    Data.getData('PlatformVipData').map(row => [row.id, new PlatformVipData(row)]),
  );
  protected override readonly redChecks: readonly RedCheck[] = [
    [RED.daily, () => !this.owner.platformVipDailyStatus && this.owner.platformVipLevel > 0],
    [RED.packs, () => NewFunction.isOpen(Feature.PLATFORM_VIP) && this.vipBuyRedPointTab],
  ];

  override onCreate(): void {
    super.onCreate();
    this.reqTencentGetVip();
  }

  getPlatformDataById(id: number): PlatformVipData | undefined {
    return this.#platforms.get(id);
  }

  /** Requests the player's VIP data from the platform and passes it to the server. */
  reqTencentGetVip(): void {
    callPage('tencentGetVip', (info?: string) => {
      if (info) this.owner.hall.setPlatformVipInfo(info);
    });
  }

  /** Unused in this project, but kept for extensions. */
  getPlatformVipPrivilege(platformId: number): void {
    this.owner.hall.getPlatformVipPrivilege(platformId);
  }
  receivePlatformVipDailyGift(platformId: number): void {
    this.owner.hall.receivePlatformVipDailyGift(platformId);
  }
  /** Unused in this project, but kept for extensions. */
  receivePlatformVipLevelGift(platformId: number, level: number): void {
    this.owner.hall.receivePlatformVipLevelGift(platformId, level);
  }

  /** Buys a pack. Checks the VIP level again after the player has agreed to pay, because the level can have changed. */
  platformVipBuy(platformId: number, pack: PlatformVipSubData | undefined): void {
    if (!pack) return;
    const { vipLevel, price } = pack;
    const isLocked = () => refuses([this.owner.platformVipLevel < vipLevel, 'vip_gift_lock_vipLv']);
    if (isLocked()) return;
    pay(
      this,
      { currencyArr: { moneyType: INGOT, num: price } },
      { key: 'platformVipBuy', actionMsg: Msg.getPHE('common_buy_something', '') },
      () => {
        if (!isLocked()) this.owner.hall.platformVipBuy(platformId, vipLevel);
      },
    );
  }

  onGetPlatformVipPrivilege(platformId: number, levels: States, buys: States): void {
    const platform = this.#platforms.get(platformId);
    for (const state of levels) platform?.setLevelStruct(state);
    for (const state of buys) platform?.setBuyStruct(state);
    this.triggerRedPoint();
    App.dispatch(Events.platformVipKnown);
  }
  onReceivePlatformVipDailyGift(_platformId: number, ret: number): void {
    if (!isRefused(ret)) App.dispatch(Events.platformDailyTaken);
  }
  onReceivePlatformVipLevelGift(platformId: number, ret: number, level: number): void {
    if (isRefused(ret)) return;
    this.#platforms.get(platformId)?.setLevelStruct({ level, status: Claim.TAKEN });
    App.dispatch(Events.platformLevelTaken);
  }
  onPlatformVipBuy(platformId: number, ret: number, level: number): void {
    if (isRefused(ret)) return;
    this.#platforms.get(platformId)?.setBuyStruct({ level, status: Sale.BOUGHT });
    App.dispatch(Events.platformBought);
  }

  setVipBuyRedPoint(isLit: boolean): void {
    this.vipBuyRedPointTab = isLit;
    this.triggerRedPoint();
  }
  override triggerRedTip(): void {
    if (NewFunction.isOpen(Feature.PLATFORM_VIP)) super.triggerRedTip();
  }
}

classes.register('com.PlatformVip', PlatformVip);
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.platformVipKnown]: undefined;
    [Events.platformLevelTaken]: undefined;
    [Events.platformDailyTaken]: undefined;
    [Events.platformBought]: undefined;
  }
}
