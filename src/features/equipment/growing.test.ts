/*
 * Plays through the growth of equipment: meridian, forge, god arms and diamonds. A test usually
 * puts items into the bag with `hold`, opens a page, taps its buttons and then checks both sides:
 * the server's player through `player()` and `countOf`, and the client's through `Player.in` and
 * the open windows. `told` collects the messages shown to the player; the exact lists expected
 * below rely on it being empty when a test starts. The sword put on in the first god arms test is
 * refined, graded and given a diamond by later tests, and finally counts for a diamond suit, so
 * the order of the tests matters.
 */
import { expect, test, vi } from 'vitest';
import { Prompt } from '#framework/prompts/Prompt';
import { HomeDiamondView } from '#hud/widgets/HomeDiamondView';
import { pass } from '#platform/core/testing';
import type { List } from '#platform/kit/List';
import { Player } from '#player/Player';
import { ShownEquip } from '#player/tips/ShownEquip';
import { shown } from '#sandbox/inspect';
import { countOf, take } from '#sandbox/server/bag';
import { putOn } from '#sandbox/server/equipment/worn';
import {
  agreeToAll,
  hold,
  open,
  openPage,
  player,
  playGame,
  press,
  row,
  tap,
} from '#sandbox/wholeGame.testing';
import { renew } from '#ui/renewWindows';
import { UI } from '#ui/UI';
import type { DiamondInlayStackView } from './diamonds/DiamondInlayStackView';
import type { DiamondResolveStackView } from './diamonds/DiamondResolveStackView';
import type { DiamondSuitActivationItem } from './diamonds/DiamondSuitActivationItem';
import type { DiamondSuitActivationStackView } from './diamonds/DiamondSuitActivationStackView';
import type { DiamondSuitComposeStackView } from './diamonds/DiamondSuitComposeStackView';
import type { JewelleryResolveStackView } from './diamonds/JewelleryResolveStackView';
import type { GodArmsPerfectionStackView } from './godArms/GodArmsPerfectionStackView';
import type { GodArmsUpDiamondStackView } from './godArms/GodArmsUpDiamondStackView';
import type { GodArmsUpGradeStackView } from './godArms/GodArmsUpGradeStackView';
import type { GodArmsUpLevelStackView } from './godArms/GodArmsUpLevelStackView';
import type { JingMaiMainView } from './meridian/JingMaiMainView';

// Runs the client and the server in one process, with real taps. The tests depend on each other, because the
// player keeps the equipment from earlier tests.

const told = agreeToAll();

/**
 * The power as the server has it. Many tests end by comparing it with `clientAbility`, which shows
 * that client and server agree on the effect of a change.
 */
const power = () => player().props.ability;
/**
 * Goes through the client's own request `useEquip`, unlike `putOn`, which changes the worn
 * equipment on the server directly.
 */
const wear = async (...ids: number[]) => {
  await hold(...ids.map(id => [id, 1] as const));
  for (const id of ids) {
    // Looks up the position anew for each piece, since putting on the previous one may have
    // changed the bag. Throws if the client's bag lacks the item, so `hold` has to finish first.
    const [{ idx, equipPart }] = Player.in!._items!.getItemsByItemId(id);
    Player.in!.hall.useEquip(equipPart, idx);
    await pass(100);
  }
};

// The level is part of the expectations: at 60 the player can wear the second sword but not the
// third.
playGame({ level: 60, gold: 1e9, planId: 4 });

// Two upgrades use 4 of the 5 pieces. The remaining one is too little for a third, so the last tap
// leaves the level at 2 and opens the purchase window.
test('JingMaiMainView upgrades the meridian, and opens the purchase window when material is missing', async () => {
  const window = await open<JingMaiMainView>('JingMaiMainView');
  const before = power();
  await hold([4131, 5]);
  await tap(window.breakBtn);
  await tap(window.breakBtn);
  expect([player().props.veinLv, window.nameLab.text, countOf(player(), 4131)]).toEqual([2, '任脉', 1]);
  expect(power() - before).toBe(Number(window.powerLab.text));
  await tap(window.breakBtn);
  expect([player().props.veinLv, UI.in.isOpen('BuyMaterialWindow')]).toEqual([2, true]);
});

