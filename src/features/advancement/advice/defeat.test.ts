/*
 * Plays the end of a fight in the whole game on a mocked clock: the tests open `BattleResultView`
 * with made-up results, run frames, and then read the labels, list or portrait of its `winView` or
 * `failView`. The game is entered once and shared by the tests, so the window has to be closed
 * again before the next test opens it.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { Data } from '#data/Data';
import { use } from '#platform/core/classes';
import { runFrame } from '#platform/core/frame';
import { NewFunction } from '#player/functions/NewFunction';
import { Item } from '#player/items/Item';
import { enterGame, leaveGame, setStage } from '#sandbox/wholeGame';
import { SceneManager } from '#scene/SceneManager';
import { UI } from '#ui/UI';

/** Scene type whose defeat page shows the name and portrait of the boss's owner. */
const OUTSIDE = 117;
const prizes = () => [Item.getItemObject(0, 101, 1)!];
const pass = async (ms: number) => void (await vi.advanceTimersByTimeAsync(ms));

/**
 * Advances the clock by 100 ms before each frame, so timers that are due fire before the frame
 * runs. `play(2.5)` runs 25 frames.
 */
async function play(seconds: number): Promise<void> {
  for (let frame = 0; frame < seconds * 10; frame++) {
    await pass(100);
    runFrame();
  }
}

beforeAll(async () => {
  // The clock has to be mocked before the game is entered, because `enterGame` receives `pass`,
  // which can only advance mocked timers.
  vi.useFakeTimers();
  setStage();
  await enterGame(() => {}, pass);
});
afterAll(() => {
  leaveGame();
  vi.useRealTimers();
});

test('BattleResultView stops the countdown of the previous victory when it opens again', async () => {
  const open = (sceneType: number) =>
    UI.in.openUI('BattleResultView', {
      sceneeid: 0,
      sceneType,
      result: 1,
      params: null,
      dropItems: prizes(),
    });
  open(1);
  await play(2.5);
  // This reference is kept after the window closes, and the label is read from it again after the
  // second opening.
  const { winView } = UI.in.getUI('BattleResultView')!;
  const first = winView.sureBtn.label;
  UI.in.closeUI('BattleResultView');
  // The second result page has no countdown, because the player can continue with the next challenge.
  vi.spyOn(use('FairylandCon')!, 'hasNextChallenge').mockReturnValue(true);
  // The real method is saved first. If the mock called `Data.getItem`, it would call itself
  // without end.
  const { getItem } = Data;
  const rows = vi.spyOn(Data, 'getItem');
  rows.mockImplementation(((table: 'RoomData', id: number) =>
    table === 'RoomData' ? { winState: '5' } : getItem(table, id)) as typeof getItem);
  open(11);
  // 9 seconds exceed the 3 that the first countdown still had left, so a surviving timer would
  // have changed the label or closed the window by now.
  await play(9);
  rows.mockRestore();
  expect([first, winView.sureBtn.label]).toEqual(['确定（3）', '领取奖励']);
  expect(UI.in.isOpen('BattleResultView')).toBe(true);
  UI.in.closeUI('BattleResultView');
});

test('BattleResultView has no countdown to the next floor if the player has already left the tower', () => {
  const opened = { sceneeid: 10 ** 9, sceneType: 9, result: 1, params: null };
  UI.in.openUI('BattleResultView', { ...opened, dropItems: prizes() });
  runFrame();
  const { winView } = UI.in.getUI('BattleResultView')!;
  expect([winView.waitTxt.visible, winView.sureBtn.label]).toEqual([false, '领取奖励']);
  UI.in.closeUI('BattleResultView');
});

test('a tap on advice opens the linked window, and closes BattleResultView only if the link works', async () => {
  // Recommendations of locked features are hidden, so 40020 has to be open to appear in the list.
  NewFunction.openFuncMap.set(40020, 1);
  UI.in.openUI('BattleResultView', { sceneeid: 0, sceneType: 1, result: 2 });
  runFrame();
  const list = UI.in.getUI('BattleResultView')!.failView.strongerList;
  expect([...list.collection!].map(({ funcId }) => funcId)).toEqual([40020, 10009, 10010]);

  const row = list.rendererAt(0)!;
  // The real recommendation is kept, because the row first gets a link to a window that doesn't
  // exist. That tap must leave the result window open and `lastStrongerInfo` unset.
  const advice = row.data;
  const state = () => [UI.in.isOpen('BattleResultView'), SceneManager.in.lastStrongerInfo];
  row.data = { linkType: 3, linkParam: 'NoSuchView' };
  row.dispatch('tap');
  expect(state()).toEqual([true, undefined]);
  row.data = advice;
  row.dispatch('tap');
  expect(state()).toEqual([false, advice]);
  expect(UI.in.getUI('ForgeView')!.tabBar.selectedIndex).toBe(1);
});

test("BattleResultView shows the portrait of the boss's owner, and none if the boss has no owner", () => {
  // Icon 0 must show picture 1 instead of counting as missing, while icon 2 shows picture 2.
  const heads = ['', 0, 2].map(icon => {
    const opened = { sceneeid: 0, sceneType: OUTSIDE, result: 2, params: { name: '云瑶', icon } };
    UI.in.openUI('BattleResultView', opened);
    runFrame();
    const { source } = UI.in.getUI('BattleResultView')!.failView.headIcon;
    UI.in.closeUI('BattleResultView');
    return source;
  });
  const pictureOf = (id: number) => String(Data.getItem('LeaderHeadPic', id)!.headPic);
  expect(heads).toEqual([undefined, pictureOf(1), pictureOf(2)]);
});
