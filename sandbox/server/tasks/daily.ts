/*
 * Turns a player's actions into activity points, and pays the awards that these points unlock, as
 * well as the rewards for victories in the mentor and team dungeons. Each action reported by `did`
 * advances the open missions, and newly finished ones raise the points of the day and the month
 * together. A mentor victory reports itself the same way, so it feeds the missions too. The resets
 * first mail what is due and only then clear the counters, because the mail is worked out from
 * them.
 */
import type { Row } from '#data/tables';
import type { PriceParam } from '#features/tasks/prices';
import { action } from '../../content/actions';
import { mapOf } from '../../content/stages';
import { funcs, mentorBattles, missions } from '../../content/tasks/daily';
import { did, whenDone } from '../actions';
import { EXPERIENCE } from '../bag';
import { eachDay, eachMonth, now, windowOf } from '../clock';
import { answer, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { dropsOf } from '../items';
import { spoils } from '../rooms/Battle';
import { away, enterMode } from '../rooms/modes';
import { codeOf, paramOf, rowOf, rowsOf } from '../tables';
import { sendUnclaimed } from '../unclaimed';
import { money, pay, reward } from '../wallet';
import { advance, type Counts, progressOf } from './duties';

type Player = Entity<'Player'>;

const OF_DAY = 1;
const HOUR = 3_600_000;

const kept = keep('daily', () => ({
  counts: {} as Counts,
  /** IDs of the rewards that the player has claimed today. */
  taken: [] as number[],
  /** IDs of the rewards that the player has claimed this month. */
  takenOfMonth: [] as number[],
  /** Time at which monsters were last added to the mentor dungeon, in hours since 1970. */
  hour: 0,
}));

/**
 * Every type other than 1 is treated as monthly.
 */
const isOfDay = (type: number) => type === OF_DAY;

// Missions and awards

function stateOf(player: Player, id: number): number {
  // The result is 0 if the award isn't reached, 1 if it can be claimed and 2 if it was claimed. An
  // unknown ID gives 0, which `takeAward` refuses.
  const row = rowOf('ActiveAwardData', id);
  if (!row) return 0;
  const { taken, takenOfMonth } = kept(player);
  const { dailyActive, monthActive } = player.props;
  if ((isOfDay(row.type) ? taken : takenOfMonth).includes(id)) return 2;
  return (isOfDay(row.type) ? dailyActive : monthActive) >= row.value ? 1 : 0;
}

function sendAwards(player: Player): void {
  const list = (ofDay: boolean) =>
    rowsOf('ActiveAwardData')
      .filter(({ type }) => isOfDay(type) === ofDay)
      .map(({ id, value }) => ({ id, value, state: stateOf(player, id) }));
  player.client.onSyncDailyActiveAwards(list(true));
  player.client.onSyncMonthActiveAwards(list(false));
}

function send(player: Player): void {
  const { counts } = kept(player);
  player.client.onSyncDailyTaskList(missions.map(mission => progressOf(mission, counts)));
  sendAwards(player);
}

whenDone((player, done) => {
  const { counts } = kept(player);
  // Actions don't count for a mission whose function is closed or whose time window isn't running.
  // A mission without `cycleId` has no window to wait for.
  const possible = missions.filter(
    ({ funcId, cycleId }) => isOpenFor(player, funcId) && (!cycleId || windowOf(player, cycleId)),
  );
  const moved = advance(player, possible, counts, done);
  for (const { duty } of moved) player.client.onDailyTaskChanged(progressOf(duty, counts));
  // Only entries marked `isNew` bring points, so a mission that advances in several steps doesn't
  // pay at each step.
  const activity = moved.reduce((sum, { duty, isNew }) => sum + (isNew ? duty.activity : 0), 0);
  if (activity) {
    player.props.dailyActive += activity;
    player.props.monthActive += activity;
    sendAwards(player);
  }
  // Team victories are counted here, including those that `finish` reports after a purchase.
  // Mentor victories are counted in `won` instead.
  if (done.condType === action('teamDungeon')) player.props.teamDungeonRewardNum += done.num;
});

/** Gives a reward if it is available. Returns 0 or an error code, and the items. */
function takeAward(
  player: Player,
  id: number,
  ofDay: boolean,
): [ret: number, items: ReturnType<typeof reward>] {
  const row = rowOf('ActiveAwardData', id);
  if (!row || isOfDay(row.type) !== ofDay || stateOf(player, id) !== 1)
    return [codeOf('daily_award_gone'), []];
  const { taken, takenOfMonth } = kept(player);
  (ofDay ? taken : takenOfMonth).push(id);
  return [0, reward(player, dropOf(player, row))];
}

const dropOf = ({ props: { level } }: Player, { data }: Row<'ActiveAwardData'>): number | undefined =>
  data.find(({ startLv, stopLv }) => startLv <= level && level <= stopLv)?.dropId;

/** Mails the unclaimed rewards at the end of a day or a month. */
function endActivity(player: Player, ofDay: boolean): void {
  const due = rowsOf('ActiveAwardData').filter(
    ({ id, type }) => isOfDay(type) === ofDay && stateOf(player, id) === 1,
  );
  const drops = due.map(row => dropOf(player, row));
  // The dungeon rewards belong to the day, so the end of a month skips them. Only duties with
  // enough victories and an unclaimed reward are added; nothing is bought for the player.
  for (const { funcId, status, done, needed, prize } of ofDay ? [mentorDuty, teamDuty] : [])
    if (isOpenFor(player, funcId) && player.props[status] !== 1 && player.props[done] >= needed)
      drops.push(prize);
  const goods = drops.flatMap(drop => dropsOf(drop));
  const text = '少侠此前的活跃奖励尚未领取，特此奉上。';
  sendUnclaimed(player, '日常活跃奖励', goods, text);
}

// Mentor dungeon

/** Adds one monster to the mentor dungeon for each hour since the last call, up to the maximum. */
function bringMonsters(player: Player): void {
  const daily = kept(player);
  const { props } = player;
  const hour = Math.floor(now(player) / HOUR);
  const most = paramOf('MENTOR_DUNGEON_NPC_MAX')!;
  // With 2 monsters at hour 100, hour 103 gives 2 + 103 - 100 = 5, before the limit applies. An
  // `hour` of 0 means that no monsters were ever added, so the dungeon starts full.
  const num = daily.hour ? props.mentorDungeonNpcNum + hour - daily.hour : most;
  if (hour !== daily.hour) props.mentorDungeonNpcNum = Math.min(most, num);
  daily.hour = hour;
}

function chooseMonster({ props }: Player): void {
  // Bought stars belong to one monster, so the next one starts with a single star.
  props.mentorDungeonStar = 1;
  props.mentorBattleId = mentorBattles[Math.floor(Math.random() * mentorBattles.length)].id;
}

export const priceOf = (param: PriceParam, times = 1) => {
  // The price is the second entry of `money`, for one unit. The result is a list, because `pay` is
  // given a list of goods.
  const { moneyType, num } = param.money[1];
  return [money(moneyType, num * times)];
};

/**
 * Describes one dungeon reward, so that `finish` and `endActivity` can handle both dungeons with
 * the same code. It holds property names rather than values, because the counters have to be read
 * from the player at the time of use.
 */
interface DungeonDuty {
  readonly funcId: number;
  /**
   * Becomes 1 when the reward is paid, and returns to 0 each day.
   */
  readonly status: 'mentorDungeonStatus' | 'teamDungeonRewardStatus';
  /**
   * Counter that is compared with `needed` to decide whether the reward can be claimed.
   */
  readonly done: 'mentorDungeonNum' | 'teamDungeonRewardNum';
  /**
   * Player property with the number of victories that the player has won. To finish the task at once, the player only
   * pays for the missing victories.
   */
  readonly paid: 'mentorDungeonNum' | 'teamDungeonNum';
  /** Name of the action that `did` reports for a victory. */
  readonly action: string;
  readonly needed: number;
  /**
   * Price of a single missing victory.
   */
  readonly price: PriceParam;
  readonly prize: number;
}

const mentorDuty: DungeonDuty = {
  funcId: funcs.mentor,
  status: 'mentorDungeonStatus',
  done: 'mentorDungeonNum',
  paid: 'mentorDungeonNum',
  action: 'mentor',
  needed: paramOf('MENTOR_DUNGEON_TASK_NUM')!,
  price: paramOf('MENTOR_DUNGEON_TASK_COST')!,
  prize: paramOf('MENTOR_DUNGEON_TASK_DROP_ID')!,
};
/**
 * Here `done` and `paid` are different counters, so the number of victories to pay for can differ
 * from the number still needed for the claim.
 */
const teamDuty: DungeonDuty = {
  funcId: funcs.team,
  status: 'teamDungeonRewardStatus',
  done: 'teamDungeonRewardNum',
  paid: 'teamDungeonNum',
  action: 'teamDungeon',
  needed: paramOf('TEAM_DUNGEON_TASK_NUM')!,
  price: paramOf('TEAM_DUNGEON_TASK_COST')!,
  prize: paramOf('TEAM_DUNGEON_TASK_DROP_ID')!,
};

/**
 * Pays the reward of a dungeon duty, either for victories already reached or, with `finishNow`,
 * after the player has paid for the missing ones. Returns 0 or an error code, and the items.
 * Nothing changes for the player until the payment has succeeded.
 */
function finish(
  player: Player,
  duty: DungeonDuty,
  finishNow: boolean,
): [ret: number, items: ReturnType<typeof reward>] {
  const { props } = player;
  const rest = duty.needed - props[duty.done];
  // The comparison with 0 comes first: a normal claim is refused while victories are missing, and
  // a purchase is refused when none are.
  if (!isOpenFor(player, duty.funcId) || props[duty.status] === 1 || rest > 0 !== finishNow)
    return [codeOf('daily_award_gone'), []];
  const missing = duty.needed - props[duty.paid];
  // Prevents a price of zero or less when `paid` has already reached the target although `done`
  // hasn't.
  if (finishNow && missing <= 0) return [codeOf('daily_award_gone'), []];
  const ret = finishNow ? pay(player, priceOf(duty.price, missing)) : 0;
  if (ret) return [ret, []];
  // Bought victories also count for other tasks.
  if (finishNow) did(player, duty.action, rest);
  props[duty.status] = 1;
  // With 3 needed and 1 done, `did` reports 2. For the team this has already raised the counter to
  // 3, while the mentor counter is still 1 and is raised here.
  props[duty.done] = Math.max(props[duty.done], duty.needed);
  return [0, reward(player, duty.prize)];
}

function fightMonster(player: Player): void {
  const { props } = player;
  // Relies on the handler, which has compared the requested ID with `mentorBattleId`, and on the
  // login, which has chosen a monster.
  const battle = mentorBattles.find(({ id }) => id === props.mentorBattleId)!;
  enterMode(player, 'MentorDungeonRoom', {
    name: battle.name,
    map: mapOf('bamboo'),
    level: props.level,
    waves: [],
    boss: battle.heroId,
    seconds: 120,
    won({ client }) {
      // Reads the stars at the end of the fight, because the player can buy some during the fight.
      const star = props.mentorDungeonStar;
      const percent = (paramOf('MENTOR_DUNGEON_REWARD_PERCENT') as Record<number, number>)[star];
      const drops = (paramOf('MENTOR_DUNGEON_DROP_IDS') as Record<number, number>)[star];
      // A base of 1000 at 150 percent gives 1500. Fractions are cut off, and a level without a row
      // gives 0.
      const exp = Math.trunc(((rowOf('LeaderLevelData', props.level)?.mdbe ?? 0) * percent) / 100);
      props.mentorDungeonNum++;
      // A monster is used up only by a victory, so a lost fight can be repeated.
      props.mentorDungeonNpcNum--;
      did(player, 'mentor');
      const items = spoils(player, dropsOf(drops));
      reward(player, [{ id: EXPERIENCE, num: exp }]);
      client.onPass(items, exp);
      // Comes last, because it resets the stars and replaces the monster that was just defeated.
      chooseMonster(player);
    },
  });
}

// Daily and monthly resets, login and requests

eachDay(player => {
  // Must run before the resets below, which clear the claims, points and victories it reads.
  endActivity(player, true);
  const { props } = player;
  // The monthly claims and the hour of the last monster aren't listed here, so they survive the
  // day.
  Object.assign(kept(player), { counts: {}, taken: [] });
  props.dailyActive = 0;
  props.mentorDungeonNum = props.mentorDungeonStatus = 0;
  props.teamDungeonRewardNum = props.teamDungeonRewardStatus = 0;
  send(player);
});
eachMonth(player => {
  endActivity(player, false);
  kept(player).takenOfMonth = [];
  player.props.monthActive = 0;
  sendAwards(player);
});

whenJoined(player => {
  if (!player.props.mentorBattleId) chooseMonster(player);
  // Adds the monsters for the hours spent offline. The timer below then notices each new hour
  // within about ten seconds.
  bringMonsters(player);
  player.addLoopTimer(10, () => bringMonsters(player));
  send(player);
});

// The claim functions return a code and the items as a pair, which is spread into the last two
// arguments of the answer.
answer('Player', {
  receiveDailyActiveAward: (player, id) =>
    player.client.onReceiveDailyActiveAward(id, ...takeAward(player, id, true)),
  receiveMonthActiveAward: (player, id) =>
    player.client.onReceiveMonthActiveAward(id, ...takeAward(player, id, false)),
  receiveMentorDungeonRewards: (player, finishNow) =>
    player.client.onReceiveMentorDungeonRewards(...finish(player, mentorDuty, finishNow)),
  receiveTeamDungeonRewards: (player, finishNow) =>
    player.client.onReceiveTeamDungeonRewards(...finish(player, teamDuty, finishNow)),
  refreshMentorDungeonStar(player) {
    const { props, client } = player;
    if (!isOpenFor(player, funcs.mentor) || props.mentorDungeonStar >= paramOf('MENTOR_DUNGEON_STAR')!)
      return client.onCommonRet(codeOf('daily_mentor_full_star_msg'));
    // The star is added only after the payment has succeeded. A failed payment reports its code
    // and changes nothing.
    const ret = pay(player, priceOf(paramOf('MENTOR_DUNGEON_STAR_COST')!));
    if (ret) client.onCommonRet(ret);
    else props.mentorDungeonStar++;
  },
  enterMentorDungeonRoom(player, battleId) {
    const { props, client } = player;
    // The ID from the client must match the monster chosen on the server, so a request for an
    // earlier monster is refused.
    const isThere =
      isOpenFor(player, funcs.mentor) && props.mentorDungeonNpcNum > 0 && battleId === props.mentorBattleId;
    // A code from `away` takes precedence over the message about the monster.
    const ret = away(player) || (isThere ? 0 : codeOf('daily_task_refresh_boss'));
    if (ret) client.onCommonRet(ret);
    else fightMonster(player);
  },
});
