/*
 * Plays the talisman pages from the player's side and compares what the windows show with what the
 * server holds for the player. A test usually puts items into the bag, opens a tab of
 * `TalismanMainView`, taps its controls and reads the slots or the bag again. The game is started
 * once, so worn talismans, slot levels, locks and leftover material pass from one test to the
 * next, and some expectations and clean-up steps count on that. Tests that set `world.lag` must
 * set it back to 0, because later tests expect quick answers.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { Dialog } from '#framework/prompts/Dialog';
import { Prompt } from '#framework/prompts/Prompt';
import { use } from '#platform/core/classes';
import { pass } from '#platform/core/testing';
import { screen } from '#platform/engine/screen';
import type { Component } from '#platform/kit/Component';
import type { List } from '#platform/kit/List';
import { Player } from '#player/Player';
import { middleOf, tapAt, tapOn } from '#sandbox/inspect';
import { countOf, take } from '#sandbox/server/bag';
import { moveClock, nextWindow, now } from '#sandbox/server/clock';
import { hold, open, openPage, player, playGame, tap, within, world } from '#sandbox/wholeGame.testing';
import { SceneManager } from '#scene/SceneManager';
import { UI } from '#ui/UI';
import type { TalismanIdentifyStackView } from './TalismanIdentifyStackView';
import type { TalismanResolveStackView } from './TalismanResolveStackView';
import type { TalismanSoulView } from './TalismanSoulView';
import type { TalismanStackView } from './TalismanStackView';
import type { TalismanUpgradeStackView } from './TalismanUpgradeStackView';

// Runs the client and its server in one process, and taps the controls of the client.

const SAND = 7401;
const STONE = 7402;
const SCROLL = 7403;
const SOME_HOURS = 71_251;
/**
 * Item ID of the talisman for an equipment part and a quality: part 1 with quality 4 gives 3290 +
 * 10 + 4 = 3304. The quality must stay below 10, or the ID would run into those of the next part.
 */
const talisman = (part: number, quality: number) => 3290 + 10 * part + quality;

/**
 * Reads the controller at every call, because `Player.in` can't be used yet while the constants of
 * this module are set up.
 */
const talismans = () => Player.in!._talismanController!;
/**
 * Item IDs by place in the slot list, with 0 for an empty slot. Places start at 0 here, while
 * `useTalismanEquip` counts slots from 1.
 */
const worn = () =>
  talismans()
    .viewGetSlotList()
    .map(({ id }) => id);
const tapRow = (list: List, index: number) => tap(list.rendererAt(index));

playGame({ level: 60 });
// Removes the items of subtype 7 and the three materials that the player starts with, because the
// tests below rely on exact counts and on row numbers in the bag list.
beforeAll(() => {
  for (const { id, num } of Player.in!._items!.getItemsBySubType(7)) take(player(), id, num);
  for (const id of [SAND, STONE, SCROLL]) take(player(), id, countOf(player(), id));
});