// The row is fetched before the change, so the test also proves that the existing row is updated.
// Rows count from 0 and slots from 1: row 2 shows slot 3.
test("ForgeView updates a slot when the player's equipment changes", async () => {
  const { equipList } = await openPage<{ equipList: List }>('ForgeView');
  const item = row(equipList, 2).equipItem.equipItem;
  putOn(player(), 3, { id: 2003, extra: '' });
  await pass(100);
  expect([item.visible, item.data?.id]).toEqual([true, 2003]);
});

const SWORD = 3001;
const HELMET = 3002;
const IRON = 4141;
/**
 * Index 0 is the slot with ID 1, which holds the sword. The slot is read again at each call, so no
 * test works with an outdated one.
 */
const slot = () => Player.in!._godEquipController!.sysInfo.slotInfoArr[0];
/** Changes the VIP level, which refreshes all open windows. */
async function changePrices(): Promise<void> {
  player().props.vipLevel++;
  await pass(500);
}

test("GodArmsUpLevelStackView upgrades equipment until material is missing or the player's level is too low", async () => {
  const page = await openPage<GodArmsUpLevelStackView>('GodArmsView', 0);
  // The slot is closed until the player first wears god equipment in it, and until then the page
  // hides its upgrade controls.
  expect([slot().isOpen, page.upGroup.visible]).toEqual([false, false]);
  await wear(SWORD);
  const before = power();
  expect([slot().isOpen, page.upGroup.visible]).toEqual([true, true]);
  await tap(page.upLevelBtn);
  // Without iron, the tap shows the message and also opens the window for dismantling. That window
  // has to be closed before the test goes on with the page.
  expect([told, UI.in.isOpen('GodArmsResolveWindow')]).toEqual([['common_material_num_not_enough'], true]);
  UI.in.closeUI('GodArmsResolveWindow');
  // More than needed: the upgrade uses 500 - 480 = 20. So the level stops the upgrade, not the
  // material.
  await hold([IRON, 500]);
  await tap(page.checkBox);
  // Has to be read before the tap, because afterwards the preview would be one step further. The
  // preview covers a single step, and it matches the result because the repeated upgrade also ends
  // after one, from 3001 to 3011.
  const promised = ShownEquip.of(slot(), { isNextLevel: true })!.ability;
  await tap(page.upLevelBtn);
  expect(ShownEquip.of(slot())!.ability).toBe(promised);
  // The upgrade stops at the second sword, because the player's level is too low for the third one.
  expect([slot().godEquip?.id, countOf(player(), IRON)]).toEqual([3011, 480]);
  expect(power()).toBeGreaterThan(before);
  await tap(page.upLevelBtn);
  expect(told.at(-1)).toBe('equip_god_level_not_enough');
});

test('GodArmsResolveWindow dismantles god equipment without asking for confirmation', async () => {
  await hold([HELMET, 1]);
  const { itemList } = await open('GodArmsResolveWindow');
  await tap(row(itemList).resolveBtn);
  expect(countOf(player(), HELMET)).toBe(0);
  // The count would also be 0 after a confirmed question, so the test checks separately that none
  // was asked.
  expect(Prompt.confirm).not.toHaveBeenCalled();
});

