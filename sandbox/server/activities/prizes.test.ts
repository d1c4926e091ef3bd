/*
 * Plays the prize activities through the requests that a client would send, and checks the
 * answers, mails and rankings. Each test builds its own world, lets one or more guests enter, and
 * moves the game clock where an activity has to progress or end. A world's log function fails the
 * test on any line, so an error that the server merely logs is noticed too. The payment tests
 * split a purchase into the order, which returns a transaction ID, and `payOrder`, so that time
 * can pass or the player can leave in between.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Dump } from '#calls';
import { operations } from '../../content/activities/running';
import { updateAbility } from '../attributes';
import { give } from '../bag';
import { moveClock, now } from '../clock';
import '../core/areas';
import { Guest } from '../core/guest.testing';
import { World } from '../core/World';
import { openAll } from '../functions';
import { payOrder } from '../shop/payment';
import { rowsOf } from '../tables';

// Installed before a test creates its world, so that timers started by the world are fake as well
// and `vi.advanceTimersByTime` can run them.
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** Items that the turntable windows show, with the power that the windows promise for each. */
const shown = [...rowsOf('BestTurntableData'), ...operations.map(({ config }) => config as any)].flatMap(
  ({ data = [], rewardItemIds }) =>
    (data as { patchAbility: number }[]).map(
      ({ patchAbility }, place) => [rewardItemIds[place], patchAbility] as const,
    ),
);

test.each(shown)('item %i raises the power by %i, as the turntable window shows', (token, power) => {
  const world = new World({ schema: Dump.instance, log: line => expect.unreachable(line) });
  const guest = new Guest(world, '小红', { level: 60 });
  const { player } = guest;
  openAll(player);
  give(player, [{ id: token, num: 1 }]);
  // Read after the item is given, so that the difference below comes from using the item and not
  // from owning it.
  const before = player.props.ability;
  // An item activates either a pet or a soldier. The pet table is searched first, and the soldier
  // table is the fallback.
  const pet = rowsOf('PetData').find(({ activationItem }) => activationItem === token);
  if (pet) guest.ask('petActive', pet.id);
  else guest.ask('soldierActive', rowsOf('SoldierData').find(row => row.activationItem === token)?.id);
  // Brings the ability up to date before it is compared, so that the test doesn't depend on when
  // the server would do so itself.
  updateAbility(player);
  expect(player.props.ability - before).toBe(power);
  guest.leave();
});

test('simulated players get more points, recharges and prizes every day, which changes the prize pool', () => {
  const world = new World({ schema: Dump.instance, log: line => expect.unreachable(line) });
  const guest = new Guest(world, '小红', { level: 60 });
  openAll(guest.player);
  const idOf = (name: string) => operations.find(each => each.name === name)!.id;
  // Sends the four requests and condenses the latest answer to each into one number per column, so
  // that whole days can be compared.
  const look = () => {
    guest.ask('getOperRankList', idOf('夺宝榜'));
    guest.ask('getFullSvrRanks', idOf('充值返利'));
    guest.ask('getPoolTurntableHistory', idOf('瓜分奖池'));
    guest.ask('reqPoolTurntablePoolNum', idOf('瓜分奖池'));
    const last = (call: string) => guest.told(call).at(-1)!;
    const sumOf = (rows: any, column: string) =>
      JSON.parse(rows).reduce((sum: number, row: any) => sum + row[column], 0);
    // The ranking is JSON text among the arguments, found by its opening bracket. An activity ID
    // that is an array doesn't match, because `String` writes it without brackets.
    const ranks = last('onGetOperRankList').find(each => String(each).startsWith('['));
    return {
      points: sumOf(ranks, 'value'),
      paid: sumOf(last('onGetFullSvrRanks')[3], 'total'),
      lastWin: (last('onGetPoolTurntableHistory')[1] as any)[0].time,
      pool: last('onGetPoolTurntablePoolNum')[1],
    };
  };
  // Holds four snapshots: one from the start and one after each of the three days in the loop.
  const days = [look()];
  for (let day = 1; day < 4; day++) {
    moveClock({ world }, 86_400_000);
    days.push(look());
  }
  for (const column of ['points', 'paid', 'lastWin'] as const) {
    const values = days.map(each => each[column]);
    // Passes only if the values rise strictly. For 10, 30, 30, 50 the set drops one 30, and for
    // 30, 10 the sorting changes the order, so both would differ from `values`.
    expect(values).toEqual([...new Set(values)].sort((a, b) => a - b));
  }
  // The pool may shrink as well as grow, so its four amounts only have to differ from each other.
  expect(new Set(days.map(({ pool }) => pool)).size).toBe(4);
  guest.leave();
});

test('sends the new amount of the prize pool to other players after a draw', () => {
  const world = new World({ schema: Dump.instance, log: line => expect.unreachable(line) });
  const [drawer, watcher] = ['小红', '小明'].map(name => new Guest(world, name, { level: 60, ingot: 1e6 }));
  for (const { player } of [drawer, watcher]) openAll(player);
  const { id } = operations.find(each => each.name === '瓜分奖池')!;
  // Takes the pool amounts that the watcher was told before the draw, so that the check below sees
  // just those that the draw causes.
  watcher.told('onGetPoolTurntablePoolNum');
  const [, , , results] = drawer.answerTo('reqPoolTurntable', 'onPoolTurntable', id, 10) as any[];
  // A request for ten draws must tell the watcher one amount, the one after the last result, and
  // not each amount in between.
  expect(watcher.told('onGetPoolTurntablePoolNum')).toEqual([[id, results.at(-1).poolNum]]);
  expect(watcher.told('onGetPoolTurntableHistory')).toHaveLength(1);
  for (const guest of [drawer, watcher]) guest.leave();
});

