import { expect, test, vi } from 'vitest';
import { Item } from '#data/items';
import * as Events from '#framework/events';
import { Dialog } from '#framework/prompts/Dialog';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { classes, type Of, use } from '#platform/core/classes';
import { GameLog } from '#platform/core/log';
import { pass } from '#platform/core/testing';
import { MmeRender } from '#platform/engine/animation/MmeRender';
import { RenderEvent } from '#platform/engine/animation/RenderEvent';
import { screen } from '#platform/engine/screen';
import { RenderUtils } from '#platform/views/RenderUtils';
import { Player } from '#player/Player';
import { shown, tapOn } from '#sandbox/inspect';
import { openings } from '#sandbox/openings/index';
import { updateAbility } from '#sandbox/server/attributes';
import { give } from '#sandbox/server/bag';
import { setFunction } from '#sandbox/server/functions';
import { player, playGame } from '#sandbox/wholeGame.testing';
import { CommonUtils } from './CommonUtils';
import {
  BOSS,
  beginShow,
  endShow,
  GAINS,
  inTurn,
  isCalm,
  isElsewhere,
  isSettled,
  isShowing,
  LEVEL,
  noteHint,
  POWER,
  RESULT,
  When,
} from './inTurn';
import { mainRoom, plotRoom } from './ownRoomAgent';
import { UI } from './UI';

const FORGE = 40_010;
const PETS = 10_020;
const PLANS = 90_081;
const PERSONAL_BOSSES = 60_020;
const [IN_BATTLE, OUT_OF_BOX] = [1032, 1140];

/** His power has risen by a deed of his own. */
function train(): void {
  const { clientAbility } = use('Player')!;
  use('SystemAlertManager')!.showPropValue('pa', 5);
  App.dispatch(Events.powerChanged, { old: clientAbility - 100, now: clientAbility });
}
const panels = () =>
  [...shown(screen.stage!)].filter(each => classes.nameOf(each) === 'FightPowerChangeItem');

playGame({ level: 20 });

test('the player sees his new power first, and then what is new at his level', async () => {
  const eventful = ['FightPowerChangeItem', 'FuncNewWindow'];
  const moments: string[] = [];
  setFunction(player(), FORGE, 0);
  // An offer at the login.
  UI.in.closeOpenedUI();
  await pass(5000);
  player().props.level++;
  updateAbility(player());
  setFunction(player(), FORGE, 1);
  for (let time = 0; time < 9000; time += 100) {
    await pass(100);
    const seen = [...shown(screen.stage!)].map(each => classes.nameOf(each)?.replace('com.', '') ?? '');
    const now = seen.filter(name => eventful.includes(name)).join(' and ');
    if (now !== moments.at(-1)) moments.push(now);
  }
  expect(moments.filter(Boolean)).toEqual(['FightPowerChangeItem', 'FuncNewWindow']);
});

test('what a new function brings to the road comes with its celebration', async () => {
  const seen = () =>
    ['HomeTargetPreView', 'HomeTargetView', 'HomeWakeBtn'].filter(name =>
      [...shown(screen.stage!)].some(each => classes.nameOf(each) === name),
    );
  await pass(9000);
  UI.in.closeOpenedUI();
  setFunction(player(), PLANS, 0);
  await pass(2000);
  beginShow(3000, 'a title');
  setFunction(player(), PLANS, 1);
  await pass(2000);
  const meanwhile = seen();
  await pass(2500);
  expect([meanwhile, seen(), UI.in.isOpen('FuncNewWindow')]).toEqual([
    ['HomeTargetPreView'],
    ['HomeTargetView', 'HomeWakeBtn'],
    true,
  ]);
});

test('nothing new is announced over a window in which he is doing something', async () => {
  const isCelebrated = () => UI.in.isOpen('FuncNewWindow');
  await pass(9000);
  UI.in.closeOpenedUI();
  UI.in.openUI('BagView');
  setFunction(player(), FORGE, 0);
  await pass(500);
  setFunction(player(), FORGE, 1);
  await pass(9000);
  expect(isCelebrated()).toBe(false);
  // Going from one window to the next is no end of it.
  UI.in.closeUI('BagView');
  UI.in.openUI('MailView');
  await pass(2000);
  expect(isCelebrated()).toBe(false);
  UI.in.closeUI('MailView');
  await pass(1000);
  expect(isCelebrated()).toBe(true);
});

