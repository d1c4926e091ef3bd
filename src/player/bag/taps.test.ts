/*
 * Plays the whole game in the sandbox and checks what taps in the bag lead to. The tests put items
 * into the bag of one shared player, tap cells or buttons, wait for the answers, and then compare
 * the open windows with the item counts on the server. The player, the open windows and `told`
 * carry over from test to test, so the order matters.
 */
import { expect, test, vi } from 'vitest';
import { Prompt } from '#framework/prompts/Prompt';
import { EquipWearPromptMgr } from '#hud/EquipWearPromptMgr';
import { use } from '#platform/core/classes';
import { pass } from '#platform/core/testing';
import { screen } from '#platform/engine/screen';
import { middleOf, shown, tapAt } from '#sandbox/inspect';
import { countOf, swap, take } from '#sandbox/server/bag';
import { setFunction } from '#sandbox/server/functions';
import { spoils } from '#sandbox/server/rooms/Battle';
import { codeOf, rowsOf } from '#sandbox/server/tables';
import { agreeToAll, hold, openPage, player, playGame, press, tap, view } from '#sandbox/wholeGame.testing';
import { UI } from '#ui/UI';
import { BagGoodsItem } from './BagGoodsItem';

const PELLET = 201;
const SOLDIER_TOKEN = 501;
const TOKEN = 511;

playGame({ level: 40 });
/**
 * Collects message codes across tests. The first test expects exactly its own two, so a test
 * placed before it must not leave any behind.
 */
const told = agreeToAll();

/**
 * Returns undefined if no cell on the page shows the item. The class is checked first, so `data`
 * is only read from cells.
 */
const cellOf = (page: any, id: number) =>
  [...shown(page)].find(each => each instanceof BagGoodsItem && each.data.id === id);

test('uses the remaining items if the number changes while the tip is open', async () => {
  await hold([PELLET, 9]);
  await tap(cellOf(await openPage('BagView', 1), PELLET));
  const held = countOf(player(), PELLET);
  // Leaves 4 pellets whatever the bag held before: with 9, it uses 5. The open tip must follow
  // down to 4, and its button then uses those. That makes two uses, hence two messages.
  use('BagItems')!.useItem(PELLET, held - 4);
  await pass(500);
  const tip = view('ItemUseTip');
  expect([tip.stepNumView.num, tip.numTxt.text]).toEqual([4, '4']);
  await press(tip.useBtn, 500);
  const gained = codeOf('item_exp_gained');
  expect([countOf(player(), PELLET), told]).toEqual([0, [gained, gained]]);
});

test("a tap on equipment shows its details even if the player can't dismantle equipment yet", async () => {
  const RESOLVING = 50_011;
  const SWORD = 2001;
  setFunction(player(), RESOLVING, 0);
  await hold([SWORD, 1]);
  await tap(cellOf(await openPage('BagView', 0), SWORD));
  expect(view('ItemEquipTip').isShow).toBe(true);
  // Restores the feature for the later tests, which share the player.
  setFunction(player(), RESOLVING, 1);
});

test('lets the player quickly look at one item after the other', async () => {
  const OUTSIDE = { x: 10, y: 1100 };
  await hold([PELLET, 1], [TOKEN, 1]);
  const page = await openPage('BagView', 1);
  // Measures both positions before the first tap, while nothing has opened on top of the page.
  const [first, second] = [PELLET, TOKEN].map(id => middleOf(cellOf(page, id)!));
  for (const { x, y } of [first, OUTSIDE, second]) {
    // Taps by coordinates, so whatever lies on top at that point receives the tap, as it would for
    // a real player.
    tapAt(screen.stage!, x, y);
    await pass(y === first.y ? 700 : 300);
  }
  expect((UI.in.opened.at(-1) as any).params.data.id).toBe(TOKEN);
});

test('offers equipment won from a boss, and puts it on automatically after a few seconds', async () => {
  const BELT = 2044;
  const held = countOf(player(), BELT);
  UI.in.closeOpenedUI();
  // Waits for the announcements of newly opened game features.
  await pass(12_000);
  spoils(player(), [{ id: BELT, num: 1 }]);
  await pass(4000);
  // After 4 seconds the offer is still running and the belt is in the bag. 5 seconds later the
  // belt must have left the bag without a tap.
  expect([EquipWearPromptMgr.in!.isRunning, countOf(player(), BELT)]).toEqual([true, held + 1]);
  await pass(5000);
  expect([EquipWearPromptMgr.in!.isRunning, countOf(player(), BELT)]).toEqual([false, held]);
});

