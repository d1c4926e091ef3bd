/*
 * Plays several activities through their windows and compares what the player sees with what the
 * server has stored. The tests share one player and one simulated clock, so they read a balance
 * first and then check the difference. Time moves only as far as a test lets it pass, which makes
 * it possible to act in the middle of an animation or before a request. Where chance matters,
 * `Math.random` is replaced for a short time.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { Prompt } from '#framework/prompts/Prompt';
import { enter } from '#hud/activities/entries';
import { use } from '#platform/core/classes';
import { LocalStore } from '#platform/core/LocalStore';
import { pass } from '#platform/core/testing';
import { nians } from '#sandbox/content/activities/monsterNian';
import { shown } from '#sandbox/inspect';
import { countOf } from '#sandbox/server/bag';
import { moveClock, nextWindow, now, windowOf } from '#sandbox/server/clock';
import { pages } from '#sandbox/server/core/area';
import {
  agreeToAll,
  hold,
  open,
  player,
  playGame,
  press,
  view,
  within,
  world,
} from '#sandbox/wholeGame.testing';
import { UI } from '#ui/UI';
import { HillPaintView } from './hillPaint/HillPaintView';
import type { SlotMachineRecordListView } from './logWindows';
import type { MonsterNianRankView } from './monsterNian/MonsterNianRankView';
import type { MonsterNianView } from './monsterNian/MonsterNianView';
import type { SlotMachineView } from './slotMachine/SlotMachineView';
import { WishDrawChooseItem, type WishDrawChooseView } from './wishDraw/WishDrawChooseView';
import { WishDrawView } from './wishDraw/WishDrawView';

// Runs the client and its server in one process, and taps real buttons.

const DIE = 63;
const MOONSTONE = 61;
const CRACKER = 120;
const SLOTS = 71_127;
const NIAN = 70_026;

/**
 * Collects the keys of the messages shown to the player. Some tests compare the whole list, so it
 * has to be empty when they begin.
 */
const said = agreeToAll();

/**
 * Returns the server's own record of an activity, not a copy, so tests can also change it. The
 * space after the number keeps `12` from finding the key of `123`.
 */
const kept = (run: string) => {
  const all = player().character.areas.activities as Record<string, any>;
  return all[Object.keys(all).find(key => key.startsWith(`${run} `))!];
};

playGame({ level: 60, ingot: 10_000, bindIngot: 10_000 });
beforeAll(async () => {
  await hold([DIE, 100], [MOONSTONE, 30]);
  // Disables the window that opens when ingots run out, because this window would cover the tested ones.
  use('RechargePopUpWindow')!.isPopWindow = false;
});

test('moves the token of the board game by the number on the die, and gives each reward for laps once', async () => {
  await open('DynamicActivityView', '71083,123');
  const hill = () => within(view('DynamicActivityView'), HillPaintView);
  const dice = countOf(player(), DIE);
  // Client and server share this function, so the server throws a six. The real function returns
  // right after the throw.
  const six = vi.spyOn(Math, 'random').mockReturnValue(0.999);
  await press(hill().oneBtn);
  six.mockRestore();
  // While the token walks, a tap on the buttons for throws and for new prizes only shows a message.
  await press(hill().tenBtn);
  await press(hill().refreshBtn);
  // Three buttons were pressed, but only the first one took a die.
  expect([said, countOf(player(), DIE)]).toEqual([['tip_hillPaint_throw', 'tip_hillPaint_throw'], dice - 1]);
  expect(UI.in.isOpen('FuncGetItemsWindow')).toBe(false);
  await pass(8000);
  const cells = () => (hill() as any).boardCells as { hasToken: boolean }[];
  // The server counts cells from 1, `findIndex` from 0. Without a token on the board, the result
  // is 0.
  const place = () => 1 + cells().findIndex(({ hasToken }) => hasToken);
  expect([place(), kept('123').position]).toEqual([6, 6]);
  expect(UI.in.isOpen('FuncGetItemsWindow')).toBe(true);
  UI.in.closeUI('FuncGetItemsWindow');

  // If the window is closed while the token walks, the token stands on its final cell afterwards.
  await press(hill().tenBtn);
  UI.in.closeUI('DynamicActivityView');
  await open('DynamicActivityView', '71083,123');
  expect(place()).toBe(kept('123').position);
  LocalStore.set('HillPaintSkin', '1');

  // Sets the laps in the server's record and requests the state again, which saves walking ten
  // laps.
  kept('123').laps = 10;
  use('DynamicActivityCon')!.getHillPaintInfo(123);
  await pass(300);
  expect(hill().boxItem0.redPrompt.visible).toBe(true);
  const ore = countOf(player(), 102);
  // The second pass expects the same 10 pieces in total, so a reward given twice would fail with
  // 20.
  for (const claimed of [10, 10]) {
    await press(hill().boxItem0);
    const preview = view<any>('RewardPreviewTips');
    // The button has no stage when it isn't displayed, and then there is nothing to claim.
    if (preview.sureBtn.stage) await press(preview.sureBtn);
    UI.in.closeUI('RewardPreviewTips');
    expect([countOf(player(), 102), hill().boxItem0.redPrompt.visible]).toEqual([ore + claimed, false]);
  }

  // The first change of the prizes is free, the second one is paid.
  const money = player().props.bindIngot;
  await press(hill().refreshBtn);
  await press(hill().refreshBtn);
  expect([player().props.bindIngot, kept('123').changes]).toEqual([money - 50, 2]);
  await press(hill().skipBtn);
});

