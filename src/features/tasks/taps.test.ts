import { expect, test } from 'vitest';
import { HomeTargetView } from '#hud/widgets/HomeTargetView';
import { pass } from '#platform/core/testing';
import { screen } from '#platform/engine/screen';
import { Player } from '#player/Player';
import { tapOn } from '#sandbox/inspect';
import { countOf, give } from '#sandbox/server/bag';
import { did } from '#sandbox/server/deeds';
import { setFunction } from '#sandbox/server/functions';
import { open, player, playGame, row, tap, view } from '#sandbox/wholeGame.testing';
import { mainRoom } from '#ui/ownRoomAgent';
import { UI } from '#ui/UI';
import { Plan } from './plans/Plan';

// Runs the client and its server in one process, with real taps.

const PASS = 291;
const ALTARS = 10_125;

playGame({ level: 9 });

test('claims an award by its box and follows the link of a mission', async () => {
  did(player(), 'materialDungeon', 2);
  did(player(), 'tower', 1);
  const window = await open('DailyActivityMainView');
  const missions = window.page.viewStack.children[0];
  expect(missions.progressDisplay.text).toBe('25/100');
  const { gold } = Player.in!;
  for (const _ of 'ab') await tap(row(missions.rewardList));
  expect([Player.in!.gold - gold, row(missions.rewardList).receivedFlag.visible]).toEqual([5000, true]);

  const fight = [...missions.itemList.collection].findIndex(({ taskId }) => taskId === 3);
  // The second tap has opened the tip of the box.
  UI.in.closeUI('ItemBaseTip');
  await tap(row(missions.itemList, fight).goBtn);
  expect([UI.in.isOpen('DungeonView'), UI.in.isOpen('DailyActivityMainView')]).toEqual([true, false]);
});

test('the mission for monsters leads back to the road and moves down when it is finished', async () => {
  const KILLS = 1;
  UI.in.closeOpenedUI();
  const missions = (await open('DailyActivityMainView')).page.viewStack.children[0];
  const place = () => [...missions.itemList.collection].findIndex(({ taskId }) => taskId === KILLS);
  const before = place();
  await tap(row(missions.itemList, before).goBtn);
  expect([UI.in.isOpen('DailyActivityMainView'), UI.in.isOpen('MainView')]).toEqual([false, true]);
  expect(mainRoom()?.isBoss).toBeFalsy();
  await open('DailyActivityMainView');
  did(player(), 'kill', 60);
  await pass(100);
  expect([before, place() > before]).toEqual([0, true]);
});

test('each page opens its explanation and its window', async () => {
  const window = await open('DailyActivityMainView', 1);
  await tap(window.page.helpBtn);
  expect(view('IntroductionView').params).toEqual({ skinName: 'DailySectStackViewSkin' });
  UI.in.closeUI('IntroductionView');
  await tap(window.page.goBtn);
  const challenge = view('DailySectChallengeWindowView');
  const stars = () => challenge.starNumTxt.text;
  expect(stars()).toBe('1');
  player().props.bindIngot = 100;
  Player.in!.hall.refreshMentorDungeonStar();
  await pass(100);
  expect([stars(), challenge.percentNumTxt.text]).toEqual(['2', '150%']);
});

test('completes a stage of the plan and skips the next one with a pass', async () => {
  const window = await open('TargetPlanStackView');
  expect([window.currentState, window.panelBottomView.titleDisplay.text]).toEqual(['normal', '初出茅庐']);
  await tap(row(window.itemList).getBtn);
  expect(row(window.itemList).receivedImg.visible).toBe(true);
  await tap(window.completeBtn);
  expect(Player.in!.planId).toBe(1);

  player().props.planId = 5;
  give(player(), [{ id: PASS, num: 9 }]);
  await pass(100);
  const left = 9 - window.wakeCost.costNum_1;
  await tap(window.completeBtn);
  await tap(view('TargetStraightWindowView').completeBtn);
  expect([Player.in!.planId, UI.in.isOpen('TargetStraightWindowView')]).toEqual([6, false]);
  expect(countOf(player(), PASS)).toBe(left);
  expect(window.panelBottomView.titleDisplay.text).toBe('灵甲附体');
});

