import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { pass } from '#platform/core/testing';
import type { Stage } from '#platform/engine/Stage';
import { ask } from '#sandbox/dialog';
import { playHostOnce } from '#sandbox/miniGames.testing';
import { openStage } from '../testing';
import { HomeRecordView } from './HomeRecordView';

vi.mock('#sandbox/dialog', () => ({ ask: vi.fn(async () => true) }));

let stage: Stage;
let now = 0;
let button: HomeRecordView;

beforeAll(() => {
  stage = openStage();
});
beforeEach(() => {
  // Between two tests more time goes by than between two taps.
  vi.useFakeTimers({ now: (now += 1e6) });
  vi.spyOn(console, 'log').mockImplementation(() => {});
  vi.stubGlobal('window', globalThis);
  vi.stubGlobal('innerWidth', 375);
  vi.stubGlobal('innerHeight', 600);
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
  await pass(1000);
}
const look = () => [button.icon.source, button.record.visible, button.timeTxt.text];

test('a host that never begins is given up with a word, and may be asked again', async () => {
  playHostOnce('?platform=bytedance&silent=recorder');
  button = new HomeRecordView();
  stage.addChild(button);
  await tap();
  await pass(15_000);
  expect(console.log).toHaveBeenCalledWith('host: says', '录屏失败，请重试', 2000);
  await tap();
  expect(look()).toEqual(['zc_record', true, '00:02']);
  await tap();
  expect(look()).toEqual(['zc_record', false, '00:00']);
});

test.each([
  ['a film of its greatest length is shared', '', 31, ['zc_share', false, '00:00']],
  ['one that is too short is thrown away', '', 5, ['zc_record', false, '00:00']],
  [
    'a host that can not film leaves the button as it was',
    '&fails=recorder',
    0,
    ['zc_record', false, '00:00'],
  ],
])('%s', async (_, troubles, seconds, after) => {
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