test.each<[what: string, begin: () => () => void]>([
  [
    'his answer to a question',
    () => {
      const question = Prompt.confirm('离开？');
      return () => Dialog.hide(question);
    },
  ],
  [
    'him to come back to the page',
    () => {
      App.isGameHide = true;
      return () => void (App.isGameHide = false);
    },
  ],
])('a celebration waits for %s', async (_, begin) => {
  await pass(9000);
  UI.in.closeOpenedUI();
  setFunction(player(), FORGE, 0);
  await pass(500);
  const end = begin();
  setFunction(player(), FORGE, 1);
  for (let time = 0; time < 5000; time += 100) {
    await pass(100);
    expect(UI.in.isOpen('FuncNewWindow'), `after ${time}`).toBe(false);
  }
  end();
  await pass(1000);
  expect(UI.in.isOpen('FuncNewWindow')).toBe(true);
});

test.each([
  [FORGE, 'ForgeView', 0, 1],
  [PERSONAL_BOSSES, 'DungeonView', 1, 0],
  [PETS, 'PetMainView', 0, 3],
] as const)(
  'function %i, found before its turn at %s:%i, is not announced; it names its gift there',
  async (id, view, page, gifts) => {
    await pass(9000);
    UI.in.closeOpenedUI();
    UI.in.openUI('BagView');
    setFunction(player(), id, 0);
    await pass(500);
    setFunction(player(), id, 1);
    await pass(500);
    const told = vi.spyOn(use('SystemAlertManager')!, 'showGainItemAlert');
    UI.in.openUI(view, page);
    await pass(500);
    expect(told).toHaveBeenCalledTimes(gifts);
    told.mockRestore();
    UI.in.closeOpenedUI();
    for (let time = 0; time < 9000; time += 100) {
      await pass(100);
      expect(UI.in.isOpen('FuncNewWindow')).toBe(false);
    }
  },
);

test('what is no news any more when he comes back is not told', async () => {
  await pass(9000);
  UI.in.closeOpenedUI();
  UI.in.openUI('BagView');
  const told: string[] = [];
  inTurn(() => told.push('old'), When.FREE, 1000);
  inTurn(() => told.push('new'), When.FREE, 9000);
  await pass(2000);
  UI.in.closeOpenedUI();
  await pass(2000);
  expect(told).toEqual(['new']);
});

/** He grows stronger and wins something. Gives how low the lines reach that tell of it. */
async function gainAndRead(): Promise<Map<string, number>> {
  train();
  give(player(), [{ id: 401, num: 3 }], OUT_OF_BOX);
  const lowest = new Map<string, number>();
  for (let time = 0; time < 7000; time += 100) {
    await pass(100);
    for (const each of shown(screen.stage!)) {
      const name = classes.nameOf(each)?.replace('com.', '') ?? '';
      if (!['SystemAlertItem', 'SystemPropItem', 'FightPowerChangeItem'].includes(name)) continue;
      lowest.set(name, Math.max(lowest.get(name) ?? 0, each.toGlobal({ x: 0, y: each.height }).y));
    }
  }
  expect(lowest.size).toBe(3);
  return lowest;
}

test('what he gains in a window is told above its pages', async () => {
  await pass(9000);
  UI.in.closeOpenedUI();
  UI.in.openUI('BagView');
  await pass(500);
  const pages = UI.in.getUI('BagView')!.viewStack.toGlobal({ x: 0, y: 0 }).y;
  const low = [...(await gainAndRead())].filter(([, y]) => y > pages);
  expect(low).toEqual([]);
});

test('a level that comes with a boss is told when he has fallen', async () => {
  await pass(9000);
  UI.in.closeOpenedUI();
  const title = vi.spyOn(RenderUtils, 'playSceneEffect');
  const room = vi.spyOn(mainRoom()!, 'isBoss', 'get').mockReturnValue(true);
  player().props.level++;
  await pass(25_000);
  expect([panels().length, title.mock.calls.length]).toEqual([0, 0]);
  room.mockRestore();
  for (let time = 0; time < 5000 && !panels().length; time += 100) await pass(100);
  expect([panels().length, title.mock.calls.length]).toEqual([1, 1]);
});

