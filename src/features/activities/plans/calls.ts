import { calls, type Struct } from '#platform/core/remote/calls';

/** Calls for the plans that operators configure. A plan has levels and daily tasks. */
export const planOperationCalls = calls('Player', {
  structs: {
    PlanKillTask: { index: 'int', times: 'int', num: 'int', exp: 'int' },
    PlanKillReward: { level: 'int', reward: 'int', advance: 'int' },
  },
  hall: {
    getPlanKillOperInfo: 'id: int48',
    getPlanKillOperAwardInfo: 'id: int48',
    usePlanKillExpItem: 'id: int48, num: int',
    buyPlanKillOper: 'id: int48',
    buyExpPlanKillOper: 'id: int48, exp: int',
    getPlanKillAllAward: 'id: int48',
  },
  client: {
    onGetPlanKillOperInfo:
      'id: int48, level: int, exp: int, dayExp: int, isHigher: int, tasks: PlanKillTask[]',
    onGetPlanKillOperAwardInfo: 'id: int48, rewards: PlanKillReward[]',
    onUsePlanKillExpItem: 'id: int48, ret: int, num: int',
    onBuyPlanKillOper: 'ret: int, id: int48, isHigher: int',
    onBuyExpPlanKillOper: 'ret: int, id: int48, exp: int',
    onGetPlanKillAllAward: 'id: int48, items: ItemInfo[]',
    onGetPlanKillAwardFail: 'ret: int',
  },
});

export type PlanTaskState = Struct<'PlanKillTask'>;
export type PlanRewardState = Struct<'PlanKillReward'>;