test('GodArmsPerfectionStackView refines attributes up to their maximum', async () => {
  const page = await openPage<GodArmsPerfectionStackView>('GodArmsView', 1);
  // Adds up the refinements of the slot's attributes.
  const times = () => slot().propSlotInfoArr.reduce((sum, prop) => sum + prop.times, 0);
  await hold([4142, 2], [4143, 99]);
  const kinds = slot().propSlotInfoArr.map(({ index }) => index);
  // Chooses the random value by the present kind, so that the draw is sure to give another one: if
  // the first attribute has kind 1, 0.9 leads to a later kind, otherwise 0 leads to kind 1.
  vi.spyOn(Math, 'random').mockReturnValue(kinds[0] === 1 ? 0.9 : 0);
  // The press and the tap right after it use one piece of 4142 together: the count goes from 2 to
  // 1. The next tap uses the last piece, and the one after that brings the message.
  await press(page.typeBtn, 0);
  await tap(page.typeBtn);
  expect(slot().propSlotInfoArr.map(({ index }) => index)).not.toEqual(kinds);
  expect(countOf(player(), 4142)).toBe(1);
  await tap(page.typeBtn);
  await tap(page.typeBtn);
  expect(told).toEqual(['common_material_num_not_enough']);
  // With this random value, the server refines the first attribute twice.
  vi.mocked(Math.random).mockReturnValue(0);
  await tap(page.propBtn);
  // A new attribute starts at 0.3 of its maximum and gains 0.05 per refinement, so two refinements
  // give 0.3 + 2 × 0.05 = 0.4.
  expect(slot().propSlotInfoArr.map(prop => [prop.times, prop.percent])).toEqual([
    [2, 0.4],
    [0, 0.3],
  ]);
  // From 0.3 to 1 takes 14 refinements, so two attributes take 28. At two per tap, 13 more taps
  // fill them and the next one brings the second message. The limit of 20 ends the loop if that
  // message never comes.
  for (let taps = 0; taps < 20 && told.length < 2; taps++) await tap(page.propBtn);
  expect([told.at(-1), times(), Player.in!.clientAbility]).toEqual(['equip_clear_lv_max', 28, power()]);
});

test('GodArmsUpGradeStackView consumes the selected equipment, and a failed upgrade increases the success rate', async () => {
  const page = await openPage<GodArmsUpGradeStackView>('GodArmsView', 2);
  await hold([SWORD, 3], [3002, 1]);
  await tap(page.upGradeBtn);
  expect(told).toEqual(['equip_god_no_material_selected']);
  // Leaves one piece selected on the page. The VIP change and the tap on the slot come after the
  // confirmation on purpose, because the selection has to survive both until the upgrade.
  const choose = async () => {
    await tap(page.chooseBtn);
    const window = UI.in.getUI('GodArmsChooseWindow')!;
    await tap(window.chooseBtn);
    // The upgrade consumes one item, so the player can't select a second one.
    await tap(window.itemList.rendererAt(1));
    expect([window.itemList.elementCount > 0, window.itemList.selectedIndexes]).toEqual([true, [0]]);
    await tap(window.sureBtn);
    await changePrices();
    // A tap on the selected slot keeps the selected equipment.
    await tap(page.equipItemList.rendererAt(0));
  };
  await choose();
  // 0.99 is above the success rate, so this attempt fails. It still uses up a sword (3 to 2), and
  // the rate rises to 80%.
  vi.spyOn(Math, 'random').mockReturnValue(0.99);
  await tap(page.upGradeBtn);
  expect([page.rateNumTxt.text, slot().gradeModuleInfo.grade, countOf(player(), SWORD)]).toEqual([
    '80%',
    1,
    2,
  ]);
  // The failed attempt consumed the selected piece, so a new one is needed. With 0 the attempt
  // succeeds, and the page then shows the rate of the next grade, 60%.
  await choose();
  vi.mocked(Math.random).mockReturnValue(0);
  await tap(page.upGradeBtn);
  expect([page.rateNumTxt.text, slot().gradeModuleInfo.grade, countOf(player(), SWORD)]).toEqual([
    '60%',
    2,
    1,
  ]);
  expect(Player.in!.clientAbility).toBe(power());
});

