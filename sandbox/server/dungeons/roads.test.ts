/*
 * These tests run the real user interface on a stage, connected to the sandbox server. They mostly
 * find controls by guide name or window part, tap them, and let time pass until a room or window
 * appears. The game and its stage are shared by all tests, while each test gets its own Fight and
 * connection. The game is started while the connection is down, so the connection that follows
 * reaches a running interface.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { UIName } from '#data/UIName';
import type { LimitedChallengeView } from '#features/dungeons/limitedChallenge/LimitedChallengeView';
import { Prompt } from '#framework/prompts/Prompt';
import { middleOf, tapAt } from '#hud/plot/testing';
import { openStage } from '#hud/testing';
import { use } from '#platform/core/classes';
import type { DisplayObject } from '#platform/engine/displayed';
import { screen } from '#platform/engine/screen';
import '#theme';
import type { TabBar } from '#platform/kit/TabBar';
import { SceneManager } from '#scene/SceneManager';
import { Game } from '#ui/registration/Game';
import { RegisterClass } from '#ui/registration/RegisterClass';
import { UI } from '#ui/UI';
import { countOf } from '../bag';
import { Fight } from '../core/fight.testing';

// Opens the dungeons from the main screen, by taps only.

import.meta.glob(
  [
    '../../../src/{data,ui,player,hud,features,combat/results}/**/*.ts',
    '!../../../src/**/*{test,testing,skins}.ts',
  ],
  { eager: true },
);

const game = new Game();
let fight: Fight;
const server = () => fight.world.players[0];
const room = () => SceneManager.in.room as any;
/**
 * The room can be undefined between scenes, and a main room that exists may not be ready yet.
 */
const isHome = () => room()?.$className === 'MainRoom' && room().isReady;

beforeAll(() => {
  openStage();
  RegisterClass.registerPlotStep();
});

beforeEach(async () => {
  fight = await Fight.start();
  // At this level, the dungeons are unlocked.
  server().props.level = 60;
  // Marks the first story fight as done.
  server().character.areas.plots = { done: [20_990] };
  fight.disconnect();
  game.startGame();
  await fight.connect();
  await fight.play(3);
});

afterEach(() => {
  use('GameStatic')!.releaseLock();
  game.onDisconnect();
  fight.end();
  expect(fight.faults).toEqual([]);
});

/**
 * Searches depth-first and returns the first match, or undefined if no displayed object has this
 * function ID.
 */
function iconOf(funcId: number, within: any = screen.stage): any {
  if (within.funcId === funcId) return within;
  for (const child of within.children) {
    const found = iconOf(funcId, child);
    if (found) return found;
  }
}

/** Taps the control with the guide name `name`. If `view` is set, taps the part `name` of that window instead. */
async function tap(name: string, view?: string): Promise<void> {
  const control = view ? (UI.in.getUI(view) as any)[name] : UIName.getUI<DisplayObject>(name);
  // Comparing the name as well makes a failure show which control is missing.
  expect([name, !!control]).toEqual([name, true]);
  tapAt(middleOf(control));
  await fight.play(1);
}

/**
 * Resolves to false if no result window opens within 100 seconds, so callers must check the value.
 */
const won = () => fight.play(100, () => UI.in.isOpen('BattleResultView'));

test('starts the next dream stage after a victory', async () => {
  await tap('ZCAN');
  await tap('ZC-RCAN');
  const { tabBar } = UI.in.getUI('DungeonView') as unknown as { tabBar: TabBar };
  // The tab is found by position. Index 3 is the fourth tab.
  tapAt(middleOf(tabBar.getChildAt(3) as unknown as DisplayObject));
  await fight.play(1);
  await tap('FB-HJFB-TZAN');
  expect(await fight.play(5, () => room().fairylandId === 1)).toBe(true);
  // The window is checked after the victory, because the elements are evaluated in order.
  expect([await won(), UI.in.isOpen('DungeonView')]).toEqual([true, false]);
  // No tap comes before this, so the next stage must start by itself.
  expect(await fight.play(60, () => room().fairylandId === 2)).toBe(true);
});

