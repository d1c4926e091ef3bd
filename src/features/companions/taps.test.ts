/*
 * Taps through the pages of bonds, companions and the stoic and through the bottom menu, and
 * checks the controls, the client's data and the server's player. Tests prepare the player with
 * `hold` or with requests through `hall`, and use `pass` to give the answers time to arrive.
 * Several tests raise `world.lag` so that a second tap comes before the answer to the first, which
 * is where outdated counts and prices matter. The game is started once for all tests, so activated
 * companions, levels and check boxes can carry over.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { Dialog } from '#framework/prompts/Dialog';
import { App } from '#platform/core/App';
import { pass } from '#platform/core/testing';
import { screen } from '#platform/engine/screen';
import { Player } from '#player/Player';
import { tapOn } from '#sandbox/inspect';
import { countOf, take } from '#sandbox/server/bag';
import {
  hold,
  open,
  openPage,
  player,
  playGame,
  press,
  tap,
  view,
  within,
  world,
} from '#sandbox/wholeGame.testing';
import { SceneManager } from '#scene/SceneManager';
import { RedManager } from '#ui/red/RedManager';
import { renew } from '#ui/renewWindows';
import { UI } from '#ui/UI';
import { FetterCon } from './fetters/FetterCon';
import type { FetterMainView } from './fetters/FetterMainView';
import type { FetterScrollerItem } from './fetters/FetterScrollerItem';
import type { FetterUpgradeWindow } from './fetters/FetterUpgradeWindow';
import type { FetterUpstarWindow } from './fetters/FetterUpstarWindow';
import type { PetUpLevelStackView } from './pets/PetUpLevelStackView';
import { StoicCon } from './stoics/StoicCon';
import type { StoicEnchantingStackView } from './stoics/StoicEnchantingStackView';
import type { StoicEnchantWindowView } from './stoics/StoicEnchantWindowView';
import type { StoicMainView } from './stoics/StoicMainView';
import type { StoicStrengthenWindow } from './stoics/StoicStrengthenWindow';
import type { StoicUpLevelStackView } from './stoics/StoicUpLevelStackView';

// Runs the client and its server in one process, and taps the controls of the client.

const PET = 1;
const SOLDIER = 3;
const TOKENS = [511, 503];
/** Item IDs of the material for the stoic, for bonds and for stars. */
const GOODS = [151, 152, 153, 156, 157, 105, 143];

playGame({ level: 40, gold: 1e7 });
beforeAll(async () => {
  // `as const` makes each entry a pair of ID and number. Without it, TypeScript would infer an
  // array of any length.
  await hold(...[...TOKENS, ...GOODS].map(id => [id, 300] as const));
});

test('activates a bond and raises its levels, and shows the bond on the pages of its companions', async () => {
  // The bond is fetched once and read again after each step, so the expectations also need the
  // client to update this object in place instead of replacing it.
  const chain = FetterCon.in!.get_sysInfo().getInfoById(1)!;
  const section = (place: number) =>
    view<FetterMainView>('FetterMainView').dataGrp.rendererAt(place) as unknown as FetterScrollerItem;
  const firstOf = (place: number) => section(place).dataList.collection?.itemAt(0)?.id;
  const upgrade = () => view<FetterUpgradeWindow>('FetterUpgradeWindow');
  const { hall } = Player.in!;
  UI.in.closeOpenedUI();
  hall.petActive(PET);
  hall.soldierActive(SOLDIER);
  await pass(300);
  // Closes the windows that activating the companions may have opened, so that they don't cover
  // the bond page.
  UI.in.closeOpenedUI();

  await open('FetterMainView');
  // The first section holds active bonds and the second one the others. The bond therefore starts
  // in section 1 and has moved to section 0 after its activation.
  expect([section(0).currentState, firstOf(1)]).toEqual(['empty', chain.id]);
  await tap(section(1).dataList.rendererAt(0)!);
  expect(upgrade().currentState).toBe('not_actived');
  await tap(upgrade().activateBtn);
  expect([upgrade().currentState, firstOf(0)]).toEqual(['actived', chain.id]);

  // Selects a tab and returns the page that the stack then shows. The tap has to come first,
  // because the stack's first child is the page of the selected tab.
  const page = async (place: number) => {
    await tap(upgrade().tabBar.rendererAt(place)!);
    return upgrade().viewStack.children[0] as any;
  };
  await tap((await page(0)).upLevelBtn);
  await tap((await page(1)).autoUpLevelBtn);
  // The two tabs raise separate levels of the same bond, each by one step from 1 to 2.
  expect([chain.get_nLvInfo().level, chain.get_sLvInfo().level]).toEqual([2, 2]);
  hall.petStarUpAll(PET);
  hall.soldierStarLvUpAll(SOLDIER);
  await pass(100);
  await tap(upgrade().upStarBtn);
  await tap(view<FetterUpstarWindow>('FetterUpstarWindow').upStarBtn);
  expect(chain.get_starInfo().level).toBe(2);
  UI.in.closeOpenedUI();

  await open('PetMainView');
  const pets = view<{ page: PetUpLevelStackView }>('PetMainView').page;
  await tap(pets.fetterList.rendererAt(0)!);
  expect(upgrade().params?.id).toBe(chain.id);
});

