/*
 * Feeds sample data to the exam controller, then opens each window without a parameter.
 */
import { use } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import type { Openings } from '../index';

/** Shows the middle of an exam and a ranking with several players. */
function begin(): void {
  const exam = use('ImperialExamCon')!;
  const { name = '' } = use('Player') ?? {};
  const others = ['慕容长风', '上官清漪', '独孤问剑', '顾听潮', '沈如烟', '楚惊鸿', '燕归尘'];
  // The points fall by 9 from 120 to 66 over seven players, so the player's own 42 points fit rank
  // 8 below.
  const list = others.map((other, index) => ({
    ...{
      rid: index + 1,
      rank: index + 1,
      name: other,
      ability: 90_000 - 9000 * index,
      point: 120 - 9 * index,
    },
  }));
  exam.onLoadExamInfo([1, 2, 3, 4], 1, 2, others[2], 188, 1);
  exam.onExamAnswerStart(2, Math.floor(DateUtils.serverNow / 1000));
  // The player's rank and points appear twice, in the list and as separate arguments, and must
  // agree.
  exam.onGetExamRank([...list, { rid: 99, rank: 8, name, ability: 8000, point: 42 }], 8, 42);
}

export const openings: Openings = {
  ImperialExamMainView: begin,
  ImperialExamRankView: begin,
  ImperialExamResultView: begin,
};