test('a new level and its power are told behind the window, but at once what he does there', async () => {
  await pass(9000);
  UI.in.closeOpenedUI();
  UI.in.openUI('BagView');
  await pass(500);
  const title = vi.spyOn(RenderUtils, 'playSceneEffect');
  player().props.level++;
  await pass(3000);
  expect([panels().length, title.mock.calls.length]).toEqual([0, 0]);
  train();
  await pass(1500);
  expect(panels()).toMatchObject([{ old: use('Player')!.clientAbility - 100 }]);
  player().props.level++;
  await pass(3000);
  UI.in.closeUI('BagView');
  await pass(1000);
  expect(title).toHaveBeenCalledOnce();
  for (let time = 0; time < 5000 && !panels().length; time += 100) await pass(100);
  expect(panels()).toHaveLength(1);
});

test.each([
  ['a boss comes', () => beginShow(6000, BOSS)],
  ['a boss falls', () => beginShow(6000, RESULT)],
  ['the next stage begins', () => App.dispatch(Events.sceneEntered, { sceneId: 1, sceneEid: 1 })],
])('what his power has gained at a window is told there, also when %s behind it', async (_, happen) => {
  await pass(9000);
  UI.in.openUI('BagView');
  await pass(500);
  App.dispatch(Events.powerChanged, { old: 100, now: 200 });
  await pass(100);
  happen();
  await pass(1500);
  expect([...shown(screen.stage!)].map(each => classes.nameOf(each))).toContain('FightPowerChangeItem');
  UI.in.closeUI('BagView');
  await pass(6000);
});

test('attributes leave the gain that stands at a window to be read', async () => {
  await pass(9000);
  UI.in.openUI('BagView');
  await pass(500);
  give(player(), [{ id: 401, num: 3 }]);
  const seen = new Set<string>();
  for (let moment = 0; moment < 50; moment++) {
    await pass(100);
    if (moment === 6) use('SystemAlertManager')!.showPropValue('pa', 5);
    const names = [...shown(screen.stage!)].map(each => classes.nameOf(each) ?? '');
    const told = ['SystemAlertItem', 'SystemPropItem'].filter(name => names.includes(name));
    if (told.length) seen.add(told.join());
  }
  expect([...seen].toSorted()).toEqual(['SystemAlertItem', 'SystemPropItem']);
  UI.in.closeUI('BagView');
});

test('what is told below a full window leaves the menu free', async () => {
  await pass(9000);
  UI.in.openUI('RankingInterfaceBottomView');
  await pass(500);
  const buttons = UI.in.getUI('HomeView')!.bottomMenuView.tabBar.toGlobal({ x: 0, y: 0 }).y;
  const low = [...(await gainAndRead())].filter(([, y]) => y > buttons);
  expect(low).toEqual([]);
});

test.each(['DynamicSurpriseView', 'DynamicCycleRechargeView', 'ShopEquipmentResolveView'] as const)(
  'an answer leaves %s to be read',
  async name => {
    await pass(9000);
    UI.in.openUI(name, openings[name]?.() as never);
    await pass(500);
    const { y, height } = UI.in.getUI(name)!;
    use('SystemAlertManager')!.showSystemAlert('背包空间不足');
    await pass(1000);
    const line = [...shown(screen.stage!)].find(each => classes.nameOf(each) === 'SystemAlertItem')!;
    expect(line.toGlobal({ x: 0, y: 0 }).y).toBeGreaterThan(y + height);
  },
);

test('prizes that a window shows are not told again in lines', async () => {
  const told = () => [...shown(screen.stage!)].some(each => classes.nameOf(each) === 'SystemAlertItem');
  await pass(9000);
  UI.in.closeOpenedUI();
  give(player(), [{ id: 401, num: 3 }]);
  UI.in.openUI('FuncGetItemsWindow', [Item.getItemObject(0, 401, 3)!]);
  await pass(1000);
  UI.in.closeUI('FuncGetItemsWindow');
  for (let time = 0; time < 3000; time += 100) {
    await pass(100);
    expect(told()).toBe(false);
  }
  // Nor what a fallen boss has left before his eyes.
  give(player(), [{ id: 401, num: 3 }]);
  await pass(100);
  App.dispatch(Events.battleOver, { sceneType: 1, battleId: 0, result: 1 });
  await pass(1000);
  expect(told()).toBe(false);
  give(player(), [{ id: 401, num: 3 }]);
  await pass(1000);
  expect(told()).toBe(true);
});

