import { calls } from '#platform/core/remote/calls';

export const vipCalls = calls('Player', {
  structs: {
    /** Goods that are sold for real money, and how often the player has bought them. */
    RechargeGoods: { id: 'int', num: 'int?' },
  },
  hall: { getVipPrize: 'level: int' },
  client: {
    onGetRechargeList: 'goods: RechargeGoods[]',
    onGetVipPrize: 'level: int, ret: int, value: int',
    /** The levels whose gifts were claimed. */
    onGetVipPrizeInfo: 'levels: int[]',
  },
});
