/*
 * Drives the windows as a player would, while the tests change the server's side directly: `did`
 * reports actions, `give` adds items, and `player().props` sets properties. `pass` then lets time
 * go by, so that the changes reach the client and the windows redraw. `player()` is the player on
 * the server and `Player.in` the one in the client, so an expectation on the latter also covers
 * the way between them. The game is set up once for the file, and tests close windows or undo
 * changes that could disturb the next one.
 */
import { expect, test } from 'vitest';
import { HomeTargetView } from '#hud/widgets/HomeTargetView';
import { pass } from '#platform/core/testing';
import { screen } from '#platform/engine/screen';
import { Player } from '#player/Player';
import { tapOn } from '#sandbox/inspect';
import { did } from '#sandbox/server/actions';
import { countOf, give } from '#sandbox/server/bag';
import { setFunction } from '#sandbox/server/functions';
import { open, player, playGame, row, tap, view } from '#sandbox/wholeGame.testing';
import { mainRoom } from '#ui/ownRoomAgent';
import { UI } from '#ui/UI';
import { Plan } from './plans/Plan';

// Runs the client and its server in one process, and taps the controls of the client.

const PASS = 291;
/**
 * ID of a function that one test locks with 0 and unlocks again with 1.
 */
const ALTARS = 10_125;

playGame({ level: 9 });

test('claims a reward when the player taps its box, and follows the link of a mission', async () => {
  // These two actions are reported to the server without being played. They lead to the 25 of 100
  // points that the window shows below.
  did(player(), 'materialDungeon', 2);
  did(player(), 'tower', 1);
  const window = await open('DailyActivityMainView');
  const missions = window.page.viewStack.children[0];
  expect(missions.progressDisplay.text).toBe('25/100');
  const { gold } = Player.in!;
  // The string has two characters, so the box is tapped twice. The gold may rise by 5000 in total,
  // which shows that the second tap doesn't claim again.
  for (const _ of 'ab') await tap(row(missions.rewardList));
  expect([Player.in!.gold - gold, row(missions.rewardList).receivedFlag.visible]).toEqual([5000, true]);

  // Looks the mission up by its ID, because its place in the list depends on the state of the
  // missions.
  const fight = [...missions.itemList.collection].findIndex(({ taskId }) => taskId === 3);
  // The reward was already claimed, so the second tap has opened the tip of the box.
  UI.in.closeUI('ItemBaseTip');
  await tap(row(missions.itemList, fight).goBtn);
  expect([UI.in.isOpen('DungeonView'), UI.in.isOpen('DailyActivityMainView')]).toEqual([true, false]);
});

test('the mission to kill monsters opens the main stage, and moves down in the list when it is finished', async () => {
  const KILLS = 1;
  // The previous test ends with an open window, which would otherwise lie over this one.
  UI.in.closeOpenedUI();
  const missions = (await open('DailyActivityMainView')).page.viewStack.children[0];
  // Reads the collection at each call, since the rows move when a mission is finished.
  const place = () => [...missions.itemList.collection].findIndex(({ taskId }) => taskId === KILLS);
  const before = place();
  await tap(row(missions.itemList, before).goBtn);
  expect([UI.in.isOpen('DailyActivityMainView'), UI.in.isOpen('MainView')]).toEqual([false, true]);
  expect(mainRoom()?.isBoss).toBeFalsy();
  // The button has closed the window, so it must be opened again. `place` still reads the page
  // object from the first opening and relies on it being kept up to date.
  await open('DailyActivityMainView');
  did(player(), 'kill', 60);
  await pass(100);
  // The mission has to start at place 0. Otherwise, a later place would say less about the move.
  expect([before, place() > before]).toEqual([0, true]);
});

test('the buttons on the page of the mentor dungeon open its help text and the window for the fight', async () => {
  const window = await open('DailyActivityMainView', 1);
  await tap(window.page.helpBtn);
  expect(view('IntroductionView').params).toEqual({ skinName: 'DailySectStackViewSkin' });
  UI.in.closeUI('IntroductionView');
  await tap(window.page.goBtn);
  const challenge = view('DailySectChallengeWindowView');
  const stars = () => challenge.starNumTxt.text;
  expect(stars()).toBe('1');
  player().props.bindIngot = 100;
  // Asks for the new star number directly instead of tapping. The window stays open and has to
  // show the answer without being opened again.
  Player.in!.hall.refreshMentorDungeonStar();
  await pass(100);
  expect([stars(), challenge.percentNumTxt.text]).toEqual(['2', '150%']);
});

