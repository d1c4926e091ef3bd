/*
 * Sets up a timed boss that all players fight together: its fight, room, schedule, rewards and
 * entry in the activity hall. The constants at the top link the tables, since the activity row
 * points to the function, the schedule and the rank rewards by ID. The fight itself is described
 * by `activityBoss`, whose health derives from a world boss.
 */
import { hallPages } from '../activities/hall';
import { gold, item } from '../drops';
import { functions, redPoints, schedules, table } from '../table';
import { prizes } from './shared';
import { worldBosses } from './world';

const FUNCTION = 70_019;
const ACTIVITY = 1014;
/** ID of the schedule. The boss appears at half past each hour, and stays for 25 minutes. */
const CYCLE = 70_019;
const AWARDS = 70_100;
const JOINED = 70_110;
const EXECUTE = 16;

/**
 * Health is half that of the second world boss, so a change to that boss also changes this one.
 */
export const activityBoss = {
  name: '封魔台',
  map: 'storm',
  heroId: 3002,
  level: 35,
  health: worldBosses[1].health / 2,
  joined: JOINED,
} as const;

export const rooms = table('RoomData', [
  {
    id: 114,
    roomName: 'BossBefailRoom',
    isShowBattleName: true,
    winState: '6',
    quitUi: 'ActivityHallView:1',
  },
]);

/**
 * 1500 seconds are 25 minutes, so a run that starts at minute 30 ends at minute 55. `cycleDesc`
 * repeats these times as plain text and must be changed along with them.
 */
export const times = schedules([{ id: CYCLE, desc: '封魔台', minute: '30', duration: 1500 }]);

export const opening = functions([
  {
    id: FUNCTION,
    name: '封魔台',
    picture: 'crossed-chains',
    level: 50,
    description: '封印松动，群魔将出。合众人之力，方能镇之。',
  },
]);

/**
 * One call makes both the rank row and the drop groups, which go into two different tables below.
 */
const awards = prizes(ACTIVITY, AWARDS, 8);
export const rankAwards = table('RankAwardData', [awards.row]);
export const drops = table('DropGroupData', [
  ...awards.groups,
  { id: JOINED, data: [item(102, 5), item(101, 10), gold(30_000)] },
]);

export const activity = table('ActivityMgrData', [
  {
    id: ACTIVITY,
    type: 3,
    pageType: 2,
    funcId: FUNCTION,
    order: 6,
    res: 'dragon~封魔台',
    cycleList: [CYCLE],
    cycleDesc: '每小时第30分开启，历时25分钟',
    textLink: EXECUTE,
    textLinkParam: 'reqChallenegBossBefail',
    rules: '魔物现身之时，人人可入台一战。<br/>将其镇压后，出过力的少侠皆可领取奖励。',
    showItems: [103, 251, 102],
    rankReward: ACTIVITY,
  },
]);

export const parameters = table('SystemParamData', {
  BOSS_BEFAIL_ACT_ID: ACTIVITY,
  BOSS_BEFAIL_KILL_AWARD: 6556,
});

export const points = redPoints([
  { code: 20_612, under: hallPages.timed, funcIdList: [FUNCTION] },
  { code: 20_613, under: hallPages.timed, funcIdList: [FUNCTION] },
]);
