import { calls } from '#platform/core/remote/calls';

/** Calls about the VIP levels of platforms. In these answers, the platform's ID comes before the result code. */
export const platformVipCalls = calls('Player', {
  structs: {
    /** `status` of gifts: 0 locked, 1 ready, 2 claimed. Of packs: 0 not for sale, 1 for sale, 2 bought. */
    PlatformVipStateStruct: { level: 'int', status: 'int' },
  },
  hall: {
    /** VIP data in the form in which the platform sends it. */
    setPlatformVipInfo: 'info: lstring',
    getPlatformVipPrivilege: 'platformId: int',
    receivePlatformVipDailyGift: 'platformId: int',
    receivePlatformVipLevelGift: 'platformId: int, level: int',
    platformVipBuy: 'platformId: int, level: int',
  },
  client: {
    onGetPlatformVipPrivilege:
      'platformId: int, levels: PlatformVipStateStruct[], buys: PlatformVipStateStruct[]',
    onReceivePlatformVipDailyGift: 'platformId: int, ret: int, items: ItemInfo[]',
    onReceivePlatformVipLevelGift: 'platformId: int, ret: int, level: int, items: ItemInfo[]',
    onPlatformVipBuy: 'platformId: int, ret: int, level: int, items: ItemInfo[]',
  },
});
