import { calls } from '#platform/core/remote/calls';

/**
 * Calls for the VIP levels of platforms. `platformId` is a row of PlatformVipData. In the answers, the platform's ID
 * comes before the result code.
 */
export const platformVipCalls = calls('Player', {
  structs: {
    /**
     * For gifts, `status` is 0 if locked, 1 if the player can claim the gift, 2 if claimed. For packs, it is 0 if not
     * for sale, 1 if for sale, 2 if bought.
     */
    PlatformVipStateStruct: { level: 'int', status: 'int' },
  },
  hall: {
    /** `info` is the VIP data as the platform has sent it. The server sets `platformVipLevel`. */
    setPlatformVipInfo: 'info: lstring',
    /** The client never sends this call. */
    getPlatformVipPrivilege: 'platformId: int',
    /** Claims today's gift. The server also sets `platformVipDailyStatus`. */
    receivePlatformVipDailyGift: 'platformId: int',
    /** The client never sends this call. */
    receivePlatformVipLevelGift: 'platformId: int, level: int',
    /** Buys the pack of a level for `price` ingots. */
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
