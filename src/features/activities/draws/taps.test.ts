/*
 * Follows draws from the tap on a button through the client to the server's state, and back to the
 * windows that show prizes, prices and storage. The tests share one player, one clock and the
 * `SeekTreasure` instance, so each sets the items, money or draw counts that it depends on.
 * Writing to the server's `draws` state doesn't inform the client. Most tests therefore also
 * update the client's copy, and the test for a refused draw leaves it outdated on purpose. `pass`
 * lets time go by for timers and replies, while `moveClock` jumps to the edges of a discount.
 */
import { afterEach, beforeAll, expect, test, vi } from 'vitest';
import * as Events from '#framework/events';
import { Dialog } from '#framework/prompts/Dialog';
import { Prompt } from '#framework/prompts/Prompt';
import { GuideManager } from '#hud/plot/GuideManager';
import { App } from '#platform/core/App';
import { pass } from '#platform/core/testing';
import { screen } from '#platform/engine/screen';
import { Player } from '#player/Player';
import { countOf, give, take } from '#sandbox/server/bag';
import { moveClock, nextWindow, now, windowOf } from '#sandbox/server/clock';
import { openPage, player, playGame, press, within } from '#sandbox/wholeGame.testing';
import { UI } from '#ui/UI';
import { DrawInfo } from './DrawInfo';
import type { SeekAltarStackView } from './SeekAltarStackView';
import { SeekTreasure } from './SeekTreasure';

// Runs the client and its server in one process, and taps real buttons.

const INCENSE = 7405;
/**
 * A prize that is presented in `specialGrp`, whereas `HIGH` is presented in `highGrp`.
 */
const SPECIAL = 515;
const HIGH = 103;
const PLAIN = 101;
/**
 * One minute, enough for the reply and the whole presentation of the prizes to finish.
 */
const LONG = 60_000;
/**
 * Schedule during which the third altar is cheaper: 24 instead of 30 for one draw, a factor of
 * 0.8.
 */
const CHEAP_HOURS = 71_251;

const result = () => UI.in.getUI('SeekAltarResultView')!;
/**
 * Hands a result straight to the client's handler, so no draw takes place and nothing is paid. The
 * third argument is 1 for a single prize and 2 for several.
 */
const won = (ids: readonly number[]) =>
  SeekTreasure.in!.drawCardResult(
    ...([0, 2, ids.length > 1 ? 2 : 1, -1, 0, 0, 0, false] as const),
    ids.map(id => ({ idx: 0, id, num: 1, extra: '' })),
    [],
    0,
  );

playGame({ level: 60 });
// Starts from zero, because the first test expects exact counts after it has given 10.
beforeAll(() => take(player(), INCENSE, countOf(player(), INCENSE)));
// The setting lives in the shared instance and would otherwise carry over to the next test.
afterEach(() => void (SeekTreasure.in!.isSkipEffect = false));

test("draws once for free, then for items, and puts the prizes into the altar's storage", async () => {
  give(player(), [{ id: INCENSE, num: 10 }]);
  await pass(100);
  const page = await openPage<SeekAltarStackView>('SeekTreasureView', 0);
  await press(page.skipBox);
  // The first draw is free and leaves all 10 items. The ten draws after it use them up.
  await press(page.offer1.buyBtn, LONG);
  expect([countOf(player(), INCENSE), result().costGrp.visible]).toEqual([10, true]);
  await press(result().offer2.buyBtn, LONG);
  expect([countOf(player(), INCENSE), result().itemList.elementCount]).toEqual([0, 10]);
  // The window with the offer only opens when the player closes the result window.
  expect(UI.in.isOpen('LotteryPopupWindow')).toBe(false);
  // Closing the result opens two offers in a queue. Each must be on top when its turn comes, and
  // closing it makes way for the next.
  result().close();
  await pass(500);
  for (const offer of ['FirstPopUpWindow', 'LotteryPopupWindow'] as const) {
    expect(UI.in.opened.at(-1)).toBe(UI.in.getUI(offer));
    UI.in.closeUI(offer);
  }

  await press(page.bagBtn);
  const store = UI.in.getUI('SeekAltarBagWindow')!;
  const held = SeekTreasure.in!.getBagItems(1);
  // Adds up the amounts, since equal prizes may share a cell: 1 + 10 draws make 11.
  expect(held.reduce((sum, item) => sum + item!.num, 0)).toBe(11);
  // Counted per item before the transfer, because the bag may already hold some. The comparison
  // below assumes that each item is in one cell only.
  const before = held.map(item => countOf(player(), item!.id));
  await press(store.takeAllBtn);
  expect(SeekTreasure.in!.getBagItems(1)).toEqual([]);
  expect(held.map((item, place) => countOf(player(), item!.id) - before[place])).toEqual(
    held.map(item => item!.num),
  );
});

