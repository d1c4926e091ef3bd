import { materialCycles } from '../dungeons/material';
import { pieceOf } from '../equipment/worn';
import { functions, messages, redPoints, schedules, table, titles } from '../table';

const DAY = 86_400;
const PANEL = 3;

/** IDs of the schedules that several activities use. */
export const cycles = { always: 1, beforeEvening: 62_022 } as const;

const HALL = 20_005;
/** Codes of the red points on the tabs for daily and for timed activities. */
export const hallPages = { daily: 20_006, timed: 20_007 } as const;

export const times = schedules([
  { id: cycles.always, desc: '全天', hour: '0', minute: '0', duration: DAY },
  { id: cycles.beforeEvening, desc: '材料双倍预告', hour: '19', minute: '0', duration: 1799 },
  { id: materialCycles.evening, desc: '材料双倍', hour: '19', minute: '30', duration: 5400 },
  { id: materialCycles.restOfDay, desc: '材料单倍', hour: '21', minute: '0', duration: DAY - 5400 },
]);

export const opening = functions([
  {
    id: 70_018,
    name: '活动大厅',
    picture: 'party-flags',
    level: 7,
    description: '何时何地有何盛会，一望便知。',
    isShowType: [],
  },
]);

/** Activities that take place every day or week. Other features add their own rows to this table. */
export const activities = table('ActivityMgrData', [
  {
    id: 1,
    type: 1,
    pageType: 1,
    funcId: 62_020,
    order: 10,
    res: 'material~材料副本',
    cycleList: [cycles.always],
    cycleDesc: '全天',
    doubleType: [materialCycles.evening],
    doubleDesc: '　19:30－21:00 收获双倍',
    preCycleIdArr: [cycles.beforeEvening],
    preType: 2,
    preLink: PANEL,
    preLinkParam: 'DungeonView:0',
    // Seconds for which players still see the reminder of the activity after its announcement has ended.
    remindDuration: 120,
    onGoing: 2,
    textLink: PANEL,
    textLinkParam: 'DungeonView:0',
    btnLink: PANEL,
    btnLinkParam: 'ForgeView',
    rules: '每座副本每日可免费挑战两次。<br/>每晚七点半至九点，收获双倍。',
    showItems: [101, 102, 201, 105],
  },
  {
    id: 2,
    type: 1,
    pageType: 1,
    funcId: 62_040,
    order: 20,
    res: 'tower~试炼塔',
    cycleList: [cycles.always],
    cycleDesc: '全天',
    textLink: PANEL,
    textLinkParam: 'DungeonView:2',
    showItems: [102, 103],
  },
  {
    id: 3,
    type: 1,
    pageType: 1,
    funcId: 62_050,
    order: 30,
    res: 'abyss~无底深渊',
    cycleList: [cycles.always],
    cycleDesc: '全天',
    textLink: PANEL,
    textLinkParam: 'DungeonView:4',
    showItems: [105, 103, 403],
  },
  // The tip of equipment with a low quality has a link to the list of activities. This entry tells players where they
  // get better equipment.
  {
    id: 21,
    type: 1,
    pageType: 1,
    funcId: 10_099,
    order: 5,
    res: 'swords~主线关卡',
    cycleList: [cycles.always],
    cycleDesc: '全天',
    textLink: PANEL,
    textLinkParam: 'StageHelpView',
    rules: '每关首次通关，必得一件装备。<br/>走得越远，所得越好。',
    showItems: [pieceOf(2, 0), pieceOf(3, 1), pieceOf(4, 2), pieceOf(5, 7)],
  },
]);

export const points = redPoints([
  { code: HALL, under: 2 },
  { code: hallPages.daily, under: HALL },
  { code: hallPages.timed, under: HALL },
]);

export const windowTitles = titles({ 'ActivityHallView:0': '日常活动', 'ActivityHallView:1': '限时活动' });

export const texts = messages('活动大厅', {
  118035: '体力 {$0}',
  activity_hall_body_guard_times: '护送{$0}',
  activity_hall_remain_times: '剩余次数 {color:$1}{$0}{/color}',
  boss_personal_remain_times: '剩余次数 {color:$0}{$1}{/color}',
  common_activity_cycle_time: '时间：{$0}',
  common_buy_times: '可购买次数 {$0}',
  common_challenge_times: '挑战次数 {$0}',
  common_next_refresh_time: '{$0}刷新',
  dark_tower_power_activity_label: '体力 {$0}',
  imperial_exam_answer_msg: '作答 {$0}秒',
  imperial_exam_last_first_champion: '上届状元：{$0}',
  imperial_exam_order: '第{$0}题　共{$1}题',
  imperial_exam_prepare_msg: '{$0}秒后开考',
  imperial_exam_transition_msg: '{$0}秒后下一题',
  party_boss_activity_descprogress: '讨伐{$0}',
});
