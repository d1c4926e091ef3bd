/*
 * Plays a single game through all tests, with the simulated server in the same process. Tests open
 * windows, change the state of the server, the clock or the client's objects, wait with `pass`,
 * and then read the windows again. The clock, the player's money and the current scene carry over
 * from one test to the next, so the order matters: the tests about seats need the passion chat
 * that an earlier test has entered.
 */
import { expect, test, vi } from 'vitest';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { use } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import { pass } from '#platform/core/testing';
import { Player } from '#player/Player';
import { moveClock, nextWindow, now } from '#sandbox/server/clock';
import { type Page, staleAfter } from '#sandbox/truth/leftOpen.testing';
import { agreeToAll, open, player, playGame, press, row, tap, view, world } from '#sandbox/wholeGame.testing';
import { renew } from '#ui/renewWindows';
import { UI } from '#ui/UI';
import { campCity, ownAgent as ownCampAgent } from './camps/agents';
import { ownAgent, passionCity } from './passion/PassChatSceneView';

// Checks that windows which stay open are updated when time passes or other players do something.

const told = agreeToAll();
const MINUTE = 60_000;

// The first test depends on this time. Bets are open at 12:31, and six minutes later the next
// stage has begun.
playGame({ level: 70, gold: 1e7, ingot: 1e4, vipLevel: 8 }, new Date('2030-01-07T12:31:00+08:00'));

test('OnePunchBetWindow accepts a bet on the chosen fighter, also after a refresh, and closes when the next stage begins', async () => {
  const page = (await open('OnePunchStackView')).viewStack;
  await pass(500);
  // Players can't apply in this stage, so there is no red point for applications.
  expect(use('FighterMathCon')!.checkApply()).toBe(false);
  use('FighterMathCon')!.checkBetBtn([1, 8]);
  const { gold } = player().props;
  const window = view('OnePunchBetWindow');
  await tap(window.rightRadio);
  // The refresh comes between the choice and the bet, so a window that forgot the choice would bet
  // on the wrong fighter.
  renew(window);
  await tap(row(window.betList, 0).betBtn);
  expect([page.visible, gold - player().props.gold]).toEqual([true, 10_000]);
  expect(use('FighterMathCon')!.bookmakedRid).toBe(window.params[1].rid);
  moveClock(world, 6 * MINUTE);
  await pass(5000);
  expect(UI.in.isOpen('OnePunchBetWindow')).toBe(false);
});

test('BuyTimeWindow sells one challenge if the player taps twice', async () => {
  // The windows named in `clear` stay open, so `page` remains valid throughout the test.
  const page = await open('DuelKingMainView');
  // Closes windows with offers, which can open at any time.
  const clear = () => UI.in.closeExcludeUI(['DuelKingMainView', 'BuyTimeWindow']);
  clear();
  await tap(page.addBtn);
  expect(UI.in.isOpen('BuyTimeWindow')).toBe(true);
  const { ingot } = player().props;
  // The body runs once per character, so three times. The presses are 10 ms apart, and the button
  // may be gone after the first one, hence the `?.`.
  for (const _ of 'two') {
    clear();
    await press(view('BuyTimeWindow')?.sureBtn, 10);
  }
  await pass(1000);
  // A single purchase costs 20 ingots. A second one would increase both the difference and the
  // count.
  expect([ingot - player().props.ingot, page.countTxt.text]).toEqual([20, '6']);
});

