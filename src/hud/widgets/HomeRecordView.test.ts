/*
 * Tests the record button against a simulated host whose troubles are set in the query text. The
 * state of the recording is static and isn't reset between the tests, so each test has to end with
 * an idle button. Only the recorder is cleared, because a view keeps the one that it finds.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { pass } from '#platform/core/testing';
import type { Stage } from '#platform/engine/Stage';
import { ask } from '#sandbox/dialog';
import { playHostOnce } from '#sandbox/miniGames.testing';
import { openStage } from '../testing';
import { HomeRecordView } from './HomeRecordView';

// Answers each question of the simulated host with yes, so that sharing goes on without a player.
vi.mock('#sandbox/dialog', () => ({ ask: vi.fn(async () => true) }));

let stage: Stage;
let now = 0;
let button: HomeRecordView;

beforeAll(() => {
  stage = openStage();
});
beforeEach(() => {
  // Taps in quick succession are ignored. Each test therefore starts much later than the previous one.
  vi.useFakeTimers({ now: (now += 1e6) });
  vi.spyOn(console, 'log').mockImplementation(() => {});
  vi.stubGlobal('window', globalThis);
  vi.stubGlobal('innerWidth', 375);
  vi.stubGlobal('innerHeight', 600);
  // Otherwise, the next button would keep using the recorder of the previous test's host.
  HomeRecordView.recorder = undefined;
});
afterEach(() => {
  button.removeFromParent();
  vi.useRealTimers();
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

async function tap() {
  button.icon.dispatch('tap');
  // Longer than the 800 milliseconds in which further taps are ignored, so the next tap counts.
  await pass(1000);
}
const look = () => [button.icon.source, button.record.visible, button.timeTxt.text];

test('the record button shows a message if the host never starts recording, and can be tapped again', async () => {
  playHostOnce('?platform=bytedance&silent=recorder');
  button = new HomeRecordView();
  stage.addChild(button);
  await tap();
  // With the second in `tap`, 16 seconds have passed, more than the 15 that a start may take.
  await pass(15_000);
  expect(console.log).toHaveBeenCalledWith('host: says', '录屏失败，请重试', 2000);
  await tap();
  // The first second counts at the start, and the timer adds another during `tap`.
  expect(look()).toEqual(['zc_record', true, '00:02']);
  await tap();
  expect(look()).toEqual(['zc_record', false, '00:00']);
});

// After 31 seconds, the limit of 30 has ended the recording without a tap. After 5, the second tap
// comes before the minimum of 10.
test.each([
  ['shares a video of the maximum length', '', 31, ['zc_share', false, '00:00']],
  ['deletes a video that is too short', '', 5, ['zc_record', false, '00:00']],
  ["stays unchanged if the host can't record", '&fails=recorder', 0, ['zc_record', false, '00:00']],
])('the record button %s', async (_, troubles, seconds, after) => {
  vi.stubGlobal('platform', undefined);
  playHostOnce(`?platform=bytedance${troubles}`);
  button = new HomeRecordView();
  stage.addChild(button);
  await tap();
  if (seconds) expect(look().slice(0, 2)).toEqual(['zc_record', true]);
  await pass(1000 * seconds);
  if (seconds === 5) await tap();
  expect(look()).toEqual(after);
  if (after[0] !== 'zc_share') return;
  await tap();
  expect(ask).toHaveBeenCalled();
  expect(look()).toEqual(['zc_record', false, '00:00']);
});
