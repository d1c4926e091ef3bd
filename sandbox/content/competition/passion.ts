/*
 * Builds the content rows of a social area where players collect experience, gold and gift boxes
 * by staying, and can fight for seats. The level bands drive both the reward rows and the drop
 * groups; the two meet through IDs computed from `FIRST`. The evening schedule is named in the
 * activity row as its double period and exported in `ids`. City, room, activity and home item rows
 * are tied together by the scene and activity constants.
 */
import { cycles, hallPages } from '../activities/hall';
import { gold, item, jade } from '../drops';
import { townOf } from '../stages';
import { group, messages, redPoints, schedules, table, titles } from '../table';

const CITY = 305;
const DUEL = 102;
const FUNCTION = 70_018;
const ACTIVITY = 1018;
/**
 * Equal to `FUNCTION` but used as a schedule ID, so the two constants are not interchangeable when
 * one of them changes.
 */
const EVENING = 70_018;
const EXEC_FUNCTION = 16;

/**
 * One hour from 20:00. The activity's `doubleDesc` spells out the same hours as text and has to be
 * changed along with this row.
 */
export const times = schedules([
  { id: EVENING, desc: '激情泡点双倍', hour: '20', minute: '0', duration: 3600 },
]);
export const ids = { doubled: EVENING } as const;

/**
 * The city's list names the duel room and the city itself, while the duel room has no such list.
 */
export const rooms = table('RoomData', [
  { id: CITY, roomName: 'BubblePointCity', canEnterRoom: [DUEL, CITY] },
  { id: DUEL, roomName: 'PKRoom', isShowBattleName: true, hpType: 1 },
]);
export const cities = table('CitySceneData', [{ id: CITY, mapId: townOf('cherry'), battleType: [2] }]);

/**
 * The interval of 60 matches the promise of a box every minute in the activity rules and in the
 * introduction text, so a new value needs new wording there.
 */
export const parameters = table('SystemParamData', {
  BUBBLE_POINT_ROOM_NUM: 3,
  BUBBLE_POINT_PERSON_NUM: 30,
  BUBBLE_POINT_ACTIVITY_ID: ACTIVITY,
  BUBBLE_POINT_AWARD_NUM: 10,
  BUBBLE_POINT_AWARD_INTERVAL: 60,
  BUBBLE_POINT_SEAT_POS: '670,1090',
});

const BOX = 571;
/**
 * Each band takes a block of ten IDs and uses its first three, so the next band's groups start at
 * a round number.
 */
const FIRST = 83_200;
/**
 * Both limits are inclusive. Each band starts one level after the previous one ends; a gap would
 * leave the levels in it without a reward row.
 */
const bands = [
  [1, 29],
  [30, 49],
  [50, 69],
  [70, 100],
] as const;
/**
 * The band 50 to 69 has index 2 and gets row 3 with the groups 83220, 83221 and 83222 and a
 * `moneyMax` of 600,000. The name shows only the lower limit, here 50级.
 */
export const rewards = table(
  'BubblePointData',
  bands.map(([levelLowerLimit, levelUpperLimit], index) => ({
    id: index + 1,
    name: `${levelLowerLimit}级`,
    cityId: CITY,
    levelLowerLimit,
    levelUpperLimit,
    specialDropId: FIRST + 10 * index,
    oneReward: FIRST + 10 * index + 1,
    twoReward: FIRST + 10 * index + 2,
    moneyMax: 200_000 * (index + 1),
  })),
);
/**
 * The IDs repeat the formulas of the reward rows, so change both together.
 */
export const drops = table(
  'DropGroupData',
  bands.flatMap((_, index) => {
    // Only the box itself stays at one; the rest grows with `num`. Band index 2 has 3 in its first
    // group (6000 gold, 3 jade) and 6 in its second (12,000 gold, 6 jade).
    const boxes = (num: number) => [item(BOX), item(102, num), gold(2000 * num), jade(num)];
    return [
      { id: FIRST + 10 * index, data: [item(103, index + 1)] },
      { id: FIRST + 10 * index + 1, data: boxes(index + 1) },
      { id: FIRST + 10 * index + 2, data: boxes(2 * (index + 1)) },
    ];
  }),
);

export const activity = table('ActivityMgrData', [
  {
    id: ACTIVITY,
    type: 1,
    pageType: 1,
    funcId: FUNCTION,
    order: 6,
    res: 'spring~激情泡点',
    cycleList: [cycles.always],
    cycleDesc: '全天',
    doubleType: [EVENING],
    doubleDesc: '　20:00－21:00 双倍',
    textLink: EXEC_FUNCTION,
    textLinkParam: 'reqBubblePointCity',
    rules: '花间小坐，经验与金币自来，每分钟另有礼盒。<br/>占得座位者收获更丰，也可向在座者讨教。',
    showItems: [BOX, 102],
  },
]);

export const points = redPoints([{ code: 20_607, under: hallPages.daily, funcIdList: [FUNCTION] }]);

export const homeItem = table('HomeItemData', [
  {
    id: 1030,
    key: 'PassionChatMainView',
    createNew: true,
    parent: 'itemGroup2',
    scenes: [CITY],
    showType: { other: 1 },
    layout: '{type:1,top:140,left:12}',
  },
]);

export const windowTitles = titles({
  PassionChatChallengeWindowView: '在座侠士',
  PassionChatRankView: '宝箱录',
  PassionChatRewardWindow: '礼盒奖励',
});

/** Pictures that mark the avatar and the soldier of a player who sits on a seat. */
export const pictures = group('ui_common', {
  job_hero: 'assets/res/ui/common/job_hero.png',
  job_soldier: 'assets/res/ui/common/job_soldier.png',
});

export const texts = messages('激情泡点', {
  bubble_point_add_money: '泡点获得{$0}金币',
  bubble_point_addexp: '泡点获得{$0}经验',
  bubble_point_award_num: '剩余礼盒 {$0}',
  bubble_point_be_qc: '{$1}（战力{$0}）想与你切磋，是否应战？',
  bubble_point_challenge: '挑战',
  bubble_point_enter_room: '前往{$0}线？',
  bubble_point_fighting: '切磋中',
  bubble_point_in_colddown: '此座刚刚易主，稍后再来',
  bubble_point_line_msg: '{$0}线',
  bubble_point_rank_msg: '{color:#1d8a4c}{$0}{/color}收到{$1}，并获得{$2}',
  bubble_point_reject_msg: '{$0}婉拒了你的切磋',
  bubble_point_room: '{$0}线',
  bubble_point_room_full: '此线已满，换一线坐坐吧',
  bubble_point_seated: '你已在座',
  bubble_point_send_request_success: '切磋请求已发出',
  common_introduction_PassionChatMainViewSkin:
    '在此停留，经验与金币自来，每分钟另有礼盒，皆有上限。<br/>空座可直接坐下，有人的座位须先战胜他。<br/>轻点其他侠士，可邀他切磋。',
  common_null: '无',
});