const lines = () =>
  [...shown(screen.stage!)]
    .filter(each => classes.nameOf(each) === 'SystemAlertItem')
    .map(each => (each as unknown as { c_text: { text: string } }).c_text.text);

test.each([
  ['at the window, though that has no title', 'RechargeView', 3000, [true, false]],
  ['behind the window, where that has no place for it', 'ChangeSexView', 12_000, [false, true]],
  ['once more, when the window closes upon it', 'BagView', 700, [true, true]],
] as const)('a gain is told %s', async (_, name, stays, expected) => {
  const isTold = async (ms: number) => {
    const seen: string[] = [];
    for (let time = 0; time < ms; time += 100) {
      await pass(100);
      seen.push(...lines());
    }
    return seen.includes('获得 青木宝箱 x 3');
  };
  await pass(9000);
  UI.in.openUI(name, openings[name]?.() as never);
  await pass(500);
  give(player(), [{ id: 401, num: 3 }]);
  const atWindow = await isTold(stays);
  UI.in.closeUI(name);
  expect([atWindow, await isTold(3000)]).toEqual(expected);
});

test.each(['BagView', 'HomeCityView'] as const)(
  'what a boss has left while he was in %s is told when he is back, however late',
  async name => {
    await pass(9000);
    UI.in.openUI(name);
    const prizes = [{ idx: 0, id: 401, num: 3, extra: '', fromId: 0 }] as never;
    const passNext = () => (use('SceneManager')!.room as Of<'MainRoom'>).onPass(false, prizes, []);
    passNext();
    // Monsters leave the same, he sees other prizes, and another boss falls.
    give(player(), [{ id: 401, num: 1 }], IN_BATTLE);
    await pass(10_000);
    UI.in.openUI('FuncGetItemsWindow', [Item.getItemObject(0, 401, 3)!]);
    await pass(1000);
    UI.in.closeUI('FuncGetItemsWindow');
    passNext();
    await pass(10_000);
    expect(lines()).toEqual([]);
    UI.in.closeUI(name);
    await pass(2000);
    expect(lines()).toEqual(['获得 青木宝箱 x 6']);
  },
);

test('what he has hardly seen when he opens a window comes again, and what he has seen does not', async () => {
  UI.in.closeOpenedUI();
  await pass(9000);
  const told: string[] = [];
  const tell = (what: string) =>
    inTurn(() => {
      told.push(what);
      beginShow(4000, what, () => told.push('away'));
    }, When.FIGHT);
  tell('a new skill');
  await pass(500);
  UI.in.openUI('BagView');
  await pass(20_000);
  expect(told).toEqual(['a new skill', 'away']);
  UI.in.closeUI('BagView');
  await pass(3000);
  UI.in.openUI('BagView');
  await pass(500);
  UI.in.closeUI('BagView');
  await pass(3000);
  expect(told).toEqual(['a new skill', 'away', 'a new skill', 'away']);
});

test('coins fall into the purse where he sees it, and not behind his prizes', async () => {
  const { money, goldContainer, goldTxt } = UI.in.getUI('MainView')!;
  const gain = (addValue: number) => money.onChange({ currencyType: 3, addValue });
  UI.in.closeOpenedUI();
  await pass(9000);
  gain(500);
  expect([goldContainer.visible, goldTxt.text]).toEqual([true, '+500']);
  UI.in.openUI('FuncGetItemsWindow', [Item.getItemObject(0, 401, 3)!]);
  expect(goldContainer.visible).toBe(false);
  gain(200);
  await pass(3000);
  expect(goldContainer.visible).toBe(false);
  UI.in.closeUI('FuncGetItemsWindow');
  await pass(500);
  expect([goldContainer.visible, goldTxt.text]).toEqual([true, '+700']);
});

test('gold that a fight has brought falls when its result has been read', async () => {
  const { money, goldContainer } = UI.in.getUI('MainView')!;
  UI.in.closeOpenedUI();
  await pass(9000);
  const scenes = use('SceneManager')!;
  scenes.battleOver(scenes.room!.$eid, 3, 0, 1);
  money.onChange({ currencyType: 3, addValue: 500 });
  for (let time = 0; time < 8000 && !UI.in.isOpen('BattleResultView'); time += 100) {
    expect(goldContainer.visible).toBe(false);
    await pass(100);
  }
  await pass(2000);
  expect([UI.in.isOpen('BattleResultView'), goldContainer.visible]).toEqual([true, false]);
  UI.in.closeUI('BattleResultView');
  await pass(500);
  expect(goldContainer.visible).toBe(true);
});

