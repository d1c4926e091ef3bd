/*
 * Checks how `SettingManager` keeps the player's settings locally, sends changes to the server and
 * applies what the server sends back. Setters take effect at once and leave a request in
 * `player.requests`, while `onPlayerSetup` and `onPlayerExtraData` play the part of incoming
 * messages. Sound, events and other features are replaced by mocks that all tests share, so they
 * are cleared before each test.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { stub } from '#data/testing';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { GameService } from '#platform/core/remote/GameService';
import { runtimeMode, SettingManager } from './SettingManager';
import { stubPlayer, type TestPlayer } from './testing';

let player: TestPlayer;
let settings: SettingManager;
const events = vi.fn();
const setMute = vi.fn();
const checkAutoResolve = vi.fn();
const reset = vi.fn();

beforeEach(() => {
  vi.clearAllMocks();
  stub('SoundUtils', { setMute });
  stub('XingNengHelp', { ins: { reset } });
  // Undoes the drawing mode that a device test may have set, which would limit the performance
  // level.
  stub('core.RenderUtils', { runtimeType: undefined });
  stub('com.ResolveCon', { in: { checkAutoResolve } });
  for (const code of [Events.autoResolveChanged, Events.settingsSynced]) App.addL(code, events, code);
  player = stubPlayer();
  settings = GameService.createGameCom(SettingManager, player, true);
});
afterEach(() => {
  // `App` outlives the test, so remaining listeners would be called again in later tests and
  // falsify the counts.
  for (const code of [Events.autoResolveChanged, Events.settingsSynced]) App.removeL(code, events, code);
});

test('returns defaults before the server has sent settings', () => {
  expect([settings.isMute, settings.getIsAutoResolve(), settings.performance]).toEqual([false, false, 1]);
  // Skills are automatic by default, as for 13, except in the four scene types listed after it.
  expect([13, 1, 2, 22, 111].map(type => settings.getSkillAutoState(type))).toEqual([
    true,
    false,
    false,
    false,
    false,
  ]);
});

test('sends each changed setting to the server, and applies it immediately', () => {
  settings.isMute = true;
  settings.setSkillAutoState(13, false);
  settings.setIsAutoResolve(true);
  // Equals the current level, so it neither sends a request nor resets anything.
  settings.performance = 1;
  settings.performance = 2;
  expect(player.requests).toEqual([
    ['setPlayerSetup', 'isMute', '{value=1}'],
    ['setPlayerSetup', 'isAutoReleaseSkill', '{sceneType=13,value=0}'],
    ['setPlayerSetup', 'isAutoResolve', '{value=1}'],
    ['setPlayerSetup', 'performance', '{value=2}'],
  ]);
  expect([settings.isMute, settings.getSkillAutoState(13), settings.performance]).toEqual([true, false, 2]);
  expect(setMute).toHaveBeenCalledWith(-1, true);
  // Only the skill and dismantling settings dispatch an event here, one each.
  expect([events.mock.calls.length, reset.mock.calls.length]).toEqual([2, 1]);
});

test("applies the server's settings", () => {
  settings.setSkillAutoState(5, false);
  settings.onPlayerSetup(true, true, [1], [13], 0);
  // The server's lists are merged into the stored states. Type 5 is in neither list, so it keeps
  // the local false instead of returning to its default true.
  expect([1, 13, 5].map(type => settings.getSkillAutoState(type))).toEqual([true, false, false]);
  // A level of 0 counts as not set and is read as the maximum 3.
  expect([settings.isMute, settings.performance]).toEqual([true, 3]);
  // Automatic dismantling of equipment requires a month card.
  expect([settings.getIsAutoResolve(), checkAutoResolve.mock.calls.length]).toEqual([false, 0]);
  player.monthCard_m = 5;
  settings.onPlayerSetup(true, true, [], [], 3);
  expect([settings.getIsAutoResolve(), checkAutoResolve.mock.calls.length]).toEqual([true, 1]);
});

test.each([0, 5, undefined])(
  'accepts the value %s in place of the list of scenes with manual skills',
  value => {
    // Looping over a number or undefined would throw an error, so the manager must check for an
    // array first.
    settings.onPlayerSetup(true, false, [], value as never, 2);
    expect(settings.isMute).toBe(true);
  },
);

test("settings that arrive in the background don't switch the sound on", () => {
  App.isGameHide = true;
  settings.onPlayerSetup(false, false, [], [], 3);
  App.isGameHide = false;
  // The stored setting is still false; only the sound output is muted.
  expect([settings.isMute, setMute.mock.calls]).toEqual([false, [[-1, true]]]);
});

// Mode 1 forces level 1, and mode 2 only lowers level 3 to 2. "6s" and "X" aren't numbers, so
// these models get undefined and no limit.
test.each([
  ['iPhone 6', 1, 3, 1],
  ['iPhone 7', 1, 2, 1],
  ['iPhone 7 Plus', 2, 3, 2],
  ['iPhone 7 Plus', 2, 1, 1],
  ['iPhone 6 Plus', 1, 3, 1],
  ['iPhone 8 Plus', undefined, 3, 3],
  ['iPhone 6s', undefined, 3, 3],
  ['iPhone X', undefined, 3, 3],
  ['', 0, 3, 3],
  ['Pixel 5', 0, 3, 3],
])(
  'on the device "%s" with drawing mode %s, the performance level %i becomes %i',
  (model, mode, wanted, level) => {
    expect(runtimeMode(model)).toBe(mode);
    stub('core.RenderUtils', { runtimeType: mode });
    settings.onPlayerSetup(false, false, [], [], wanted);
    expect(settings.performance).toBe(level);
  },
);

test('stores the extra data of each feature under a separate key', () => {
  settings.setExtraData('loginPopUI', { a: 1, b: 'x:y' });
  // Unlike the settings above, this text keeps its colons, so the value "x:y" survives.
  expect(player.requests).toEqual([['setExtraData', 'loginPopUI', '{"a":1,"b":"x:y"}']]);
  expect(settings.getExtraData('loginPopUI')).toEqual({ a: 1, b: 'x:y' });
  // Each value is JSON text inside the outer JSON, so "3" becomes the number 3. A broken value
  // only loses its own key, and `loginPopUI` disappears because the whole map is replaced.
  settings.onPlayerExtraData(JSON.stringify({ count: '3', list: '[1,2]', broken: '{' }));
  expect(['count', 'list', 'broken', 'loginPopUI'].map(key => settings.getExtraData(key))).toEqual([
    3,
    [1, 2],
    undefined,
    undefined,
  ]);
  // Empty or broken text also replaces the map, so the earlier `count` must be gone.
  for (const text of ['', '{']) {
    settings.onPlayerExtraData(text);
    expect(settings.getExtraData('count')).toBeUndefined();
  }
});
