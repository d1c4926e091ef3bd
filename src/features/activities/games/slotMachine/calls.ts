import { calls } from '#platform/core/remote/calls';

export const slotMachineCalls = calls('Player', {
  hall: {
    /**
     * `multiple` is one of the factors `odds` in the configuration. It multiplies price and prize. The answer is
     * `onStartLottery`.
     */
    startLottery: 'id: int48, multiple: int',
    getLotteryWheelHistory: 'id: int48',
  },
});