const isPowerShown = () =>
  [...shown(screen.stage!)].some(each => classes.nameOf(each) === 'FightPowerChangeItem');

test('his new power comes again if he opens a window just then, however long it has waited', async () => {
  UI.in.closeOpenedUI();
  await pass(9000);
  train();
  for (let time = 0; time < 9000 && !isPowerShown(); time += 100) await pass(100);
  await pass(200);
  UI.in.openUI('BagView');
  expect(isPowerShown()).toBe(false);
  await pass(1500);
  expect(isPowerShown()).toBe(true);
});

test.each([
  ['GetRewardView', { items: [] }],
  ['FuncNewItemWindow', undefined],
] as const)('however long he looks at %s, his new power is told behind that', async (window, params) => {
  UI.in.closeOpenedUI();
  UI.in.openUI('BagView');
  await pass(9000);
  train();
  await pass(100);
  UI.in.openUI(window, params);
  await pass(25_000);
  expect([UI.in.isOpen(window), isPowerShown()]).toEqual([true, false]);
  UI.in.closeUI(window);
  await pass(1500);
  expect(isPowerShown()).toBe(true);
  UI.in.closeOpenedUI();
});

test.each([
  ['drinks in his bag is told there', true],
  ['wins on the road meanwhile is not', false],
])('the power of a level that he %s', async (_, isDrunk) => {
  UI.in.closeOpenedUI();
  UI.in.openUI('BagView');
  await pass(9000);
  if (isDrunk) screen.stage!.touch.begin(1, 1);
  screen.stage!.touch.cancel();
  player().props.level++;
  await pass(100);
  train();
  await pass(1500);
  expect(isPowerShown()).toBe(isDrunk);
});

test('his new power waits until he is back where he has gained it', async () => {
  UI.in.closeOpenedUI();
  UI.in.openUI('BagView');
  await pass(9000);
  train();
  await pass(100);
  UI.in.openUI('BuyMaterialWindow', { item: CommonUtils.getCostItem(401) });
  await pass(3000);
  const meanwhile = isPowerShown();
  UI.in.closeUI('BuyMaterialWindow');
  await pass(1500);
  expect([meanwhile, isPowerShown()]).toEqual([false, true]);
});

test('his new power comes in the window that he opens at once from the road', async () => {
  UI.in.closeOpenedUI();
  await pass(9000);
  train();
  await pass(100);
  UI.in.openUI('BagView');
  await pass(1500);
  expect(isPowerShown()).toBe(true);
});

test('a window that he opens later tells nothing of the power that he has gained before', async () => {
  UI.in.closeOpenedUI();
  UI.in.openUI('RoleView');
  await pass(9000);
  train();
  // Answers stand in its place.
  for (let second = 0; second < 5; second++) {
    screen.stage!.touch.begin(1, 1);
    screen.stage!.touch.cancel();
    use('SystemAlertManager')!.showSystemAlert('没有');
    await pass(1000);
  }
  UI.in.openUI('BagView');
  const seen: boolean[] = [];
  for (let second = 0; second < 8; second++) {
    await pass(1000);
    seen.push(isPowerShown());
  }
  expect(seen).not.toContain(true);
  UI.in.closeOpenedUI();
});

test('the result of a fight is seen alone', async () => {
  UI.in.closeOpenedUI();
  UI.in.openUI('BagView');
  await pass(9000);
  train();
  await pass(1500);
  expect(isPowerShown()).toBe(true);
  UI.in.closeUI('BagView');
  UI.in.openUI('BattleResultView');
  await pass(100);
  expect(isPowerShown()).toBe(false);
  UI.in.closeUI('BattleResultView');
});

test('a line that answers no tap comes behind what shows', async () => {
  UI.in.closeOpenedUI();
  await pass(9000);
  beginShow(2000, 'a rare gain');
  use('SystemAlertManager')!.showSystemAlert('已关闭');
  await pass(1000);
  expect(lines()).toEqual([]);
  await pass(1500);
  expect(lines()).toEqual(['已关闭']);
  beginShow(2000, 'a rare gain');
  screen.stage!.touch.begin(1, 1);
  screen.stage!.touch.cancel();
  use('SystemAlertManager')!.showSystemAlert('不行');
  expect(lines()).toContain('不行');
});