test('moves as many items to the bag as fit, and tells the player that some items are left', async () => {
  const told = vi.spyOn(Prompt, 'msgId');
  const SWORD = 2002;
  // The same 300 items go into the server's storage and, in the next line, into the client's.
  (player().character.areas as any).draws.bags[1] = { 1: { id: SWORD, num: 300 } };
  SeekTreasure.in!.onLoadRecruitBag(1, [{ idx: 1, id: SWORD, num: 300, extra: '' }]);
  const page = await openPage<SeekAltarStackView>('SeekTreasureView', 0);
  await press(page.bagBtn);
  const before = countOf(player(), SWORD);
  await press(UI.in.getUI('SeekAltarBagWindow')!.takeAllBtn);
  const taken = countOf(player(), SWORD) - before;
  // If everything fitted, the cell would be gone and its amount `undefined` instead of 0, so this
  // also proves that a rest remains.
  expect([taken > 0, SeekTreasure.in!.getBagItems(1)[0]?.num, told.mock.calls.length]).toEqual([
    true,
    300 - taken,
    1,
  ]);
  // Frees the bag again for the tests that follow.
  take(player(), SWORD, taken);
});

test('enables the draw button again after the server has refused a draw', async () => {
  const page = await openPage<SeekAltarStackView>('SeekTreasureView', 2);
  give(player(), [{ id: INCENSE, num: 10 }]);
  await pass(100);
  // Changes the number of today's draws only on the server. The client still sends the request, and the server refuses
  // it.
  const state = (player().character.areas as any).draws.pools[3];
  // The limit is 100 draws a day, so ten more would make 105.
  state.today = 95;
  await press(page.offer2.buyBtn, 1000);
  expect([
    countOf(player(), INCENSE),
    page.offer2.buyBtn.enabled,
    UI.in.isOpen('SeekAltarResultView'),
  ]).toEqual([...[10, true], false]);
});

test('charges the reduced price that the altar shows, and allows no draw beyond the daily limit', async () => {
  take(player(), INCENSE, countOf(player(), INCENSE));
  player().props.ingot = 1000;
  // Answers yes at once to the question whether to pay with money.
  vi.spyOn(Prompt, 'confirm').mockImplementation((_text, _title, _labels, onYes) => onYes?.() as never);
  // One second after the discount starts, so that it is certainly open.
  moveClock(player(), nextWindow(player(), CHEAP_HOURS) - now(player()) + 1000);
  await pass(3000);
  const state = (player().character.areas as any).draws.pools[3];
  // Leaves exactly one draw for today, and no free one, so that the draw has to be paid for.
  Object.assign(state, { today: 99, isFreeGone: true });
  SeekTreasure.in!.onDrawInfos(
    [{ ...SeekTreasure.in!.getInfoById(3)!, drawId: 3, cd: -1, dayDrawNum: 99, boxIds: [] }],
    [],
  );
  const page = await openPage<SeekAltarStackView>('SeekTreasureView', 2);
  const { costNum_1: full, discountNum_1: price } = page.offer1.costView;
  const draw = async () => {
    await press(page.offer1.buyBtn, 1000);
    return player().props.ingot;
  };
  // The elements are evaluated in order. The first draw takes 24 and leaves 976, and the second
  // exceeds the limit and takes nothing.
  expect([full, price, await draw(), await draw()]).toEqual([30, 24, 976, 976]);
});