test('wears a talisman in the selected slot and gives its buff to the hero, but refuses a second talisman of the same equipment part', async () => {
  await hold([talisman(1, 4), 1], [talisman(1, 2), 1], [talisman(2, 3), 1]);
  const page = await openPage<TalismanStackView>('TalismanMainView', 0);
  // A row is a place in the current bag list, so it changes its talisman when one leaves the bag.
  // Row 0 is 3304 at first. After that one is worn, row 0 is 3313 and row 1 is 3302.
  const wear = async (row: number) => {
    await tapRow(page.bagList, row);
    await tap(UI.in.getUI('TalismanInfoTipView')!.equipBtn);
  };
  await wear(0);
  expect([worn()[0], UI.in.isOpen('TalismanInfoTipView')]).toEqual([talisman(1, 4), false]);
  const buffId = talismans().viewGetSlotList()[0].item!.useBuff;
  expect(SceneManager.in.getPlayerAvatar()!.skill.serverBuffs.get(1)?.get(buffId)).toBe(1);

  // Another slot must be selected first: the check for the same equipment part skips the selected
  // slot, so in slot 0 the talisman 3302 would simply replace 3304.
  await tapRow(page.slotList, 1);
  const said = vi.spyOn(Prompt, 'msgId').mockImplementation(() => {});
  await wear(1);
  expect([said.mock.calls, worn()[1]]).toEqual([[['talisman_equip_unique']], 0]);
  // A refusal only shows a prompt and leaves the window open, so the test closes it before it taps
  // the next row.
  UI.in.closeUI('TalismanInfoTipView');
  await wear(0);
  expect(worn().slice(0, 2)).toEqual([talisman(1, 4), talisman(2, 3)]);
  // A talisman of another equipment part replaces the worn talisman.
  await hold([talisman(3, 1), 1]);
  await wear(0);
  // The replaced talisman 3313 isn't lost but goes back into the bag, hence the count of 1.
  expect([worn().slice(0, 2), countOf(player(), talisman(2, 3))]).toEqual([
    [talisman(1, 4), talisman(3, 1)],
    1,
  ]);
  take(player(), talisman(2, 3), 1);
  // The second tap on a slot opens the tip of its talisman.
  await tapRow(page.slotList, 1);
  expect(UI.in.getUI('TalismanInfoTipView')!.currentState).toBe('1');
  // For an empty slot, the tip doesn't keep the title of the previous talisman.
  const { panelBottomView } = UI.in.getUI('TalismanInfoTipView')!;
  // Proves that the title was filled before, so that the empty title below comes from the second
  // update. For a slot without an item, `showTalisman` falls back to an empty string.
  expect(panelBottomView.title).not.toBe('');
  UI.in.openUI('TalismanInfoTipView', { currentState: '1', info: talismans().viewGetSlotList()[4] });
  expect(panelBottomView.title).toBe('');
});

test('raises the level and the soul level of a slot until the material is used up', async () => {
  // The next three levels cost 2, 2 and 3 pieces of sand.
  await hold([SAND, 5], [STONE, 7]);
  const page = await openPage<TalismanUpgradeStackView>('TalismanMainView', 2);
  await tapRow(page.slotList, 0);
  // Two steps use 4 of the 5 pieces and lead from level 1 to level 3. The third tap needs 3 pieces
  // but finds 1, so the level stays and `BuyMaterialWindow` opens.
  for (let times = 0; times < 3; times++) await tap(page.upgradeBtn);
  const [slot] = talismans().viewGetSlotList();
  expect([slot.level, countOf(player(), SAND), UI.in.isOpen('BuyMaterialWindow')]).toEqual([3, 1, true]);
  UI.in.closeUI('BuyMaterialWindow');

  await tap(page.soulBtn);
  const souls = UI.in.getUI('TalismanSoulView')!;
  await tap(souls.autoBtn);
  expect(souls.stopBtn.visible).toBe(true);
  await pass(6000);
  // The automatic run ends by itself when the 7 stones are used up, and the stop button disappears
  // with it.
  expect([slot.soulLevel, slot.soulExp, countOf(player(), STONE), souls.stopBtn.visible]).toEqual([
    ...[2, 30, 0],
    false,
  ]);
  // The client works out the power on its own, so it must agree with the server's value after the
  // upgrades.
  expect(Player.in!.clientAbility).toBe(player().props.ability);
  UI.in.closeUI('BuyMaterialWindow');

  // Automatic upgrading asks before each purchase of material. It continues after the player's confirmation, even if a
  // timed event has started in the meantime.
  player().props.ingot = 1000;
  await pass(100);
  await tap(souls.checkBox, souls.autoBtn);
  for (let step = 0; step < 2; step++) {
    await pass(1000);
    // Moves the server's clock to one second after the start of the next window, while the
    // automatic run is waiting for the player's confirmation.
    moveClock(player(), nextWindow(player(), SOME_HOURS) - now(player()) + 1000);
    await pass(4000);
    const { ingot } = player().props;
    await tap(within<Dialog>(screen.stage!, Dialog).sureBtn);
    // Fewer ingots show that the purchase was made after the confirmation, and the visible stop
    // button shows that the run goes on.
    expect([player().props.ingot < ingot, souls.stopBtn.visible]).toEqual([true, true]);
  }
  await pass(1000);
  // Declining ends the run. The second tap clears the check box again, so that the window is left
  // as it was found.
  await tap(within<Dialog>(screen.stage!, Dialog).cancelBtn, souls.checkBox);

  // Selecting a slot in the window also selects it on the page behind the window.
  await tapRow(souls.slotList, 1);
  // The rate tells the two slots apart: slot 0 has been raised to level 3, while slot 1 still adds
  // nothing.
  expect([page.slotList.selectedIndex, page.curRateTxt.text]).toEqual([1, '0%']);
});