test('opens a limited challenge from its icon, and selects the next round after a victory', async () => {
  await tap('ZCAN');
  tapAt(middleOf(iconOf(90_030)!));
  await fight.play(1);
  await tap('challengeBtn', 'LimitedChallengeView');
  expect(await fight.play(5, () => room().bossId === 1)).toBe(true);
  expect(await won()).toBe(true);
  expect(await fight.play(60, isHome)).toBe(true);
  await fight.play(2);
  const view = UI.in.getUI('LimitedChallengeView') as unknown as LimitedChallengeView;
  // The window must have opened again by itself, with round 2 selected.
  expect([UI.in.isOpen('LimitedChallengeView'), view.roundList.selectedItem.id]).toEqual([true, 2]);
});

test('requests help in the stage window, and wins the round with a helper', async () => {
  // A call for help is refused until the boss can be challenged.
  expect(await fight.play(120, () => room().bossCanChallenge)).toBe(true);
  await tap('ZJM-TZGQAN');
  await tap('helpBtn', 'StageHelpView');
  await tap('worldBtn', 'StageHelpWindowView');
  expect(await fight.play(10, () => room().$className === 'SeekHelpRoom')).toBe(true);
  expect([UI.in.isOpen('StageHelpView'), await won()]).toEqual([false, true]);
  expect(await fight.play(60, () => isHome() && room().serialNumber === 2)).toBe(true);
});

test('doubles the additional reward of a material dungeon if the player pays ingots', async () => {
  // Enough for one doubling, which costs 50 ingots and leaves 10.
  server().props.ingot = 60;
  await fight.play(1);
  await tap('ZCAN');
  await tap('ZC-RCAN');
  // Sends the request directly. The dungeon window opened by the taps before it is expected to
  // come back after the fight.
  use('DungeonCon')!.reqChallengeMaterialPlot(2);
  expect(await fight.play(5, () => room().materialId === 2)).toBe(true);
  // The window for the additional reward must wait until the player is back in the main room.
  expect([await won(), UI.in.isOpen('SuccessPromoteWindow')]).toEqual([true, false]);
  expect(await fight.play(60, isHome)).toBe(true);
  await fight.play(2);
  expect([UI.in.isOpen('DungeonView'), UI.in.isOpen('SuccessPromoteWindow')]).toEqual([true, true]);
  // Closes the window before the player has claimed the reward, as another fight would do.
  UI.in.closeOpenedUI();
  await fight.play(1);
  // The reward is still unclaimed, so opening the dungeon window must offer it again.
  UI.in.openUI('DungeonView');
  await fight.play(2);

  const { id, num } = (UI.in.getUI('SuccessPromoteWindow') as any).params.items.at(-1);
  // Counted after the normal reward has been paid out, so the later difference comes from the
  // additional reward alone.
  const held = countOf(server(), id);
  // Replaces the question to the player, so the test can check that nothing is charged before the
  // answer.
  const asked = vi.spyOn(Prompt, 'confirm').mockReturnValue(undefined as never);
  await tap('getMoreBtn', 'SuccessPromoteWindow');
  expect([server().props.ingot, UI.in.isOpen('SuccessPromoteWindow')]).toEqual([60, true]);
  // The fourth argument is the callback for agreement. Calling it stands for the player's consent.
  asked.mock.lastCall![3]!.call(undefined);
  await fight.play(1);
  expect([server().props.ingot, UI.in.isOpen('SuccessPromoteWindow')]).toEqual([10, false]);
  // A second claim finds no stored goods. The count must therefore rise by exactly twice the
  // amount, for example by 6 for a reward of 3.
  use('DungeonCon')!.reqHaloDungeonAward();
  await fight.play(1);
  expect(countOf(server(), id)).toBe(held + 2 * num);
});
