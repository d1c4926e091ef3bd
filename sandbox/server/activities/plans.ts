/*
 * Runs a plan with levels that players climb by gaining experience, and hands out the rewards of
 * the levels they reach. The progress of one player in one activity lives in the object from
 * `planOf`, which the functions here change in place. Finished tasks, bought experience and
 * experience items all end in `gain`, which raises the level and sends the new state. Rewards
 * leave through `takeAll`, both when the player claims them and when the activity's rest is paid
 * out, so a level marked there can't be paid a second time.
 */
import { planSale } from '../../content/activities/plans';
import { whenDone } from '../actions';
import { merged } from '../bag';
import { eachDay } from '../clock';
import { answer } from '../core/area';
import type { Entity } from '../core/Entity';
import { dropsOf } from '../items';
import { addFinishedUpgrades } from '../shop/market';
import { order, whenPaid } from '../shop/payment';
import { codeOf, rowOf } from '../tables';
import { INGOT, money, pay, reward } from '../wallet';
import { type Activity, onRest, operationOf, ownIn, runningOf } from './running';

type Player = Entity<'Player'>;

const PLAN = 17;

interface Level {
  readonly lv: number;
  readonly exp: number;
  readonly lvReward: number;
  readonly advancedReward: number;
}
interface Task {
  readonly id: number;
  readonly exp: number;
  readonly max: number;
}
interface Progress {
  times: number;
  num: number;
  exp: number;
}

/**
 * `exp` is the progress within the current level, not a lifetime total, because `gain` subtracts
 * the cost of each level it passes. `dayExp` and `tasks` are the parts that the daily reset
 * clears.
 */
const planOf = (player: Player, activity: Activity) =>
  ownIn(player, activity, () => ({
    level: 1,
    exp: 0,
    dayExp: 0,
    isPromoted: false,
    tasks: {} as Record<number, Progress>,
    /** Levels of the plan whose normal reward the player has claimed. */
    normal: [] as number[],
    /**
     * Levels of the plan whose promoted reward the player has claimed. Promoted rewards are only for players who have
     * paid.
     */
    promoted: [] as number[],
  }));

/**
 * Creates the record on first use, so even a mere read stores zeros. This is also how tasks come
 * back after the daily reset has emptied `tasks`.
 */
const taskIn = (player: Player, activity: Activity, id: number): Progress =>
  (planOf(player, activity).tasks[id] ??= { times: 0, num: 0, exp: 0 });

const levelsIn = ({ config }: Activity): Level[] => config.datas;

function sendState(player: Player, activity: Activity | undefined): void {
  // Accepts undefined so that the request handlers can pass on the result of `operationOf`
  // directly. The client then gets no answer.
  if (!activity) return;
  const { level, exp, dayExp, isPromoted } = planOf(player, activity);
  const tasks = activity.config.task.map(({ id }: Task) => ({
    index: id,
    ...taskIn(player, activity, id),
  }));
  player.client.onGetPlanKillOperInfo(activity.names[0], level, exp, dayExp, isPromoted ? 1 : 0, tasks);
}

function sendRewards(player: Player, activity: Activity | undefined): void {
  if (!activity) return;
  const { normal, promoted } = planOf(player, activity);
  const rewards = levelsIn(activity).map(({ lv }) => ({
    level: lv,
    reward: normal.includes(lv) ? 1 : 0,
    advance: promoted.includes(lv) ? 1 : 0,
  }));
  player.client.onGetPlanKillOperAwardInfo(activity.names[0], rewards);
}

// Experience

/** Returns the experience that the player still needs for the plan's last level. */
function roomIn(player: Player, activity: Activity): number {
  // If levels 1 and 2 cost 100 and 200 and level 3 is the last, a player at level 2 with 50
  // experience has room for 200 - 50 = 150. At the last level `ahead` is empty, and `exp` is left
  // out so that the result is 0 and not negative.
  const { level, exp } = planOf(player, activity);
  const last = levelsIn(activity).at(-1)!.lv;
  const ahead = levelsIn(activity).filter(({ lv }) => lv >= level && lv < last);
  return ahead.reduce((sum, each) => sum + each.exp, 0) - (ahead.length ? exp : 0);
}

addFinishedUpgrades(player =>
  runningOf(player, PLAN).map(activity => [activity.config.consumeItemId, !roomIn(player, activity)]),
);

/**
 * Drops whatever exceeds the remaining room. With costs of 100 and 200, a player at level 1 with
 * 80 experience who gains 150 has 230, pays 100 and ends at level 2 with 130.
 */
function gain(player: Player, activity: Activity, amount: number): void {
  const own = planOf(player, activity);
  own.exp += Math.min(amount, roomIn(player, activity));
  for (;;) {
    const need = levelsIn(activity).find(({ lv }) => lv === own.level)?.exp ?? 0;
    // The check for the last level must stay beside the cost check: a level without a row costs 0,
    // so the cost alone would never stop the loop.
    if (own.level >= levelsIn(activity).at(-1)!.lv || own.exp < need) break;
    own.exp -= need;
    own.level++;
  }
  sendState(player, activity);
}

