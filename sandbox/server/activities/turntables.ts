/*
 * Runs three kinds of turntable: operators' turntables, one with a prize pool that all players
 * share, and those of the data table. The first and last keep a `State` for each player and use
 * the same `spin` and `claim`, which change that state in place. The pool turntable charges and
 * draws by itself, because each draw also changes the shared amount. All of them pick cells with
 * `draw` and log wins through `note`. Cell numbers start at 1 everywhere, while the config arrays
 * start at 0.
 */
import { priceOf } from '#features/activities/turntables/prices';
import { shareFuncs } from '../../content/activities/turntables';
import type { Goods } from '../bag';
import { type Here, seconds } from '../clock';
import { answer, keep, keepForAll, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { onlyOn } from '../hosts';
import { dropsOf } from '../items';
import { codeOf, rowOf, rowsOf } from '../tables';
import { money, NAMED_ELSEWHERE, pay, reward } from '../wallet';
import { type Activity, allOf, onRest, operationOf, ownIn } from './running';
import { noteWin, told, type Win, winsOf } from './wins';

type Player = Entity<'Player'>;
type Config = Activity['config'];

const TURNTABLE = 14;
const POOL = 18;
/** Ranking points that a player gets for one spin. */
const POINTS = 10;
const MANY = 10;

/**
 * A function, so that each state gets its own arrays. `num` and `excludes` belong to the current
 * round, while `total` and `taken` continue when a round is reset.
 */
const fresh = () => ({
  num: 0,
  excludes: [] as number[],
  resetTimes: 0,
  total: 0,
  /** Indexes of the claimed rewards for reaching a number of spins. */
  taken: [] as number[],
  /** Time of the next free spin in seconds; 0 if there is none. */
  freeTime: 0,
});
type State = ReturnType<typeof fresh>;

/**
 * Gives 2 for claimed, 1 for ready and 0 for not reached, in the order of the config. With
 * thresholds 10 and 50, a total of 12 and the first one claimed, the result is [2, 0].
 */
const finishOf = ({ finish = [] }: Config, { total, taken }: State): number[] =>
  finish.map(({ num }: { num: number }, place: number) => (taken.includes(place) ? 2 : total >= num ? 1 : 0));

// Log of prizes

const logOf = (here: Here, key: string, { rewardItemIds, rewardItemNums, poolRates }: Config): Win[] => {
  // Simulated players can't win the prize of the first cell.
  const prizes = (rewardItemIds as number[]).map((id, place) => ({ id, num: rewardItemNums[place] }));
  // The sliced list begins with the second cell, hence the 2. In the mapping below, a win without
  // `posId` looks up index −1, finds no rate and stays as it is.
  const wins = winsOf(here, key, prizes.slice(1), 2);
  // Some cells pay a share of the prize pool instead of an item. The log marks these prizes with `specialAward`.
  return wins.map(win => (poolRates?.[(win.posId ?? 0) - 1] ? { specialAward: 1, ...win, Items: [] } : win));
};

/**
 * The result of `logOf` isn't used. It is called for its effect on the log with this key, before
 * the new win is added.
 */
function note(
  player: Player,
  key: string,
  config: Config,
  win: Pick<Win, 'Items' | 'specialAward' | 'posId'>,
) {
  logOf(player, key, config);
  noteWin(player, key, win);
}

// Spins and rewards

function draw({ weights }: Config, excludes: readonly number[] = []): number {
  // Excluded cells keep their place with a chance of 0, so the numbering doesn't shift. With
  // weights 5, 3 and 2 and cell 1 excluded, a random start of 3.5 becomes 0.5, then −1.5, which
  // gives cell 3. At least one cell must have a weight left, because otherwise the result is 0,
  // which is no cell.
  const chances = (weights as number[]).map((weight, place) => (excludes.includes(place + 1) ? 0 : weight));
  let left = Math.random() * chances.reduce((sum, weight) => sum + weight, 0);
  return 1 + chances.findIndex(weight => weight > 0 && (left -= weight) < 0);
}

/** Charges for the spins, and gives their prizes. Returns no results and an error code if a condition isn't met. */
function spin(player: Player, key: string, config: Config, state: State, times: number) {
  const { resetNum = 0, resetNumLimit = 0, isExclude, consumeItemId, moneyType, freeEvery } = config;
  const refuse = (ret: number) => ({ results: [], ret });
  if (times !== 1 && times !== MANY) return refuse(codeOf('turntable_over'));
  // A `resetNumLimit` of 0 means that the number of rounds isn't limited.
  const isOver = resetNumLimit > 0 && state.resetTimes >= resetNumLimit;
  // A batch can't run over the end of a round. With `resetNum` 12 and 5 spins done, ten more are
  // refused, although single spins are still possible.
  if (isOver || (resetNum && state.num + times > resetNum)) return refuse(codeOf('turntable_over'));

  const isFree = !!state.freeTime && state.freeTime <= seconds(player);
  // A free spin takes one off the number to pay for: a single spin costs nothing, and ten are
  // charged as nine. The price also depends on `state.num`, so it must be worked out before the
  // spins are counted.
  const price = (prices: number[]) =>
    priceOf(prices, { num: state.num, resetNum }, isFree ? times - 1 : times);
  const cost: Goods[] = [];
  // A turntable can charge an item, money or both. Amounts of 0, as for a free single spin, are
  // removed before payment.
  if (consumeItemId) cost.push({ id: consumeItemId, num: price(config.consumeNumberArr) });
  if (moneyType) cost.push(money(moneyType, price(config.moneyNumArr)));
  const ret = pay(
    player,
    cost.filter(({ num }) => num > 0),
  );
  if (ret) return refuse(ret);

  // Set only after payment has succeeded, so a refused request doesn't use up the free spin. The
  // wait starts now, so free spins don't accumulate.
  if (isFree) state.freeTime = seconds(player) + freeEvery;
  const results = Array.from({ length: times }, () => {
    const index = draw(config, state.excludes);
    // Added between the draws, so that even the spins of one batch can't hit the same cell twice.
    if (isExclude) state.excludes.push(index);
    const won = { id: config.rewardItemIds[index - 1], num: config.rewardItemNums[index - 1] };
    note(player, key, config, { Items: [won], posId: index });
    return { index, items: reward(player, [won], NAMED_ELSEWHERE) };
  });
  state.num += times;
  state.total += times;
  if (config.pointPropName) player.props.crossPointTotal += POINTS * times;
  // Starts a new round when this one is full. With `resetNum` 10 and a limit of 2, the tenth spin
  // clears `num` and `excludes`. The twentieth leaves them as they are, and `isOver` then refuses
  // further spins.
  if (resetNum && state.num >= resetNum) {
    state.resetTimes++;
    if (!resetNumLimit || state.resetTimes < resetNumLimit) Object.assign(state, { num: 0, excludes: [] });
  }
  return { results, ret: 0 };
}

/**
 * `place` counts from 0 here, so the callers subtract 1 from the client's number. A place outside
 * the list has no status and is refused like an unreached one.
 */
function claim(player: Player, config: Config, state: State, place: number) {
  const status = finishOf(config, state)[place];
  if (status !== 1)
    return { items: [], ret: codeOf(status === 2 ? 'common_have_get' : 'turntable_receive_reward_fail') };
  // Marked as claimed before the reward is given, so a repeated request finds status 2.
  state.taken.push(place);
  return { items: reward(player, dropsOf(config.finish[place].dropId)), ret: 0 };
}

// Operators' turntables

const stateIn = (player: Player, activity: Activity): State =>
  ownIn(player, activity, () => ({ ...fresh(), freeTime: activity.config.freeEvery ? seconds(player) : 0 }));

for (const type of [TURNTABLE, POOL]) {
  // Returns the rewards that were reached but not claimed. A config without `finish` has none.
  onRest(type, (player, activity) => {
    const { config } = activity;
    const states = finishOf(config, stateIn(player, activity));
    return states.flatMap((status, place) => (status === 1 ? dropsOf(config.finish[place].dropId) : []));
  });
}

function sendOperation(player: Player, activity: Activity | undefined): void {
  if (!activity) return;
  const state = stateIn(player, activity);
  const { num, freeTime, excludes, resetTimes, total } = state;
  const finish = finishOf(activity.config, state);
  player.client.onTurntableOperInfo(activity.names[0], num, freeTime, excludes, resetTimes, total, finish);
}

answer('Player', {
  getTurntableOperInfo: (player, id) => sendOperation(player, operationOf(player, TURNTABLE, id)),
  startTurnOper(player, id, times) {
    const activity = operationOf(player, TURNTABLE, id);
    if (!activity) return;
    const state = stateIn(player, activity);
    const { results, ret } = spin(player, activity.run, activity.config, state, times);
    // `spin` has changed `state` in place, so this already is the time of the next free spin.
    player.client.onStartTurnOper(id, results, ret, state.freeTime);
  },
  getTurntableOperHistory(player, id) {
    const activity = operationOf(player, TURNTABLE, id);
    if (activity)
      player.client.onGetTurntableOperHistory(id, told(logOf(player, activity.run, activity.config)));
  },
  receiveFinishRewardOper(player, id, place) {
    const activity = operationOf(player, TURNTABLE, id);
    if (!activity) return;
    const { items, ret } = claim(player, activity.config, stateIn(player, activity), place - 1);
    player.client.onReceiveFinishRewardOper(id, ret, items);
  },
});

// Turntable with a prize pool, which all players share

/** Share of each spin's price that is added to the pool. */
const POOLED = 0.5;

/**
 * Amount in each pool by `run`, so a new run of the activity starts with its own pool.
 */
const pools = keepForAll('pools', (): Record<string, number> => ({}));
/** Time in seconds of the last spins of simulated players, who spin ten times every 20 minutes. */
const drawnAt = keepForAll('poolTimes', (): Record<string, number> => ({}));
/**
 * The second number limits how many pauses are made up for at once, which means at most 2000 draws
 * in one call.
 */
const [PAUSE, MOST_PAUSES] = [1200, 200];

/**
 * Returns the current amount after catching up on the simulated spins. No timer is needed, because
 * each reader goes through here. A new pool starts with a fifth of `maxPool`.
 */
function poolOf(here: Here, { run, config }: Activity): number {
  const [all, times, time] = [pools(here), drawnAt(here), seconds(here)];
  all[run] ??= Math.floor(config.maxPool * 0.2);
  times[run] ??= time;
  const pauses = Math.floor((time - times[run]) / PAUSE);
  // Moves on by whole pauses only, so the remainder counts next time: after 3000 seconds, two
  // pauses are handled and 600 seconds remain. Pauses beyond the limit are passed over here and
  // never drawn.
  if (pauses > 0) times[run] += PAUSE * pauses;
  for (let draws = MANY * Math.min(pauses, MOST_PAUSES); draws > 0; draws--)
    all[run] = drawFrom(config, all[run]).pool;
  return all[run];
}

/**
 * Adds a part of the price to the pool, then draws a cell. Returns the number of the cell, the player's share of the
 * pool, and the rest of the pool.
 */
function drawFrom(config: Config, held: number) {
  // Only calculates; the callers must store the returned pool. If 1000 is held and a spin costs
  // 80, the pool grows to 1040. A rate of 0.25 then pays 260 and leaves 780. A rate of 0 pays no
  // share, and the player gets the cell's item instead.
  const posId = draw(config);
  const pool = Math.min(config.maxPool, held + POOLED * config.moneyNum);
  const specialAward = Math.floor(pool * config.poolRates[posId - 1]);
  return { posId, specialAward, pool: pool - specialAward };
}

/** Divides the prize pool among the best players of a ranking. Returns their shares, with the winner's share first. */
export function sharePool(here: Here, pointPropName: string): Goods[] {
  const activity = allOf(here, POOL).find(({ config }) => config.pointPropName === pointPropName);
  if (!activity) return [];
  const { config, run } = activity;
  const pool = poolOf(here, activity);
  // Every share is taken from the full amount, not from what the better ranks leave, so the rates
  // together must not exceed 1. A pool of 1000 with rates 0.3 and 0.2 gives 300 and 200.
  const shares = (config.rankItemNums as number[]).map(rate => Math.floor(pool * rate));
  // Stores the rest, including what was lost by rounding down. Another call would divide only this
  // rest.
  pools(here)[run] = pool - shares.reduce((sum, share) => sum + share, 0);
  return shares.map(share => money(config.moneyType, share));
}

function sendPool(player: Player, id: number): void {
  const activity = operationOf(player, POOL, id);
  if (activity) player.client.onGetPoolTurntablePoolNum(id, poolOf(player, activity));
}
function sendPoolLog(player: Player, id: number): void {
  const activity = operationOf(player, POOL, id);
  if (activity)
    player.client.onGetPoolTurntableHistory(id, told(logOf(player, activity.run, activity.config)));
}

answer('Player', {
  reqPoolTurntablePoolNum: sendPool,
  reqPoolTurntable(player, id, times) {
    const activity = operationOf(player, POOL, id);
    if (!activity) return;
    const { config, run } = activity;
    const { client, props } = player;
    const isWrong = times !== 1 && times !== MANY;
    // The price is fixed for each spin, and the whole batch is paid for before the first draw.
    const ret = isWrong
      ? codeOf('turntable_over')
      : pay(player, [money(config.moneyType, config.moneyNum * times)]);
    if (ret) return client.onPoolTurntable(id, ret, 0, []);
    const results = Array.from({ length: times }, () => {
      const { posId, specialAward, pool } = drawFrom(config, poolOf(player, activity));
      // Stored after each draw, so the next spin of the batch starts from the reduced or increased
      // pool.
      pools(player)[run] = pool;
      const won = { id: config.rewardItemIds[posId - 1], num: config.rewardItemNums[posId - 1] };
      // A cell pays either a share of the pool or its item, never both. For a share, the log and
      // the answer carry the amount in `specialAward` and leave `Items` empty.
      note(player, run, config, specialAward ? { Items: [], specialAward, posId } : { Items: [won], posId });
      const items = reward(
        player,
        specialAward ? [money(config.moneyType, specialAward)] : [won],
        NAMED_ELSEWHERE,
      );
      return { posId, Items: specialAward ? [] : items, specialAward, poolNum: pool };
    });
    props.crossPointTotal += config.point * times;
    client.onPoolTurntable(id, 0, 0, results);
    // Sends the new amount and the log of the pool to all other players.
    for (const other of player.world.players) {
      // The spinning player already gets the new amount as `poolNum` in the results.
      if (other === player) continue;
      sendPool(other, id);
      sendPoolLog(other, id);
    }
  },
  getPoolTurntableHistory: sendPoolLog,
});

// Turntables of the data table

onlyOn(['wxgame'], shareFuncs.wheel, shareFuncs.tasks);

const own = keep('turntables', (): Record<number, State> => ({}));
const stateOf = (player: Player, id: number): State => (own(player)[id] ??= fresh());

/**
 * Gives nothing for an unknown ID or while the turntable's function is closed to the player. Spins
 * and claims use this, while the list and the history read the rows directly.
 */
const rowFor = (player: Player, id: number): Config | undefined => {
  const row = rowOf('BestTurntableData', id);
  return row && isOpenFor(player, row.funcId ?? 0) ? row : undefined;
};

/**
 * Leaves out `taken`, because the client gets claimed rewards as status 2 in `finishList`.
 */
const structOf = (row: Config, { taken: _, ...state }: State, finishList: readonly number[]) => ({
  id: row.id,
  ...state,
  startTime: 0,
  stopTime: 0,
  finishList: [...finishList],
});

function sendAll(player: Player): void {
  player.client.onTurntableList(
    rowsOf('BestTurntableData').map(row => {
      const state = stateOf(player, row.id);
      return structOf(row, state, finishOf(row, state));
    }),
  );
}
whenJoined(sendAll);

answer('Player', {
  getTurntableList: sendAll,
  startTurn(player, id, times) {
    const row = rowFor(player, id);
    if (!row) return player.client.onStartTurn(id, [], codeOf('activity_not_open'), 0);
    const state = stateOf(player, id);
    // A deep copy is needed because `spin` changes `state` and its `excludes` array in place. The
    // message below combines these old counts with the new reward states.
    const former = structuredClone(state);
    const { results, ret } = spin(player, `${id}`, row, state, times);
    // Sends the reward states before the answer. The client updates the number of spins itself, but not these states.
    if (!ret) player.client.onTurntableList([structOf(row, former, finishOf(row, state))]);
    player.client.onStartTurn(id, results, ret, state.freeTime);
  },
  getTurntableHistory(player, id) {
    const row = rowOf('BestTurntableData', id);
    if (row) player.client.onGetTurntableHistory(id, told(logOf(player, `${id}`, row)));
  },
  receiveFinishReward(player, id, place) {
    const row = rowFor(player, id);
    if (!row) return player.client.onReceiveFinishReward(codeOf('activity_not_open'), []);
    const { items, ret } = claim(player, row, stateOf(player, id), place - 1);
    player.client.onReceiveFinishReward(ret, items);
  },
});
