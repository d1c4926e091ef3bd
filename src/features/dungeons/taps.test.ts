/*
 * Plays the dungeon pages in a whole simulated game: the tests tap on views, let time pass with
 * `pass`, and compare what the views and the current room show. The server runs in the same
 * process, so a test can set levels and progress directly in `player().props` or kill monsters
 * through the battle. Such changes need a `pass` before the client shows them. Tests that need a
 * certain level or the main room set this up first, because fights and automatic challenges move
 * the player between rooms.
 */
import { expect, test, vi } from 'vitest';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { type Of, use } from '#platform/core/classes';
import { pass } from '#platform/core/testing';
import { screen } from '#platform/engine/screen';
import type { List } from '#platform/kit/List';
import { Player } from '#player/Player';
import { Ranking } from '#player/ranks/Ranking';
import { middleOf, tapAt } from '#sandbox/inspect';
import { moveClock } from '#sandbox/server/clock';
import { battleOf, goHome } from '#sandbox/server/rooms/Battle';
import {
  agreeToAll,
  open,
  openPage,
  player,
  playGame,
  row,
  tap,
  view,
  world,
} from '#sandbox/wholeGame.testing';
import { SceneManager } from '#scene/SceneManager';
import { LinkUtils } from '#ui/links/LinkUtils';
import { RedManager } from '#ui/red/RedManager';
import type { RedNode } from '#ui/red/RedNode';
import { UI } from '#ui/UI';

/**
 * Collects the messages that the game shows. A test can empty the array to count only the later
 * ones.
 */
const told = agreeToAll();
playGame({ level: 20 });

const isInTower = () => SceneManager.in.room?.$className === 'TowerRoom';
const page = () => view('DungeonView').page;

async function killAll(): Promise<void> {
  const battle = battleOf(player())!;
  // The keys are copied because `kill` changes the map. The outer loop continues if new monsters
  // have appeared in the meantime.
  while (battle.monsters.size) for (const eid of [...battle.monsters.keys()]) battle.kill(eid, 0, 0);
  // Leaves time for the result window, which the callers read directly afterwards.
  await pass(3000);
}

/** Wins the fight. Returns true if the result window offers the next challenge. */
async function beatAll(): Promise<boolean> {
  await killAll();
  return view('BattleResultView').winView.nextBtn.visible;
}

/** Wins the fight and leaves the room. Returns true if the result window offered the next challenge. */
async function win(): Promise<boolean> {
  // Must be read before the tap, which closes the result window.
  const isOffered = await beatAll();
  await tap(view('BattleResultView').winView.sureBtn);
  await pass(2000);
  return isOffered;
}

test('a refresh of the tower page turns the automatic challenge off if the player has not won a fight yet', async () => {
  await openPage('DungeonView', 2);
  await tap(page().checkBox);
  const isTicked = page().checkBox.selected;
  // The event arrives without a victory, like a mere refresh of the page.
  App.dispatch(Events.maxTowerIdChanged);
  expect([isTicked, page().checkBox.selected]).toEqual([true, false]);
  // In the next test, the same seven seconds are enough for an automatic start. Being outside the
  // tower afterwards shows that none was pending.
  await pass(7000);
  expect(isInTower()).toBe(false);
});

test('the automatic challenge starts the next tower floor after each victory, until the server refuses a floor', async () => {
  await openPage('DungeonView', 2);
  await tap(page().challageBtn);
  await pass(2000);
  await win();
  // This test doesn't tap the box. It is ticked after the first victory.
  expect([Player.in!.maxTowerId, page().checkBox.selected]).toEqual([1, true]);
  for (const floor of [2, 3]) {
    await pass(7000);
    expect([floor, isInTower()]).toEqual([floor, true]);
    // The player's level is just high enough for the third floor, but too low for the next one.
    expect(await win()).toBe(floor < 3);
    // The box is still ticked after the third floor, although its result window offered nothing.
    // The automatic challenge therefore still asks for the fourth floor.
    expect([Player.in!.maxTowerId, page().checkBox.selected]).toEqual([floor, true]);
  }
  // Only messages from the refusal should count below.
  told.splice(0);
  // The fourth floor requires a higher level, so the server refuses the request.
  await pass(20_000);
  // Twenty seconds would be enough for further attempts. The single message shows that the first
  // refusal ends the automatic challenge.
  expect([isInTower(), told.length, page().checkBox.selected]).toEqual([false, 1, false]);
});

test('the red point of the tower goes out when the player has passed all floors that are open', async () => {
  const hasFloor = async (passed: number) => {
    player().props.maxTowerId = passed;
    await pass(1500);
    return (RedManager.getNode(20_406) as RedNode).checkState;
  };
  // At level 20, three floors are open. After floor 1 there is still one to fight, after floor 3
  // there is none.
  expect([await hasFloor(1), await hasFloor(3)]).toEqual([true, false]);
});