whenDone((player, { condType, num }) => {
  for (const activity of runningOf(player, PLAN)) {
    for (const { id, exp, max } of activity.config.task as Task[]) {
      const { condType: wanted, condValue = 1 } = rowOf('PlanKillTaskData', id) as { condType?: number } & {
        condValue?: number;
      };
      const own = taskIn(player, activity, id);
      // The test for an empty `condType` keeps an action without a type from matching a task row
      // that has none either.
      if (!condType || condType !== wanted || own.times >= max) continue;
      own.num += num;
      let earned = 0;
      // One action can complete a task several times. With a `condValue` of 5, a `num` of 12
      // counts two completions and leaves 2 for the next action.
      while (own.num >= condValue && own.times < max) {
        own.num -= condValue;
        own.times++;
        earned += exp;
      }
      if (own.times >= max) own.num = 0;
      // Sends no state if the player has earned no experience, because the state would scroll the client's list to the
      // next level.
      if (!earned) continue;
      // The task records the full amount, even if the daily limit lets less of it reach the plan.
      own.exp += earned;
      const plan = planOf(player, activity);
      // With an `expMax` of 500 and 480 already gained today, a task worth 50 adds 20, and the
      // other 30 are lost. Bought experience and items call `gain` directly and don't count
      // towards this limit.
      const allowed = Math.min(earned, activity.config.expMax - plan.dayExp);
      plan.dayExp += allowed;
      gain(player, activity, allowed);
    }
  }
});

eachDay(player => {
  for (const activity of runningOf(player, PLAN)) {
    // Keeps the level, its experience and the claimed rewards, which last for the whole activity.
    Object.assign(planOf(player, activity), { dayExp: 0, tasks: {} });
    sendState(player, activity);
  }
});

// Purchase, rewards and requests

whenPaid(
  planSale.type,
  (player, { id }) => {
    const activity = soldBy(player, id);
    // A second payment for the same plan is turned down here, since the plan can be promoted just
    // once.
    if (!activity || planOf(player, activity).isPromoted) return false;
    planOf(player, activity).isPromoted = true;
    player.client.onBuyPlanKillOper(0, activity.names[0], 1);
  },
  (player, { id }) => {
    const activity = soldBy(player, id);
    return activity && !planOf(player, activity).isPromoted;
  },
);
const soldBy = (player: Player, goodsId: number): Activity | undefined =>
  runningOf(player, PLAN).find(({ config }) => config.rechargeId.includes(goodsId));

/** Marks all available rewards as claimed, and returns their drop groups. */
function takeAll(player: Player, activity: Activity): number[] {
  // A player at level 3 who has claimed normal rewards 1 and 2 and then pays gets normal reward 3
  // and promoted rewards 1 to 3. Paying late therefore loses nothing.
  const own = planOf(player, activity);
  const reached = levelsIn(activity).filter(({ lv }) => lv <= own.level);
  const normal = reached.filter(({ lv }) => !own.normal.includes(lv));
  const promoted = own.isPromoted ? reached.filter(({ lv }) => !own.promoted.includes(lv)) : [];
  own.normal.push(...normal.map(({ lv }) => lv));
  own.promoted.push(...promoted.map(({ lv }) => lv));
  return [...normal.map(({ lvReward }) => lvReward), ...promoted.map(each => each.advancedReward)];
}
onRest(PLAN, (player, activity) => takeAll(player, activity).flatMap(drop => dropsOf(drop)));

answer('Player', {
  getPlanKillOperInfo: (player, id) => sendState(player, operationOf(player, PLAN, id)),
  getPlanKillOperAwardInfo: (player, id) => sendRewards(player, operationOf(player, PLAN, id)),
  buyPlanKillOper(player, id) {
    const activity = operationOf(player, PLAN, id);
    if (!activity) return;
    const ret = order(player, activity.config.rechargeId[0]);
    // Answers only if the order is refused. After a successful order, the payment callback above
    // sends the answer, with 1 as the last argument.
    if (ret) player.client.onBuyPlanKillOper(ret, id, 0);
  },
  buyExpPlanKillOper(player, id, exp) {
    const activity = operationOf(player, PLAN, id);
    if (!activity) return;
    // Refuses more than the plan can hold, because `gain` would drop the excess after the player
    // had paid for it.
    const fits = exp > 0 && exp <= roomIn(player, activity);
    const ret = fits ? pay(player, [money(INGOT, exp * activity.config.ingot)]) : codeOf('common_max_lv');
    if (!ret) gain(player, activity, exp);
    player.client.onBuyExpPlanKillOper(ret, id, exp);
  },
  usePlanKillExpItem(player, id, num) {
    const activity = operationOf(player, PLAN, id);
    if (!activity) return;
    const { consumeItemId, addExpNum } = activity.config;
    // Uses only as many items as the player needs to reach the plan's last level.
    const used = Math.min(num, Math.ceil(roomIn(player, activity) / addExpNum));
    const ret = used > 0 ? pay(player, [{ id: consumeItemId, num: used }]) : codeOf('common_max_lv');
    if (!ret) gain(player, activity, used * addExpNum);
    player.client.onUsePlanKillExpItem(id, ret, used);
  },
  getPlanKillAllAward(player, id) {
    const activity = operationOf(player, PLAN, id);
    if (!activity) return;
    const drops = takeAll(player, activity);
    if (!drops.length) return player.client.onGetPlanKillAwardFail(codeOf('time_limit_no_reward'));
    player.client.onGetPlanKillAllAward(id, reward(player, merged(drops.flatMap(drop => dropsOf(drop)))));
    // `takeAll` changes the claimed levels without telling the client, so the new list is sent
    // here.
    sendRewards(player, activity);
  },
});
