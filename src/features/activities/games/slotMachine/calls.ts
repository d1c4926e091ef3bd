import { calls } from '#platform/core/remote/calls';

export const slotMachineCalls = calls('Player', {
  hall: {
    startLottery: 'id: int48, multiple: int',
    getLotteryWheelHistory: 'id: int48',
  },
});