test('raises, enchants and strengthens the stoic, and changes its look', async () => {
  const stoic = StoicCon.in!.stoicSysInfo.curStoicInfo!;
  await open('StoicMainView');
  // Looks up the page at each call, so the same helper returns the new page after a tap on another
  // tab.
  const pageOf = <P>() => (view<StoicMainView>('StoicMainView') as unknown as { page: P }).page;
  const levels = () => pageOf<StoicUpLevelStackView>();
  // Four taps lead from level 1 to level 5. The look then follows the new level, which is why
  // `showImgId` is 5 as well.
  for (let level = 1; level < 5; level++) await tap(levels().autoUpLevelBtn);
  await pass(700);
  expect([stoic.level, stoic.showImgId, levels().lvTxt.text, levels().haveShowImg.visible]).toEqual([
    5,
    5,
    '5阶',
    true,
  ]);
  expect(SceneManager.in.getPlayerStoic()?.btLevel).toBe(5);

  // The right arrow can show the look of the next level, but not the looks of higher levels.
  await tap(levels().rightBtn);
  await tap(levels().rightBtn);
  expect([levels().lvTxt.text, levels().noActivatedGrp.visible, levels().showBtn.visible]).toEqual([
    '6阶',
    true,
    false,
  ]);
  // Goes back from look 6 to look 3. A look below the current level can be chosen, and choosing it
  // leaves the level at 5.
  for (let steps = 0; steps < 3; steps++) await tap(levels().leftBtn);
  await tap(levels().showBtn);
  expect([stoic.showImgId, levels().haveShowImg.visible]).toEqual([3, true]);

  await tap(view<StoicMainView>('StoicMainView').tabBar.rendererAt(1)!);
  await tap(pageOf<StoicEnchantingStackView>().enchantBtn);
  const enchanting = () => view<StoicEnchantWindowView>('StoicEnchantWindowView');
  const slots = () => stoic.enchantModuleInfo.skillInfoArr;
  await tap(enchanting().skillList.rendererAt(1)!);
  // Gives all offered enchantments a low quality. The game would ask before it discards a better one.
  const luck = vi.spyOn(Math, 'random').mockReturnValue(0);
  await tap(enchanting().enchantFiveBtn);
  // Must be read before the exchange, which empties the list of offered enchantments.
  const best = enchanting().tempSkillList.selectedItem.buffId;
  await tap(enchanting().exchangeBtn);
  // The enchantment goes into the selected second slot and not into the first one, and the offers
  // are used up.
  expect([slots()[1].buffId, slots()[0].buffId, slots()[1].tempBuffIdArr]).toEqual([best, 0, []]);
  // The player taps "exchange" while the client waits for new enchantments. The player hasn't seen the new ones, so the
  // tap must not select any of them.
  luck.mockReturnValue(0.3);
  // Fills the list of offers without lag, so that the player has old offers on the screen when the
  // next ones are requested below.
  await tap(enchanting().enchantFiveBtn);
  for (const lag of [400, 1500]) {
    // Waits until the button accepts the next tap.
    await pass(500);
    world.lag = lag;
    tapOn(enchanting().enchantFiveBtn);
    await pass(120);
    // Comes 120 ms after the request, before the answer at either lag. The slot must keep `best`,
    // and the five offers must still be there afterwards.
    tapOn(enchanting().exchangeBtn);
    await pass(5000);
    // The lag is part of the compared values only so that a failure shows which of the two rounds
    // it belongs to.
    expect([lag, slots()[1].buffId, slots()[1].tempBuffIdArr.length]).toEqual([lag, best, 5]);
  }
  world.lag = 0;
  luck.mockRestore();
  // The third slot is locked, so the second one stays selected.
  await tap(enchanting().skillList.rendererAt(2)!);
  expect(enchanting().skillList.selectedIndex).toBe(1);
  // A refresh keeps the selected slot, whereas opening the window again, as below, starts with the
  // first slot.
  renew(enchanting());
  expect(enchanting().skillList.selectedIndex).toBe(1);
  UI.in.openUI('StoicEnchantWindowView');
  expect(enchanting().skillList.selectedIndex).toBe(0);

  // Calls the client's handler directly with level 5, which the server hasn't reached. The level
  // of 1 expected below shows that the client takes over the level in the server's answer instead
  // of counting on from 5.
  player().client.onStoicFmLvUp(0, { stoicId: 1, fmlv: 5, fmexp: 0 }, 0, 0, 0, 0, 0);
  StoicCon.in!.stoicFmeLvUpAll(1);
  await pass(100);
  expect(stoic.enchantModuleInfo.strengthenInfo.level).toBe(1);
  UI.in.closeUI('StoicEnchantWindowView');
  await open('StoicStrengthenWindow');
  expect(view<StoicStrengthenWindow>('StoicStrengthenWindow').currentState).toBe('notFullLevel_state');
});