test("the result window of a dream offers the next stage while the player's level is high enough", async () => {
  // High enough for the first three stages, so the window offers a next stage after the first two
  // victories only.
  player().props.level = 26;
  await pass(100);
  await openPage('DungeonView', 3);
  await tap(page().challengeBtn);
  await pass(2000);
  // The fourth stage requires a higher level.
  for (const isOffered of [true, true, false]) {
    // Uses `beatAll` instead of `win`, because the next stage has to start from the open result
    // window.
    expect(await beatAll()).toBe(isOffered);
    await pass(7000);
  }
  // If there is no next stage, the result window stays open until the player closes it.
  await tap(view('BattleResultView').winView.sureBtn);
  await pass(2000);
  expect(SceneManager.in.room?.$className).toBe('MainRoom');
  player().props.level = 30;
  await openPage('DungeonView', 3);
  // The tap selects the first stage, which is already won. The automatic challenge still has to
  // enter stage 4, the first one without a victory.
  await tap(page().chapterList.rendererAt(0).stageList.rendererAt(0), page().autoCheck);
  await pass(7000);
  expect((SceneManager.in.room as Of<'FairylandRoom'>).fairylandId).toBe(4);
});

test("an automatic challenge that couldn't begin doesn't lead into another dream than the page shows", async () => {
  goHome(player());
  await pass(2000);
  await openPage('DungeonView', 3);
  const { challengeBtn, chapterList, autoCheck, nameTxt } = page();
  // Makes the client believe that the bag is full, so the automatic challenge can't begin. The
  // mock is removed before the manual challenge, which has to succeed.
  const room = vi.spyOn(use('BagItems')!, 'checkAllCapability').mockReturnValue(false);
  await tap(chapterList.rendererAt(0).stageList.rendererAt(0), autoCheck);
  await pass(7000);
  room.mockRestore();
  // The name has to be read while the page is still open, before the challenge changes the room.
  const { text } = nameTxt;
  await tap(challengeBtn);
  await pass(2000);
  const { fairylandId } = SceneManager.in.room as Of<'FairylandRoom'>;
  expect(text).toBe(use('FairylandCon')!.getFairylandDungeonInfoByDungeonId(fairylandId)!.fullName);
});

test('team dungeons show the reward of the first victory, or the required level if they are locked', async () => {
  player().props.level = 30;
  await pass(100);
  const { itemList, rightBtn } = (await openPage<any>('CrossServerHallView', 0)).tweenListView;
  const lineAt = (place: number) => {
    const { text, textColor } = row(itemList, place).rewardNameTxt;
    return [text, textColor];
  };
  // At level 30, the first two dungeons are open. The third one requires level 40 and is checked
  // further down.
  expect([0, 1].map(lineAt)).toEqual([
    ['首通奖励', 0x86310c],
    ['首通奖励', 0x86310c],
  ]);
  const { touch } = itemList.stage;
  const { x, y } = itemList.toGlobal({ x: 400, y: 60 });
  touch.begin(x, y);
  // Moves left by 40 and then by 300 in total, which would scroll a list that can be dragged.
  // `cancel` then ends the touch without a tap.
  for (const step of [40, 300]) touch.move(x - step, y);
  touch.cancel();
  // The list can't be dragged. It only moves with its arrows.
  expect(itemList.scrollH).toBe(0);
  // Brings the third dungeon into view before its row is read.
  await tap(rightBtn);
  await pass(1000);
  // The text of a locked dungeon has a different colour.
  expect(lineAt(2)).toEqual(['40级开放', 0xc00c0c]);
});

test('a link opens LimitedChallengeView, which shows the remaining time', async () => {
  expect(LinkUtils.openLink('OPEN_PANEL:LimitedChallengeView:1')).toBe(true);
  await pass(500);
  // Any digit will do, because the remaining time depends on the clock.
  expect(view('LimitedChallengeView').timeTxt.text).toMatch(/\d/);
});

test.each([
  ['DungeonDreamView', () => openPage<any>('DungeonView', 3), Events.dreamStageChanged, Events.dreamsKnown],
  [
    'LimitedChallengeView',
    () => open('LimitedChallengeView', { id: 1 }),
    Events.challengeRoundChanged,
    Events.challengesKnown,
  ],
] as const)(
  "the arrows of %s work after the server sends the player's progress while the page is open",
  async (_, show, changed, known) => {
    const { leftBtn, rightBtn } = (await show()) as any;
    // The two events follow each other without a pause, so the progress arrives while the page is
    // still handling the change. The arrows must not stay disabled after that.
    App.dispatch<string>(changed, { isChapterChange: true, isDivGroupIdChange: true });
    App.dispatch<string>(known);
    await pass(1000);
    expect([leftBtn.touchEnabled, rightBtn.touchEnabled]).toEqual([true, true]);
  },
);

