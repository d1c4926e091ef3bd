import { Claim } from '#data/Claims';
import { StringUtils } from '#platform/core/StringUtils';
import { inTurn } from '#ui/inTurn';
import { UI } from '#ui/UI';
import { rowsIn } from '../activityTypes';
import { type Answers, always, type Checks, type OperationsOf, whenRoom } from '../requests';
import type { rankOperationCalls, timeLimitRankCalls } from './calls';
import type { RankActivityData } from './RankActivityData';
import type { RankRow } from './rankPlaces';

const listIn = (text: string): RankRow[] =>
  rowsIn(StringUtils.parseJson(text)).map(row => ({ ...row, rank: Number(row.rank) || 0 }));

/** Requests for rankings. Those for point rewards are methods of `DynamicActivityCon`, which stores these rewards. */
export const operationChecks = { getOperRankList: always } satisfies Checks<typeof rankOperationCalls>;

export const operationAnswers = {
  onGetOperRankList: {
    change(ranking: RankActivityData, _id, value, list) {
      ranking.myValue = value;
      ranking.showListArr = listIn(list);
    },
  },
} satisfies Answers<typeof rankOperationCalls>;

export const timeLimitChecks = {
  getShowRankList: always,
  claimRankReward: whenRoom,
} satisfies Checks<typeof timeLimitRankCalls>;

export const timeLimitAnswers = {
  onGetShowRankList: {
    change(ranking: RankActivityData, _openId, _index, isOver, value, activityId, list) {
      if (ranking.id !== activityId) return;
      ranking.myValue = value;
      // The setter of `showListArr` reads `flag`, so `flag` must be set first.
      ranking.flag = isOver;
      ranking.showListArr = listIn(list);
    },
  },
  onClaimRankReward: {
    change(ranking: RankActivityData, _openId, _index, activityId) {
      if (ranking.id === activityId) ranking.receiveFlag = Claim.TAKEN;
    },
  },
  onRankActivityResult: {
    onAnswer(_openId, _index, _activityId, _type, actName, showList) {
      // Several rankings can end at the same time. Their result windows open one after another.
      inTurn(() => UI.in.openUI('RankActivityResultTipView', { actName, showList }));
    },
  },
} satisfies Answers<typeof timeLimitRankCalls>;

export type OperatorCalls = OperationsOf<typeof rankOperationCalls>;
export type TimeLimitCalls = OperationsOf<typeof timeLimitRankCalls>;
