/*
 * Plays the tutorial stories in a running game and checks what a player would see. The game and
 * its stage are shared by all tests, while each test gets a new fight and a new login.
 * `fight.play` lets time pass, for some seconds or until a condition holds, and then tells whether
 * the condition came true. Many tests first reach a certain task with `followHands`. They then
 * cause a special situation through taps, through events, or by changing the server's data in
 * `fight.world`.
 */
import type { Container } from 'pixi.js';
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { Data } from '#data/Data';
import { UIName } from '#data/UIName';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { FocusRect } from '#hud/plot/guides/symbols';
import { Plot } from '#hud/plot/Plot';
import { middleOf, shown, tapAt } from '#hud/plot/testing';
import { openStage } from '#hud/testing';
import { App } from '#platform/core/App';
import { use } from '#platform/core/classes';
import type { PointLike } from '#platform/core/Random';
import type { DisplayObject } from '#platform/engine/displayed';
import type { Stage } from '#platform/engine/Stage';
import { State } from '#player/tasks/NpcState';
import '#theme';
import { mainRoom, ownRoomAgent } from '#ui/ownRoomAgent';
import { Game } from '#ui/registration/Game';
import { RegisterClass } from '#ui/registration/RegisterClass';
import { UI } from '#ui/UI';
import { coveredByGuides } from '../evening/covered';
import { Fight } from '../server/core/fight.testing';
import { mainLine } from './tasks/main';

// Loads the game with all windows. The units in fights aren't drawn.
import.meta.glob(
  [
    '../../src/{data,ui,player,hud,features,combat/results}/**/*.ts',
    '!../../src/**/*{test,testing,skins}.ts',
  ],
  { eager: true },
);

/** ID of the story that leads from the main stage to another fight. */
const CALL = 20_990;

const game = new Game();
let stage: Stage;
let fight: Fight;

beforeAll(() => {
  stage = openStage();
  RegisterClass.registerPlotStep();
});

// The new fight is disconnected first, so that the player logs in through `reconnect`, after the
// game has started.
beforeEach(async () => {
  fight = await Fight.start();
  fight.disconnect();
  game.startGame();
  await reconnect();
});

afterEach(() => {
  vi.restoreAllMocks();
  // The game outlives the test, so a switch left on would affect the next one.
  use('GameStatic')!.isAutoChallange = false;
  // Stops a timer that belongs to the fake clock.
  use('GameStatic')!.releaseLock();
  game.onDisconnect();
  fight.end();
  // Makes a test fail if the fight has recorded faults, even if its own checks have passed.
  expect(fight.faults).toEqual([]);
});

/**
 * Acts like a lost connection followed by a new login. The fight stays the same, so changes that a
 * test has made to the server's data reach the client this way.
 */
async function reconnect(): Promise<void> {
  game.onDisconnect();
  fight.disconnect();
  await fight.connect();
}

/**
 * Treats the first task in the client's list as the current one.
 */
const taskName = () => use('TaskCon')!.taskList[0].taskCfg!.name;
const tapOn = (name: string) => tapAt(middleOf(UIName.getUI<DisplayObject>(name)!));
const words = () => shown('BustHint').map(({ text }) => text.text);
/**
 * Returns the position of the hand's layer among its siblings. Layers with a higher position are
 * drawn on top.
 */
const depthOf = ({ parent }: Container) => parent!.parent!.getChildIndex(parent!);
/** Returns the positions of the visible tutorial hands. If a window is open, the hands below it are ignored. */
function hands(): PointLike[] {
  const all = [...shown('FocusRect'), ...shown('Arrow')];
  // With hands in layers 3 and 7, only those in layer 7 remain. Without hands, the maximum is
  // -Infinity, and the result is an empty list.
  const depth = Math.max(...all.map(depthOf));
  return all
    .filter(hand => depthOf(hand) === depth)
    .map(hand => (hand instanceof FocusRect ? middleOf(hand) : hand.toGlobal({ x: 0, y: 0 })));
}
/**
 * An empty list means that no dialog, hint or hand is visible.
 */