test('asks before ingots replace missing bound ingots, and opens the recharge window if there are too few ingots', async () => {
  const { bindIngot, ingot } = player().props;
  // The question gets no answer, so the purchase must not go through.
  const question = vi.spyOn(Prompt, 'confirm').mockReturnValue(undefined as never);
  const { changes } = kept('123');
  const results: unknown[] = [];
  // In the previous test, the paid change cost 50. 1000 ingots can replace the missing bound ones,
  // 49 are one too few.
  for (const held of [1000, 49]) {
    Object.assign(player().props, { bindIngot: 0, ingot: held });
    await open('DynamicActivityView', '71083,123');
    await press(within(view('DynamicActivityView'), HillPaintView).refreshBtn);
    const isRecharge = UI.in.isOpen('RechargeView') || UI.in.isOpen('FirstRechargeMainView');
    results.push([question.mock.calls.length, player().props.ingot, kept('123').changes, isRecharge]);
    UI.in.closeOpenedUI();
  }
  // The calls add up over both passes: the 1 in the second row means that no further question was
  // asked. Neither pass takes ingots or changes the prizes.
  expect(results).toEqual([
    [1, 1000, changes, false],
    [1, 49, changes, true],
  ]);
  // Gives the shared player the old balance back for the tests that follow.
  Object.assign(player().props, { bindIngot, ingot });
});

test('draws only after the player has chosen wishes', async () => {
  await open('DynamicActivityView', '71083,122');
  const wishes = () => within(view('DynamicActivityView'), WishDrawView);
  await press(wishes().oneBtn);
  expect(said).toEqual(['tip_wishdraw_needchoose']);

  await press(wishes().item1, 500);
  const choice = view<WishDrawChooseView>('WishDrawChooseView');
  await press(choice.trueBtn);
  expect(said.at(-1)).toBe('tip_wishdraw_unmet');
  // Taps all wishes. The window ignores taps beyond the limit of each quality.
  const all = () => [...shown(choice)].filter(each => each instanceof WishDrawChooseItem);
  // Looks up the wishes again before each tap instead of keeping the objects from the first
  // search.
  for (const place of all().keys()) await press(all()[place], 50);
  // An update keeps the chosen wishes.
  choice.update();
  expect([choice.oneTxt, choice.twoTxt, choice.threeTxt].map(({ text }) => text)).toEqual([
    '( 5/5 )',
    '( 3/3 )',
    '( 2/2 )',
  ]);
  await press(choice.trueBtn, 600);
  // The 5, 3 and 2 wishes from the three counters arrive on the server as 10.
  expect([UI.in.isOpen('WishDrawChooseView'), kept('122').chosen.length]).toEqual([false, 10]);

  const stones = countOf(player(), MOONSTONE);
  await press(wishes().tenBtn);
  expect([countOf(player(), MOONSTONE), wishes().countTxt.text]).toEqual([stones - 10, '10/200']);
  UI.in.closeUI('FuncGetItemsWindow');
  await press(wishes().logBtn, 600);
  // More than ten entries means that the log doesn't consist only of the ten draws just made.
  expect(view<any>('WishDrawLogView').logList.elementCount).toBeGreaterThan(10);

  // The player can't pay to change the wishes when no draws are left.
  kept('122').count = 200;
  const ingots = player().props.bindIngot;
  // Calls the controller directly, so that no button of the window can hold the request back.
  use('DynamicActivityCon')!.changeWishDrawRewards((wishes() as any).id, kept('122').chosen);
  await pass(500);
  expect(player().props.bindIngot).toBe(ingots);
});

