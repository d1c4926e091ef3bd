import { calls } from '#platform/core/remote/calls';

export const vipCalls = calls('Player', {
  structs: {
    /** Goods that cost real money. `num` is the number of times that the player has bought them. */
    RechargeGoods: { id: 'int', num: 'int?' },
  },
  hall: {
    /** Buys the gift of a VIP level, for `moneyNum` ingots of VipData. */
    getVipPrize: 'level: int',
  },
  client: {
    /** All goods of ChargeData that the player can buy. The client shows no price for others. */
    onGetRechargeList: 'goods: RechargeGoods[]',
    onGetVipPrize: 'level: int, ret: int, unused: int',
    /** `levels` are the VIP levels whose gift the player has claimed. */
    onGetVipPrizeInfo: 'levels: int[]',
  },
});