test('dismantles the talismans of the selected qualities, except locked ones', async () => {
  await hold([talisman(3, 1), 1], [talisman(4, 1), 1]);
  const page = await openPage<TalismanResolveStackView>('TalismanMainView', 3);
  const inBag = () =>
    talismans()
      .viewGetBagItems()
      .map(({ id }) => id);
  const before = inBag();
  // Uses the place in the controller's list as the row on the page, so both must have the same
  // order.
  await tapRow(page.itemList, before.indexOf(talisman(3, 1)));
  await tap(UI.in.getUI('TalismanLockTipView')!.lockBtn);
  expect(UI.in.isOpen('TalismanLockTipView')).toBe(false);
  // The server also refuses to dismantle a locked talisman.
  const [locked] = talismans()
    .viewGetBagItems()
    .filter(({ isLock }) => isLock);
  talismans().talismanResolve([locked]);
  await pass(100);
  expect(inBag()).toEqual(before);
  // The talisman that isn't locked could be worn in an empty slot, so the page asks before it is dismantled.
  await tap(page.resolveBtn);
  expect(inBag()).toEqual(before);
  await tap(within<Dialog>(screen.stage!, Dialog).sureBtn);
  expect(inBag()).toEqual([talisman(3, 1)]);
  // One piece of sand is left over from the upgrade test, so only a count above 1 shows that
  // dismantling has given something.
  expect(countOf(player(), SAND)).toBeGreaterThan(1);
});

test('keeps the lock window open if the player has opened it again before the server has answered', async () => {
  await hold([talisman(3, 2), 1], [talisman(4, 2), 1]);
  const { itemList } = await openPage<TalismanResolveStackView>('TalismanMainView', 3);
  // Delays the answer to the lock request until the wait of 2000 ms below. By then the second tap
  // has opened the window again, and the late answer must not close it.
  world.lag = 1500;
  await tapRow(itemList, 0);
  await tap(UI.in.getUI('TalismanLockTipView')!.lockBtn);
  await tapRow(itemList, 0);
  await pass(2000);
  world.lag = 0;
  expect([itemList.collection!.itemAt(0).isLock, UI.in.isOpen('TalismanLockTipView')]).toEqual([true, true]);
});

test('the power on the page of talismans contains the suit that the last talisman has completed', async () => {
  const page = await openPage<TalismanStackView>('TalismanMainView', 0);
  const suit = () => use('SuitCon')!.sysInfo.getSuitInfoByType(9)!.ability;
  expect(suit()).toBe(0);
  // The talismans 3314, 3334 and 3344 go into slots 1, 2 and 3 and replace what earlier tests have
  // put there.
  for (const [index, part] of [2, 4, 5].entries()) {
    await hold([talisman(part, 4), 1]);
    // Wearing needs `idx`, which identifies the entry in the bag, and not the item ID.
    const [{ idx }] = Player.in!._items!.getItemsByItemId(talisman(part, 4));
    talismans().useTalismanEquip(index + 1, idx);
    await pass(300);
  }
  expect(suit()).toBeGreaterThan(0);
  // The page was opened before the talismans were put on, so its number is right only if the page
  // is updated after the suit has been counted.
  expect(page.powerNumView.text).toBe(String(Math.round(talismans().totalAbility)));
});

