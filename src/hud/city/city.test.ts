/*
 * Plays through the home city and the activity hall with simulated taps under fake timers. The
 * tests share one `world`, so features opened by one test stay open for the next, and the order
 * matters: the first test needs the dungeons still locked. Errors from the log and from entering
 * the game gather in `errors`, and `afterEach` fails the test if there are some.
 */
import { afterAll, afterEach, beforeAll, expect, test, vi } from 'vitest';
import { ConstD } from '#data/ConstD';
import type { ActivityCommonItemView } from '#features/activities/hall/ActivityCommonItemView';
import { Wanted } from '#features/bosses/wanted/Wanted';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { onPhase } from '#platform/core/frame';
import { GameLog } from '#platform/core/log';
import { pass } from '#platform/core/testing';
import { SoundPlayer } from '#platform/engine/sound/SoundPlayer';
import { Tween } from '#platform/engine/tween/Tween';
import { ActivityHallCon } from '#player/activities/ActivityHallCon';
import { SettingManager } from '#player/SettingManager';
import { shown, tapOn } from '#sandbox/inspect';
import { moveClock, nextWindow, now } from '#sandbox/server/clock';
import type { World } from '#sandbox/server/core/World';
import { setFunction } from '#sandbox/server/functions';
import { enterGame, leaveGame, setStage } from '#sandbox/wholeGame';
import { scrollToIndex } from '#ui/common/lists';
import { UI } from '#ui/UI';
import { UISound } from '#ui/UISound';
import { ActivityRemindView } from '../activities/ActivityRemindView';

// Runs the client and the server in one process. The tests simulate touches on the screen.

const MARKET = 100_010;
const DUNGEONS = 62_020;
const TOWER = 62_040;
const HERALD = 62_082;
const BEFORE_EVENING = 62_022;
const EVENING = 62_021;

const errors: unknown[] = [];
/**
 * Kept so that `afterAll` can put the real log function back.
 */
const { write } = GameLog;
let world: World;

const city = () => UI.in.getUI('HomeCityView')!;
/**
 * Returns those of the given names whose windows are open, in the given order. One comparison thus
 * shows both what is open and what is closed.
 */
const open = (...names: string[]) => names.filter(name => UI.in.isOpen(name));

/**
 * Opens a feature for the first player on the server, gives the client time to react, and closes
 * the window `FuncNewWindow` so that it is not in the way of later taps.
 */
async function openFunction(id: number): Promise<void> {
  setFunction(world.players[0], id, 1);
  await pass(800);
  UI.in.closeUI('FuncNewWindow');
}

beforeAll(async () => {
  // The clock has to be replaced before the game starts, so that its timers are created on the
  // fake clock.
  vi.useFakeTimers({ now: new Date('2026-01-05T02:00:00Z') });
  // Entries below the level `error` are dropped.
  GameLog.write = (level, values) => void (level === 'error' && errors.push(values));
  setStage();
  onPhase('tweens', Tween.update);
  world = await enterGame(line => errors.push(line), pass);
  await pass(1500);
  UI.in.closeUI('SceneLoadingView');
});

// The check comes last, so windows and mocks are cleaned up even if it fails. `splice(0)` empties
// the list while reading it, which keeps an error from failing the following tests too. Errors
// from `beforeAll` show up after the first test.
afterEach(() => {
  UI.in.closeOpenedUI();
  vi.restoreAllMocks();
  expect(errors.splice(0)).toEqual([]);
});

afterAll(() => {
  leaveGame();
  GameLog.write = write;
});

test('a tap on a locked game feature shows the required level, and closing a window returns to the city', async () => {
  // Replaces the prompt, so that its text can be checked without showing it.
  const told = vi.spyOn(Prompt, 'msg').mockReturnValue(undefined);
  UI.in.openUI('HomeCityView');
  await pass(200);
  tapOn(city().dailyBtn);
  expect(told).toHaveBeenCalledWith('9级开启');
  expect(open('HomeCityView', 'DungeonView')).toEqual(['HomeCityView']);

  await openFunction(DUNGEONS);
  tapOn(city().dailyBtn);
  await pass(200);
  expect(open('HomeCityView', 'DungeonView')).toEqual(['DungeonView']);
  tapOn(UI.in.getUI('DungeonView')!.panelBottomView.closeBtn!);
  expect(open('HomeCityView', 'DungeonView')).toEqual(['HomeCityView']);
});