test('GodArmsChooseWindow keeps the selection when the VIP level changes or half an hour ends', async () => {
  const page = await openPage<GodArmsUpGradeStackView>('GodArmsView', 2);
  await hold([SWORD, 1]);
  await tap(page.chooseBtn);
  const window = UI.in.getUI('GodArmsChooseWindow')!;
  await tap(window.chooseBtn, window.sureBtn);
  // Opening the window again has to restore the confirmed selection. `window` is still the right
  // object here, so the interface reuses the same window.
  await tap(page.chooseBtn);
  expect(window.itemList.selectedIndexes).toEqual([0]);
  // Removes the selection without confirming, so the page still remembers piece 0. A refresh that
  // read the page's selection again would bring it back; the two checks below rule that out.
  await tap(window.itemList.rendererAt(0));
  expect(window.itemList.selectedIndexes).toEqual([]);
  await changePrices();
  expect(window.itemList.selectedIndexes).toEqual([]);
  renew(window);
  expect(window.itemList.selectedIndexes).toEqual([]);
});

test('GodArmsUpDiamondStackView replaces the mounted diamond with a better one', async () => {
  await hold([2301, 1], [2311, 1]);
  const page = await openPage<GodArmsUpDiamondStackView>('GodArmsView', 3);
  // Picks the diamond at `place`, confirms, and then mounts it with `composeBtn`. In between, the
  // selection has to survive a refresh and a tap on the slot.
  const set = async (place: number) => {
    await tap(page.chooseBtn);
    const window = UI.in.getUI('GodArmsChooseWindow2')!;
    await tap(window.itemList.rendererAt(place));
    await tap(window.sureBtn);
    await changePrices();
    await tap(page.equipItemList.rendererAt(0));
    await tap(page.composeBtn);
  };
  await set(0);
  expect([slot().godEquip?.extra?.diamond, countOf(player(), 2301)]).toEqual([2301, 0]);
  // Place 0 is now 2311, because 2301 has left the bag. Mounting it returns 2301, so the count
  // goes back to 1.
  await set(0);
  expect([slot().godEquip?.extra?.diamond, countOf(player(), 2301)]).toEqual([2311, 1]);
  // The selected diamond leaves the bag before the player taps the button.
  await hold([2321, 1]);
  await tap(page.chooseBtn);
  await tap(
    UI.in.getUI('GodArmsChooseWindow2')!.itemList.rendererAt(0),
    UI.in.getUI('GodArmsChooseWindow2')!.sureBtn,
  );
  // Removes the piece on the server, and the wait lets the client hear of it. The button then has
  // to act as if nothing were selected, and must not use the missing piece.
  take(player(), 2321, 1);
  await pass(100);
  await tap(page.composeBtn);
  expect(told).toEqual(['equip_god_no_material_selected']);
  // The first diamond is in the bag again. It is worse than the mounted one, so there is no red point.
  expect(Player.in!._godEquipController!.checkCanUpDiamondBySlotId(1)).toBe(false);
  expect(Player.in!.clientAbility).toBe(power());
});

const diamonds = () => Player.in!._diamondCon!.get_sysInfo();