test('the banner of the current goal opens its page', async () => {
  const banner = new HomeTargetView();
  screen.stage!.addChild(banner);
  await pass(100);
  await tap(banner);
  expect(UI.in.isOpen('TargetGrowStackView')).toBe(true);
  const plan = Plan.instance!;
  const { id: planId, items } = plan.getPlanDataByPlanId(Player.in!.planId)!;
  expect(items.some(({ taskProcess }) => banner.labelDisplay.text.startsWith(taskProcess))).toBe(true);

  // The banner names the last task when all tasks are finished.
  plan.onPlanBChanged({
    planId,
    state: 0,
    taskList: items.map(({ id, condValue }) => ({ taskId: id, num: condValue, state: 1 })),
  });
  await pass(100);
  const last = items.at(-1)!;
  expect([items.length > 1, banner.labelDisplay.text.startsWith(last.taskProcess)]).toEqual([true, true]);
  screen.stage!.removeChild(banner);
});

test('the recharge hint of the second stage opens the altars, also while they are locked', async () => {
  player().props.planId = 2;
  setFunction(player(), ALTARS, 0);
  await pass(300);
  await tap((await open('TargetPlanStackView')).opGrp2);
  expect(UI.in.isOpen('SeekTreasureView')).toBe(true);
  setFunction(player(), ALTARS, 1);
});

test('claims an achievement and the reward of its level', async () => {
  const window = await open('TargetGrowStackView');
  const first = () => Plan.instance!.achieveList[0];
  expect([window.currentState, window.targetTxt.text]).toEqual([
    'lock',
    Plan.instance!.getAchieveLvDataById(1)!.name,
  ]);
  const listed = () => [...window.itemList.collection];
  const before = listed();
  did(player(), 'kill', 10_000);
  await pass(100);
  // The rows stay in place when other tasks are finished.
  expect(listed()).toEqual(before);
  expect(Plan.instance!.achieveList).not.toEqual(before);
  // The button that leads to the next task appears later, so that a quick tap doesn't hit it.
  const ready = () => listed().findIndex(({ state }) => state === 1);
  const place = ready();
  const ways = () => row(window.itemList, place).goBtn.visible;
  while (ready() === place) await tap(row(window.itemList, place).getBtn);
  const meanwhile = [ways()];
  for (let more = 0; more < 5; more++) {
    tapOn(row(window.itemList, place).goBtn);
    did(player(), 'kill');
    await pass(1200);
    meanwhile.push(ways());
  }
  await pass(4500);
  expect([meanwhile.some(Boolean), ways()]).toEqual([false, true]);
  while (!Player.in!.achieveLevel) await tap(row(window.itemList, ready()).getBtn);
  expect([window.currentState, first().condType]).toEqual(['unlock', 114]);
  // The attributes of the new level count for the power task.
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

test('charges the price shown beside the button', async () => {
  player().props.bindIngot = 1000;
  for (const [page, button] of [
    [1, 'oneKeyBtn'],
    [2, 'oneKeyBtn'],
    [3, 'oneKeyBtn'],
  ] as const) {
    const { page: shown } = await open<any>('DailyActivityMainView', page);
    const price = Number(shown.costView.itemCostTxt_1.text);
    const { bindIngot } = player().props;
    await tap(shown[button]);
    // The rewards of the mentor and team dailies contain bound ingots.
    const prize = page < 3 ? 30 : 0;
    expect([page, price > 0, bindIngot + prize - player().props.bindIngot]).toEqual([page, true, price]);
    UI.in.closeOpenedUI();
  }
});

test('updates the awards of the month when the level changes', async () => {
  const { page } = await open('DailyActivityMainView');
  page.tabBar.selectedIndex = 2;
  await pass(300);
  const month = page.viewStack.children.at(-1);
  const numbersAt = async (level: number) => {
    player().props.level = level;
    await pass(300);
    return [...row(month.itemList).itemList.collection].map(({ num }) => num);
  };
  const before = await numbersAt(29);
  expect((await numbersAt(40)).some((num, place) => num > before[place])).toBe(true);
});
