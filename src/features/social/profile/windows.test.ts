/*
 * Checks the player window and the settings window by tapping their buttons and reading what they
 * show. One game session is started for all tests and ended after the last one, so state on the
 * server, such as changed settings, carries over from test to test. Data about other players is
 * handed directly to the client by `hearOf`, while changes of settings go through the server.
 * After each test the open windows, mocks and page globals are removed, and an error in the log
 * fails the test.
 */
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { stub } from '#data/testing';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { App } from '#platform/core/App';
import { use } from '#platform/core/classes';
import { GameLog } from '#platform/core/log';
import { pass } from '#platform/core/testing';
import { Player } from '#player/Player';
import { tapOn } from '#sandbox/inspect';
import { enterGame, leaveGame, setStage } from '#sandbox/wholeGame';
import { RegisterClass } from '#ui/registration/RegisterClass';
import { UI } from '#ui/UI';
import { ACTIONS, type ActionName } from './playerActions';

// Runs the client and its server in one process, with real taps.

const INFO = 'PlayerInfoWindowView';
/**
 * Never emptied, so one logged error fails the check after its own test and also after all later
 * ones.
 */
const errors: unknown[] = [];

/**
 * Looks up the window on every call, so a test can use it before and after the window is opened
 * again.
 */
const info = () => UI.in.getUI(INFO)!;
/**
 * A button that the current state leaves out has no stage, and others are merely invisible, so
 * both are checked. The names come in the order of ACTIONS, not in the order on the screen, and
 * expected lists must follow that.
 */
const buttons = () =>
  (Object.keys(ACTIONS) as ActionName[]).filter(name => info()[name].stage && info()[name].visible);

/** Sends the data of another player to the client. This player wears a weapon. */
async function hearOf(rid: number, level: number, more: object = {}): Promise<void> {
  const master = { rid, name: `侠客${rid}`, level, ability: 4200, partyName: '青云' };
  // Only slot 1 is filled, which lets a test tell a worn item from the empty slots.
  const avatar = { id: 2, weaponId: 0, fashionId: 0, equips: [{ slotId: 1, itemId: 2001, extra: '' }] };
  Player.in!.onAnotherPlayerInfo({ master, avatar, ...more } as never, true);
  await pass(200);
}

/**
 * Taken before `beforeAll` replaces the method, so that `afterAll` can put the real one back.
 */
const { write } = GameLog;
beforeAll(async () => {
  vi.useFakeTimers();
  // Keeps the values of errors and drops all other log output.
  GameLog.write = (level, values) => void (level === 'error' && errors.push(values));
  setStage();
  RegisterClass.registerClass();
  await enterGame(() => {}, pass);
  await pass(1500);
  UI.in.closeUI('SceneLoadingView');
});

beforeEach(() => void vi.useFakeTimers());

afterEach(() => {
  UI.in.closeOpenedUI();
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
  // Stands last, so that the windows, mocks and globals are cleaned up even if this check fails.
  expect(errors).toEqual([]);
});

afterAll(() => {
  leaveGame();
  GameLog.write = write;
});

test('opens the settings, and sends changes to the server', async () => {
  UI.in.openUI(INFO);
  expect([info().nameTxt.text, info().equipList.collection?.length]).toEqual([Player.in!.name, 8]);
  tapOn(info().settingBtn);
  const window = UI.in.getUI('PlayerSystemSetWindow')!;
  // Gives 1 or 0 for mute and for the levels 1 to 3, in this order. [0, 0, 0, 1] means that the
  // sound is on and the effects are at level 3.
  const ticks = () =>
    [window.soundCheckBox, window.performance1, window.performance2, window.performance3].map(
      ({ selected }) => Number(selected),
    );
  expect(ticks()).toEqual([0, 0, 0, 1]);

  // The spy still calls the real method, so the client handles the server's answers as usual.
  const answers = vi.spyOn(use('SettingManager')!, 'onPlayerSetup');
  // A tap on the selected effects level sends no request. A tap on the description of a level also selects this level.
  for (const control of [window.performance3, window.soundCheckBox, window.hint2]) tapOn(control);
  await pass(600);
  // Three taps lead to two answers. Each answer carries both settings: the first has the new mute
  // value with the old level 3, the second keeps the mute value and has level 2.
  expect(answers.mock.calls.map(([isMute, , , , level]) => [isMute, level])).toEqual([
    [true, 3],
    [true, 2],
  ]);
  window.close();
  await pass(600);
  // `ticks` still reads the window object from the first opening, so this also relies on the
  // window being reused.
  tapOn(info().settingBtn);
  expect(ticks()).toEqual([1, 0, 1, 0]);
});

