import { calls } from '#platform/core/remote/calls';

// Their answers reach the player himself.
export const slotMachineCalls = calls('Player', {
  hall: {
    startLottery: 'id: int48, multiple: int',
    getLotteryWheelHistory: 'id: int48',
  },
});