test("a tap on an active soldier's token opens nothing", async () => {
  await hold([SOLDIER_TOKEN, 3]);
  const soldier = use('Player')!.assistController!.getInfoByItemId(SOLDIER_TOKEN)!;
  use('Player')!.hall.soldierActive(soldier.id);
  await pass(1500);
  const bag = await openPage('BagView', 1);
  // Copies the number before the tap, because `opened` itself may change.
  const { length } = UI.in.opened;
  await tap(cellOf(bag, SOLDIER_TOKEN));
  // Checks `isActive` too, since an unchanged number of windows proves nothing if the activation
  // failed.
  expect([soldier.isActive, UI.in.opened.length]).toEqual([true, length]);
});

test('dismantles a surplus token into material for the companion', async () => {
  await hold([TOKEN, 3]);
  const pet = use('Player')!.assistController!.getInfoByItemId(TOKEN)!;
  const { activationItem2, demolitionNum } = pet;
  use('Player')!.hall.petActive(pet.id);
  await pass(1500);
  // Counted after the activation, which may use up tokens itself. If 2 are left and
  // `demolitionNum` is 10, the material must grow by 20.
  const left = countOf(player(), TOKEN);
  UI.in.openUI('ItemDeView', use('BagItems')!.getItemsByItemId(TOKEN)[0]);
  await pass(500);
  const previous = countOf(player(), activationItem2);
  await press(view('ItemDeView').deBtn, 500);
  expect(countOf(player(), activationItem2)).toBe(previous + left * demolitionNum);
});

test("the use button of each usable item uses the item, or shows why the item can't be used", async () => {
  const silent: string[] = [];
  // Keeps one item for each pair of sub-type and effect. Of several rows with the same pair, the
  // last one wins.
  const kinds = new Map(
    rowsOf('ItemData')
      .filter(({ type, listType, useEffect }) => type === 1 && listType && useEffect)
      .map(row => [`${row.subType} ${row.useEffect}`, row]),
  );
  for (const { id, name } of kinds.values()) {
    // Clears earlier messages, so that only those about this item count as a reason.
    told.length = 0;
    // Removes existing copies, so that a count of 0 after the press proves the use.
    take(player(), id, countOf(player(), id));
    await hold([id, 1]);
    const cell = cellOf(await openPage('BagView', 1), id);
    // Skips items with an instant effect, because they are used as soon as they arrive.
    if (!cell) continue;
    await tap(cell);
    const tip = UI.in.opened.at(-1) as any;
    await press(tip.useBtn ?? tip.openBtn, 500);
    const isUsed = !countOf(player(), id) || UI.in.isOpen('ChooseItemWindowTip');
    // An item is silent if it was neither used nor explained. The code `sys_params_wrong` doesn't
    // count as an explanation.
    if (!isUsed && (!told.length || told.includes(codeOf('sys_params_wrong')))) silent.push(name);
  }
  expect(silent).toEqual([]);
});

test('a tip closes when its item expires', async () => {
  await hold([621, 1]);
  await tap(cellOf(await openPage('BagView', 1), 621));
  // Taking the item away on the server plays the part of the expiry.
  take(player(), 621, 1);
  await pass(300);
  expect(UI.in.isOpen('ItemUseTip')).toBe(false);
});

test('the warning about a full bag never leads to an empty window', async () => {
  // Runs the callback of the alert at once, as if the player had closed it. `warnOfFull` opens its
  // window from there.
  vi.spyOn(Prompt, 'alert').mockImplementation(
    (_text, _title, _label, onClose) => onClose?.({} as never) as never,
  );
  const pieces = rowsOf('ItemData').filter(({ listType }) => listType === 2);
  const empty: string[] = [];
  for (const { id, name } of new Map(pieces.map(row => [row.subType, row])).values()) {
    // Empties the equipment page, so that the choice of window depends on a single sub-type.
    for (const { idx } of use('BagItems')!.getAllItemsByPage(2)) swap(player(), idx, null);
    await hold([id, 96]);
    UI.in.closeOpenedUI();
    use('BagItems')!.checkAllCapability();
    await pass(500);
    // Another window was chosen for this sub-type, so `ResolveView` needn't list the item.
    if (!UI.in.isOpen('ResolveView')) continue;
    if (![...shown(view('ResolveView'))].some((each: any) => each.data?.id === id)) empty.push(name);
  }
  expect(empty).toEqual([]);
});