const service = { platform: {}, sdk_showService() {} };

/** Names of the buttons that change the player's name, sex and portrait. */
const OWN = ['changeSexBtn', 'changeNameBtn', 'changeIconBtn'];

// The last column lists only the buttons that follow those in OWN. The fourth case shows that
// `supportGM: false` wins over an offer from the login server.
test.each([
  ['in a plain page', {}, ['settingBtn', 'refreshBtn', 'vipBtn', 'monthCardBtn']],
  ["in a page that can't be reloaded", { supportRefresh: false }, ['settingBtn', 'vipBtn', 'monthCardBtn']],
  [
    'if the login server offers customer service',
    { ...service, $serverData: { kf: 1 } },
    ['settingBtn', 'refreshBtn', 'gmBtn', 'vipBtn', 'monthCardBtn'],
  ],
  [
    'if the page disables customer service',
    { ...service, $serverData: { kf: 1 }, supportGM: false },
    ['settingBtn', 'refreshBtn', 'vipBtn', 'monthCardBtn'],
  ],
  [
    'if the page has a text about customer service',
    { supportGM: true, contactGM: '请来信' },
    ['settingBtn', 'refreshBtn', 'gmBtn', 'vipBtn', 'monthCardBtn'],
  ],
  [
    'if the page only enables customer service',
    { supportGM: true },
    ['settingBtn', 'refreshBtn', 'gmBtn', 'vipBtn', 'monthCardBtn'],
  ],
])('shows only the buttons that have an effect %s', (_, page, shown) => {
  // The globals must be set before the window opens, because the buttons are read directly after
  // that.
  for (const [name, value] of Object.entries(page)) vi.stubGlobal(name, value);
  UI.in.openUI(INFO);
  expect(buttons()).toEqual([...OWN, ...shown]);
});

test('ignores data of players who are not shown in the window', async () => {
  await hearOf(7, 30);
  const shown = () => [info().nameTxt.text, info().levelTxt.text, info().partyTxt.text];
  const slots = [...info().equipList.collection!] as { equip?: { id: number } }[];
  // Empty slots have no `equip` and count as 0, so the list also proves that all 8 slots are
  // there.
  expect(slots.map(({ equip }) => equip?.id ?? 0)).toEqual([2001, 0, 0, 0, 0, 0, 0, 0]);
  expect([shown(), buttons()]).toEqual([
    ['侠客7', '30', '青云'],
    ['privateMsgBtn', 'followBtn', 'blackListBtn', 'apprenticeBtn', 'vipBtn', 'monthCardBtn'],
  ]);
  // Player 7 is shown, so data of player 8 must change nothing, while newer data of player 7 must
  // appear.
  await hearOf(8, 50);
  expect(shown()).toEqual(['侠客7', '30', '青云']);
  await hearOf(7, 31);
  expect(shown()).toEqual(['侠客7', '31', '青云']);

  // Opened without parameters, the window changes to the player's own page. From then on even data
  // of player 7 is foreign to it.
  UI.in.openUI(INFO);
  await hearOf(7, 32);
  expect([info().nameTxt.text, buttons()]).toEqual([
    Player.in!.name,
    [...OWN, 'settingBtn', 'refreshBtn', 'vipBtn', 'monthCardBtn'],
  ]);
});

