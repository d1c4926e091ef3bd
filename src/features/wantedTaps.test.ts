/*
 * Plays a whole game in the sandbox and checks that quick taps all take effect. Each entry of
 * `series` prepares a window and lists functions that find the controls to tap. The parametrised
 * test touches them in order at a fixed rhythm and collects the positions of taps that missed
 * their control or left the watched number unchanged. The last test reuses one entry with a much
 * slower server and counts the result in the server's data. All series share one player and one
 * `world`, so each `start` has to set up the state it needs.
 */
import type { Container } from 'pixi.js';
import { beforeAll, expect, test, vi } from 'vitest';
import { use } from '#platform/core/classes';
import { pass } from '#platform/core/testing';
import { type DisplayObject, isWithin } from '#platform/engine/displayed';
import { screen } from '#platform/engine/screen';
import { Player } from '#player/Player';
import { middleOf, tapAt } from '#sandbox/inspect';
import { countOf, take } from '#sandbox/server/bag';
import { rowsOf } from '#sandbox/server/tables';
import {
  hold,
  open,
  openPage,
  player,
  playGame,
  row,
  tap,
  view,
  within,
  world,
} from '#sandbox/wholeGame.testing';
import type { WindowName } from '#ui/registration/views';
import { UI } from '#ui/UI';
import { TurntableBestStack } from './activities/turntables/WheelPage';
import { WelfarehallLevelGiftView } from './shop/welfare/WelfarehallLevelGiftView';

// Players who know the game tap quickly. Protection against double taps must not ignore any tap of these series.

/** Milliseconds between two taps. */
const GAP = 350;
/** Milliseconds between two payments. The player looks at the result of each. */
const PAYING = 500;
/** Milliseconds for which the finger touches the screen. */
const PRESS = 70;
/** Milliseconds until a browser shows the server's answer: 60 for the connection, and two frames. */
const LAG = 60 + 33;

const FOOD = 104;
/** Material that a wheel takes. */
const REFINING = 102;

playGame({ level: 100, grade: 2, vipLevel: 10, gold: 1e9, bindIngot: 1e6, ingot: 1e6 });

beforeAll(async () => {
  const pets = rowsOf('PetData').slice(0, 2);
  // Gives one activation item for each of the two pets, which `petActive` needs next, and food for
  // the feeding series.
  await hold(...pets.map(({ activationItem = 0 }) => [activationItem, 1] as const), [FOOD, 100]);
  for (const { id } of pets) Player.in!.hall.petActive(id);
  await pass(1000);
});

/** Finds a control when it's its turn. */
type Find = () => DisplayObject & Container;

interface Series {
  /** Opens the window with the first control. */
  readonly start: () => Promise<unknown>;
  /**
   * Called one by one, each just before its own touch, so a function may look for a control that
   * an earlier tap has brought up.
   */
  readonly taps: readonly Find[];
  /**
   * Time from the start of one touch to the start of the next; `GAP` if omitted.
   */
  readonly gap?: number;
  /** Returns a number that each tap must change. */
  readonly count?: () => number;
}

/**
 * Repeats the whole sequence, not each control: `times(2, a, b)` gives a, b, a, b.
 */
const times = (count: number, ...taps: Find[]): Find[] => Array(count).fill(taps).flat();
const closeOf = (name: WindowName) => () => view(name).panelBottomView?.closeBtn ?? view(name).closeBtn;
const homeIcons = () => view('MainView').homeRoleInfoView;
const petPage = () => view('PetMainView').page;
const wheel = () => within(view('TurntableView'), TurntableBestStack);
const feed: Find = () => petPage().upLevelBtn;