test('DiamondMainView activates the tiers of a suit in order, then inlays and upgrades jewellery', async () => {
  // Seven pieces, which together with the sword from the earlier tests make the eight that the
  // highest tier requires.
  await wear(2042, 2043, 2044, 2045, 2046, 2047, 2048);
  UI.in.closeOpenedUI();
  await pass(400);
  const isButton = (part: object) => part instanceof HomeDiamondView;
  // Enters through the button in the main view, which is found by its class in the displayed tree.
  // The open windows were closed before so that the main view can be tapped.
  await tap(Array.from(shown(UI.in.getUI('MainView')!)).find(isButton) as HomeDiamondView);
  const { page } = UI.in.getUI('DiamondMainView') as unknown as { page: DiamondSuitActivationStackView };
  const step = (place: number) => page.propDataGrp.rendererAt(place) as DiamondSuitActivationItem;
  expect(page.propDataGrp.elementCount).toBe(4);
  // The second tier is refused as long as the first is not active.
  await tap(step(1).activationBtn);
  expect(told).toEqual(['diamond_pre_suit_first']);
  // The sword is god equipment. Its mounted diamond is better than the one that the suit requires, so the
  // slot of the sword counts for the suit.
  for (const place of [0, 1, 2]) await tap(step(place).activationBtn);
  // Activates the tier for eight pieces by a direct call; the loop above taps the three before it.
  Player.in!._diamondCon!.activeSuitAtt(diamonds().getSuitInfoById(1)!.getItemIntfByNum(8)!);
  await pass(200);
  expect(diamonds().getSuitInfoById(1)!.highest?.targetNum).toBe(8);
  expect([Number(page.powerNumView.text) > 0, Player.in!.clientAbility]).toEqual([true, power()]);

  await hold([3801, 1], [3811, 1], [4151, 10]);
  const slots = await openPage<DiamondInlayStackView>('DiamondMainView', 3);
  await tap(slots.rightList.rendererAt(0));
  expect(told.at(-1)).toBe('diamond_lock');
  // A tap on an empty slot opens the choice of jewellery. Once the slot is filled, the same tap
  // further below opens the upgrade window instead.
  await tap(slots.leftList.rendererAt(0));
  const choice = UI.in.getUI('DiamondInlayChooseWindow')!;
  await tap(choice.itemDataGrp.rendererAt(0));
  await tap(UI.in.getUI('ItemJewelleryTip')!.inlayBtn);
  const jewel = () => diamonds().getSuitInfoById(1)!.slot_1?.id;
  expect([jewel(), UI.in.isOpen('DiamondInlayChooseWindow')]).toEqual([3801, false]);
  await tap(slots.leftList.rendererAt(0));
  const window = UI.in.getUI('JewelleryUpgradeWindow')!;
  await tap(window.upgradeBtn);
  expect([jewel(), countOf(player(), 4151)]).toEqual([3802, 0]);
  // The first upgrade used all ten pieces of 4151, so this tap must leave 3802 unchanged.
  await tap(window.upgradeBtn);
  expect([jewel(), Player.in!.clientAbility]).toEqual([3802, power()]);
});

test('DiamondSuitComposeStackView uses the worn equipment as material, and puts on the new equipment', async () => {
  await wear(2052);
  // One 2052 is worn and one is in the bag. After composing, neither is left: the slot holds 2302
  // and the bag count is 0.
  await hold([2052, 1]);
  const page = await openPage<DiamondSuitComposeStackView>('DiamondMainView', 1);
  const helmet = [...page.itemList.collection!].findIndex(({ item }) => item.equipPart === 2);
  await tap(page.itemList.rendererAt(helmet));
  const recipe = page.itemList.selectedItem;
  const { dQuality, dLevel } = recipe;
  // `toBe` compares identity: the lookup by quality, level and part has to return the very object
  // that the list shows.
  expect(Player.in!._diamondCon!.get_sysInfo().getPartInfo(dQuality, dLevel, 2)).toBe(recipe);
  await tap(page.composeBtn);
  expect([Player.in!._heroEquips!.getHeroEquipBySlotId(2)?.id, countOf(player(), 2052)]).toEqual([2302, 0]);
  await tap(page.composeBtn);
  // The second tap lacks material, so it brings the test's single message and leaves the new
  // helmet in place.
  expect([Player.in!._heroEquips!.getHeroEquipBySlotId(2)?.id, told.length]).toEqual([2302, 1]);
  // When the page opens again, it selects a recipe for which the player has the material.
  const { material, num } = page.itemList.collection!.itemAt(3)!;
  await hold([material, num]);
  const { itemList } = await openPage<DiamondSuitComposeStackView>('DiamondMainView', 1);
  expect(Player.in!._diamondCon!.checkSuitPartCanCompose(itemList.selectedItem)).toBe(true);
});