test('the upper icons of the home city can be folded, and are unfolded when the city is opened again', async () => {
  await openFunction(MARKET);
  UI.in.openUI('HomeCityView');
  await pass(400);
  tapOn(city().arrowBtn);
  // Longer than the 500 ms of the fold, so the group has reached its final position.
  await pass(800);
  expect(city().upIconGroupView.top).toBe(-city().upIconGroupView.height);
  UI.in.closeUI('HomeCityView');
  UI.in.openUI('HomeCityView');
  // Checked without letting time pass, which proves that reopening resets the icons at once and
  // not by animation.
  expect([city().upIconGroupView.top, city().arrowBtn.selected]).toEqual([0, false]);
});

test('the wanted orders show the word "double" while they give double rewards, even if they are locked', async () => {
  const hours = vi.spyOn(Wanted, 'get_isInDoubleDropCyCle').mockReturnValue(1);
  UI.in.openUI('HomeCityView');
  await pass(200);
  // The person for daily dungeons serves as a counterexample, because its type never shows the
  // mark.
  const marks = () => [city().wantedBtn, city().dailyBtn].map(({ markFlag }) => markFlag.visible);
  expect(marks()).toEqual([true, false]);
  hours.mockReturnValue(0);
  // The mark is refreshed every 1000 ms, so 1100 ms covers one refresh after the bonus has ended.
  await pass(1100);
  expect(marks()).toEqual([false, false]);
});

test('an activity is announced before it starts, and can be opened in the activity hall', async () => {
  await openFunction(DUNGEONS);
  await openFunction(HERALD);
  const hall = ActivityHallCon.in!;
  // Moves the clock forward by the distance to the next window of this cycle, then lets 3 seconds
  // pass for server and client to notice.
  const goTo = async (cycle: number) => {
    moveClock({ world }, nextWindow({ world }, cycle) - now({ world }));
    await pass(3000);
  };
  await goTo(BEFORE_EVENING);
  expect([hall.infoArr_Showing.some(({ id }) => id === 1), hall.infoInRemind]).toEqual([true, null]);
  // Searches everything shown in the main view, since the announcement is recognised by its class.
  const isInvited = () =>
    [...shown(UI.in.getUI('MainView')!)].some(part => part instanceof ActivityRemindView);
  await goTo(EVENING);
  expect([hall.infoInRemind?.id, hall.infoInRemind?.isInDoubleCycle, isInvited()]).toEqual([1, true, true]);

  UI.in.openUI('ActivityHallView', { closeShowCity: true });
  await pass(300);
  const window = UI.in.getUI('ActivityHallView')!;
  const { itemList } = (window as any).page;
  /** Scrolls the activity hall to the row with this `funcId`, and returns the row. */
  const rowOf = async (funcId: number): Promise<ActivityCommonItemView> => {
    // The position is looked up anew for each call, because the row's index depends on the current
    // order of the list.
    const index = hall.getInfoArr_PageType(1).findIndex(info => info.funcId === funcId);
    scrollToIndex(itemList.parent, index, 'V');
    // The list needs time to scroll before the renderer of that row is requested.
    await pass(400);
    return itemList.rendererAt(index);
  };
  const tower = await rowOf(TOWER);
  // The tower was not opened by `openFunction`, so its row shows the lock instead of the buttons.
  // The dungeons below show the reverse.
  expect([tower.lockGroup.visible, tower.btnGroup.visible]).toEqual([true, false]);
  const dungeons = await rowOf(DUNGEONS);
  expect([dungeons.lockGroup.visible, dungeons.btnGroup.visible]).toEqual([false, true]);
  tapOn(dungeons.linkBtn);
  await pass(200);
  expect(open('ActivityHallView', 'DungeonView')).toEqual(['DungeonView']);
});

test('the home city keeps its music when the player returns from another app or switches the sound on', async () => {
  // The spy records the calls and still lets them through.
  const play = vi.spyOn(SoundPlayer, 'registerSound');
  const MUSIC = 3;
  UI.in.openUI('HomeCityView');
  App.dispatch(App.APPEVENT_PAUSE);
  App.dispatch(App.APPEVENT_RESUME);
  SettingManager.in!.isMute = true;
  SettingManager.in!.isMute = false;
  const played = play.mock.calls.filter(([channel]) => channel === MUSIC).map(([, url]) => url);
  // Comparing sets ignores how often the music was started. An empty set or a second address would
  // both fail.
  expect(new Set(played)).toEqual(new Set([ConstD.getBgmMusicUrl(UISound.PANEL_HOME_CITY)]));
});