const series: Record<string, Series> = {
  'opening and closing windows': {
    start: async () => {},
    taps: times(
      2,
      () => homeIcons().lordHeadIcon,
      closeOf('PlayerInfoWindowView'),
      () => homeIcons().vipItem,
      closeOf('VipWindowView'),
    ),
  },
  'buying goods': {
    start: async () => {
      for (const { propName } of rowsOf('MoneyListData')) player().props[propName as 'gold'] = 1e6;
      await open('ShopSocialView');
    },
    taps: [0, 1].flatMap(place => [
      () => row(view('ShopSocialView').page.itemList, place),
      () => view('BuyItemWindow').sureBtn,
    ]),
  },
  'feeding two pets': {
    start: () => openPage('PetMainView'),
    taps: [
      ...times(3, feed),
      () => row(petPage().tweenListView.itemList, 1),
      ...times(3, feed),
      () => row(view('PetMainView').tabBar, 1),
      () => row(view('PetMainView').tabBar, 0),
      feed,
    ],
  },
  'paying for the missing food of a pet': {
    start: async () => {
      const { autoCheckBox } = await openPage('PetMainView');
      // Without any food left, each tap has to pay, which `count` sees as a change of `bindIngot`.
      take(player(), FOOD, countOf(player(), FOOD));
      if (!autoCheckBox.selected) await tap(autoCheckBox);
    },
    taps: times(6, feed),
    gap: PAYING,
    count: () => player().props.bindIngot,
  },
  'spinning a wheel without its animation': {
    start: async () => {
      // Wins a common prize. A rare one would open a window over the wheel.
      vi.spyOn(Math, 'random').mockReturnValue(0.5);
      await hold([REFINING, 50]);
      await open('TurntableView', 1);
      wheel().skipBox.selected = true;
    },
    taps: times(6, () => wheel().startBtn),
    count: () => countOf(player(), REFINING),
  },
  'claiming the first of several gifts': {
    start: async () => {
      // Empties the server's list of claimed levels before the client asks for it, so that all
      // gifts can be claimed again.
      (player().character.areas as any).welfare.levels = [];
      Player.in!.hall.getLevelGiftInfo();
      await open('WelfarehallView', 2);
    },
    taps: times(4, () => row(within(view('WelfarehallView'), WelfarehallLevelGiftView).itemList).getBtn),
  },
  'claiming the payouts of a fund': {
    start: async () => {
      player().props.levelFundBought = true;
      await pass(500);
      const fund = Player.in!.fundController!.levelFund!;
      (player().character.areas as any).levelFund = { levels: [] };
      // Marks each level of the fund with status 1 in the client, after the server's own list has
      // been emptied to match.
      fund.setServerData(fund.list.map(({ level }) => ({ level, status: 1 })));
      await open('FundView', 70_056);
    },
    taps: times(6, () => row(view('FundView').viewStack.children[0].itemList).getBtn),
  },
  'claiming the prizes of the abyss': {
    start: async () => {
      player().props.maxAbyssDungeonId = use('AbyssCon')!._dungeonItems[17].id;
      await pass(500);
      const page = await openPage('DungeonView', 4);
      // Pages back until the left button disappears, so that the taps begin on the first page.
      while (page.leftBtn.visible) {
        page.leftBtn.dispatch('tap');
        await pass(1000);
      }
    },
    taps: [0, 1, 2].flatMap(place => [
      () => row(view('DungeonView').page.rewardItemList, place).item,
      () => view('DungeonAbyssRewardView').sureBtn,
    ]),
  },
  'stopping a series of upgrades and starting it again': {
    start: async () => {
      await hold(...[4101, 4102].map(id => [id, 99] as const));
      await openPage('YinYangMainView');
    },
    taps: times(
      2,
      () => view('YinYangMainView').page.autoUpLevelBtn,
      () => view('YinYangMainView').page.stopAutoUpLevelBtn,
    ),
  },
  'buying the pack of another tab': {
    start: () => open('SurpriseTimeView'),
    taps: [() => row(view('SurpriseTimeView').tabBar, 1), () => view('SurpriseTimeView').buyBtn],
  },
};

test.each(Object.entries(series))(
  'no tap is ignored when %s',
  async (_, { start, taps, gap = GAP, count }) => {
    let heard: DisplayObject | undefined;
    const listen = ({ target }: { target: DisplayObject }) => {
      heard = target;
    };
    const stage = screen.stage!;
    UI.in.closeOpenedUI();
    await start();
    await pass(1500);
    stage.addListener('tap', listen, undefined, true);
    // Set only after the preparation, and reset to 0 below, so that the next `start` doesn't run
    // with this delay.
    world.lag = LAG;
    const ignored: number[] = [];
    for (const [place, find] of taps.entries()) {
      const control = find();
      const { x, y } = middleOf(control);
      const before = count?.();
      heard = undefined;
      stage.touch.begin(x, y);
      await pass(PRESS);
      stage.touch.end(x, y);
      // The tap may land on a child of the control, which counts as a hit.
      const isHit = heard && isWithin(heard, control);
      // The press is part of the gap: 350 - 70 leaves 280 ms, in which the answer with its lag of
      // 93 ms must change the count.
      await pass(gap - PRESS);
      if (!isHit || (count && count() === before)) ignored.push(place);
    }
    world.lag = 0;
    stage.removeListener('tap', listen, undefined, true);
    expect(ignored).toEqual([]);
  },
);

test('each quick tap claims a gift, even if the server takes 400 ms', async () => {
  const { start, taps } = series['claiming the first of several gifts'];
  UI.in.closeOpenedUI();
  await start();
  await pass(1500);
  // Found once, so all taps hit the same spot, whatever the list shows there by then.
  const { x, y } = middleOf(taps[0]());
  world.lag = 400;
  for (const _ of taps) {
    tapAt(screen.stage!, x, y);
    // Shorter than the lag of 400 ms, so the second tap comes before the first answer.
    await pass(GAP);
  }
  // Waits longer than the lag, so that the last claims are answered before the check.
  await pass(2000);
  world.lag = 0;
  expect((player().character.areas as any).welfare.levels).toHaveLength(taps.length);
});