const allShown = () => [...shown('PlotDialog'), ...words(), ...hands()];

/**
 * Plays by only tapping where a hand points, until the task `until` is the current one. Returns the texts of all hints.
 */
async function followHands(until: string, beforeTap?: () => Promise<unknown>): Promise<string[]> {
  // A hint stays visible for several seconds, but the set keeps it once, at the place of its first
  // appearance. The first test relies on this order.
  const read = new Set<string>();
  // The limit of 600 rounds ends the loop if the hints lead nowhere. The check after the loop then
  // fails and names the task that was reached.
  for (let second = 0; second < 600 && taskName() !== until; second++) {
    // `beforeTap` can close windows or reconnect, so the hands are looked up again afterwards.
    if (hands().length) await beforeTap?.();
    expect(hands().length).toBeLessThan(2);
    for (const { x, y, width, height, text } of shown('BustHint')) {
      read.add(text.text);
      const isInside = x >= 0 && y >= 0 && x + width <= stage.stageWidth && y + height <= stage.stageHeight;
      // The text is on both sides only so that a failure shows which hint has left the screen.
      expect([text.text, isInside]).toEqual([text.text, true]);
    }
    // After a reconnection, a hint can still point to a boss that has disappeared, and cover other controls.
    if (!beforeTap) expect(coveredByGuides()).toEqual([]);
    for (const place of hands()) tapAt(place);
    await fight.play(1);
  }
  expect(taskName()).toBe(until);
  return [...read];
}

test('guides a new player to the forge with hands, then shows no more hints', async () => {
  const read = (await followHands('斩妖除魔')).join();
  // The hints must appear in this order. The flag `s` lets the dots also match the line breaks
  // within hints.
  expect(read).toMatch(/点一下任务.*背包.*一键穿戴.*挑战首领.*绝技.*自动挑战.*锻造.*点强化.*往后跟着任务走/s);
  await fight.play(2);
  expect(allShown()).toEqual([]);
});

test('guides a new player who closes windows and loses the connection at each step', async () => {
  const troubled = new Set<string>();
  await followHands('斩妖除魔', async () => {
    // A moment is the current story together with whether a window is open. Each moment is
    // disturbed only once, as the player could otherwise never get past it.
    const moment = `${Plot.instance!.getPlotPlaying()} ${UI.in.hasFullUI}`;
    if (troubled.has(moment)) return;
    troubled.add(moment);
    if (UI.in.hasFullUI) UI.in.closeOpenedUI();
    else await reconnect();
    // Gives the hints time to return before the next tap.
    await fight.play(3);
  });
  // Proves that the disturbances really happened, and at many different steps.
  expect(troubled.size).toBeGreaterThan(15);
});

test('repeats the greeting at each login until the player has seen all of it', async () => {
  const greets = async () => {
    await reconnect();
    return fight.play(3, () => shown('PlotDialog').length > 0);
  };
  // Neither login lets the dialog finish, so the second one must show it again. Only after the
  // dialog has run to its end does a third login stay without it.
  expect([await greets(), await greets()]).toEqual([true, true]);
  await fight.play(30, () => !shown('PlotDialog').length);
  expect(await greets()).toBe(false);
});

test('pauses the first fight until the start window has closed', async () => {
  expect(await fight.play(3, () => shown('PlotDialog').length > 0)).toBe(true);
  await fight.play(1);
  const before = mainRoom()!.power;
  expect(await fight.play(30, () => UI.in.isOpen('StartGameView'))).toBe(true);
  await fight.play(1);
  // The unchanged `power` shows that the fight made no progress during the whole dialog, not just
  // that it is paused now.
  expect([mainRoom()!.power, mainRoom()!.isPause]).toEqual([before, true]);
  // The start window closes automatically after some seconds.
  await fight.play(7);
  expect(mainRoom()!.isPause).toBe(false);
});