test('gives random talismans for scrolls', async () => {
  await hold([SCROLL, 10]);
  const page = await openPage<TalismanIdentifyStackView>('TalismanMainView', 1);
  const before = talismans().viewGetBagItems().length;
  await tap(page.tenGeneralBtn);
  expect([talismans().viewGetBagItems().length - before, countOf(player(), SCROLL)]).toEqual([10, 0]);
  expect(UI.in.isOpen('SeekTalismanRewardView')).toBe(true);
  // If the bag is full, the player keeps the scroll.
  const sword = 2001;
  const bag = Player.in!._items!;
  // The free space is read before anything is added, and that many swords then bring it down to 0.
  await hold([SCROLL, 1], [sword, bag.getRemainCapability(2)]);
  await tap(page.oneGeneralBtn);
  expect([bag.getRemainCapability(2), countOf(player(), SCROLL)]).toEqual([0, 1]);
});

test('automatic upgrading takes no ingots without a question if an earlier step uses up the material', async () => {
  await hold([talisman(1, 4), 1], [SAND, 99]);
  const { hall } = Player.in!;
  const [{ slotId, item }] = talismans().viewGetSlotList();
  if (!item) hall.useTalismanEquip(slotId, talismans().viewGetBagItems()[0].idx);
  // A soul level can require a slot level through `baseLv`. Raising the slot first leaves the
  // stones as the limit in this test.
  for (let level = 0; level < 9; level++) hall.talismanUpLv(slotId, 0);
  await pass(500);
  const { levelBtn, autoBtn, checkBox, costView } = await open<TalismanSoulView>('TalismanSoulView');
  take(player(), STONE, countOf(player(), STONE));
  // Leaves exactly enough stones for one step, so the second request can't be paid with material.
  await hold([STONE, costView.costNum_1]);
  Object.assign(player().props, { bindIngot: 0, ingot: 1000 });
  if (!checkBox.selected) await tap(checkBox);
  world.lag = 200;
  tapOn(levelBtn);
  // At 150 ms the first request is still on its way with a lag of 200 ms, so the client still
  // counts the stones that this request is about to use.
  await pass(150);
  tapOn(autoBtn);
  await pass(3000);
  world.lag = 0;
  expect([countOf(player(), STONE), player().props.ingot]).toEqual([0, 1000]);
});

test('a second talisman is kept if the player locks it soon after the first one', async () => {
  await hold([talisman(3, 2), 1], [talisman(4, 2), 1]);
  const { itemList } = await openPage<TalismanResolveStackView>('TalismanMainView', 3);
  const locked = () =>
    talismans()
      .viewGetBagItems()
      .filter(({ isLock }) => isLock);
  // Unlocks what earlier tests have locked, because the last expectation counts all locked
  // talismans in the bag.
  for (const { idx } of locked()) talismans().talismanLock(idx, false);
  await pass(1000);
  world.lag = 60;
  // Taps a point of the stage instead of addressing the control, so a window that still covers the
  // row would get the tap, as it would for a player.
  const tapQuickly = async (control: Component, ms: number) => {
    const { x, y } = middleOf(control);
    tapAt(screen.stage!, x, y);
    await pass(ms);
  };
  for (const row of [0, 1]) {
    await tapQuickly(itemList.rendererAt(row)!, 800);
    await tapQuickly(UI.in.getUI('TalismanLockTipView')!.lockBtn, 450);
  }
  world.lag = 0;
  expect(locked()).toHaveLength(2);
});
