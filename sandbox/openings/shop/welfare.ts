/*
 * Fills in sample state for two windows, keyed by view name. The first entry changes the live
 * `Player`, `Login` and `Welfarehall` objects and returns 0. The second touches no shared state
 * and builds a new object on each call.
 */
import { Item } from '#data/items';
import { use } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import type { Openings } from '../index';

const HOUR = 3600;
const DAY = 24 * HOUR;

/** Adds daily sign-ins, a month card, and a reward to claim on each page of the window. */
function settleIn(): undefined {
  const player = use('Player');
  const login = use('Login');
  if (login)
    login.noticeContent = '<b>落霞与孤鹜齐飞，秋水共长天一色。</b><br/><br/>新服已经开启，欢迎前往。';
  const hall = use('Welfarehall');
  if (!player || !hall) return;
  // A moment 12 days (1,036,800 seconds) from now, in whole seconds. The hall gets the same moment
  // times 1000, so both must change together.
  const monthCard_m = Math.floor(DateUtils.serverNow / 1000) + 12 * DAY;
  Object.assign(player, { signDay: 4, signFlag: false, pileReward: 1, monthCard_m, monthCardPrize_m: 1 });
  Object.assign(hall.monthCardInfo, { monthCard_m: 1000 * monthCard_m, monthCardPrize_m: 1 });
  hall.onGetOLRewardInfo(1000, [1, 2, 3].map(id => ({ index: id, status: id < 3 ? 2 : 0 })) as never);
  hall.onDayTimingInfo([2, 1, 3].map((status, index) => ({ id: index + 1, status })) as never);
}

export const openings: Openings = {
  WelfarehallView: () => {
    settleIn();
    return 0;
  },
  OfflineRewardsView: () => ({
    totalTime: 9.5 * HOUR,
    money: 286_400,
    exp: 194_000,
    items: [Item.getItemObject(0, 101, 6), Item.getItemObject(0, 102, 6)],
  }),
};
