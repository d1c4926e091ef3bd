/*
 * Runs the floating messages, flying icons and repeated announcements in fake time and compares
 * what is on the stage after given delays. The stage and the managers are set up once and shared
 * by the tests, so messages have to run out within the test that created them. A test calls a
 * manager or dispatches an event through `App`, moves the time on with `pass`, and then reads the
 * visible views with `shown`.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { useMessages, useTables } from '#data/testing';
import { UIName } from '#data/UIName';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import { addTick, onPhase } from '#platform/core/frame';
import { GameService } from '#platform/core/remote/GameService';
import { TimerManager } from '#platform/core/TimerManager';
import { pass } from '#platform/core/testing';
import { Stage } from '#platform/engine/Stage';
import { Tween } from '#platform/engine/tween/Tween';
import { Component, RootLayer } from '#platform/kit/index';
import { registerSkins } from '#platform/kit/skin';
import { LayerManager } from '#platform/views/LayerManager';
import { stubPlayer } from '#player/testing';
import { GameStatic } from '#ui/GameStatic';
import * as uiSkins from '#ui/skins';
import * as extensionSkins from '../forExtensions/skins';
import * as widgetSkins from '../skins';
import { FlyAnimateManager } from './FlyAnimateManager';
import { FlyData } from './FlyData';
import { GMAnnounce } from './GMAnnounce';
import { SystemAlertManager } from './SystemAlertManager';
import * as skins from './skins';

let stage: Stage;
/**
 * Searches the stage depth-first for views registered under `name`. A hidden part is skipped with
 * everything inside it, which matters because a disposed `SystemAlertItem` stays in its parent and
 * would otherwise still be counted. The result holds the live views, so their positions have to be
 * read before more time passes.
 */
const shown = (name: string): any[] => {
  const found: any[] = [];
  const search = (part: any) => {
    if (part.visible === false) return;
    if (classes.nameOf(part) === name) found.push(part);
    for (const child of part.children ?? []) search(child);
  };
  search(stage);
  return found;
};

beforeAll(() => {
  // Has to come before the managers are set up, so that whatever timers they start follow the fake
  // time.
  vi.useFakeTimers();
  for (const each of [widgetSkins, uiSkins, extensionSkins, skins]) registerSkins(each);
  useMessages({ prompt_item_gain: '获得' });
  // Item 5 is the one item in the table, so the id 404 in the test of flying icons has no data.
  // The `propIcon` is the first part of the image names that the attribute test expects, such as
  // `att_yellow`.
  useTables({
    AttData: [{ id: 1, name: 'pa', propIcon: 'att' }] as never,
    ItemData: [{ id: 5, icon: 'sword' }] as never,
    MoneyListData: [{ id: 2, note: '元宝', res: 'ingot' }] as never,
  });
  onPhase('tweens', Tween.update);
  stage = new Stage();
  const root = new RootLayer();
  stage.addChild(root);
  LayerManager.init(root);
  TimerManager.initialize(stage);
  addTick(TimerManager.onFrame, TimerManager);
  // The order matters: `init` needs the layers from `LayerManager.init`, and `initSystemNotice`
  // hands the root group made by `init` to the banner. Before `init`, messages are dropped
  // silently, because the columns are undefined.
  SystemAlertManager.instance.init();
  SystemAlertManager.instance.initSystemNotice();
  FlyAnimateManager.instance.init();
  GameStatic.enteredMap = true;
});

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.restoreAllMocks());

test('each new message moves the others up, and at most six messages are visible', async () => {
  for (let i = 0; i < 8; i++) {
    SystemAlertManager.instance.showSystemAlert(`<b>行${i}</b>`);
    await pass(40);
  }
  expect(shown('SystemAlertItem').map(({ c_text }) => c_text.text)).toHaveLength(6);
  await pass(700);
  const heights = shown('SystemAlertItem').map(({ y }) => y);
  // Reused items keep their old place among the children, so the order of the children says
  // nothing about the height. Sorted from the lowest up, neighbours are 46 pixels apart: the 42
  // pixels of the skin and a gap of 4.
  expect(heights.toSorted((a, b) => b - a)).toEqual([-50, -96, -142, -188, -234, -280]);
  await pass(2500);
  expect(shown('SystemAlertItem')).toEqual([]);
});

test('shows several quick power changes as one change from the first to the last value', async () => {
  const player = stubPlayer({ clientAbility: 900 } as never) as unknown as { clientAbility: number };
  for (const old of [500, 600, 700]) {
    // The changes come at 0, 100 and 200 ms, and each restarts the first delay of 300 ms. That
    // delay ends at 500 ms and the second one at 800 ms, so nothing is visible at 300 ms, and the
    // panel is there at 1000 ms.
    App.dispatch(Events.powerChanged, { old, now: old + 100 });
    await pass(100);
  }
  // The panel reads the player's power when it is created, not when the series starts. With an
  // earlier reading, it would show 900.
  player.clientAbility = 800;
  expect(shown('FightPowerChangeItem')).toEqual([]);
  await pass(700);
  expect(shown('FightPowerChangeItem').map(({ old, now }) => [old, now])).toEqual([[500, 800]]);
  await pass(4000);
  expect(shown('FightPowerChangeItem')).toEqual([]);
});