test('a line that comes while a place loads is told there', async () => {
  UI.in.closeOpenedUI();
  await pass(9000);
  UI.in.openUI('SceneLoadingView');
  use('SystemAlertManager')!.showSystemAlert('已关闭');
  await pass(1000);
  const early = lines();
  UI.in.closeUI('SceneLoadingView');
  App.dispatch(Events.sceneEntered, { sceneId: 0, sceneEid: 0 });
  await pass(700);
  expect([early, lines()]).toEqual([[], ['已关闭']]);
});

test('however much monsters leave, the player has his rest from all else', async () => {
  UI.in.closeOpenedUI();
  await pass(30_000);
  beginShow(1000, 'a title');
  const calm: boolean[] = [];
  for (let second = 0; second < 7; second++) {
    beginShow(700, GAINS);
    await pass(1000);
    calm.push(isCalm());
    if (second === 2) expect(isCalm(1500)).toBe(true);
  }
  expect([calm[0], calm[2], calm.at(-1)]).toEqual([false, false, true]);
});

test('a boss whom he has not called leaves him time to read what a deed has brought', async () => {
  await pass(30_000);
  give(player(), [{ id: 101, num: 3 }]);
  await pass(1000);
  expect(lines()).toEqual([expect.stringContaining('x 3')]);
  await pass(3000);
  const isEarly = isCalm();
  await pass(2000);
  expect([isEarly, isCalm()]).toEqual([false, true]);
});

test('a boss whom he has not called leaves him time to follow a hint, and to answer a question', async () => {
  await pass(30_000);
  noteHint();
  await pass(7000);
  const isEarly = isCalm(1500);
  await pass(1500);
  expect([isEarly, isCalm(1500), isElsewhere()]).toEqual([false, true, false]);
  screen.stage!.touch.begin(1, 1);
  screen.stage!.touch.cancel();
  const question = Prompt.confirm('离开？');
  expect(isElsewhere()).toBe(true);
  Dialog.hide(question);
});

test('what he is offered to wear is no news any more', async () => {
  UI.in.closeOpenedUI();
  await pass(9000);
  beginShow(2000, 'a title');
  const alerts = use('SystemAlertManager')!;
  for (const itemColorName of ['青竹靴', '强化石'])
    alerts.showGainItemAlert({ itemColorName, num: 1, isMissed: true });
  await pass(1000);
  alerts.forgetGain('青竹靴');
  await pass(2500);
  expect(lines()).toEqual(['获得 强化石 x 1']);
});

test('a hint leaves room for what belongs to the show before it', async () => {
  await pass(30_000);
  beginShow(6000, POWER);
  await pass(1000);
  endShow(POWER);
  await pass(300);
  const isSoon = isSettled();
  await pass(1000);
  expect([isSoon, isSettled()]).toEqual([false, true]);
});

test('a hint finds no line in its place, and no new one comes with it', async () => {
  UI.in.closeOpenedUI();
  await pass(9000);
  give(player(), [{ id: 401, num: 3 }]);
  await pass(1000);
  expect(lines()).toHaveLength(1);
  while (!isSettled()) await pass(50);
  expect(lines()).toEqual([]);
  noteHint();
  give(player(), [{ id: 401, num: 3 }]);
  await pass(500);
  expect(lines()).toEqual([]);
  await pass(1000);
  expect(lines()).toHaveLength(1);
});

test('what waits behind a window that opened by itself keeps nothing else', async () => {
  UI.in.closeOpenedUI();
  await pass(9000);
  for (const name of ['MailView', 'BagView'] as const) inTurn(() => UI.in.openUI(name));
  await pass(20_000);
  expect([UI.in.isOpen('MailView'), UI.in.isOpen('BagView'), isCalm()]).toEqual([true, false, true]);
  UI.in.closeUI('MailView');
  await pass(1000);
  expect(UI.in.isOpen('BagView')).toBe(true);
});

