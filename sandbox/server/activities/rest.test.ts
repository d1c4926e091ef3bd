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

test('mails rewards that were earned, but not claimed, also to players who are offline', async () => {
  const guest = new Guest(world, '小红', { level: 60 });
  openAll(guest.player);
  await pass(1000);
  for (const each of [player(), guest.player]) {
    each.props.rechargeIngotTotal += 300;
    give(each, [{ id: COUPON, num: 25 }]);
  }
  await pass(1000);
  guest.leave();
  // Moves the clock forward until the day, a pack and all activities have ended.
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
    // Two activities have this name, and each of them sends a mail.
    const ofTwo = gifts.filter(title => title.endsWith('累充豪礼'));
    expect(ofTwo.sort()).toEqual(['精彩活动·累充豪礼', '限时活动·累充豪礼']);
    // One mail contains the rewards for two wishes. Five coupons are left, which isn't enough for a third wish.
    expect(gifts.filter(title => title.endsWith('花树许愿'))).toHaveLength(1);
  }
  expect([player(), guest.player].map(each => countOf(each, COUPON))).toEqual([5, 5]);
});

test('mails the rewards for the weekly recruiting score, and resets the score to 0', async () => {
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

test('pays the daily rebate of a month card for days on which the player was offline, until the card ends', async () => {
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
  // The card was valid for five days: the first mail contains three rebates, the other two contain one each.
  expect(letters()).toEqual([300, 100, 100]);
  // The last rebate is also paid if the player is online when the card ends.
  guest.player.props.monthCard_m = seconds(guest.player) + DAY / 1000 + 10;
  moveClock(world, DAY + 20_000);
  await pass(1500);
  expect(letters()).toEqual([300, 100, 100, 100]);
  moveClock(world, DAY);
  await pass(1500);
  expect(letters()).toHaveLength(4);
});

test('applies the bonus of a month card to offline income until the card ends', () => {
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

test('signs in for the previous day if a fight has delayed the daily reset', async () => {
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
  // After a new login, a late sign-in isn't free any more. Signing in for day 3 costs money.
  guest.leave();
  moveClock(world, 24 * HOUR * 1000);
  guest.enter();
  guest.ask('continuousLoginSign', festival.id, 3);
  expect(guest.player.props.bindIngot).toBeLessThan(100);
});

test('accepts one late sign-in for Sunday just after midnight', () => {
  const guest = new Guest(world, '小菊', { level: 60 });
  openAll(guest.player);
  moveClock(world, 1000 * (weekStart({ world }) + 7 * 24 * HOUR + 1) - now({ world }));
  const answers = [7, 7].map(
    day => guest.answerTo('continuousLoginSign', 'onContinuousLoginSign', festival.id, day)[0],
  );
  expect(answers).toEqual([0, codeOf('sign_in_refused')]);
});

test('refuses purchases while a fight delays the daily reset, and accepts recharges after the fight', async () => {
  const guest = new Guest(world, '小桃', { level: 60, bindIngot: 100, ingot: 1000, gold: 1e5 });
  openAll(guest.player);
  const tuesday = weekStart({ world }) + 8 * 24 * HOUR;
  moveClock(world, 1000 * (tuesday + 12 * HOUR) - now({ world }));
  await pass(100);
  guest.ask('challengeEverydayTower');
  moveClock(world, 1000 * (tuesday + 24 * HOUR + 14) - now({ world }));
  const [ret] = guest.answerTo('continuousLoginSign', 'onContinuousLoginSign', festival.id, 2);
  expect([ret, guest.player.props.bindIngot]).toEqual([0, 100]);
  // Purchases are refused, because the delayed reset would undo their effect.
  const refusal = pay(guest.player, [money(BOUND_INGOT, 5)]);
  const [, txid] = guest.answerTo('buyGoods', 'onBuyGoods', 1);
  payOrder(world, txid);
  expect([refusal, guest.player.props.bindIngot]).toEqual([codeOf('day_waits'), 100]);
  // The request to upgrade the soldier is refused, because it would buy the missing food.
  const [fed, ...growth] = guest.answerTo('soldierLvUp', 'onSoldierLvUp', 1);
  expect([fed, growth]).toEqual([codeOf('day_waits'), [1, 0, 0, 0, 0]]);
  expect(guest.told('onPaySuccess')).toEqual([]);
  goHome(guest.player);
  await pass(1500);
  expect(guest.told('onPaySuccess')).toHaveLength(1);
  expect(guest.player.props.rechargeIngotTotal).toBeGreaterThan(0);
  // The recharge counts for the new day, not for the previous one.
  const { taken, before } = guest.character.areas.dailyRecharge as { taken: number[]; before: number };
  expect([taken, before]).toEqual([[], 0]);
});