test('shows the changes of several attributes below each other', async () => {
  const alerts = SystemAlertManager.instance;
  for (const value of [5, -3]) alerts.showPropValue('pa', value);
  // `showPropValue` ignores NaN, so the test expects two lines, not three.
  alerts.showPropValue('pa', Number.NaN);
  await pass(400);
  const lines = shown('SystemPropItem');
  expect(lines.map(({ y, attImg, addonImg }) => [y, attImg.source, addonImg.source])).toEqual([
    [0, 'att_yellow', 'figure_att_add'],
    [40, 'att_red', 'figure_att_minus'],
  ]);
  await pass(1600);
  expect([alerts.propNum, shown('SystemPropItem')]).toEqual([0, []]);
});

test('messages about attributes fade in within 300 ms, even if others move them up', async () => {
  for (let i = 0; i < 8; i++) {
    SystemAlertManager.instance.showPropValue('pa', 5);
    await pass(20);
  }
  // The first message is now 160 + 160 = 320 ms old, just past the 300 ms of the fade. If being
  // moved up restarted the fade, its alpha would still be below 1.
  await pass(160);
  expect(shown('SystemPropItem').map(({ alpha }) => alpha)[0]).toBe(1);
  await pass(1500);
});

test('numbers of a series of power changes wait for the same time before they rise', async () => {
  for (let i = 0; i < 3; i++) SystemAlertManager.instance.showAbility(100);
  const heights = () => shown('SystemFightPowerItem').map(({ y }) => y);
  await pass(440);
  expect(heights()).toEqual([54, 108, 162]);
  await pass(340);
  // Each number has risen by the same 54 pixels since the last check. If the later ones waited
  // longer, the distances between them would have changed.
  expect(heights()).toEqual([0, 54, 108]);
  await pass(1500);
  expect([SystemAlertManager.instance.abilityNum, heights()]).toEqual([0, []]);
});

test('the icons of items fly to the bag one after another', async () => {
  const landed: unknown[] = [];
  const note = ({ toUI }: { toUI?: string }) => landed.push(toUI);
  const callback = vi.fn();
  App.addL(Events.flightEnded, note);
  // Three of the four ids have data, so three landings are expected. After 1060 ms the first icon
  // has landed and `callback` has not run; by 1460 ms all three have landed and it has run once.
  App.dispatch(Events.itemsFly, { itemIds: [5, 5, 404, 5], callback });
  await pass(100);
  expect(landed).toEqual([]);
  await pass(960);
  expect([landed.length, callback.mock.calls.length]).toEqual([1, 0]);
  await pass(400);
  expect([landed, callback.mock.calls.length]).toEqual([['BB-BBAN', 'BB-BBAN', 'BB-BBAN'], 1]);
  App.removeL(Events.flightEnded, note);
});

test('FlyAnimateManager lets an object fly to the centre of a control', async () => {
  const button = Object.assign(new Component(), { x: 300, y: 500, width: 80, height: 60 });
  LayerManager.addLayer(5, button);
  UIName.regUI('X', button);
  const target = Object.assign(new Component(), { width: 10, height: 10 });
  let end: unknown;
  const onFinish = () => {
    end = [target.x, target.y];
  };
  App.dispatch(Events.functionFlies, {
    data: Object.assign(new FlyData(), {
      target,
      fromPt: { x: 0, y: 0 },
      toUI: 'X',
      duration: 200,
      onFinish,
    }),
  });
  await pass(400);
  // The centre is 300 + 80 / 2 = 340 and 500 + 60 / 2 = 530. The target's own size is not
  // subtracted.
  expect([end, target.parent]).toEqual([[340, 530], null]);
});

// The expected times are seconds after the start, when the server time is 1000. An announcement
// from 900 with an interval of 300 is due at 1200, 1500 and 1800, hence 200, 500 and 800. One from
// 997 is shown at once and then at 1297 and 1597.
test.each([
  ['began long ago is shown at its next repetition', 900, { interval: 300 }, [200, 500, 800]],
  ['began a few seconds ago is shown immediately', 997, { interval: 300 }, [0, 297, 597]],
  ['has no interval is repeated each minute', 1000, {}, [0, 60, 120]],
])('an announcement that %s', async (_, begin, { interval }: { interval?: number }, times) => {
  const said: number[] = [];
  const notice = vi
    .spyOn(SystemAlertManager.instance, 'showSystemNotice')
    .mockImplementation((_text, record) => {
      said.push(Math.floor(DateUtils.serverNow / 1000) - 1000);
      reachAnnounce().checkAnnounceCanRemove(record!);
    });
  DateUtils.serverNow = 1_000_000;
  // Looks up `announce` at the time of the call, because the mock is set up before the component
  // exists.
  const reachAnnounce = () => announce;
  const announce = GameService.createGameCom(GMAnnounce, stubPlayer() as never, true);
  announce.addAnnouncement(1, '维护', begin, 1900, interval);
  // Covers the latest expected time, 800, and stops before the announcement ends, 900 seconds
  // after the start. The case without an interval repeats more than three times by then, so only
  // the first three times are compared.
  await pass(850_000, 1000);
  expect(said.slice(0, 3)).toEqual(times);
  announce.removeAnnouncement(1);
  announce.$end();
  notice.mockRestore();
});
