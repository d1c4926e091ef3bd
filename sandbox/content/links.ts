/*
 * Declares two groups of texts as exports. `index.ts` collects the exports of this folder by
 * pattern, so a group that isn't exported would be missing there without an error.
 */
import { messages } from './table';

/** Messages for players who can't open a link yet. */
export const refusals = messages('链接', {
  activity_hall_not_in_cycle: '活动尚未开始',
  activity_not_open: '活动暂未开放',
  imperial_exam_no_question: '本场题目已全部答完',
  marry_dungeon_no_marry: '尚未结下姻缘',
  marry_no_operation: '先与人结缘，再营造爱巢',
  party_self_in_party: '你已身在帮会之中',
  party_self_not_in_party: '请先加入一个帮会',
  wanted_promote_ability: '战力不足，请先提升实力',
});

export const states = messages('提示', {
  common_auto_battle_off: '已关闭自动挑战',
  common_auto_battle_on: '已开启自动挑战',
  common_hour: '{$0}小时',
  double_eleven_log: '{$0}获得了{$1}',
});
