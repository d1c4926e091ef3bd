/*
 * Plays the promotion page and its windows in a running game and checks both sides: what the
 * client shows, and what the player's bag and ingots contain. Most steps are a tap or a gift of
 * items, followed by a short pass of time and a comparison. Levels are read from the system at the
 * start of a test where possible, so that the expected values are relative to them. The test of
 * the experience bar dispatches an event instead of tapping.
 */
import { expect, test, vi } from 'vitest';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { pass } from '#platform/core/testing';
import { countOf, give } from '#sandbox/server/bag';
import { hold, open, openPage, player, playGame, tap } from '#sandbox/wholeGame.testing';
import { UI } from '#ui/UI';
import { PromoteCon } from './PromoteCon';
import type { PromoteStackView } from './PromoteStackView';

// These tests run the client and the game server in one process, and tap the displayed controls.

const STONE = 3901;
const PELLET = 431;
const BOOSTER = 3951;
const INGOTS = 1000;

/**
 * These helpers look their object up at each call, so a test gets the page that is displayed now
 * and not one from an earlier opening of RoleView.
 */
const system = () => PromoteCon.in!.getSysInfoByType(1)!;
const page = () => (UI.in.getUI('RoleView') as unknown as { page: PromoteStackView }).page;

playGame({ level: 60, ingot: INGOTS });

test('PromoteStackView upgrades a system, and SuccessPromoteView doubles the reward if the player pays ingots', async () => {
  await openPage('RoleView', 2);
  const { level } = system().levelModuleInfo;
  const power = player().props.ability;
  give(player(), [{ id: STONE, num: 500 }]);
  await pass(100);
  await tap(page().upLevelBtn);
  // One tap takes a single stone, 500 - 1 = 499, and leaves the level's experience at 10.
  expect([system().levelModuleInfo.exp, countOf(player(), STONE)]).toEqual([10, 499]);
  // Each tap has to raise the level by exactly one. From level 3, for example, the loop taps twice
  // and must end at 5, and the displayed look must have followed.
  for (let lv = level; lv < 5; lv++) await tap(page().autoUpLevelBtn);
  expect([system().levelModuleInfo.level, system().showImgId]).toEqual([5, 5]);
  expect(player().props.ability).toBeGreaterThan(power);

  // Ingots are spent only after the player has confirmed.
  const asked = vi.spyOn(Prompt, 'confirm').mockReturnValue(undefined as never);
  const { getMoreBtn } = UI.in.getUI('SuccessPromoteView')!;
  // Repeated taps on the upgrade button can't hit `getMoreBtn`, because `getMoreBtn` is further down.
  const button = page().autoUpLevelBtn;
  // Lower edge of the upgrade button in global coordinates. The upper edge of getMoreBtn must be
  // greater, which means further down.
  const end = button.toGlobal({ x: 0, y: button.height }).y;
  expect(getMoreBtn.toGlobal({ x: 0, y: 0 }).y).toBeGreaterThan(end);
  await tap(getMoreBtn);
  // The tap alone changes nothing, because the spy returns without confirming.
  expect([countOf(player(), PELLET), player().props.ingot]).toEqual([0, INGOTS]);
  // The spy replaces the dialog, so the test confirms by calling the fourth argument of
  // Prompt.confirm itself.
  asked.mock.lastCall![3]!.call(undefined);
  await pass(100);
  expect([countOf(player(), PELLET), player().props.ingot]).toEqual([6, INGOTS - 50]);
  expect([UI.in.isOpen('SuccessPromoteView'), system().getRewardInfoByIndex(2)!.isHaveGet]).toEqual([
    false,
    true,
  ]);
});

test('the arrows of PromoteStackView show all levels from 1 to the next level of the promotion system', async () => {
  await openPage('RoleView', 2);
  const { level } = system().levelModuleInfo;
  const { leftBtn, rightBtn, showBtn, noActivatedGrp, lvTxt } = page();
  const state = () => [
    lvTxt.text,
    leftBtn.enabled,
    rightBtn.enabled,
    showBtn.visible,
    noActivatedGrp.visible,
  ];
  expect(state()).toEqual([`${level}`, true, true, false, false]);
  await tap(rightBtn);
  expect(state()).toEqual([`${level + 1}`, true, false, false, true]);
  // Starts one level above the current one, so it takes as many taps as the current level: from 4
  // to 1 is three taps if the level is 3.
  for (let shown = level + 1; shown > 1; shown--) await tap(leftBtn);
  expect(state()).toEqual(['1', false, true, true, false]);
  await tap(showBtn);
  expect([system().showImgId, showBtn.visible]).toEqual([1, false]);
});

test('if the bag contains an item that adds a level, the upgrade buttons open its tip and use no material', async () => {
  await openPage('RoleView', 2);
  give(player(), [{ id: BOOSTER, num: 1 }]);
  await pass(100);
  const held = countOf(player(), STONE);
  for (const button of [page().upLevelBtn, page().autoUpLevelBtn]) {
    await tap(button);
    expect([UI.in.isOpen('ItemUseTip'), countOf(player(), STONE)]).toEqual([true, held]);
    UI.in.closeUI('ItemUseTip');
  }
});

test('PromoteStackView fills the experience bar twice when the player gains two levels', async () => {
  await openPage('RoleView', 2);
  const { expBar } = page();
  const { needExp } = system().levelModuleInfo;
  const values: number[] = [];
  App.dispatch(Events.promotionRaised, {
    idArr: [system().id],
    oldLevel: 3,
    oldExp: 0,
    oldTempExp: 0,
    newLevel: 5,
    newExp: 20,
    newTempExp: 10,
  });
  for (let frame = 0; frame < 50; frame++) {
    await pass(20);
    values.push(expBar.value);
  }
  // A drop is a sample below the one before it, which happens when the bar starts again for a new
  // level. Going from level 3 to 5 must give two. The first sample has no predecessor and never
  // counts.
  const drops = values.filter((value, index) => value < values[index - 1]);
  expect([drops.length, Math.max(...values) > 0.8 * needExp, expBar.value, expBar.tempValue]).toEqual([
    2,
    true,
    20,
    10,
  ]);
});

test('PromoteRewardView shows no awards if the system has none, even if it showed those of another system before', async () => {
  const shownFor = async (type: number) => {
    UI.in.openUI('PromoteRewardView', type);
    await pass(100);
    const { length } = UI.in.getUI('PromoteRewardView')!.itemList.collection!;
    UI.in.closeUI('PromoteRewardView');
    return length;
  };
  // Replaces the getter, so that system 2 has no award list while system 1 keeps its own.
  vi.spyOn(PromoteCon.in!.getSysInfoByType(2)!, 'upgradeAwardId', 'get').mockReturnValue(0);
  expect(await shownFor(1)).toBeGreaterThan(0);
  expect(await shownFor(2)).toBe(0);
});

test('PromotePelletWindow uses new pellets after it has used all others', async () => {
  await hold([PELLET, 5]);
  const { upLevelBtn } = await open('PromotePelletWindow', 1);
  await tap(upLevelBtn);
  // The window stays open while new pellets arrive, so the second tap must work with the refilled
  // bag.
  await hold([PELLET, 3]);
  await tap(upLevelBtn);
  expect(countOf(player(), PELLET)).toBe(0);
});