test('the dotted path on the dream page is at its normal position after the page was closed during a slide', async () => {
  await tap((await openPage<any>('DungeonView', 3)).rightBtn);
  // Short enough for the slide to be still running when the page closes.
  await pass(100);
  UI.in.closeUI('DungeonView');
  expect((await openPage<any>('DungeonView', 3)).arrowGrp.x).toBe(26);
});

test('StageHelpView rounds the recommended power up', async () => {
  // 12,301 is 1.2301万. Normal rounding would give 1.2万, so the expected 1.3万 proves that the
  // number is rounded up.
  Object.assign(SceneManager.in.room!, { powerLimit: 12_301 });
  expect((await open('StageHelpView')).powerTxt.text).toMatch(/1\.3万$/);
});

test('rankings with shared places mark the rows by rank or by position, and always show the own tower floor', async () => {
  // Two players share rank 1 and rank 2 is missing, so rank and position differ in the second row.
  const entries = JSON.stringify([1, 1, 3, 4].map(rank => ({ rank, name: `侠客${rank}` })));
  const rank = (name: string) => Ranking.in!.onGetRankList(name, 0, entries);
  const rows = (list: List) => [0, 1, 2, 3].map(place => row(list, place));

  const stages = await open('StageHelpRankView');
  rank('mainRound');
  await pass(100);
  expect(rows(stages.rankList).map(({ currentState }) => currentState)).toEqual(['1', '1', '1', '2']);

  const abyss = await open('DungeonAbyssRankView');
  rank('maxAbyssDungeonId');
  await pass(100);
  // The position counts here: the second row shows '2' although its rank is 1. The fourth row has
  // no picture, so the expression gives false.
  expect(rows(abyss.itemList).map(({ rankImg }) => rankImg.visible && rankImg.currentState)).toEqual([
    '1',
    '2',
    '3',
    false,
  ]);

  const tower = await open('DungeonTowerRankView');
  // Emptied by hand, so that a text can only come from the following answer. There is no `pass`
  // after it, so the view has to write the text during the call.
  tower.myFloor.text = '';
  rank('mainRound');
  expect(tower.myFloor.text).not.toBe('');
});

test('StageMapReceiveWindow closes after five seconds', async () => {
  const isOpen = () => UI.in.isOpen('StageMapReceiveWindow');
  await open('StageMapReceiveWindow', []);
  // The times count from the moment when `open` returns, not from when the window appears. That is
  // why 4000 + 700 stays below five seconds.
  await pass(4000);
  const before = isOpen();
  await pass(700);
  expect([before, isOpen()]).toEqual([true, false]);
});

test("the result of a boss sweep doesn't replace the result of a fight, but is shown after it", async () => {
  player().props.vipLevel = 9;
  // Marks a boss as beaten, and the next line moves the clock on by one day (24 × 60 × 60 × 1000
  // ms), so that there is a boss to sweep.
  (player().character.areas.personalBosses as { beaten: number[] }).beaten = [1];
  moveClock(world, 86_400_000);
  goHome(player());
  await pass(3000);
  await openPage('DungeonView', 2);
  Player.in!.challengeEverydayTower();
  await pass(3000);
  const read = () => view('BattleResultView')?.params.sceneType;
  await killAll();
  await pass(2000);
  // The sweep ends while the result of the fight is still open. The first reading must therefore
  // still be 9, and 7 may only follow after the window is closed.
  use('BossPerCon')!.autoMopPersonalBoss();
  await pass(1000);
  const first = read();
  UI.in.closeUI('BattleResultView');
  await pass(1000);
  expect([first, read()]).toEqual([9, 7]);
});

test('a tap on the back button of a tower only gives up a boss fight that the player has seen, and a double tap stays in the tower', async () => {
  goHome(player());
  player().props.level = 100;
  await pass(3000);
  const tower = use('DarkTower')!;
  tower.reqEnterDefaultTower();
  await pass(3000);
  UI.in.closeUI('SceneLoadingView');
  await pass(2000);
  // The position is stored once, so that all taps hit the same point, whatever is there at that
  // time.
  const { x, y } = middleOf(view('MainView').backBtn);
  tower.callBoss(tower.getData()!.getBossList()[0].id);
  const states: unknown[] = [];
  // With the 100 ms after each tap, the taps come 100, 1300 and 1600 ms after the boss is called.
  // The first is too early to give up the fight, the second gives it up, and the third, 300 ms
  // later, must not leave the tower.
  for (const ms of [100, 1100, 200]) {
    await pass(ms);
    tapAt(screen.stage!, x, y);
    await pass(100);
    states.push([tower.inBoss, SceneManager.in.room?.$className]);
  }
  const [fighting, free] = [true, false].map(inBoss => [inBoss, 'DarkTowerRoom']);
  expect(states).toEqual([fighting, free, free]);
});