test('a window that came by itself once keeps nothing else when the player opens it', async () => {
  await pass(9000);
  inTurn(() => UI.in.openUI('MailView'));
  UI.in.closeUI('MailView');
  await pass(1000);
  UI.in.openUI('MailView');
  const told = vi.fn();
  inTurn(told);
  await pass(1000);
  expect(told).toHaveBeenCalledOnce();
});

test('what fails in its turn keeps nothing else', async () => {
  await pass(9000);
  const logged = vi.spyOn(GameLog, 'error').mockReturnValue();
  const told = vi.fn();
  UI.in.openUI('BagView');
  inTurn(() => {
    throw new Error('No such window');
  }, When.FREE);
  inTurn(told, When.FREE);
  UI.in.closeUI('BagView');
  await pass(1000);
  expect([logged.mock.calls.length, told.mock.calls.length]).toEqual([1, 1]);
});

test('what happens again while it shows, and is then cut short, comes back once', async () => {
  await pass(9000);
  const show = vi.fn(() => beginShow(4000, 'a rise', () => {}));
  for (const _ of 'ab') inTurn(show, When.FREE);
  await pass(500);
  UI.in.openUI('BagView');
  UI.in.closeUI('BagView');
  await pass(15_000);
  expect(show).toHaveBeenCalledTimes(2);
});

test('the title of a new level that is too late does not come', async () => {
  await pass(9000);
  const title = new MmeRender();
  vi.spyOn(RenderUtils, 'playSceneEffect').mockReturnValue(title);
  player().props.level++;
  await pass(9000);
  screen.stage!.addChild(title);
  title.dispatch(RenderEvent.RES_READY);
  expect([title.parent, isShowing(LEVEL)]).toEqual([null, false]);
});

test('an opening waits until the place to which he comes back is there', async () => {
  const road = mainRoom()!;
  const opened: unknown[] = [];
  const hear = ({ className }: { className: string }) =>
    className === 'FuncNewWindow' && opened.push(road.isReady);
  App.addL(Events.windowOpened, hear, hear);
  setFunction(player(), FORGE, 0);
  await pass(9000);
  // He has heard of it, and the loading screen is still to come.
  road.isReady = false;
  setFunction(player(), FORGE, 1);
  await pass(3000);
  road.isReady = true;
  await pass(9000);
  expect(opened).toEqual([true]);
  App.removeL(Events.windowOpened, hear, hear);
});

test('an opening from which he is called away comes again behind that', async () => {
  const opened: unknown[] = [];
  const hear = ({ className }: { className: string }) =>
    className === 'FuncNewWindow' && opened.push(!!mainRoom());
  App.addL(Events.windowOpened, hear, hear);
  setFunction(player(), FORGE, 0);
  await pass(9000);
  setFunction(player(), FORGE, 1);
  while (!opened.length) await pass(100);
  Player.in!.hall.reqEnterPlotRoom(902);
  await pass(3000);
  plotRoom()!.getAgentByRid(Player.in!.rid)!.quit();
  await pass(9000);
  expect(opened).toEqual([true, true]);
  App.removeL(Events.windowOpened, hear, hear);
});

test('the advert of the first payment unfolds when it is calm, and steps aside for a title', async () => {
  const { adGroup } = (UI.in.getUI('MainView') as any).leftIcons;
  vi.spyOn(use('TaskCon')!, 'isTaskDone').mockReturnValue(true);
  await pass(9000);
  beginShow(5000, 'a title');
  player().props.level = 30;
  await pass(4500);
  expect(adGroup.visible).toBe(false);
  const comes = async () => {
    for (let time = 0; time < 30_000 && !adGroup.visible; time += 500) await pass(500);
    return adGroup.visible;
  };
  expect(await comes()).toBe(true);
  beginShow(3000, 'a title');
  await pass(500);
  expect(adGroup.visible).toBe(false);
  expect(await comes()).toBe(true);
  // Who has seen it needn't look at it all the time.
  await pass(9000);
  expect(await comes()).toBe(false);
});

test('a question that comes by itself takes no finger that was on its way elsewhere', async () => {
  const agree = vi.fn();
  const show = vi.spyOn(Prompt, 'confirm');
  Prompt.confirm('?', '', '', agree);
  await pass(100);
  for (const times of [0, 1]) {
    tapOn(show.mock.results[0].value.sureBtn);
    await pass(700);
    expect(agree).toHaveBeenCalledTimes(times);
  }
});