test.each([
  ['explains the ultimate skill again at the next boss if the first boss died too soon', '', true],
  ['explains the ultimate skill only once if the player has used it', 'TZJQWC:20047', false],
])('%s', async (_, used, isAsked) => {
  const raise = (event: string) => App.dispatch(Events.plotEventRaised, { event });
  await followHands('背包初探');
  raise(used);
  // Story 20_046 needs 20_043 to be done. It then waits for the two events raised below, in this
  // order, and its end allows 20_047 to start. No real boss is needed.
  Plot.instance!.finishPlot(20_043);
  await fight.play(2);
  for (const event of ['GQBOSSKTZ', 'TZGQBOSS']) {
    raise(event);
    await fight.play(2);
  }
  expect(await fight.play(30, () => Plot.instance!.isPlotActive(20_047))).toBe(isAsked);
});

test('plays a story that is started in a later round', async () => {
  await followHands('披坚执锐');
  Plot.instance!.playPlot(20_001);
  // The story waits until the messages about gold, level and power have disappeared.
  expect(await fight.play(9, () => shown('PlotDialog').length > 0)).toBe(true);
});

/** Challenges the boss, and waits until its title has disappeared. */
async function callBoss(seconds = 4): Promise<void> {
  // The button only works when the boss can be called and no boss fight is running. The second tap
  // confirms the challenge in the window that the first one opens.
  await fight.play(90, () => !!mainRoom()?.bossCanChallenge && !mainRoom()?.isBoss);
  await fight.play(1);
  tapOn('ZJM-TZGQAN');
  await fight.play(1);
  tapOn('GQQZ-TZAN');
  await fight.play(seconds);
}

test('shows no hint about the ultimate skill if the player has already used it', async () => {
  await followHands('山道拦路');
  // Waits less than usual, so that the skill is used before its hint appears.
  await callBoss(2);
  tapOn('ZJM-JN4');
  expect(await fight.play(30, () => words().length > 0)).toBe(false);
});

test('continues the hints if the player is defeated during a hint', async () => {
  await followHands('山道拦路');
  await callBoss();
  expect(words()).toEqual([expect.stringContaining('绝技')]);
  ownRoomAgent()!.hall.heroDie();
  // The defeat must first lead back to the normal round, because `callBoss` waits for a round
  // without a boss fight.
  expect(await fight.play(30, () => mainRoom()?.isBoss === false)).toBe(true);
  await callBoss();
  await followHands('小有所成');
});

test('replaces an ignored hint with the next one', async () => {
  await followHands('背包初探');
  await fight.play(15, () => words().length > 0);
  expect(words()).toEqual([expect.stringContaining('背包')]);
  await fight.play(5, () => !UI.in.isOpen('FuncNewWindow'));
  // Taps just after the window has closed by itself don't count.
  await fight.play(2);
  tapOn('ZJM-ZXRW');
  await fight.play(1);
  expect(UI.in.isOpen('BagView')).toBe(true);
  UI.in.closeOpenedUI();
  // Claims the reward directly instead of tapping where the hand points, so the hint for this step
  // is still unanswered when the next task begins.
  use('Player')!.reportTask(use('TaskCon')!.taskList[0].taskId);
  await fight.play(1);
  await fight.play(15, () => hands().length > 0);
  // The word '领奖' belongs to the ignored hint. Exactly one hand shows that the old hand has gone
  // too.
  expect([taskName(), words().join(), hands().length]).toEqual([
    '佩剑在身',
    expect.not.stringContaining('领奖'),
    1,
  ]);
});

test('explains the level-up button when the experience is full, and skips earlier hints', async () => {
  const { props, character } = fight.world.players[0];
  // The end of `slice` is exclusive, so 1 is added to include the forge task itself. The current
  // task becomes the one that follows it.
  const done = mainLine
    .slice(0, 1 + mainLine.findIndex(({ name }) => name === '千锤百炼'))
    .map(({ id }) => id);
  const taskId = mainLine.find(({ preTaskId }) => preTaskId === done.at(-1))!.id;
  (character as any).areas.tasks = { task: { taskId, state: State.ACCEPTED, valueList: [], time: 0 }, done };
  // Story 20_074 accepts only level 10, the first level at which players must tap to level up.
  props.level = 10;
  await reconnect();
  await fight.play(30, () => shown('PlotDialog').length > 0);
  props.exp = 1e9;
  expect(await fight.play(30, () => words().join().includes('角色'))).toBe(true);
});