test('a reused row for a task of the plan hides the previous reward if the new task has none', async () => {
  const line = row((await open('TargetPlanStackView')).itemList);
  const task = line.data;
  // Puts an own property over the inherited `dropItems`. It must be configurable, because
  // otherwise the `delete` below would throw and the real rewards could not come back.
  Object.defineProperty(task, 'dropItems', { value: [], configurable: true });
  // Assigns the same object again to the same row, which is how a reused row gets its content. The
  // row must hide the reward here and show it again after the next assignment.
  line.data = task;
  expect(line.item.visible).toBe(false);
  delete task.dropItems;
  line.data = task;
  expect(line.item.visible).toBe(true);
});

test('completes a stage of the plan, and skips the next one with pass items', async () => {
  const window = await open('TargetPlanStackView');
  expect([window.currentState, window.panelBottomView.titleDisplay.text]).toEqual(['normal', '初出茅庐']);
  await tap(row(window.itemList).getBtn);
  expect(row(window.itemList).receivedImg.visible).toBe(true);
  await tap(window.completeBtn);
  expect(Player.in!.planId).toBe(1);

  // Jumps to stage 5 on the server instead of finishing the stages before it.
  player().props.planId = 5;
  give(player(), [{ id: PASS, num: 9 }]);
  await pass(100);
  // Reads the price before the skip, because the window shows the next stage afterwards.
  const left = 9 - window.wakeCost.costNum_1;
  await tap(window.completeBtn);
  // The first button only opens a second window. The items are spent after this tap.
  await tap(view('TargetStraightWindowView').completeBtn);
  expect([Player.in!.planId, UI.in.isOpen('TargetStraightWindowView')]).toEqual([6, false]);
  expect(countOf(player(), PASS)).toBe(left);
  expect(window.panelBottomView.titleDisplay.text).toBe('灵甲附体');
});

test('the banner shows a task of the target plan, and a tap on the banner opens the achievements', async () => {
  // The banner is a widget and not a window, so it is put on the stage by hand and removed at the
  // end of the test.
  const banner = new HomeTargetView();
  screen.stage!.addChild(banner);
  await pass(100);
  await tap(banner);
  expect(UI.in.isOpen('TargetGrowStackView')).toBe(true);
  const plan = Plan.instance!;
  const { id: planId, items } = plan.getPlanDataByPlanId(Player.in!.planId)!;
  expect(items.some(({ taskProcess }) => banner.labelDisplay.text.startsWith(taskProcess))).toBe(true);

  // If all tasks are finished, the banner shows the first one with an unclaimed reward.
  const states = items.map((_, index) => (index === 1 ? 1 : 2));
  // Reports each task with its full count, so only the states differ: the task at index 1 is
  // finished but unclaimed, and the others are claimed.
  plan.onPlanBChanged({
    planId,
    state: 0,
    taskList: items.map(({ id, condValue }, index) => ({ taskId: id, num: condValue, state: states[index] })),
  });
  await pass(100);
  // With more than 2 tasks, there are claimed ones before and after index 1. The banner then can't
  // hit the right task by simply taking the first or the last.
  expect([items.length > 2, banner.labelDisplay.text.startsWith(items[1].taskProcess)]).toEqual([true, true]);
  screen.stage!.removeChild(banner);
});

test('the recharge button in the second stage of the plan opens the altars, even if they are locked', async () => {
  player().props.planId = 2;
  setFunction(player(), ALTARS, 0);
  await pass(300);
  await tap((await open('TargetPlanStackView')).opGrp2);
  expect(UI.in.isOpen('SeekTreasureView')).toBe(true);
  // Unlocks the altars again for the tests that follow.
  setFunction(player(), ALTARS, 1);
});

