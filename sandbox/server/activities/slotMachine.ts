/*
 * Runs a slot machine whose bet multiple decides both the price and the column of prize amounts. A
 * spin finds the running activity, charges the bet, draws a row by weight, logs the win and gives
 * the prize. The history request reads the same log, which is kept under the activity's `run`.
 */
import type { Goods } from '../bag';
import { answer } from '../core/area';
import { codeOf } from '../tables';
import { money, NAMED_ELSEWHERE, pay, reward } from '../wallet';
import { type Activity, operationOf, runningOf } from './running';
import { noteWin, told, winsOf } from './wins';

interface Row {
  readonly index: number;
  readonly itemId: number;
  readonly weight: number;
  readonly isReward?: boolean;
  readonly [itemNum: `itemNum${number}`]: number | undefined;
}

const MACHINE = 20;

/**
 * `place` counts from 0 but the columns from 1, so place 1 reads `itemNum2`. A missing column
 * gives 0, which takes the row out of the draw.
 */
const goodsOf = ({ itemId: id, ...row }: Row, place: number): Goods => ({
  id,
  num: row[`itemNum${place + 1}`] ?? 0,
});

const logOf = (here: Parameters<typeof winsOf>[0], { run, config }: Activity) =>
  winsOf(
    here,
    run,
    (config.items as Row[]).filter(({ isReward }) => !isReward).map(row => goodsOf(row, 0)),
  );

answer('Player', {
  startLottery(player, id, multiple) {
    const { client } = player;
    const activity = runningOf(player, MACHINE).find(({ names }) => names[0] === id);
    // Sends an answer in all cases, because the client's reels turn until it arrives.
    if (!activity) return client.onStartLottery(id, 0, [], codeOf('activity_over'));
    const { config, run } = activity;
    // With odds of 1, 5 and 10, a multiple of 5 gives place 1. An unlisted multiple gives −1 and
    // is refused below before anything is paid.
    const place = (config.odds as number[]).indexOf(multiple);
    const bet = config.money
      ? money(config.money, config.minMoney * multiple)
      : { id: config.item, num: config.minItem * multiple };
    const ret = place < 0 ? codeOf('slot_machine_bet') : pay(player, [bet]);
    if (ret) return client.onStartLottery(id, 0, [], ret);
    const rows = (config.items as Row[]).filter(row => goodsOf(row, place).num > 0);
    let left = Math.random() * rows.reduce((sum, { weight }) => sum + weight, 0);
    // Subtracts weights until the random number drops below 0. With weights 10, 30 and 60, a start
    // of 25 becomes 15, then −15, so the second row wins.
    const row = rows.find(({ weight }) => (left -= weight) < 0) ?? rows[0];
    const won = [goodsOf(row, place)];
    logOf(player, activity);
    if (!row.isReward) noteWin(player, run, { Items: won });
    client.onStartLottery(id, row.index, reward(player, won, NAMED_ELSEWHERE), 0);
  },
  getLotteryWheelHistory(player, id) {
    const activity = operationOf(player, MACHINE, id);
    if (activity) player.client.onGetLotteryWheelHistory(id, told(logOf(player, activity)));
  },
});
