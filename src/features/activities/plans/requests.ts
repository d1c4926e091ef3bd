/*
 * Sets the rules around the plan's server calls: what is checked before a request, and what an
 * answer changes. Checks and `change` functions receive the plan first and then the arguments in
 * the order that `planOperationCalls` declares. Answers write into the plan object that the pages
 * already hold, and the named event tells those pages to draw it again.
 */
import { INGOT } from '#data/CurrencyConstD';
import { ItemUtils } from '#data/ItemUtils';
import { Item } from '#data/items';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { UI } from '#ui/UI';
import { type Answers, always, type Checks, type OperationsOf, refuse } from '../requests';
import type { planOperationCalls } from './calls';
import type { VornPlanData } from './VornPlanData';

/**
 * The event carries no data, so listeners have to read the plan again.
 */
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.activityPlanChanged]: undefined;
  }
}

export const operationChecks = {
  getPlanKillOperInfo: always,
  getPlanKillOperAwardInfo: always,
  // The level is checked first, so a full plan gets its own message even if `num` is 0. A `num` of
  // 0 is reported as a lack of the item.
  usePlanKillExpItem(plan: VornPlanData | undefined, _id, num) {
    if (!plan) return false;
    if (plan.level >= plan.maxLevel) return refuse('common_max_lv');
    const item = Item.getItemObject(0, plan.consumeItemId);
    return num ? true : refuse('common_item_un_enough', item?.itemColorName);
  },
  buyPlanKillOper: always,
  buyExpPlanKillOper(plan: VornPlanData | undefined, _id, exp) {
    if (!plan) return false;
    if (plan.level >= plan.maxLevel) return refuse('common_max_lv');
    // The price comes from the plan's `ingot`: 80 points at 2 ingots each cost 160.
    return {
      currencyArr: { moneyType: INGOT, num: plan.getIngotNum(exp) },
      actionMsg: Msg.getContent('time_limit_buy_plan_exp'),
    };
  },
  getPlanKillAllAward: always,
} satisfies Checks<typeof planOperationCalls>;

export const operationAnswers = {
  onGetPlanKillOperInfo: {
    // Replaces the whole progress. Tasks that are missing from `tasks` go back to zero.
    change(plan: VornPlanData, _id, level, exp, dayExp, isHigher, tasks) {
      plan.level = level;
      plan.exp = exp;
      plan.dayExp = dayExp;
      plan.hasBuyPromote = !!isHigher;
      plan.setTaskInfo(tasks);
    },
    event: Events.activityPlanChanged,
  },
  onGetPlanKillOperAwardInfo: {
    // Unlike tasks, levels that are missing from `rewards` keep their flags.
    change: (plan: VornPlanData, _id, rewards) => plan.setRewardInfo(rewards),
    event: Events.activityPlanChanged,
  },
  onUsePlanKillExpItem: {
    error: 1,
    // Only shows the gain, such as 150 points for 3 items of 50; the plan's level and experience
    // change with `onGetPlanKillOperInfo`.
    change(plan: VornPlanData, _id, _ret, num) {
      if (num) Prompt.msgId('time_limit_use_plan_exp', num * plan.addExpNum);
    },
  },
  onBuyPlanKillOper: {
    error: 0,
    id: 1,
    change(plan: VornPlanData, _ret, _id, isHigher) {
      plan.hasBuyPromote = !!isHigher;
    },
    event: Events.activityPlanChanged,
  },
  onBuyExpPlanKillOper: {
    error: 0,
    id: 1,
    event: Events.activityPlanChanged,
    raisesAlways: true,
    onAnswer: () => UI.in.closeUI('DynamicPlanBuyView'),
  },
  onGetPlanKillAllAward: {
    // Shows the items only. The claimed flags change with `onGetPlanKillOperAwardInfo`.
    onAnswer: (_id, items) => UI.in.openUI('GetRewardView', { items: ItemUtils.decodeDropItems(items) }),
  },
  onGetPlanKillAwardFail: { error: 0 },
} satisfies Answers<typeof planOperationCalls>;

export type OperatorCalls = OperationsOf<typeof planOperationCalls>;
