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
import { Stage } from '#platform/engine/Stage';
import { screen } from '#platform/engine/screen';
import { Tween } from '#platform/engine/tween/Tween';
import { Component, Group, RootLayer } from '#platform/kit/index';
import { registerSkins } from '#platform/kit/skin';
import { LayerManager } from '#platform/views/LayerManager';
import { standPlayer } from '#player/testing';
import { GameStatic } from '#ui/GameStatic';
import * as uiSkins from '#ui/skins';
import * as widgetSkins from '../skins';
import { CommonAlertView, type IconAlert } from './CommonAlertView';
import { FlyAnimateManager } from './FlyAnimateManager';
import { GMAnnounce } from './GMAnnounce';
import { SystemAlertManager } from './SystemAlertManager';
import * as skins from './skins';
import './SystemFightPowerItem';
import './SystemNoticeItem';
import { pass } from '#platform/core/testing';

let stage: Stage;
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
  vi.useFakeTimers();
  for (const each of [widgetSkins, uiSkins, skins]) registerSkins(each);
  useMessages({ prompt_item_gain: '获得' });
  useTables({
    AttData: [{ id: 1, name: 'pa', propIcon: 'att' }] as never,
    ItemData: [{ id: 5, icon: 'sword' }] as never,
    MoneyListData: [
      { id: 2, note: '元宝', res: 'ingot' },
      { id: 3, note: '金币', res: 'gold' },
      { id: 4, note: '声望', res: 'prestige' },
    ] as never,
  });
  onPhase('tweens', Tween.update);
  stage = new Stage();
  const root = new RootLayer();
  stage.addChild(root);
  LayerManager.init(root);
  TimerManager.initialize(stage);
  addTick(TimerManager.onFrame, TimerManager);
  SystemAlertManager.instance.init();
  SystemAlertManager.instance.initSystemNotice();
  FlyAnimateManager.instance.init();
  GameStatic.enteredMap = true;
});

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.restoreAllMocks());

test('lines push one another up and fade; there are never more than six', async () => {
  for (let i = 0; i < 8; i++) {
    SystemAlertManager.instance.showSystemAlert(`<b>行${i}</b>`);
    await pass(40);
  }
  expect(shown('SystemAlertItem').map(({ c_text }) => c_text.text)).toHaveLength(6);
  await pass(700);
  const heights = shown('SystemAlertItem').map(({ y }) => y);
  expect(heights.toSorted((a, b) => b - a)).toEqual([-50, -96, -142, -188, -234, -280]);
  await pass(2500);
  expect(shown('SystemAlertItem')).toEqual([]);
});

test('what is said again takes the place of its former line', async () => {
  for (const text of ['先打完', '背包已满', '先打完', '先打完']) {
    SystemAlertManager.instance.showSystemAlert(text);
    await pass(200);
  }
  const lines = shown('SystemAlertItem').toSorted((a, b) => a.y - b.y);
  expect(lines.map(({ c_text }) => c_text.text)).toEqual(['背包已满', '先打完']);
  await pass(3000);
  expect(shown('SystemAlertItem')).toEqual([]);
});

test('the last word on a tap takes the place of those before', async () => {
  const { touch } = stage;
  screen.stage = stage;
  const said = () => shown('SystemAlertItem').map(({ c_text }) => c_text.text);
  for (const text of ['申请已送出', '已加入帮会']) {
    if (!said().length) touch.beganAt = performance.now();
    SystemAlertManager.instance.showSystemAlert(text);
    await pass(200);
  }
  expect(said()).toEqual(['已加入帮会']);
  touch.beganAt = performance.now();
  SystemAlertManager.instance.showSystemAlert('已领取');
  expect(said().toSorted()).toEqual(['已加入帮会', '已领取']);
  await pass(3000);
  screen.stage = undefined;
});

test('money that comes in has a line, but for gold, which comes with each monster', async () => {
  for (const currencyType of [3, 4])
    App.dispatch(Events.moneyChanged, { currencyType, addValue: 5 } as never);
  await pass(400);
  expect(shown('SystemAlertItem').map(({ c_text }) => c_text.text)).toEqual(['获得声望 x 5']);
  await pass(3000);
});

test('a burst of changes of power is shown once, from the first value to the last', async () => {
  const player = standPlayer({ clientAbility: 900 } as never) as unknown as { clientAbility: number };
  for (const old of [500, 600, 700]) {
    App.dispatch('c8', { old, now: old + 100 });
    await pass(100);
  }
  player.clientAbility = 800;
  expect(shown('FightPowerChangeItem')).toEqual([]);
  await pass(700);
  expect(shown('FightPowerChangeItem').map(({ old, now }) => [old, now])).toEqual([[500, 800]]);
  await pass(4000);
  expect(shown('FightPowerChangeItem')).toEqual([]);
});