test('StoicStrengthenWindow shows the name of the new level', async () => {
  const { strengthenInfo } = StoicCon.in!.stoicSysInfo.curStoicInfo!.enchantModuleInfo;
  const { nameTxt } = await open<StoicStrengthenWindow>('StoicStrengthenWindow');
  const before = nameTxt.text;
  // Changes the level while the window is open. The wait that follows gives the window time to
  // show the new name without being opened again.
  strengthenInfo.setLevelAndExp(7, 0);
  await pass(2000);
  expect([before, nameTxt.text]).toEqual(['凝铁', '淬钢']);
});

test('StoicEnchantWindowView selects a known buff of quality 0 instead of an unknown buff', async () => {
  // `!color` matches a quality of 0 as well as a missing one.
  const plain = Data.getData('BuffDataNew').find(({ color }) => !color)!.id;
  // The unknown ID comes first, so choosing simply the first entry would give index 0. The two
  // equal buffs show that the earlier one wins a tie, which gives index 1.
  StoicCon.in!.stoicSysInfo.curStoicInfo!.enchantModuleInfo.getSkillInfoBySlotId(1)!.set_tempBuffIdArr([
    -1,
    plain,
    plain,
  ]);
  const { tempSkillList } = await open<StoicEnchantWindowView>('StoicEnchantWindowView');
  expect(tempSkillList.selectedIndex).toBe(1);
});

test('keeps the selected enchantment when the window is refreshed, which happens each half hour', async () => {
  const [lower, higher] = [1, 2].map(
    quality => Data.getData('BuffDataNew').find(({ color }) => color === quality)!.id,
  );
  const slot = StoicCon.in!.stoicSysInfo.curStoicInfo!.enchantModuleInfo.getSkillInfoBySlotId(1)!;
  // The better enchantment comes first and would be selected by default. Tapping the lower one at
  // index 1 makes a choice that a fresh selection during the refresh would lose.
  slot.set_tempBuffIdArr([higher, lower]);
  const window = await open<StoicEnchantWindowView>('StoicEnchantWindowView');
  await tap(window.tempSkillList.rendererAt(1)!);
  renew(window);
  expect(window.tempSkillList.selectedIndex).toBe(1);
});

test.each(['PetMainView', 'PeriMainView', 'SoldierMainView'] as const)(
  '%s keeps the selected companion when a new day begins, and selects the first one when it opens again',
  async name => {
    const list = (await openPage<any>(name)).tweenListView.itemList;
    // Row 2 differs from the row that is selected at first, so a lost selection would show up as
    // 0.
    await tap(list.rendererAt(2));
    renew(view(name));
    expect(list.selectedIndex).toBe(2);
    // Opening the page again may build a new list, so the selection is read from the returned page
    // and not from `list`.
    const page = await openPage<any>(name);
    expect(page.tweenListView.itemList.selectedIndex).toBe(0);
  },
);

test('marks a new companion with a red point until it is sent into battle', async () => {
  await hold([512, 1]);
  const page = await openPage<PetUpLevelStackView>('PetMainView');
  const heads = page.tweenListView.itemList;
  await tap(heads.rendererAt(1), page.activateBtn);
  await pass(700);
  UI.in.closeUI('ShareView');
  const waits = () => RedManager.getNode(70_103, [2]);
  await pass(700);
  // Looking at another companion must not clear the mark. It goes away only when the new companion
  // is sent into battle.
  await tap(heads.rendererAt(0));
  await pass(700);
  expect(waits()).toMatchObject({ state: true });
  await tap(heads.rendererAt(1), page.battleBtn);
  await pass(700);
  expect(waits()).toMatchObject({ state: false });

  // The companion in battle is now first in the list, and the list scrolls to it.
  await tap(page.tweenListView.rightBtn);
  await pass(700);
  await tap(heads.rendererAt(heads.elementCount - 1));
  // Gives the player the item that activates the companion selected just before, so the test
  // doesn't depend on which one is last in the list.
  await hold([page.selected!.activationItem, 1]);
  await tap(page.activateBtn);
  await pass(700);
  UI.in.closeUI('ShareView');
  await pass(700);
  await tap(page.battleBtn);
  // The last companion has moved to the front by going into battle, so both the selection and the
  // scroll position must return to 0.
  expect([heads.selectedIndex, heads.scrollH]).toEqual([0, 0]);
});

