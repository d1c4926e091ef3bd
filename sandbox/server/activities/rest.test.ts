import { expect, test } from 'vitest';
import { pass } from '#platform/core/testing';
import { player, playGame, world } from '#sandbox/wholeGame.testing';
import { festival } from '../../content/activities/festivalLogin';
import { countOf, give } from '../bag';
import { moveClock, now, seconds, weekStart } from '../clock';
import { Guest } from '../core/guest.testing';
import type { Character } from '../core/World';
import { openAll } from '../functions';
import { goHome } from '../rooms/Battle';
import { payOrder } from '../shop/payment';
import { codeOf } from '../tables';
import { BOUND_INGOT, money, pay } from '../wallet';

const COUPON = 124;
const HOUR = 3600;
const DAY = 86_400_000;

playGame({ level: 60 });

const giftsOf = ({ areas }: Character) =>
  (areas.mail as { mails: { title: string; items: object[] }[] }).mails
    .filter(({ items }) => items.length)
    .map(({ title }) => title);

test('sends rewards that were earned and not taken, also to players who are away', async () => {
  const guest = new Guest(world, '小红', { level: 60 });
  openAll(guest.player);
  await pass(1000);
  for (const each of [player(), guest.player]) {
    each.props.rechargeIngotTotal += 300;
    give(each, [{ id: COUPON, num: 25 }]);
  }
  await pass(1000);
  guest.leave();
  // Ends the day, a pack, the operators' activities and those of the data table.
  for (const days of [1, 3, 5, 7]) {
    moveClock(world, days * DAY);
    await pass(1500);
  }
  guest.enter();
  await pass(1000);
  for (const { character } of [player(), guest]) {
    const gifts = giftsOf(character);
    expect(gifts).toEqual(
      expect.arrayContaining(['每日充值', '惊喜礼包·回馈礼包', '知音礼包', '循环充值', '限时活动·众人同购']),
    );
    // One letter for the operator's activity, one for that of the data table.
    const ofTwo = gifts.filter(title => title.endsWith('累充豪礼'));
    expect(ofTwo.sort()).toEqual(['精彩活动·累充豪礼', '限时活动·累充豪礼']);
    // One letter with two wishes. The remaining coupons stay in the bag.
    expect(gifts.filter(title => title.endsWith('花树许愿'))).toHaveLength(1);
  }
  expect([player(), guest.player].map(each => countOf(each, COUPON))).toEqual([5, 5]);
});

test('sends the prizes for the recruiting score each week, and starts it again at 0', async () => {
  const [here, away] = ['小兰', '小竹'].map(name => new Guest(world, name, { level: 60, ingot: 10_000 }));
  for (const guest of [here, away]) {
    openAll(guest.player);
    guest.ask('drawCard', 1, 3, false);
  }
  away.leave();
  moveClock(world, 7 * DAY);
  await pass(1500);
  away.enter();
  for (const { character, player } of [here, away]) {
    expect(giftsOf(character)).toEqual(expect.arrayContaining(['召唤榜', '本周召唤积分']));
    expect(player.props.recruitScore).toBe(0);
  }
});

test('pays a month card for each day on which the player was away, until it ends', async () => {
  const guest = new Guest(world, '小梅', { level: 60 });
  guest.player.props.monthCard_m = seconds(guest.player) + 5 * 86_400;
  const letters = () =>
    (guest.character.areas.mail as { mails: { title: string; items: { num: number }[] }[] }).mails
      .filter(({ title }) => title === '月卡')
      .map(({ items }) => items[0].num);
  for (const days of [3, 1, 9]) {
    guest.leave();
    moveClock(world, days * DAY);
    guest.enter();
  }
  // Five rebates for five days.
  expect(letters()).toEqual([300, 100, 100]);
  // Checks the same for a player who is online when the card ends.
  guest.player.props.monthCard_m = seconds(guest.player) + DAY / 1000 + 10;
  moveClock(world, DAY + 20_000);
  await pass(1500);
  expect(letters()).toEqual([300, 100, 100, 100]);
  moveClock(world, DAY);
  await pass(1500);
  expect(letters()).toHaveLength(4);
});

