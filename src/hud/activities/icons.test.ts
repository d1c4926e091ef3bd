/*
 * Runs icon groups and single activity icons on one stage, with simulated time. A test puts rows
 * into `OpenFunctionData` and states into `NewFunction.openFuncMap`, adds a group or icon to the
 * stage, and then moves time with `go` before it reads positions, visibility or text. The stage is
 * shared by the tests, and `now` is not reset between them, so the tests depend on time
 * differences only.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { stub, useMessages, useTables } from '#data/testing';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import type { Stage } from '#platform/engine/Stage';
import { NewFunction } from '#player/functions/NewFunction';
import { GameStatic } from '#ui/GameStatic';
import * as uiSkins from '#ui/skins';
import { UI } from '#ui/UI';
import { openStage, pass } from '../testing';
import { ActivityIconView } from './ActivityIconView';
import { IconGroupViewBase } from './IconGroupViewBase';
import * as skins from './skins';

const MAIL = 64_034;
const FRIENDS = 64_032;
const RANKS = 70_030;
const SHOP = 100_010;
const BAG = 50_010;
const FUNCTIONS = [MAIL, FRIENDS, RANKS, SHOP, BAG];

let stage: Stage;
let now = 0;
let group: IconGroupViewBase;

/**
 * Moves two clocks by the same amount. The fake timers and `Date` jump first, then `pass` moves
 * `now`, which the mocked `performance.now` returns. The last call runs timers without a delay
 * that were set during `pass`.
 */
const go = (ms: number) => {
  vi.advanceTimersByTime(ms);
  pass(ms, advance => (now += advance));
  vi.advanceTimersByTime(0);
};

beforeAll(() => {
  stage = openStage(uiSkins, skins);
});

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(performance, 'now').mockImplementation(() => now);
  useMessages({});
  // Location 3 matches the `LocationType` that `open` sets. `functionList` is the index in
  // `FUNCTIONS`, so the expected order is mail, friends, ranks, shop, bag.
  const row = { functionLocation: [3], unOpenShowType: 1 };
  useTables({
    OpenFunctionData: [
      ...FUNCTIONS.map((id, index) => ({ id, name: `${id}`, functionList: index, ...row })),
      { id: 71_062, name: 'elsewhere', functionLocation: [4] },
    ],
  });
});

afterEach(() => {
  // `group` is undefined if a test that creates only a single icon runs alone.
  group?.removeFromParent();
  vi.useRealTimers();
  vi.restoreAllMocks();
});

/**
 * Gives each id in `shown` the state 1 before the group exists, so that the group finds the states
 * when it is added. `settings` come last and can replace the defaults.
 */
function open(settings: Partial<IconGroupViewBase>, ...shown: number[]): void {
  NewFunction.openFuncMap = new Map(shown.map(id => [id, 1]));
  group = Object.assign(new IconGroupViewBase(), {
    LocationType: 3,
    RowGap: 100,
    ColumnGap: 80,
    ...settings,
  });
  stage.addChild(group);
}

const icons = () => group.iconGroup.children as ActivityIconView[];
const shown = () =>
  Object.fromEntries(icons().flatMap(icon => (icon.visible ? [[icon.funcId, [icon.x, icon.y]]] : [])));
/**
 * The map is written before the event is dispatched, so a listener that reads the map finds the
 * new state.
 */
function change(funcId: number, state: number, isFirst = false): void {
  NewFunction.openFuncMap.set(funcId, state);
  App.dispatch(Events.functionStateChanged, { funcId, state, isFirst });
}

test('the icons fill the slots from the configured corner, without gaps for hidden icons', () => {
  open({ PositionParam: 'rdc', MaxColumn: 2 }, MAIL, RANKS, SHOP, BAG);
  // The first icon is at the lower right. The next ones go up in steps of 100, and the fourth
  // starts a column 80 further left. `RANKS` directly follows `MAIL` because `FRIENDS` has no
  // state.
  expect(shown()).toEqual({ [MAIL]: [80, 200], [RANKS]: [80, 100], [SHOP]: [80, 0], [BAG]: [0, 200] });
});

