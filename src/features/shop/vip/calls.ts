import { calls } from '#platform/core/remote/calls';

export const vipCalls = calls('Player', {
  structs: {
    /** Goods for money with the number of the player's purchases. */
    RechargeGoods: { id: 'int', num: 'int?' },
  },
  hall: { getVipPrize: 'level: int' },
  client: {
    onGetRechargeList: 'goods: RechargeGoods[]',
    onGetVipPrize: 'level: int, ret: int, value: int',
    /** Levels whose gifts were claimed. */
    onGetVipPrizeInfo: 'levels: int[]',
  },
});