test('counts a month card that ends while the player is away until its end', () => {
  const guest = new Guest(world, '小荷', { level: 60 });
  const [whole, nearlyWhole, none] = [11 * HOUR, 10 * HOUR - 60, 0].map(left => {
    guest.player.props.monthCard_m = left && seconds(guest.player) + left;
    guest.leave();
    moveClock(world, 10 * HOUR * 1000);
    guest.enter();
    return guest.told('onOfflineRewards').at(-1)![2] as number;
  });
  expect([whole / none, nearlyWhole / none]).toEqual([expect.closeTo(1.2, 2), expect.closeTo(1.2, 2)]);
});

test('signs in for the previous day if a fight has delayed the new day and the request comes at its end', async () => {
  const guest = new Guest(world, '小兰', { level: 60, bindIngot: 100 });
  openAll(guest.player);
  const tuesday = weekStart({ world }) + 8 * 24 * HOUR;
  moveClock(world, 1000 * (tuesday + 12 * HOUR) - now({ world }));
  await pass(100);
  guest.ask('challengeEverydayTower');
  moveClock(world, 1000 * (tuesday + 24 * HOUR + 20) - now({ world }));
  goHome(guest.player);
  await pass(1500);
  const [ret] = guest.answerTo('continuousLoginSign', 'onContinuousLoginSign', festival.id, 2);
  expect([ret, guest.player.props.bindIngot]).toEqual([0, 100]);
  // After a login, the request means the current day.
  guest.leave();
  moveClock(world, 24 * HOUR * 1000);
  guest.enter();
  guest.ask('continuousLoginSign', festival.id, 3);
  expect(guest.player.props.bindIngot).toBeLessThan(100);
});

test('signs in for Sunday once if the request comes just after midnight', () => {
  const guest = new Guest(world, '小菊', { level: 60 });
  openAll(guest.player);
  moveClock(world, 1000 * (weekStart({ world }) + 7 * 24 * HOUR + 1) - now({ world }));
  const answers = [7, 7].map(
    day => guest.answerTo('continuousLoginSign', 'onContinuousLoginSign', festival.id, day)[0],
  );
  expect(answers).toEqual([0, codeOf('sign_in_refused')]);
});

test('refuses payments that the delayed new day would undo, and gives recharges after the fight', async () => {
  const guest = new Guest(world, '小桃', { level: 60, bindIngot: 100, ingot: 1000, gold: 1e5 });
  openAll(guest.player);
  const tuesday = weekStart({ world }) + 8 * 24 * HOUR;
  moveClock(world, 1000 * (tuesday + 12 * HOUR) - now({ world }));
  await pass(100);
  guest.ask('challengeEverydayTower');
  moveClock(world, 1000 * (tuesday + 24 * HOUR + 14) - now({ world }));
  const [ret] = guest.answerTo('continuousLoginSign', 'onContinuousLoginSign', festival.id, 2);
  expect([ret, guest.player.props.bindIngot]).toEqual([0, 100]);
  // The new day would reset these values.
  const refusal = pay(guest.player, [money(BOUND_INGOT, 5)]);
  const [, txid] = guest.answerTo('buyGoods', 'onBuyGoods', 1);
  payOrder(world, txid);
  expect([refusal, guest.player.props.bindIngot]).toEqual([codeOf('day_waits'), 100]);
  // Food can't be bought either, so nothing grows.
  const [fed, ...growth] = guest.answerTo('soldierLvUp', 'onSoldierLvUp', 1);
  expect([fed, growth]).toEqual([codeOf('day_waits'), [1, 0, 0, 0, 0]]);
  expect(guest.told('onPaySuccess')).toEqual([]);
  goHome(guest.player);
  await pass(1500);
  expect(guest.told('onPaySuccess')).toHaveLength(1);
  expect(guest.player.props.rechargeIngotTotal).toBeGreaterThan(0);
  // The recharge counts for the new day.
  const { taken, before } = guest.character.areas.dailyRecharge as { taken: number[]; before: number };
  expect([taken, before]).toEqual([[], 0]);
});
