/*
 * Builds the content rows of an hourly tournament: registration, a points round, knockout stages
 * and a final. `starts` feeds both the schedules and the stage descriptions, and `places` feeds
 * both the prizes and the drop groups, so each pair changes together. The schedule IDs also go
 * into the system parameters, which tie the registration and fighting periods to those schedules.
 */
import { cycles, hallPages } from '../activities/hall';
import { coins, gold, item, jade } from '../drops';
import { functions, messages, redPoints, schedules, table, titles } from '../table';

const FUNCTION = 61_040;
const [APPLICATIONS, STAGES] = [61_040, 61_041];
const DROPS = 72_200;
const [BOUND_INGOT, GOLD] = [2, 3];
const [SCORE, SCORE_ITEM] = [7, 17];
const score = (min: number) => coins(SCORE, min);

/** Minutes of each hour at which the tournament's stages start. */
const starts = [0, 20, 30, 36, 42, 48, 54];
/**
 * Ordered from the earliest knockout to the win. The position is the offset from `DROPS`, so 四强 at
 * index 2 gets group 72202. `worth` scales the whole reward: 10 gives the winner 500 score, 10 of
 * item 102, 200,000 gold and 50 jade.
 */
const places = [
  { name: '十六强', worth: 1 },
  { name: '八强', worth: 2 },
  { name: '四强', worth: 4 },
  { name: '亚军', worth: 6 },
  { name: '冠军', worth: 10 },
];

export const tournament = {
  funcId: FUNCTION,
  starts,
  /** Rewards by the round in which a fighter loses. The last one is for the winner. */
  prizes: places.map(({ name }, index) => ({ name, drop: DROPS + index })),
} as const;

export const drops = table(
  'DropGroupData',
  places.map(({ worth }, index) => ({
    id: DROPS + index,
    data: [score(50 * worth), item(102, worth), gold(20_000 * worth), jade(5 * worth)],
  })),
);

export const opening = functions([
  {
    id: FUNCTION,
    name: '武道会',
    picture: 'high-kick',
    level: 39,
    description: '十六强捉对厮杀，谁是天下第一拳？',
  },
]);

/**
 * Registration lasts 60 * 20 = 1200 seconds, until the first stage starts. The stages use the
 * remaining minutes, '20,30,36,42,48,54'; their 300 seconds fit into the smallest gap of six
 * minutes.
 */
export const times = schedules([
  { id: APPLICATIONS, desc: '武道会报名', minute: '0', duration: 60 * starts[1] },
  { id: STAGES, desc: '武道会开赛', minute: starts.slice(1).join(','), duration: 300 },
]);

/**
 * The rules text repeats the minutes 20 and 54 from `starts` as words, so it must be edited by
 * hand when they change.
 */
export const activity = table('ActivityMgrData', [
  {
    id: FUNCTION,
    type: 1,
    pageType: 2,
    funcId: FUNCTION,
    order: 14,
    res: 'fist~武道会',
    cycleList: [cycles.always],
    cycleDesc: '每个整点报名',
    textLink: 3,
    textLinkParam: 'OnePunchStackView',
    rules: '整点报名，二十分开赛，五十四分决出冠军。',
    showItems: [SCORE_ITEM, 102, 13],
  },
]);

export const tiers = table('PunchHegemonyData', [
  { id: 1, name: '新秀武道会' },
  { id: 2, name: '群英武道会' },
  { id: 3, name: '天下武道会' },
]);

/**
 * Parallel to `starts`: an extra name here without a start minute would print "undefined" in its
 * row.
 */
const stages = ['报名', '积分赛', '十六强', '八强', '四强', '决赛', '冠军诞生'];
const FIRST_BETS = 3;

export const stageRows = table(
  'PunchScheduleData',
  stages.map((scheduleDescribe, index) => {
    // Rises from 1 at the stage with ID `FIRST_BETS`. Only 1 to 4 give bets, which are the stages
    // from 十六强 to 决赛; the final has 4 and offers 40,000 gold, 200,000 gold or 80 bound ingots.
    const worth = index + 2 - FIRST_BETS;
    // The last stage has no successor and ends with the hour, at minute 60.
    const end = starts[index + 1] ?? 60;
    return {
      id: index + 1,
      scheduleDescribe,
      mathTime: `每小时${starts[index]}分至${end}分`,
      ...(worth > 0 &&
        worth < 5 && {
          consume: [
            { type: GOLD, num: 10_000 * worth },
            { type: GOLD, num: 50_000 * worth },
            { type: BOUND_INGOT, num: 20 * worth },
          ],
        }),
    };
  }),
);

export const parameters = table('SystemParamData', {
  FIGHT_MATH_APPLY_CYCLE: APPLICATIONS,
  FIGHT_MATH_CYCLE: STAGES,
});

export const points = redPoints([
  { code: 20_103, under: hallPages.timed, funcIdList: [FUNCTION] },
  { code: 20_117, under: 20_103 },
]);

export const windowTitles = titles({ OnePunchStackView: '武道会', OnePunchBetWindow: '押注' });

export const texts = messages('武道会', {
  fighter_math_apply_cycle_err: '报名时间已过',
  fighter_math_bookmake_cycle_err: '此时不可押注',
  fighter_math_bookmake_no_player: '轮空',
  fighter_math_has_applied: '少侠已经报名',
  fighter_math_has_bookmake: '本轮已经押注',
  fighter_math_round_over: '上一轮已经开打，请看新一轮对阵',
  fighter_math_ruler:
    '每个整点开放报名，为时二十分钟。<br/>积分赛中人人六战，胜得三分，负得一分，前十六名晋级。<br/>十六强捉对厮杀，直至决出冠军。<br/>每轮可押注一人，押中者按双方战力得偿：势均力敌得双倍，押强者少得，押弱者多得，至多十倍。<br/>奖励以信件奉上。',
});
