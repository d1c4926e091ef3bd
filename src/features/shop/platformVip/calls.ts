import { calls } from '#platform/core/remote/calls';

/** Unlike others, these answers tell the platform first and the result second. */
export const platformVipCalls = calls('Player', {
  structs: {
    /** `status` of a gift is 0 locked, 1 to be taken, 2 taken; of a pack 0 not for sale, 1 for sale, 2 bought. */
    PlatformVipStateStruct: { level: 'int', status: 'int' },
  },
  hall: {
    /** What the platform has told of its member, as it came. */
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
