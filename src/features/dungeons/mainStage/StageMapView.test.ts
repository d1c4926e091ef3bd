/*
 * Plays the whole game with fake timers, taps chapters on the stage map, and checks which dialogs
 * are open and which chapter the player is in. The tests share one player, so their order matters:
 * the last one moves the player to chapter 2, while the others expect chapter 1.
 */
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { onPhase } from '#platform/core/frame';
import { pass } from '#platform/core/testing';
import { Tween } from '#platform/engine/tween/Tween';
import { Player } from '#player/Player';
import { enterGame, leaveGame, setStage } from '#sandbox/wholeGame';
import { ownRoomAgent } from '#ui/ownRoomAgent';
import { UI } from '#ui/UI';

// The player has cleared the first chapter. The player's level is high enough for all chapters.

async function tapChapter(id: number, ms: number): Promise<void> {
  // `ms` decides how much of the portrait's 500 ms journey passes after the tap. The list is
  // sorted by ID and the IDs start at 1, so chapter 3 is at index 2.
  UI.in.openUI('StageMapView');
  await pass(100);
  const { chapterList } = UI.in.getUI('StageMapView')!;
  chapterList.dispatch('itemTap', { item: chapterList.collection!.itemAt(id - 1) });
  await pass(ms);
}

/**
 * Ignores windows outside the main stage, such as the home screen.
 */
const dialogs = () => UI.registeredNames.filter(name => name.startsWith('Stage') && UI.in.isOpen(name));

beforeAll(async () => {
  vi.useFakeTimers();
  setStage();
  // Advances the tweens with the frames. The journey has to finish before the map requests the
  // next chapter.
  onPhase('tweens', Tween.update);
  const [player] = (await enterGame(() => {}, pass)).players;
  Object.assign(player.props, { maxRoundId: 10_100, level: 40 });
  await pass(200);
  // Leaves the room, so that the server opens the round that belongs to the new `maxRoundId`.
  ownRoomAgent()!.hall.quit();
  await pass(1000);
});

beforeEach(() => {
  vi.useFakeTimers();
  UI.in.closeOpenedUI();
});

afterAll(leaveGame);

test.each([
  ['the current chapter', 1, 'StageMapWindowView'],
  ['a locked chapter', 3, 'StageHelpFailWindowView'],
])('a tap on %s (ID %i) in StageMapView opens %s', async (_, id, window) => {
  await tapChapter(id, 1000);
  expect([dialogs().sort(), Player.in!.mainChapterId]).toEqual([['StageMapView', window].sort(), 1]);
});

test("doesn't enter the next chapter if the map closes during the animation", async () => {
  // After 200 of 500 ms the portrait is still moving. Closing the map stops the tween, so the
  // request at its end isn't sent.
  await tapChapter(2, 200);
  UI.in.closeUI('StageMapView');
  await pass(1000);
  expect(Player.in!.mainChapterId).toBe(1);
});

test('enters the next chapter after a tap, and closes the map', async () => {
  await tapChapter(2, 1000);
  expect([dialogs(), Player.in!.mainChapterId]).toEqual([[], 2]);
});
