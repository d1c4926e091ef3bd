import { expect, test } from 'vitest';
import { enter } from '#hud/activities/entries';
import { pass } from '#platform/core/testing';
import { shown, tapOn } from '#sandbox/inspect';
import { countOf, give } from '#sandbox/server/bag';
import { moveClock } from '#sandbox/server/clock';
import { pages } from '#sandbox/server/core/area';
import { order, payOrder } from '#sandbox/server/shop/payment';
import { player, playGame, tap, world } from '#sandbox/wholeGame.testing';
import { UI } from '#ui/UI';
import { DiscountActivityItemView } from '../shops/DiscountItemView';
import { ExchangeActivityItemView } from '../shops/ExchangeItemView';
import { TargetRow } from '../targets/TargetRow';
import type { DynamicActivityView } from './DynamicActivityView';

// The client and its server in one process, with real taps.

const OPERATIONS = 71_083;
const TIME_LIMITS = 70_059;
const [SHOP, ORE, FINE_ORE] = [107, 101, 102];

const open = async (funcId: number) => {
  enter(funcId, false);
  await pass(400);
};
const view = (name = 'DynamicActivityView') => UI.in.getUI(name) as DynamicActivityView;
const rows = <T>(type: abstract new (...values: any[]) => T, name?: string): T[] =>
  [...shown(view(name))].filter(each => each instanceof type) as T[];
const turnTo = async (label: string) => {
  const { tabBar } = view();
  const index = [...Array(tabBar.elementCount).keys()].find(
    at => tabBar.collection!.itemAt(at).label === label,
  )!;
  tabBar.selectedIndex = index;
  await pass(200);
};
const setRunning = async (id: string | number, on: 0 | 1) => {
  pages.get('/sandbox/activity')!(new URLSearchParams(`id=${id}&on=${on}`), world);
  await pass(200);
};

playGame({ level: 40, bindIngot: 1000 });

test('a recharge reaches a target, whose reward is given once, on both roads', async () => {
  for (const [funcId, name] of [
    [OPERATIONS, 'DynamicActivityView'],
    [TIME_LIMITS, 'TimeLimitView'],
  ] as const) {
    await open(funcId);
    const first = () => rows(TargetRow, name)[0];
    const before = first().data.status;
    player().props.rechargeIngotTotal += 60;
    await pass(500);
    expect([before, first().data.status, first().getBtn.visible]).toEqual([0, 1, true]);
    const had = countOf(player(), ORE);
    await tap(first().getBtn);
    expect(countOf(player(), ORE)).toBe(had + 20);
    expect(first().data.status).toBe(0);
    UI.in.closeUI(name);
    // The other road counts from its own start.
    player().props.rechargeIngotTotal -= 60;
    await pass(200);
  }
});

test('goods are bought for less, and items exchanged, as often as there are some', async () => {
  await open(OPERATIONS);
  await turnTo('折扣铺');
  const goods = () => rows(DiscountActivityItemView)[0];
  const [had, money] = [countOf(player(), ORE), player().props.bindIngot];
  await tap(goods().buyBtn);
  expect([countOf(player(), ORE), player().props.bindIngot]).toEqual([had + 50, money - 50]);
  expect(goods().data.remaining).toBe(4);

  await turnTo('以物易物');
  give(player(), [{ id: ORE, num: 10 }]);
  await pass(100);
  const [ore, fine] = [ORE, FINE_ORE].map(id => countOf(player(), id));
  await tap(rows(ExchangeActivityItemView)[0].exchangeBtn);
  expect([ORE, FINE_ORE].map(id => countOf(player(), id))).toEqual([ore - 10, fine + 1]);
});

test('an activity that ends or begins anew under its open window does no harm', async () => {
  await open(OPERATIONS);
  await turnTo('折扣铺');
  const button = rows(DiscountActivityItemView)[0].buyBtn;
  const money = player().props.bindIngot;
  const tabs = view().tabBar.elementCount;
  await setRunning(SHOP, 0);
  tapOn(button);
  await pass(200);
  expect([view().tabBar.elementCount, player().props.bindIngot]).toEqual([tabs - 1, money]);
  await setRunning(SHOP, 1);
  await turnTo('折扣铺');
  // A new run knows nothing of former purchases.
  expect(rows(DiscountActivityItemView)[0].data.remaining).toBe(5);

  // All end by the clock, and the window with them.
  player().props.crossPointTotal = 9999;
  order(player(), 1);
  payOrder(world, `${player().character.rid}-1`);
  moveClock(world.players[0], 8 * 86_400_000);
  await pass(1500);
  expect(view()?.isShow ?? false).toBe(false);

  // Their rankings bring prizes, once.
  const { mails } = player().character.areas.mail as { mails: { title: string }[] };
  expect(mails.map(({ title }) => title).slice(-2)).toEqual(['夺宝榜', '充值返利']);
});