test("BodyguardProtectRewardView opens when the player's car arrives", async () => {
  const road = await open('BodyguardShowView');
  await tap(road.goProtectBtn);
  const cars = view('BodyguardMainView');
  // Adds both kinds of ingots, so the check holds whichever kind pays.
  const money = () => player().props.ingot + player().props.bindIngot;
  // Each upgrade of the car costs the price that the window has shown.
  for (const _ of 'two') {
    // Price and money have to be read before the press, which changes both.
    const price = Number(cars.costProgressTxt2.text);
    const before = money();
    await press(cars.refreshBtn, 1000);
    expect([price > 0, before - money()]).toEqual([true, price]);
  }
  await press(cars.oneClickRefreshBtn, 1000);
  await tap(cars.protectBtn);
  moveClock(world, 16 * MINUTE);
  await pass(3000);
  expect(UI.in.isOpen('BodyguardProtectRewardView')).toBe(true);
  UI.in.closeUI('BodyguardProtectRewardView');
  await pass(3000);
  // The player has closed `BodyguardProtectRewardView`. The window doesn't open again by itself.
  expect([UI.in.isOpen('BodyguardProtectRewardView'), road.getRewardBtn.visible]).toEqual([false, true]);
  // While other cars keep the arrived car on the road, the event repeats and opens the window again, unless the bag is full.
  const capacity = vi.spyOn(use('BagItems')!, 'checkAllCapability');
  // The full bag comes first, because a window opened by the other case would still be open.
  for (const hasRoom of [false, true]) {
    capacity.mockReturnValue(hasRoom);
    App.dispatch(Events.carsArrived, { names: [Player.in!.name] });
    await pass(100);
    expect(UI.in.isOpen('BodyguardProtectRewardView')).toBe(hasRoom);
  }
  // Claiming the reward below needs the real check of the bag again.
  capacity.mockRestore();
  UI.in.closeUI('BodyguardProtectRewardView');
  await tap(road.getRewardBtn);
  await tap(view('BodyguardProtectRewardView').getBtn);
  expect([UI.in.isOpen('BodyguardProtectRewardView'), road.goProtectBtn.visible]).toEqual([false, true]);
});

test('keeps the chat channel of passion chat when the player moves to a different copy of the scene', async () => {
  Player.in!.hall.reqBubblePointCity(1);
  await pass(3000);
  use('BubblePoint')!.reqBubblePointCity(3);
  await pass(3000);
  // `told` is shared by the whole file, so this also covers the tests before.
  expect([passionCity()?.line, use('GameStatic')!.activityId, told]).toEqual([3, 1018, []]);
});

test('a tap on an occupied seat of passion chat opens a centred window about the player on the seat', async () => {
  const { seatView, deskMap } = passionCity()!;
  // Desk 1 belongs to the first seat, `playeritem0`.
  const desk = deskMap.get(1)!;
  await tap(seatView!.playeritem0);
  const { nameTxt, challengeBtn, parent, y, height } = view('PassionChatChallengeWindowView');
  expect([nameTxt.text, challengeBtn.label]).toEqual([desk.info!.name, '挑战']);
  expect(y + height / 2).toBe(parent.height / 2);
  // `cd` is a time of the server in seconds. After one second about 3.7 of the 4.7 seconds remain,
  // which the label can show as 3 or 4, depending on rounding.
  desk.cd = DateUtils.serverNow / 1000 + 4.7;
  await pass(1000);
  expect(challengeBtn.label).toMatch(/^挑战\([34]\)$/);
});

test("the window about the holder of a seat doesn't challenge the next holder, whom the player hasn't seen", async () => {
  const { seatView, deskMap } = passionCity()!;
  const desk = deskMap.get(1)!;
  // Ends the waiting time that the previous test has set, which could otherwise be the reason why
  // no challenge is sent.
  Object.assign(desk, { cd: 0 });
  await tap(seatView!.playeritem0);
  const { challengeBtn } = view('PassionChatChallengeWindowView');
  // Records challenges without carrying them out.
  const challenge = vi.spyOn(ownAgent()!, 'challengeDesk').mockReturnValue();
  const { info } = desk;
  // A different `rid` stands for a new holder who has taken the seat while the window was open.
  desk.info = { ...info!, rid: 1 };
  await tap(challengeBtn);
  expect([challenge.mock.calls, UI.in.isOpen('PassionChatChallengeWindowView')]).toEqual([[], false]);
  desk.info = info;
});

test('ScrambleBossWindowView shows the price of a challenge when the boss no longer has an owner', async () => {
  const boss = use('ScrambleCon')!.linkGetInfo(1)!;
  const window = await open('ScrambleBossWindowView', boss);
  const { costView } = window;
  const startTime = now(world) / 1000;
  // The boss has an owner from now on, for a short time. No further data arrives, so the window
  // has to notice the end by itself.
  boss.setServerData({ ownerRid: 7, ownerIcon: 1, ownerName: '沈青', ability: 1, startTime, time: 2 });
  boss.isCost = true;
  window.update();
  expect(costView.costNum_1).toBe(0);
  await pass(8000);
  expect(costView.costNum_1).toBe(boss.costCount());
});

