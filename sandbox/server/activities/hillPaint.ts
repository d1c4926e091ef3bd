/*
 * Runs a board game in which dice move a token round 26 cells, and the cell it lands on decides
 * the prize. The answers share one state for each player and activity, which stateIn supplies and
 * they change in place. Throws add laps, laps unlock the finish rewards, and once all of those are
 * claimed a reset begins a new round with a higher star. Finish rewards that are reached but
 * unclaimed are handed over through onRest.
 */
import { seconds } from '../clock';
import { answer } from '../core/area';
import type { Entity } from '../core/Entity';
import { type Listed, listed } from '../items';
import { codeOf } from '../tables';
import { money, NAMED_ELSEWHERE, pay, reward } from '../wallet';
import { type Activity, onRest, operationOf, ownIn } from './running';

// Board game: the player rolls a die, moves a token and gets prizes

type Player = Entity<'Player'>;

const HILL = 23;
const CELLS = 26;
const MANY = 10;

/**
 * Gives a whole number from 0 to limit - 1, so a die needs 1 added to it.
 */
const below = (limit: number) => Math.floor(Math.random() * limit);

/**
 * Returns a board with the prizes in random order. The board has more cells than there are prizes, so some prizes
 * appear several times.
 */
function newBoard({ config }: Activity): number[] {
  const indexes = config.datas.map(({ index }: { index: number }) => index) as number[];
  // With 20 prizes, cells 0 to 19 take each prize once and cells 20 to 25 draw at random, so no
  // prize is absent before the shuffle.
  const board = Array.from({ length: CELLS }, (_, cell) => indexes[cell] ?? indexes[below(indexes.length)]);
  for (let last = CELLS - 1; last > 0; last--) {
    // The bound is last + 1 so that a cell can also stay where it is. Without that, some orders
    // could never come up.
    const other = below(last + 1);
    [board[last], board[other]] = [board[other], board[last]];
  }
  return board;
}

/**
 * Position 0 means the token is not on the board yet; cells count from 1. A freeTime of 0 lies in
 * the past, which makes the first change of the board free.
 */
const stateIn = (player: Player, activity: Activity) =>
  ownIn(player, activity, () => ({
    board: newBoard(activity),
    position: 0,
    changes: 0,
    freeTime: 0,
    star: 0,
    laps: 0,
    taken: [] as number[],
  }));

/**
 * Uses at most the first item and the first currency of a price, and multiplies both by the number
 * of throws.
 */
const costOf = ({ item = [], money: coins = [] }: Activity['config'], times = 1) => [
  ...item.slice(0, 1).map(({ id, num }: { id: number; num: number }) => ({ id, num: num * times })),
  ...coins
    .slice(0, 1)
    .map(({ moneyType, num }: { moneyType: number; num: number }) => money(moneyType, num * times)),
];

/**
 * Returns the reward for a number of laps. Players get a star when they have completed all laps and start again. Each
 * star increases the reward.
 */
const prizeOf = ({ config }: Activity, { itemIds, itemNums }: Listed, star: number) =>
  listed({ itemIds, itemNums: itemNums?.map(num => Math.floor(num * (1 + config.finishD * star))) });

// The filter's place counts from 0, while taken holds places from 1, hence the + 1.
onRest(HILL, (player, activity) => {
  const { laps, taken, star } = stateIn(player, activity);
  return activity.config.finish
    .filter(({ target }: { target: number }, place: number) => target <= laps && !taken.includes(place + 1))
    .flatMap((row: Listed) => prizeOf(activity, row, star));
});

answer('Player', {
  getHillPaintInfo(player, id) {
    const activity = operationOf(player, HILL, id);
    if (!activity) return;
    const { board, position, changes, freeTime, star, laps, taken } = stateIn(player, activity);
    player.client.onGetHillPaintInfo(id, board, position, changes, freeTime, star, laps, taken);
  },
  throwHillPaintDice(player, id, times) {
    const activity = operationOf(player, HILL, id);
    if (!activity) return;
    const { client } = player;
    const { config } = activity;
    const state = stateIn(player, activity);
    const isFine =
      state.laps < config.cycleNum && (times === 1 || (times === MANY && state.laps <= config.quickUseLimit));
    const ret = isFine ? pay(player, costOf(config.cost, times)) : codeOf('hill_paint_over');
    if (ret) return client.onThrowHillPaintDice(ret, id, state.laps, []);
    const steps = Array.from({ length: times }, () => {
      // From position 24, a 5 gives place 29, which wraps to cell 3 and adds a lap. Cell 26 itself
      // adds none; the next throw does.
      const place = state.position + 1 + below(6);
      state.position = place > CELLS ? place - CELLS : place;
      // The limit matters for ten throws at once: they are checked and paid for beforehand, so the
      // last lap may end midway while the remaining throws still win prizes.
      if (place > CELLS) state.laps = Math.min(state.laps + 1, config.cycleNum);
      const index = state.board[state.position - 1];
      const won = config.datas.find((row: { index: number }) => row.index === index);
      const [item] = reward(player, [{ id: won.itemId, num: won.itemNum }], NAMED_ELSEWHERE);
      return { curPos: state.position, item };
    });
    client.onThrowHillPaintDice(0, id, state.laps, steps);
  },
  getHillPaintReward(player, id, place) {
    const activity = operationOf(player, HILL, id);
    if (!activity) return;
    const { client } = player;
    const state = stateIn(player, activity);
    // Places count from 1. A place outside the list finds no row and is refused.
    const row = activity.config.finish[place - 1];
    const isTaken = state.taken.includes(place);
    if (!row || isTaken || row.target > state.laps) {
      const refusal = isTaken ? 'common_have_get' : 'common_no_get';
      return client.onGetHillPaintReward(codeOf(refusal), id, place);
    }
    state.taken.push(place);
    reward(player, prizeOf(activity, row, state.star));
    client.onGetHillPaintReward(0, id, place);
  },
  changeHillPaintRewards(player, id) {
    const activity = operationOf(player, HILL, id);
    if (!activity) return;
    const { config } = activity;
    const state = stateIn(player, activity);
    // A free change is allowed even when the limit of changes has been reached, but it still
    // counts as a change.
    const isFree = state.freeTime <= seconds(player);
    const isOver = !isFree && config.limitNum > 0 && state.changes >= config.limitNum;
    const ret = isOver
      ? codeOf('tip_hillPaint_refreshMax')
      : isFree
        ? 0
        : pay(player, costOf(config.refreshCost));
    if (!ret) {
      state.board = newBoard(activity);
      // A limitNum of 0 means no limit, so the count may then grow freely.
      state.changes = Math.min(state.changes + 1, config.limitNum || Number.POSITIVE_INFINITY);
      if (isFree) state.freeTime = seconds(player) + config.freeEvery;
    }
    player.client.onChangeHillPaintRewards(ret, id, state.board, state.freeTime);
  },
  resetHillPaintCircle(player, id) {
    const activity = operationOf(player, HILL, id);
    if (!activity) return;
    const { config } = activity;
    const state = stateIn(player, activity);
    const isFinished = state.laps >= config.cycleNum && state.taken.length === config.finish.length;
    const ret = isFinished ? pay(player, costOf(config.resetCost)) : codeOf('tip_hillPaint_reset');
    if (!ret) {
      const star = Math.min(state.star + 1, config.starLimitNum);
      // Keeps the board, the number of changes and the free time; only the progress starts again.
      Object.assign(state, { star, position: 0, laps: 0, taken: [] });
    }
    player.client.onResetHillPaintCircle(ret, id);
  },
});