test.each([
  ['the greeting', () => shown('PlotDialog').length > 0],
  ['a hint', () => hands().length > 0],
])(
  "removes %s when the player reaches a high level, and doesn't show it after the next login",
  async (_, isShown) => {
    expect(await fight.play(60, isShown)).toBe(true);
    // Hints end at level 15. From level 16, story 20_099 starts and ends whatever is still
    // running.
    fight.world.players[0].props.level = 20;
    await fight.play(1);
    expect(allShown()).toEqual([]);
    Plot.instance!.clearDonePlotIds();
    await fight.play(1);
    await reconnect();
    expect(await fight.play(30, () => allShown().length > 0)).toBe(false);
  },
);

test('explains in the second chapter that the automatic challenge must be switched on again', async () => {
  const { props, client } = fight.world.players[0];
  const taskId = mainLine.find(({ name }) => name === '青蛟寒泽')!.id;
  const isTold = () => words().join().includes('新地界');
  await fight.play(60, () => shown('PlotDialog').length > 0);
  // This level is above the usual limit for hints, but story 20_080 removes that limit.
  props.level = 18;
  await fight.play(2);
  client.onAutoAcceptTask({ taskId, state: State.ACCEPTED, valueList: [0], time: 0 });
  // A window that announces a new companion would cover the hint.
  const look = () => {
    UI.in.closeUI('FuncNewItemWindow');
    return isTold();
  };
  expect(await fight.play(60, look)).toBe(true);
  // The switch is set without a tap on the check box, and the hint must disappear all the same.
  use('GameStatic')!.isAutoChallange = true;
  await fight.play(1);
  expect(isTold()).toBe(false);
});

test.each([12.2, 13.6])('keeps the fight paused during a dialog that starts after %f seconds', async s => {
  const { areas } = fight.world.players[0].character as any;
  // Marks every story except `CALL` as done, so that no other story can start at level 30.
  areas.plots.done = Data.getData('StoryData').flatMap(({ id }) => (id === CALL ? [] : id));
  await reconnect();
  await fight.play(s);
  fight.world.lag = 200;
  fight.world.players[0].props.level = 30;
  const room = mainRoom()!;
  const isTold = () => shown('PlotDialog').length > 0;
  expect(await fight.play(20, isTold)).toBe(true);
  await fight.play(0.5);
  // Looks for a moment within five seconds at which the dialog is visible while the fight runs.
  // There must be none, even with the delay set above.
  expect(await fight.play(5, () => isTold() && !room.isPause)).toBe(false);
  fight.world.lag = 0;
});

test('tells the player that a full bag has switched the automatic challenge off', async () => {
  await followHands('披坚执锐');
  use('GameStatic')!.isAutoChallange = true;
  // Pretends that the bag is full, without having to fill it.
  vi.spyOn(use('BagItems')!, 'getRemainCapability').mockReturnValue(0);
  const asked = vi.spyOn(Prompt, 'alert');
  expect(await fight.play(60, () => !use('GameStatic')!.isAutoChallange)).toBe(true);
  // The list has one entry, so a repeated message would also fail the test.
  expect(asked.mock.calls).toEqual([expect.arrayContaining(['bag_equip_capability_unenough'])]);
});

test('ends a story when the player leaves its fight', async () => {
  fight.world.players[0].props.level = 30;
  await fight.play(2);
  use('Player')!.hall.reqEnterPlotRoom(902);
  expect(await fight.play(10, () => Plot.instance!.isPlotActive(21_000))).toBe(true);
  await fight.play(2);
  use('Player')!.exitScene();
  expect(await fight.play(10, () => !!mainRoom())).toBe(true);
  await fight.play(1);
  expect(Plot.instance!.isPlotActive(21_000)).toBe(false);
});