test('shows the companions of another player with their levels', async () => {
  // Three different levels, so that a tip with the data of the wrong companion is noticed.
  const levels = { pet: 4, peri: 5, stoic: 6 };
  await hearOf(7, 30, {
    pet: { id: 1, lv: levels.pet, star: 2 },
    peri: { id: 1, lv: levels.peri, jjlv: 2, starLv: 3 },
    stoic: { id: 1, lv: levels.stoic, imgId: 2, fmlv: 3 },
  });
  for (const [icon, tip, level] of [
    ['petIcon', 'PetTip', levels.pet],
    ['periIcon', 'PeriTip', levels.peri],
    ['stoicIcon', 'StoicTip', levels.stoic],
  ] as const) {
    tapOn(info()[icon]);
    await pass(300);
    // The name of the tip is compared too, only to make a failure show which companion it
    // concerns.
    expect([tip, (UI.in.getUI(tip) as any)?.tipVo?.data.level]).toEqual([tip, level]);
    UI.in.closeUI(tip);
  }
});

test('follows another player, and opens the chat if this is allowed', async () => {
  const con = use('FriendCon')!;
  // Following and unfollowing do nothing here, so the test itself has to change the answer of
  // `isInFollow` and send the event that makes the window update its button.
  const friends = {
    isInFollow: vi.spyOn(con, 'isInFollow'),
    following: vi.spyOn(con, 'following').mockReturnValue(),
    unfollow: vi.spyOn(con, 'unfollow').mockReturnValue(),
    openChatPanel: vi.spyOn(con, 'openChatPanel'),
  };
  await hearOf(7, 30);
  tapOn(info().followBtn);
  friends.isInFollow.mockReturnValue(true);
  App.dispatch<string>(Events.followsChanged);
  expect(info().followBtn.label).toBe(Msg.getContent('friend_cancel_follow_btn'));
  await pass(1100);
  tapOn(info().followBtn);
  // Following takes the player's name, but unfollowing takes the ID.
  expect([friends.following.mock.calls, friends.unfollow.mock.calls]).toEqual([[['侠客7']], [[7]]]);

  // The refusal must come first, because an allowed chat closes the window and there would be no
  // button left to tap.
  for (const isAllowed of [false, true]) {
    friends.openChatPanel.mockReturnValue(isAllowed);
    tapOn(info().privateMsgBtn);
    expect(UI.in.isOpen(INFO)).toBe(!isAllowed);
  }
});

test('shows the soldier of another player on its own tab', async () => {
  const record = { name: '铁卫', quality: 3, star: 1, exteriors: {}, redPointType: 5 };
  // Knows only the soldier with ID 1. Any other ID gives undefined, which the last part of the
  // test uses.
  stub('com.SoldierCon', {
    in: { sysInfo: { getInfoById: (id: number) => (id === 1 ? record : undefined) } },
  });
  const soldier = { id: 1, fashionId: 0, lv: 12, starLv: 3, soldierAbility: 900 };
  await hearOf(7, 30, { soldier });
  const { tabBar, infoGroup, infoPowerTxt, starList, equipList } = info();
  tapOn(tabBar.rendererAt(1)!);
  await pass(200);
  // The 3 stars come from `starLv` of the player's soldier, not from `star` in the record, which
  // is 1.
  expect([infoGroup.visible, infoPowerTxt.text, starList.collection?.length]).toEqual([true, '900', 3]);
  expect(equipList.collection?.length).toBe(0);

  // The soldier's tab is selected when its soldier becomes unknown. The window has to drop this
  // tab and return to the equipment with its 8 slots.
  await hearOf(7, 30, { soldier: { ...soldier, id: 99 } });
  expect([tabBar.elementCount, infoGroup.visible, equipList.collection?.length]).toEqual([1, false, 8]);
  stub('com.SoldierCon', { in: undefined });
});