const ids = (list: Iterable<any>) => Array.from(list, item => item.id);

test('JewelleryResolveStackView dismantles the selected jewellery and removes it from the list', async () => {
  await hold([3802, 1], [3812, 1]);
  const { itemList, resolveBtn } = await openPage<JewelleryResolveStackView>('DiamondMainView', 4);
  itemList.selectedItems = [...itemList.collection!].filter(item => item.id === 3802);
  await tap(resolveBtn);
  expect([ids(itemList.collection!), ids(itemList.selectedItems)]).toEqual([[3812], []]);
});

test('DiamondResolveStackView asks before it dismantles equipment that is better than the worn equipment', async () => {
  putOn(player(), 8, { id: 2008, extra: '' });
  await hold([2308, 1]);
  const page = await openPage<DiamondResolveStackView>('DiamondMainView', 2);
  await tap(page.typeList.rendererAt(0), page.numList.rendererAt(0));
  // For this one question, `confirm` returns nothing in place of an agreement, so the better piece
  // has to stay in the bag. `as never` gets the value past the declared return type.
  vi.mocked(Prompt.confirm).mockReturnValueOnce(undefined as never);
  await tap(page.resolveBtn);
  expect(countOf(player(), 2308)).toBe(1);
});

test('DiamondResolveStackView selects items by diamond colour and level', async () => {
  await hold([2313, 1], [2401, 1]);
  const page = await openPage<DiamondResolveStackView>('DiamondMainView', 2);
  const chosen = () => page.itemList.selectedItems.map(({ id }) => id).sort();
  // -1 stands for any quality or any level, so this is the full list of what the filters can
  // select.
  const held = Player.in!._items!.getItemsByQualityAndLevel(-1, -1).map(({ id }) => id);
  const labels = [page.typeList, page.numList].map(list =>
    [0, 1].map(place => row(list, place).labelTxt.text),
  );
  expect(labels).toEqual([
    ['全部', '绿钻'],
    ['全部', '1钻'],
  ]);
  await tap(page.typeList.rendererAt(1));
  // A colour without a level selects nothing yet. With place 2, the second level, the two filters
  // together select 2313.
  expect(chosen()).toEqual([]);
  await tap(page.numList.rendererAt(2));
  expect(chosen()).toEqual([2313]);
  await tap(page.numList.rendererAt(0));
  await tap(page.typeList.rendererAt(0));
  // A second tap on the filter for all colours doesn't deselect it.
  await tap(page.typeList.rendererAt(0));
  // `held` is sorted in the same way as `chosen`, so the order in which items were selected
  // doesn't matter.
  expect([page.typeList.selectedIndexes, chosen()]).toEqual([[0], held.sort()]);
  await tap(page.typeList.rendererAt(2));
  // Choosing one colour replaces the entry for all colours, while the level filter stays on all
  // levels.
  expect([page.typeList.selectedIndexes, chosen()]).toEqual([[2], [2401]]);
  const { lvInfo } = diamonds();
  // Adds both fields, so the comparison also holds if the dismantling raises the level and moves
  // experience from `exp` to `totalExp`. `lvInfo` is read again afterwards, so the client has to
  // update this same object.
  const before = lvInfo.totalExp + lvInfo.exp;
  // The preview depends on the selection, which is empty after dismantling, so it has to be read
  // first.
  const gain = page.bar.tempValue;
  await tap(page.resolveBtn);
  expect([ids(page.itemList.collection!).includes(2401), chosen()]).toEqual([false, []]);
  expect([countOf(player(), 2401), lvInfo.totalExp + lvInfo.exp]).toEqual([0, before + gain]);
  expect([gain > 0, Player.in!.clientAbility]).toEqual([true, power()]);
});