test("stops the reels on the server's result, and takes no money after the activity has ended", async () => {
  enter(SLOTS, false);
  await pass(500);
  const slots = () => view<SlotMachineView>('SlotMachineView');
  const money = () => player().props.bindIngot;
  const before = money();
  // Finds the symbol in the middle of each reel: half of the height of 288 is 144. A reel that
  // stands between two symbols gives undefined.
  const symbols = () =>
    [slots().turntable1, slots().turntable2, slots().turntable3].map(
      reel => (reel as any).slots.find(({ y }: { y: number }) => Math.abs(y - 144) < 1)?.symbol.index,
    );
  // The first roll leads to a match, the second to a miss.
  for (const roll of [0, 0.999]) {
    const dice = vi.spyOn(Math, 'random').mockReturnValue(roll);
    // The request leaves after 2000 ms. Waiting for 2100 keeps the replaced random function in
    // place until then.
    await press(slots().joystickCon, 2100);
    dice.mockRestore();
    const isWon = roll === 0;
    // The last reel is told to stop after 1000 ms, turns on for less than 500 and is followed by a
    // pause of 500, so everything is over within this time.
    await pass(3000);
    expect(new Set(symbols()).size).toBe(isWon ? 1 : 3);
    expect(UI.in.isOpen('SlotMachineResultTips')).toBe(isWon);
    UI.in.closeUI('SlotMachineResultTips');
  }
  // Two spins with the first multiplier cost 20 each.
  expect(money()).toBe(before - 40);

  await press(slots().recordBtn);
  expect(
    view<SlotMachineRecordListView>('SlotMachineRecordListView').logList.collection?.length,
  ).toBeGreaterThan(5);
  UI.in.closeUI('SlotMachineRecordListView');

  // If the window is closed before the request is sent, the spin is cancelled.
  await press(slots().joystickCon, 1130);
  UI.in.closeUI('SlotMachineView');
  await pass(3000);
  enter(SLOTS, false);
  await pass(500);
  // The window was closed in the middle of a turn, as 1130 ms are two turns of 500 and another
  // 130. Each reel must nevertheless show a symbol exactly in the middle when it appears again.
  expect([money(), symbols().includes(undefined)]).toEqual([before - 40, false]);

  await press(slots().joystickCon, 1000);
  // Switches the activity off 1000 ms into the spin, while the request is due only after 2000.
  pages.get('/sandbox/activity')!(new URLSearchParams('id=120&on=0'), world);
  await pass(5000);
  expect(money()).toBe(before - 40);
});

test('announces a boss, rewards subscribers, and lets the player fight the boss', async () => {
  const isAway = () => nians.every(({ refreshCycleId }) => !windowOf(world, refreshCycleId));
  // Moves on minute by minute until none of the bosses is present, so the test begins before an
  // appearance.
  while (!isAway()) moveClock(world, 60_000);
  await pass(6000);
  enter(NIAN, false);
  await pass(500);
  const nian = () => view<MonsterNianView>('MonsterNianView');
  const crackers = countOf(player(), CRACKER);
  expect([nian().reserveBtn.visible, nian().challengeBtn.visible]).toEqual([true, false]);
  // The ranking leads back to this window, which then requests the current state of the boss.
  const request = vi.spyOn(use('DynamicActivityCon')!, 'reqLinkBossInfo');
  await press(nian().rankBtn, 600);
  await press(view<MonsterNianRankView>('MonsterNianRankView').getBtn, 600);
  // Exactly one request with the number of this activity, and the ranking has closed itself.
  expect([request.mock.calls, UI.in.isOpen('MonsterNianRankView')]).toEqual([[[119]], false]);
  request.mockRestore();
  await press(nian().reserveBtn, 600);
  expect([nian().reserveBtn.visible, nian().challengeBtn.visible]).toEqual([false, true]);
  expect(countOf(player(), CRACKER)).toBe(crackers + 3);
  UI.in.closeUI('GetRewardView');
  await press(nian().challengeBtn);
  // The button is already visible after subscribing, but before the boss appears it only leads to
  // a message.
  expect(said).toEqual(['link_boss_has_not_reflash']);

  const next = Math.min(...nians.map(({ refreshCycleId }) => nextWindow(world, refreshCycleId)));
  // `moveClock` takes a duration, so the current time is subtracted from the start of the earliest
  // appearance.
  moveClock(world, next - now(world));
  await pass(3000);
  expect([nian().remainTime.visible, nian().hpBar.value > 0]).toEqual([true, true]);
  expect(nian().damageRankList.elementCount).toBe(5);
  // Subscribers get another reward automatically when the boss appears.
  expect(countOf(player(), CRACKER)).toBe(crackers + 6);
  UI.in.closeUI('GetRewardView');
  await press(nian().challengeBtn, 3000);
  const room = () => use('SceneManager')?.room as any;
  expect(room()?.$className).toBe('LinkBossRoom');

  // Using a firecracker takes one item from the bag. Each purchase of inspiration costs more than the last one, and the
  // fourth purchase is refused.
  await pass(3000);
  const held = countOf(player(), CRACKER);
  const money = player().props.bindIngot;
  use('DynamicActivityCon')!.reqLinkBossBullet(119);
  for (let times = 0; times < 4; times++) {
    use('DynamicActivityCon')!.reqLinkBossBuff(119);
    await pass(300);
  }
  // Four purchases were tried, but the 140 are the price of the three that succeeded.
  expect([countOf(player(), CRACKER), player().props.bindIngot]).toEqual([held - 1, money - 140]);
  expect([room().inspireTime, said.at(-1)]).toEqual([3, 'time_limit_monster_buff_max']);

  // The player's damage earns points. The mail with the reward for points arrives when the activity ends.
  await pass(3000);
  moveClock(world, 1_600_000);
  await pass(2000);
  // Switching the activity off ends it, which triggers the mail.
  pages.get('/sandbox/activity')!(new URLSearchParams('id=119&on=0'), world);
  await pass(2000);
  const { mails } = player().character.areas.mail as { mails: { title: string }[] };
  // Exactly one mail, so a reward sent twice would also fail.
  expect(mails.filter(({ title }) => title === '驱年积分奖励')).toHaveLength(1);
});