test('keeps the bottom menu usable while the row of companions is open', async () => {
  // Reports each function of the table as opened, so that the tabs of the menu don't depend on the
  // player's progress.
  for (const { funcId } of ConstD.SYS_TAB_INFO_ARR)
    App.dispatch(Events.functionOpened, { id: Number(funcId) } as never);
  const { tabBar } = view('HomeView').bottomMenuView;
  const seen = [];
  // A double tap on tab 4 opens the row of companions, and the next tap closes the row.
  tapOn(tabBar.rendererAt(4));
  await pass(300);
  // The tap before the loop and the first press form the double tap that opens the row. The
  // following presses on tab 4 close it and open it again, and the press on tab 5 closes it and
  // leads to `SoldierMainView`.
  for (const place of [4, 4, 4, 5]) {
    await press(tabBar.rendererAt(place), 600);
    seen.push(UI.in.isOpen('AssitBattleEntryView'));
  }
  expect([seen, UI.in.isOpen('SoldierMainView')]).toEqual([[true, false, true, false], true]);

  // A quick tap on another tab also closes the row.
  await pass(1000);
  tapOn(tabBar.rendererAt(4));
  await pass(300);
  tapOn(tabBar.rendererAt(5));
  // Is checked without waiting, so the row has to close during the tap itself.
  expect(UI.in.isOpen('AssitBattleEntryView')).toBe(false);
});

test.each([
  ['PetMainView', 0],
  ['PeriMainView', 0],
  ['SoldierMainView', 1],
  ['StoicMainView', 0],
] as const)(
  'a feeding in %s, page %i, takes no ingots if an earlier request uses up the food',
  async (name, tab) => {
    await hold([511, 1], [521, 1], [503, 1]);
    const { hall } = Player.in!;
    hall.petActive(1);
    hall.periActive(1);
    hall.soldierActive(3);
    await pass(700);
    // The test uses only controls that all four pages have under the same names, so the type of
    // the pet page serves for each of them.
    const page = await openPage<PetUpLevelStackView>(name, tab);
    const { itemId_1: food, costNum_1: num } = page.costView;
    take(player(), food, countOf(player(), food));
    // Leaves food for exactly one feeding. With no bound ingots and 1000 ingots, any purchase
    // would show in the final count.
    await hold([food, num]);
    Object.assign(player().props, { bindIngot: 0, ingot: 1000 });
    if (!page.autoCheckBox.selected) await tap(page.autoCheckBox);
    world.lag = 400;
    tapOn(page.autoUpLevelBtn);
    // With a lag of 400 ms, the second button is tapped while the first request is unanswered and
    // the client still counts the food as available. The server must not make up for the missing
    // food with ingots.
    await pass(200);
    tapOn(page.upLevelBtn);
    await pass(3000);
    world.lag = 0;
    expect([countOf(player(), food), player().props.ingot]).toEqual([0, 1000]);
  },
);

test('asks again if an earlier feeding has raised the price while the player was reading the question', async () => {
  Player.in!.hall.petActive(1);
  await pass(700);
  const page = await openPage<PetUpLevelStackView>('PetMainView');
  const { levelInfo } = page.selected!;
  await hold([104, 99]);
  // Feeds until one more feeding completes the level. With 80 of 100 points and 10 per feeding, it
  // would feed once and stop at 90, since 90 + 10 is no longer below 100. The next feeding then
  // raises the level and with it the price.
  while (levelInfo.exp + levelInfo.addExp < levelInfo.needExp) await tap(page.upLevelBtn);
  take(player(), 104, countOf(player(), 104));
  Object.assign(player().props, { bindIngot: 0, ingot: 1000 });
  if (!page.autoCheckBox.selected) await tap(page.autoCheckBox);
  // Searches the stage at each call, because a later question can be another dialog.
  const question = () => within(screen.stage!, Dialog);
  await tap(page.upLevelBtn);
  const { text } = question().txtMsg;
  world.lag = 1500;
  tapOn(question().sureBtn);
  await pass(300);
  // The first purchase is still on its way, so the client knows only the old level and asks with
  // the same text as before.
  tapOn(page.autoUpLevelBtn);
  await pass(300);
  expect(question().txtMsg.text).toBe(text);
  await pass(1500);
  // Is read after the answer to the first purchase has arrived, so the comparison below covers
  // only the second confirmation.
  const before = player().props.ingot;
  tapOn(question().sureBtn);
  await pass(2000);
  world.lag = 0;
  expect(player().props.ingot).toBe(before);
  // The confirmed price is outdated by now. Instead of paying, the game shows a new question with
  // the current price.
  expect(question().txtMsg.text).not.toBe(text);
  Dialog.hide(question());
});