test('claims the reward of an achievement, and the reward for the level that is reached with it', async () => {
  const window = await open('TargetGrowStackView');
  const first = () => Plan.instance!.achieveList[0];
  expect([window.currentState, window.targetTxt.text]).toEqual([
    'lock',
    Plan.instance!.getAchieveLvDataById(1)!.name,
  ]);
  // Copies the collection into a new array, so that `before` keeps the old order even if the list
  // is sorted in place.
  const listed = () => [...window.itemList.collection];
  const before = listed();
  did(player(), 'kill', 10_000);
  await pass(100);
  // The rows keep their order when other achievements are finished.
  expect(listed()).toEqual(before);
  // The list in `Plan` does change its order. Only the open window holds on to the old one, so
  // that rows don't move under the player's finger.
  expect(Plan.instance!.achieveList).not.toEqual(before);
  // The button that leads to the next achievement appears after a moment, so that a quick second tap doesn't hit it.
  const ready = () => listed().findIndex(({ state }) => state === 1);
  const place = ready();
  const ways = () => row(window.itemList, place).goBtn.visible;
  // Claims in the same row for as long as it is the first one with a reward. One tap may not be
  // enough, because the row can show a further finished achievement afterwards.
  while (ready() === place) await tap(row(window.itemList, place).getBtn);
  const meanwhile = [ways()];
  // Five rounds of 600 ms keep the button hidden for 3000 ms, yet it appears within 2100 ms of the
  // last round. The taps or kills in the loop must therefore start the delay anew.
  for (let more = 0; more < 5; more++) {
    tapOn(row(window.itemList, place).goBtn);
    did(player(), 'kill');
    await pass(600);
    meanwhile.push(ways());
  }
  await pass(1500);
  expect([meanwhile.some(Boolean), ways()]).toEqual([false, true]);
  // Goes on claiming until the first achievement level is reached. Each turn looks for the row
  // again, because the claimed one no longer has the state 1.
  while (!Player.in!.achieveLevel) await tap(row(window.itemList, ready()).getBtn);
  expect([window.currentState, first().condType]).toEqual(['unlock', 114]);
  // The achievement for the heroes' power also counts the attributes of the new achievement level.
  expect(first().num).toBe(player().props.maxAbility);
  // Closes the window that shows the new buff.
  UI.in.closeOpenedUI();
  await open('TargetGrowStackView');
  await tap(window.rewardBtn);
  const rewards = view('TargetGrowRewardWindowView');
  await tap(row(rewards.itemList).getBtn);
  await tap(rewards.getBtn);
  expect([Plan.instance!.achieveAwardList.at(-1)!.hasReceive, rewards.receivedImg.visible]).toEqual([
    true,
    true,
  ]);
});

test('the button for the daily pay of achievements is grey until the player reaches the first level', async () => {
  // An earlier test has raised the level, so it is set back to see the button before the first
  // level.
  player().props.achieveLevel = 0;
  await pass(100);
  const { getBtn } = await open('TargetGrowRewardWindowView');
  // A grey button is recognised by having a filter. Missing and empty filters both count as not
  // grey.
  const isGrey = () => !!getBtn.filters?.length;
  const wasGrey = isGrey();
  player().props.achieveLevel = 1;
  await pass(100);
  expect([wasGrey, isGrey()]).toEqual([true, false]);
  UI.in.closeOpenedUI();
});

test('paying to finish a daily task costs the price that is shown next to the button', async () => {
  player().props.bindIngot = 1000;
  // The numbers are the indexes of the pages, and the names are the parts to tap on them.
  for (const [page, button] of [
    [1, 'oneKeyBtn'],
    [2, 'oneKeyBtn'],
    [3, 'oneKeyBtn'],
  ] as const) {
    const { page: shown } = await open<any>('DailyActivityMainView', page);
    // Takes the price from the visible text, so that the test compares what the player sees with
    // what the server charges.
    const price = Number(shown.costView.itemCostTxt_1.text);
    const { bindIngot } = player().props;
    await tap(shown[button]);
    // The rewards on the pages with the indexes 1 and 2 contain bound ingots.
    const prize = page < 3 ? 30 : 0;
    // The price is the old balance plus the prize minus the new balance. If the balance goes from
    // 1000 to 1010 with a prize of 30, the price was 20. The check for more than 0 keeps an empty
    // price from passing, and the page number shows which page has failed.
    expect([page, price > 0, bindIngot + prize - player().props.bindIngot]).toEqual([page, true, price]);
    UI.in.closeOpenedUI();
  }
});

test("updates the rewards of the month when the player's level changes", async () => {
  const { page } = await open('DailyActivityMainView');
  page.tabBar.selectedIndex = 2;
  await pass(300);
  const month = page.viewStack.children.at(-1);
  // Sets the level on the server, waits for the window to update, and returns the amounts in the
  // first row of the month's rewards. The calls must run one after the other, because they change
  // the same player and read the same row.
  const numbersAt = async (level: number) => {
    player().props.level = level;
    await pass(300);
    return [...row(month.itemList).itemList.collection].map(({ num }) => num);
  };
  const before = await numbersAt(29);
  // Some rewards may stay the same between the levels 29 and 40, so one larger amount is enough.
  expect((await numbersAt(40)).some((num, place) => num > before[place])).toBe(true);
});
