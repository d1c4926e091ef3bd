import { calls } from '#platform/core/remote/calls';

/**
 * Calls for a slot machine. In `cfg`, the price is `minMoney` of the currency `money`, or `minItem` of `item`. `items`
 * contains the prizes: `itemNum1` pieces for the first factor in `odds`, and so on. `weight` is the probability of a
 * prize, relative to the others. Prizes with `isReward` aren't in the log.
 */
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
