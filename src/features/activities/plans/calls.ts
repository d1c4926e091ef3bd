import { calls, type Struct } from '#platform/core/remote/calls';

/**
 * Calls for the plans that operators configure. A plan has levels and daily tasks. In `cfg`, `expMax` is the maximum of
 * the daily experience from tasks. `addExpNum` is the experience for one item `consumeItemId`, and `ingot` the price of
 * one point of experience. `task` contains rows of PlanKillTaskData, with their `exp`, up to `max` times a day. `datas`
 * contains the levels `lv`: `exp` to the next level, and the drop groups `lvReward` for all players and
 * `advancedReward` for buyers. `rechargeId` is the row of ChargeData that buyers pay for.
 */
export const planOperationCalls = calls('Player', {
  structs: {
    /**
     * Task of the plan. `times` is the number of today's completions, `num` the progress towards the next one, `exp`
     * the experience from this task today.
     */
    PlanKillTask: { index: 'int', times: 'int', num: 'int', exp: 'int' },
    /**
     * `reward` is 1 if the normal reward of the level was claimed, `advance` is 1 if the reward for buyers was claimed.
     */
    PlanKillReward: { level: 'int', reward: 'int', advance: 'int' },
  },
  hall: {
    getPlanKillOperInfo: 'id: int48',
    getPlanKillOperAwardInfo: 'id: int48',
    /** Uses `num` items `consumeItemId`. */
    usePlanKillExpItem: 'id: int48, num: int',
    /**
     * Buys the second reward of each level, with real money. The server sends an order with `onBuyGoods`, and
     * `onBuyPlanKillOper` after the payment.
     */
    buyPlanKillOper: 'id: int48',
    /** Buys `exp` points of experience. */
    buyExpPlanKillOper: 'id: int48, exp: int',
    /** Claims all available rewards. */
    getPlanKillAllAward: 'id: int48',
  },
  answers: { buyPlanKillOper: 'onBuyGoods' },
  client: {
    /**
     * `level` starts at 1. `dayExp` is today's experience from tasks. `isHigher` is 1 if the player has bought the
     * second rewards. Also sent when the player has gained experience, before the answer to the request.
     */
    onGetPlanKillOperInfo:
      'id: int48, level: int, exp: int, dayExp: int, isHigher: int, tasks: PlanKillTask[]',
    onGetPlanKillOperAwardInfo: 'id: int48, rewards: PlanKillReward[]',
    /** `num` is the number of used items. */
    onUsePlanKillExpItem: 'id: int48, ret: int, num: int',
    /** `isHigher` is 1 after the payment. */
    onBuyPlanKillOper: 'ret: int, id: int48, isHigher: int',
    /** The new experience was sent with `onGetPlanKillOperInfo`. */
    onBuyExpPlanKillOper: 'ret: int, id: int48, exp: int',
    onGetPlanKillAllAward: 'id: int48, items: ItemInfo[]',
    /** Refuses `getPlanKillAllAward`. */
    onGetPlanKillAwardFail: 'ret: int',
  },
});

export type PlanTaskState = Struct<'PlanKillTask'>;
export type PlanRewardState = Struct<'PlanKillReward'>;