test.each([
  ['pack, player online', 11, false],
  ['pack, player away', 11, true],
  ['recharge, player online', 21, false],
  ['recharge, player away', 21, true],
])('accepts a late payment if the player ordered before the end of the activity: %s', (_, type, isAway) => {
  const world = new World({ schema: Dump.instance, log: line => expect.unreachable(line) });
  const guest = new Guest(world, '小红', { level: 60 });
  openAll(guest.player);
  const { id } = operations.find(each => each.type === type)!;
  const [rows] = guest.answerTo('getOperationList', 'onGetOperationList') as [
    { id: number; stopTime: number }[],
  ];
  // `stopTime` is in seconds and the clock in milliseconds. The clock lands 8 seconds before the
  // end, which leaves time to order.
  moveClock({ world }, 1000 * rows.find(row => row.id === id)!.stopTime - now({ world }) - 8000);
  const [, txid] = (
    type === 11
      ? guest.answerTo('oneYuanOperBuy', 'onBuyGoods', id, 1, false)
      : guest.answerTo('buyGoods', 'onBuyGoods', 1)
  ) as string[];
  if (isAway) guest.leave();
  // Moves from 8 seconds before the end to 12 seconds after it. The timers then get 1.5 seconds to
  // run before the payment arrives.
  moveClock({ world }, 20_000);
  vi.advanceTimersByTime(1500);
  expect(payOrder(world, txid)).toBe(true);
  if (isAway) guest.enter();
  const { mails } = guest.character.areas.mail as { mails: { title: string }[] };
  const letters = mails.filter(({ title }) => title.endsWith('单笔充值'));
  // A pack is confirmed by a message and causes no recharge mail. A recharge does the opposite:
  // its reward comes by mail, because the activity has ended.
  expect([guest.told('onOneYuanOperBuy').length, letters.length]).toEqual(type === 11 ? [1, 0] : [0, 1]);
  guest.leave();
});

test('mails the reward of an ended activity once, even if the payment arrives after the next login', () => {
  const world = new World({ schema: Dump.instance, log: line => expect.unreachable(line) });
  const guest = new Guest(world, '小红', { level: 60 });
  openAll(guest.player);
  const { id } = operations.find(each => each.type === 21)!;
  const order = () => guest.answerTo('buyGoods', 'onBuyGoods', 1)[1] as string;
  // This payment arrives in time and earns the reward that is mailed after the end. The late one
  // must not earn it again.
  payOrder(world, order());
  const [rows] = guest.answerTo('getOperationList', 'onGetOperationList') as [
    { id: number; stopTime: number }[],
  ];
  moveClock({ world }, 1000 * rows.find(row => row.id === id)!.stopTime - now({ world }) - 8000);
  const late = order();
  moveClock({ world }, 20_000);
  vi.advanceTimersByTime(1500);
  // Runs twice, once per character, so that the player logs in two times before the late payment.
  // Neither login may repeat the mail.
  for (const _ of 'ab') {
    guest.leave();
    guest.enter();
  }
  payOrder(world, late);
  const { mails } = guest.character.areas.mail as { mails: { title: string }[] };
  expect(mails.filter(({ title }) => title.endsWith('单笔充值'))).toHaveLength(1);
  guest.leave();
});

test('mails a pack that was ordered in the previous week, even if the player was offline at the end of the week', () => {
  const world = new World({ schema: Dump.instance, log: line => expect.unreachable(line) });
  const guest = new Guest(world, '小红', { level: 60 });
  openAll(guest.player);
  const [, txid] = guest.answerTo('buyGoods', 'onBuyGoods', 4) as string[];
  guest.leave();
  payOrder(world, txid);
  // The week passes while the player is still away, so the pack can't be handed over before the
  // login that follows.
  moveClock({ world }, 7 * 86_400_000);
  guest.enter();
  const { mails } = guest.character.areas.mail as { mails: { title: string }[] };
  expect(mails.filter(({ title }) => title === '知音礼包')).toHaveLength(1);
  guest.leave();
});

test('adds a payment to the recharge ranking as soon as the payment arrives, even if the player is offline', () => {
  const world = new World({ schema: Dump.instance, log: line => expect.unreachable(line) });
  const [guest, other] = ['小红', '小兰'].map(name => new Guest(world, name, { level: 60 }));
  openAll(other.player);
  const { id } = operations.find(({ name }) => name === '充值返利')!;
  const [, txid] = guest.answerTo('buyGoods', 'onBuyGoods', 1) as string[];
  guest.leave();
  payOrder(world, txid);
  // The other player asks while the payer is still offline, so the name can't come from something
  // done at the payer's next login.
  expect(other.answerTo('getFullSvrRanks', 'onGetFullSvrRanks', id)[3]).toContain('小红');
  guest.enter();
  other.forget();
  // The first value after the ID is the player's own amount. The ranking counts a tenth of the
  // price, so 6 stands for a price of 60.
  expect(guest.answerTo('getFullSvrRanks', 'onGetFullSvrRanks', id)[1]).toBe(6);
});