test('ScrambleBossStackView shows the names of all bosses of a page', async () => {
  const { bossList, mapGroup } = await open('ScrambleBossStackView');
  const { plate, y } = row(bossList, 5);
  // A plate without height would pass the next check even if its name were cut off.
  expect(plate.height).toBeGreaterThan(0);
  expect(bossList.y + y + plate.y + plate.height).toBeLessThanOrEqual(mapGroup.height);
});

test("a player who waits in OverLordView doesn't miss the beginning of the fights", async () => {
  // Stops the clock five seconds before the fights, so that they begin while the view is open.
  moveClock(world, nextWindow(world, 70_020) - now(world) - 5000);
  await pass(100);
  const { noOpenGroup, timeGroup } = await open('OverLordView');
  const displays = [[noOpenGroup.visible, timeGroup.visible]];
  await pass(20_000);
  displays.push([noOpenGroup.visible, timeGroup.visible]);
  expect(displays).toEqual([
    [true, false],
    [false, true],
  ]);
});

test('OverLordView keeps the text of the remaining time after the fights have ended', async () => {
  moveClock(world, nextWindow(world, 70_020) - now(world) + MINUTE);
  const { timeGroup, remainingTimeTxt } = await open('OverLordView');
  const display = [true, expect.stringMatching(/\d/)];
  expect([timeGroup.visible, remainingTimeTxt.text]).toEqual(display);
  moveClock(world, 60 * MINUTE);
  await pass(3000);
  expect([timeGroup.visible, remainingTimeTxt.text]).toEqual(display);
});

const DAY = 24 * 60 * MINUTE;
async function nextDay(): Promise<void> {
  // Days begin at midnight in UTC+8, hence the 8 hours. At 12:31 there, the remainder is 12 h 31
  // min, so the clock moves by 11 h 29 min and one second, to 00:00:01.
  moveClock(world, DAY - ((now(world) + 8 * 60 * MINUTE) % DAY) + 1000);
  await pass(3500);
}

test("BuyTimeWindow doesn't offer yesterday's price after midnight", async () => {
  // After three purchases the next one costs 40 and two of five are left. Midnight resets this to
  // 20 and five.
  player().props.kingBuy = 3;
  await pass(100);
  await tap((await open('DuelKingMainView')).addBtn);
  const { price, timeLimit } = view('BuyTimeWindow');
  const shown = () => [price.text, timeLimit.text];
  const yesterday = shown();
  await nextDay();
  expect([yesterday, shown()]).toEqual([
    ['40', '2/5'],
    ['20', '5/5'],
  ]);
});

const pages: readonly Page[] = [
  ['DuelKingRankView'],
  ...[0, 1, 2].map((page): Page => ['DuelKingSettlementView', page]),
  ['EncounterBattleStackView'],
  ['EncounterBattleRewardWindow'],
  ['CrossServerHonorStackView'],
  ['HonorStackView'],
  ['BodyguardMainView'],
  ['OverLordView'],
];

test('updates open windows when a new day starts', async () => {
  // The helper returns the pages that are out of date, so an empty list is a success.
  expect(await staleAfter(nextDay, pages)).toEqual([]);
});

test('ThreeNodeView no longer lists a team that has left the starting node', async () => {
  const CAMPS = 62_070;
  Player.in!.exitScene();
  moveClock(world, nextWindow(world, CAMPS) - now(world) + 1000);
  await pass(3000);
  Player.in!.three!.reqEnterThreeCity();
  await pass(8000);
  const city = campCity()!;
  const { bornNodeId } = ownCampAgent()!;
  const { teamList } = await open('ThreeNodeView');
  const [team] = city.getTeamsByNode(bornNodeId);
  // Reads `collection` anew each time, because the view may replace it.
  const isListed = () => [...teamList.collection!].includes(team);
  expect(isListed()).toBe(true);
  const [leader] = team.memberList;
  leader.nodeId = city.cnodeList.find(({ isBornNode }) => !isBornNode)!.nodeId;
  // Reports the change with the previous node as argument, after `nodeId` already has the new one.
  // Nothing waits before the check, so the list has to change during this call.
  leader.on_nodeId(bornNodeId);
  expect(isListed()).toBe(false);
});