test('an icon group shows only the last of several state changes of an icon, and moves its icons one by one', () => {
  open({ PositionParam: 'LUR' }, MAIL, BAG);
  change(FRIENDS, 3);
  go(300);
  change(FRIENDS, 1);
  change(RANKS, 1, true);
  go(450);
  // 450 ms after the last change, only `MAIL` and `BAG` are visible.
  expect(Object.keys(shown())).toHaveLength(2);
  // The icon of `RANKS` waits until the icon of `FRIENDS` has reached its slot.
  go(200);
  expect(shown()).toMatchObject({ [MAIL]: [0, 0] });
  expect(shown()).not.toHaveProperty(`${RANKS}`);
  go(1500);
  expect(shown()).toEqual({ [MAIL]: [0, 0], [FRIENDS]: [80, 0], [RANKS]: [160, 0], [BAG]: [240, 0] });
  // The width must include the last icon, because some groups are clipped at their width.
  expect(group.width).toBe(240 + icons()[0].width);

  // State 3 hides the icon again, and the icons behind it move up by one slot: `RANKS` from 160 to
  // 80, `BAG` from 240 to 160.
  change(FRIENDS, 3);
  go(1500);
  expect(shown()).toEqual({ [MAIL]: [0, 0], [RANKS]: [80, 0], [BAG]: [160, 0] });
  // The icon was scaled to 0 when it disappeared. `update` must reset the scale.
  NewFunction.openFuncMap.set(FRIENDS, 1);
  group.update();
  expect(icons().find(({ funcId }) => funcId === FRIENDS)).toMatchObject({ visible: true, scaleX: 1 });
});

test("icons without a free slot don't block the animations of other icons", () => {
  // The only slot belongs to `MAIL`, so `SHOP` and `FRIENDS` have no place when their states
  // change.
  open({ MaxRow: 1, MaxColumn: 1 }, MAIL);
  change(SHOP, 1);
  change(FRIENDS, 1);
  go(3000);
  change(MAIL, 3);
  go(1500);
  expect(GameStatic.mainIconQueue.length).toBe(0);
  group.update();
  // `FRIENDS` gets the slot before `SHOP`, because its `functionList` is 1 and that of `SHOP` is
  // 3.
  expect(shown()).toMatchObject({ [FRIENDS]: [0, 0] });
});

test('the icon of a limited challenge shows the remaining time and opens its window', () => {
  const opened = vi.spyOn(UI.in, 'openUI').mockReturnValue();
  useTables({ OpenFunctionData: [{ id: 90_032, name: 'challenge', functionLocation: [1] }] });
  // The entry of 90_032 has the challenge id 3, so the end is 300 seconds away. The text is
  // 00:05:00, or 00:04:59 if a moment has already passed.
  stub('TimeChallengeCon', { in: { getEndTime: (id: number) => Date.now() / 1000 + 100 * id } });
  NewFunction.openFuncMap = new Map([[90_032, 1]]);
  const icon = Object.assign(new ActivityIconView(), { funcId: 90_032, locationType: 1 });
  stage.addChild(icon);
  expect([icon.timeGrp.visible, icon.timeTxt.text]).toEqual([true, expect.stringMatching('00:0(5:00|4:59)')]);
  icon.dispatch('tap');
  expect(opened).toHaveBeenCalledWith('LimitedChallengeView', { id: 3, closeShowCity: true }, 'HomeCityView');
  icon.removeFromParent();
});

test('the icon of a daily challenge counts down again when the next challenge begins', () => {
  useTables({ OpenFunctionData: [{ id: 90_030, name: 'challenge', functionLocation: [1] }] });
  // The end is the next multiple of 10 seconds. Adding 1 ms keeps it in the future: at exactly
  // 10,000 ms the result is 20, not 10.
  const end = () => 10 * Math.ceil((Date.now() + 1) / 10_000);
  stub('TimeChallengeCon', { in: { getEndTime: end } });
  const icon = Object.assign(new ActivityIconView(), { funcId: 90_030, locationType: 1 });
  stage.addChild(icon);
  // Twelve seconds are longer than one period of 10 seconds, so the loop passes the end of at
  // least one challenge.
  for (let second = 0; second < 12; second++) go(1000);
  expect([icon.timeGrp.visible, icon.timeTxt.text]).toEqual([true, expect.stringMatching(/0:0\d$/)]);
  // `afterEach` removes only `group`, so the test must remove its icon itself.
  icon.removeFromParent();
});
