/*
 * Defines the escort of cars that other players can rob on the way, with double rewards twice a
 * day. `kinds` lists the cars from worst to best, and its order gives each car its ID, its upgrade
 * price and its drop group. `cars` and `drops` both go through that list and must compute the same
 * group number, or a car would point to the wrong reward.
 */
import { cycles, hallPages } from '../activities/hall';
import { gold, item, jade } from '../drops';
import { functions, messages, redPoints, schedules, table, titles } from '../table';

const FUNCTION = 70_011;
const SCENE_TYPE = 14;
/**
 * Function, activity and schedule have the same number but belong to different tables, so each has
 * its own constant.
 */
const ACTIVITY = 70_011;
const DOUBLE = 70_011;
const DROPS = 70_200;
const BOUND_INGOT = 2;

export const rooms = table('RoomData', [
  {
    id: SCENE_TYPE,
    roomName: 'DartCarRoom',
    isShowBattleName: true,
    hpType: 1,
    quitUi: 'BodyguardShowView',
  },
]);

export const opening = functions([
  {
    id: FUNCTION,
    name: '护镖',
    picture: 'old-wagon',
    level: 32,
    description: '押一趟镖，走一程江湖。',
  },
]);

/**
 * Two hours of double rewards, from 12:00 to 13:00 and from 20:00 to 21:00. The activity refers to
 * them in `doubleType`, but `doubleDesc`, `rules` and the introduction spell out the times and
 * must be changed by hand.
 */
export const times = schedules([
  { id: DOUBLE, desc: '护镖双倍', hour: '12,20', minute: '0', duration: 3600 },
]);

export const activity = table('ActivityMgrData', [
  {
    id: ACTIVITY,
    type: 1,
    pageType: 1,
    funcId: FUNCTION,
    order: 15,
    res: 'escort~护镖',
    cycleList: [cycles.always],
    cycleDesc: '全天',
    doubleType: [DOUBLE],
    doubleDesc: '　12:00、20:00 起一小时双倍',
    textLink: 3,
    textLinkParam: 'BodyguardShowView',
    rules: '每日可护镖三次，亦可劫他人之镖三次。<br/>12:00－13:00与20:00－21:00启程者，所得双倍。',
    showItems: [102, 101, 13],
  },
]);

const kinds = [
  { name: '驴车', skinstate: 'green', worth: 1 },
  { name: '马车', skinstate: 'blue', worth: 2 },
  { name: '铁甲镖车', skinstate: 'purple', worth: 3 },
  { name: '鎏金镖车', skinstate: 'orange', worth: 5 },
  { name: '皇家镖车', skinstate: 'red', worth: 8 },
];

/**
 * Needs one entry for each car. The four steps from the first car to the best cost 20 + 50 + 100 +
 * 200 = 370. The best car has no next one; its entry equals the last step.
 */
const STEPS = [20, 50, 100, 200, 200];

export const cars = table(
  'DartCarData',
  kinds.map(({ name, skinstate, worth }, index) => ({
    id: index + 1,
    color: index + 1,
    name,
    skinstate,
    res: `car_${index + 1}`,
    dropId: DROPS + index + 1,
    dropNum: 4,
    missNum: 1,
    revengeNum: 2,
    costType: BOUND_INGOT,
    // Price of the upgrade to the next car. The direct upgrade to the best car never costs more than all single
    // upgrades together.
    costNum: STEPS[index],
    finishTpye: BOUND_INGOT,
    finishNum: 10 * worth,
  })),
);

/**
 * The worst car brings 5000 gold and 2 jade, the best, with a `worth` of 8, brings 40_000 gold and
 * 16 jade in group 70_205.
 */
export const drops = table(
  'DropGroupData',
  kinds.map(({ worth }, index) => ({
    id: DROPS + index + 1,
    data: [item(102, worth), item(101, 2 * worth), gold(5000 * worth), jade(2 * worth)],
  })),
);

export const parameters = table('SystemParamData', {
  DART_CAR_ACT_ID: ACTIVITY,
});

export const points = redPoints([
  { code: 20_602, under: hallPages.daily },
  { code: 20_608, under: 20_602, funcIdList: [FUNCTION] },
  { code: 20_609, under: 20_602, funcIdList: [FUNCTION] },
]);

export const windowTitles = titles({
  BodyguardMainView: '选择镖车',
  BodyguardProtectRewardView: '护镖奖励',
  BodyguardRecordView: '护镖战报',
  BodyguardRobCarView: '劫镖',
  BodyguardRevengeView: '复仇',
});

export const texts = messages('护镖', {
  common_introduction_BodyguardShowViewSkin:
    '每日可护镖三次。镖车越好，所得越丰。<br/>途中每被劫一次，所得便少一份；每辆镖车至多被劫两次。<br/>每日可劫他人之镖三次。被劫之后，可凭战报复仇。<br/>12:00－13:00与20:00－21:00启程者，所得双倍。',
  dart_car_be_robed: '{$0}来劫你的{$1}',
  dart_car_finish_now: '令镖车立即抵达？',
  dart_car_gone: '镖车已不在途中',
  dart_car_is_start: '镖车正在途中',
  dart_car_level_max: '已是最好的镖车',
  dart_car_no_rob_times: '今日劫镖次数已用尽',
  dart_car_no_times: '今日护镖次数已用尽',
  dart_car_not_arrived: '镖车尚未抵达',
  dart_car_progress_green: '{color:#0c690e}{$0}/{$1}{/color}',
  dart_car_progress_red: '{color:#c00c0c}{$0}/{$1}{/color}',
  dart_car_rob: '你劫了{$0}的{$1}',
  dart_car_rob_self: '这是少侠自己的镖车',
  dart_car_type: '镖车换作{$0}',
  dart_car_up_max: '换作最好的镖车',
  dart_car_up_one: '换一辆更好的镖车？',
  other_dart_car_is_max_robtimes: '此镖已被劫两次，放它一马吧',
});