test('asks again with the full price of a draw if its discount ends while the question is open', async () => {
  player().props.ingot = 1000;
  // The clock may still be inside the discount from an earlier test. Both values are 0 if it
  // isn't, and the end is then looked up after the jump.
  const { start, end } = windowOf(player(), CHEAP_HOURS) ?? { start: 0, end: 0 };
  if (!start) moveClock(player(), nextWindow(player(), CHEAP_HOURS) - now(player()) + 1000);
  await pass(3000);
  const state = (player().character.areas as any).draws.pools[3];
  Object.assign(state, { today: 20, isFreeGone: true });
  SeekTreasure.in!.onDrawInfos(
    [{ ...SeekTreasure.in!.getInfoById(3)!, drawId: 3, cd: -1, dayDrawNum: 20, boxIds: [] }],
    [],
  );
  const page = await openPage<SeekAltarStackView>('SeekTreasureView', 2);
  // Searches again on each call, because the second question may be another dialog.
  const question = () => within<Dialog>(screen.stage!, Dialog);
  await press(page.offer1.buyBtn);
  const asked = question().txtMsg.text;
  moveClock(player(), (end || windowOf(player(), CHEAP_HOURS)!.end) - now(player()) + 1000);
  await pass(4000);
  await press(question().sureBtn, 1000);
  // The first yes was given for 24, so it must not pay 30. The money is still complete while the
  // new question is open.
  expect([asked, question().txtMsg.text, player().props.ingot]).toEqual([
    expect.stringContaining('24元宝'),
    expect.stringContaining('30元宝'),
    1000,
  ]);
  await press(question().sureBtn, 1000);
  expect(player().props.ingot).toBe(970);
});

test("doesn't take the full price for a tap in the moment in which a discount ends", async () => {
  player().props.ingot = 1000;
  vi.spyOn(Prompt, 'confirm').mockImplementation((_text, _title, _labels, onYes) => onYes?.() as never);
  if (!windowOf(player(), CHEAP_HOURS))
    moveClock(player(), nextWindow(player(), CHEAP_HOURS) - now(player()) + 1000);
  const { end } = windowOf(player(), CHEAP_HOURS)!;
  // Six seconds before the end. The next line uses up three of them, which leaves time to open the
  // page at the reduced price.
  moveClock(player(), end - now(player()) - 6000);
  await pass(3000);
  Object.assign((player().character.areas as any).draws.pools[3], { today: 20, isFreeGone: true });
  SeekTreasure.in!.getInfoById(3)!.cd = -1;
  const { buyBtn } = (await openPage<SeekAltarStackView>('SeekTreasureView', 2)).offer2;
  // Only 20 ms after the end, so the tap comes before the page has had much time to update.
  await pass(end - now(player()) + 20);
  await press(buyBtn, 1200);
  const afterEnd = player().props.ingot;
  await press(buyBtn, 1000);
  // The first tap costs nothing. The second pays the full 280 for ten draws, where the reduced
  // price would have been 224 and left 776.
  expect([afterEnd, player().props.ingot]).toEqual([1000, 720]);
});