test('attributes stand side by side, three at a time, and each once', async () => {
  const alerts = SystemAlertManager.instance;
  const told = () => shown('SystemPropItem').map(({ attKey, attValue }) => `${attKey} ${attValue}`);
  for (const [key, value] of Object.entries({ pa: 5, ma: 4, hp: -3, def: 2 }))
    alerts.showPropValue(key, value);
  alerts.showPropValue('pa', 2);
  alerts.showPropValue('pa', Number.NaN);
  await pass(500);
  expect(told()).toEqual(['pa 7', 'ma 4', 'hp -3']);
  const [first, second] = shown('SystemPropItem');
  expect(second.x).toBeGreaterThanOrEqual(first.x + first.width);
  await pass(1500);
  expect(told()).toEqual(['def 2']);
  await pass(1600);
  expect([alerts.propNum, told()]).toEqual([0, []]);
});

test.each([0, 25, 40])(
  'power, its attributes and gains of moment %i are read one after the other',
  async won => {
    const alerts = SystemAlertManager.instance;
    standPlayer({ clientAbility: 900 } as never);
    App.dispatch(Events.powerChanged, { old: 500, now: 900 } as never);
    for (const key of ['pa', 'ma', 'hp', 'def']) alerts.showPropValue(key, 1);
    const seen = new Set<string>();
    for (let moment = 0; moment < 120; moment++) {
      await pass(100);
      if (moment === won) App.dispatch(Events.moneyChanged, { currencyType: 4, addValue: 5 } as never);
      const kinds = ['FightPowerChangeItem', 'SystemPropItem', 'SystemAlertItem'].filter(
        name => shown(name).length,
      );
      if (kinds.length) seen.add(kinds.join());
    }
    expect([...seen]).toEqual(['FightPowerChangeItem', 'SystemPropItem', 'SystemAlertItem']);
  },
);

test('rewards leave one after another and land on their button', async () => {
  const landed: unknown[] = [];
  const note = ({ toUI }: { toUI?: string }) => landed.push(toUI);
  const callback = vi.fn();
  App.addL('c157', note);
  App.dispatch('c155', { itemIds: [5, 5, 404, 5], callback });
  await pass(100);
  expect(landed).toEqual([]);
  await pass(960);
  expect([landed.length, callback.mock.calls.length]).toEqual([1, 0]);
  await pass(400);
  expect([landed, callback.mock.calls.length]).toEqual([['BB-BBAN', 'BB-BBAN', 'BB-BBAN'], 1]);
  App.removeL('c157', note);
});

test('something flies to a place inside its control', async () => {
  const button = Object.assign(new Component(), { x: 300, y: 500, width: 80, height: 60 });
  LayerManager.addLayer(5, button);
  UIName.regUI('X', button);
  const target = Object.assign(new Component(), { width: 10, height: 10 });
  let end: unknown;
  const onFinish = () => {
    end = [target.x, target.y];
  };
  App.dispatch('c158', {
    data: { target, fromPt: { x: 0, y: 0 }, toUI: 'X', mode: 0, duration: 200, onFinish },
  });
  await pass(400);
  expect([end, target.parent]).toEqual([[340, 530], null]);
});

test.each([
  ['in the past, so at its next time', 900, { interval: 300 }, [200, 500, 800]],
  ['a moment late, so at once', 997, { interval: 300 }, [0, 297, 597]],
  ['with no interval, once a minute', 1000, {}, [0, 60, 120]],
])('an announcement that began %s', async (_, begin, { interval }: { interval?: number }, times) => {
  const said: number[] = [];
  const notice = vi
    .spyOn(SystemAlertManager.instance, 'showSystemNotice')
    .mockImplementation((_text, record) => {
      said.push(Math.floor(DateUtils.serverNow / 1000) - 1000);
      reachAnnounce().checkAnnounceCanRemove(record!);
    });
  DateUtils.serverNow = 1_000_000;
  const reachAnnounce = () => announce;
  const announce = GameService.createGameCom(GMAnnounce, standPlayer() as never, true);
  announce.addAnnouncement(1, '维护', begin, 1900, interval);
  await pass(850_000, 1000);
  expect(said.slice(0, 3)).toEqual(times);
  announce.removeAnnouncement(1);
  announce.$end();
  notice.mockRestore();
});

test('an icon that comes again adds to the one that is shown', async () => {
  const view = new CommonAlertView();
  stage.addChild(view);
  const icon = (iconUrl: string, num: number) => {
    const alert = Object.assign(new Group(), { iconUrl, num, width: 40, height: 40 });
    return Object.assign(alert, {
      add_num(value: number) {
        alert.num += value;
      },
    }) as unknown as IconAlert;
  };
  const sword = icon('sword', 1);
  view.addItem(sword);
  await pass(500);
  view.addItem(icon('sword', 2));
  view.addItem(icon('bow', 7));
  expect([sword.num, view.grp.children.length]).toEqual([3, 2]);
  await pass(1000);
  view.addItem(icon('sword', 4));
  await pass(1800);
  expect([sword.num, sword.parent]).toEqual([7, view.grp]);
  await pass(1500);
  expect(view.grp.children.length).toBe(0);
});
