import { calls } from '#platform/core/remote/calls';

// The component Player handles the answers.
export const slotMachineCalls = calls('Player', {
  hall: {
    startLottery: 'id: int48, multiple: int',
    getLotteryWheelHistory: 'id: int48',
  },
});