test('shows high and special prizes one after another, continues on a tap, and can be closed after the last prize', async () => {
  // High and special prizes are presented even when animations are skipped.
  SeekTreasure.in!.isSkipEffect = true;
  won([SPECIAL, SPECIAL]);
  const view = result();
  await pass(2500);
  expect([view.specialGrp.visible, view.specialTxt.text, view.autoClose]).toEqual([true, '碧水麒麟', false]);
  await press(view.tapLayer, 2500);
  // The group stays visible because the second prize is special too. `autoClose` remains false
  // until the last prize has been shown.
  expect([view.specialGrp.visible, view.autoClose]).toEqual([true, false]);
  // A new draw starts the presentation again.
  won([HIGH]);
  await pass(2500);
  expect([view.specialGrp.visible, view.highGrp.visible, view.highTxt.text]).toEqual([
    false,
    true,
    '天外陨铁',
  ]);
  await pass(5000);
  expect([view.highGrp.visible, view.costGrp.visible, view.autoClose]).toEqual([false, true, true]);
  // The previous prize is hidden while the animation for the next prize plays.
  won([HIGH]);
  await pass(500);
  expect([view.highGrp.visible, view.highItem.visible]).toEqual([true, false]);
  await pass(7000);
  // After the altar was replaced, the button draws from the new altar.
  const drawn = vi.spyOn(SeekTreasure.in!, 'drawCard').mockImplementation(() => {});
  // Replaces pool 2 with pool 3 while the result window is open. The button must then pass 3 as
  // the pool, with 2 for ten draws.
  App.dispatch(Events.altarChanged, { type: 2, recruitId: 3, now: 3, old: 2 });
  await press(view.offer2.buyBtn);
  expect(drawn.mock.calls).toEqual([[3, 2]]);
  await press(view.hintTxt);
  expect(UI.in.isOpen('SeekAltarResultView')).toBe(false);

  // If the window closes while it shows prizes, all animations end.
  won(Array.from({ length: 10 }, () => PLAIN));
  // Closes the window in the middle of the presentation. The long wait gives leftover timers the
  // chance to run and cause an error.
  await pass(400);
  UI.in.closeUI('SeekAltarResultView');
  await pass(LONG);
  expect(UI.in.isOpen('SeekAltarResultView')).toBe(false);
});

test('shows no prizes or offers of an altar that the player no longer has', async () => {
  const { altarPetId } = player().props;
  const visible: boolean[][] = [];
  // The second altar depends on `altarPetId`, and 0 means that the player has none. The original
  // value is put back after the loop.
  for (const id of [altarPetId, 0]) {
    player().props.altarPetId = id;
    await pass(300);
    const { itemScroller, luckyGrp, offer1 } = await openPage<SeekAltarStackView>('SeekTreasureView', 1);
    visible.push([itemScroller, luckyGrp, offer1].map(part => part.visible));
  }
  player().props.altarPetId = altarPetId;
  await pass(300);
  expect(visible).toEqual([
    [true, true, true],
    [false, false, false],
  ]);
});

test('a guide can open the storage of a pool by its ID', async () => {
  await openPage('SeekTreasureView', 0);
  const { callback, thisObject } = GuideManager.getGuide('SeekAltarStackView.openBag')!;
  // The ID comes from the guide, while `altarType` comes from the open page, which is why 3 and 1
  // appear together.
  callback.call(thisObject, 3);
  expect(UI.in.getUI('SeekAltarBagWindow')?.params).toEqual({ id: 3, altarType: 1 });
  UI.in.closeUI('SeekAltarBagWindow');
});

test('hides the gift of a draw while the pool has none', async () => {
  const page = await openPage<SeekAltarStackView>('SeekTreasureView', 0);
  const { giveItem, giveTxt } = page.offer1;
  // Replaces the getter on the prototype, so it applies to every `DrawInfo` that the page reads.
  const gift = vi.spyOn(DrawInfo.prototype, 'giveItem', 'get');
  const seen: unknown[] = [[giveItem.visible, giveTxt.text]];
  gift.mockReturnValue(undefined);
  SeekTreasure.in!.UpStateChange();
  seen.push([giveItem.visible, giveTxt.text]);
  expect(seen).toEqual([
    [true, '强化石'],
    [false, ''],
  ]);
});

test('increases the recruiting score with each draw, and gives a reward for the score', async () => {
  player().props.recruitScore = 12;
  await pass(100);
  const page = await openPage<SeekAltarStackView>('SeekTreasureView', 0);
  await press(page.rankBtn, 1000);
  const ranking = UI.in.getUI('RevelationRankView')!;
  const before = countOf(player(), INCENSE);
  await press(ranking.getBtn);
  // Claiming gives 2 items but doesn't use up the score of 12. The text then names 30 as the next
  // goal, which 12 doesn't reach, so the second tap gives nothing.
  expect([countOf(player(), INCENSE) - before, Player.in!.recruitScore]).toEqual([2, 12]);
  expect(ranking.valueTxt.text).toContain('30');
  await press(ranking.getBtn);
  expect(countOf(player(), INCENSE) - before).toBe(2);
});
