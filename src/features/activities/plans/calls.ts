import { calls, type Struct } from '#platform/core/remote/calls';

/** Calls for the plans that operators configure. A plan has levels and daily tasks. */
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
    usePlanKillExpItem: 'id: int48, num: int',
    /** Buys the second reward of each level, with real money. */
    buyPlanKillOper: 'id: int48',
    buyExpPlanKillOper: 'id: int48, exp: int',
    /** Claims all available rewards. */
    getPlanKillAllAward: 'id: int48',
  },
  client: {
    /** `dayExp` is today's experience from tasks. `isHigher` is 1 if the player has bought the second rewards. */
    onGetPlanKillOperInfo:
      'id: int48, level: int, exp: int, dayExp: int, isHigher: int, tasks: PlanKillTask[]',
    onGetPlanKillOperAwardInfo: 'id: int48, rewards: PlanKillReward[]',
    /** `num` is the number of used items. */
    onUsePlanKillExpItem: 'id: int48, ret: int, num: int',
    onBuyPlanKillOper: 'ret: int, id: int48, isHigher: int',
    onBuyExpPlanKillOper: 'ret: int, id: int48, exp: int',
    onGetPlanKillAllAward: 'id: int48, items: ItemInfo[]',
    /** Refuses `getPlanKillAllAward`. */
    onGetPlanKillAwardFail: 'ret: int',
  },
});

export type PlanTaskState = Struct<'PlanKillTask'>;
export type PlanRewardState = Struct<'PlanKillReward'>;
