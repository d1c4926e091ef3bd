/*
 * Plays through the windows that make the player stronger or change the player's appearance, and
 * compares what they show with the state of the server. The tests share one player and one server,
 * so items, levels and equipment pass from one test to the next. Those that change the delay of
 * the server or the player's level set them back. `told` collects the keys of the messages that
 * the game shows, and the exact comparisons with it rely on an empty list at the start.
 */
import { Graphics } from 'pixi.js';
import { expect, test, vi } from 'vitest';
import { CurrencyConstD } from '#data/CurrencyConstD';
import { Data } from '#data/Data';
import { use } from '#platform/core/classes';
import { pass } from '#platform/core/testing';
import { Player } from '#player/Player';
import { tapOn } from '#sandbox/inspect';
import { countOf, take } from '#sandbox/server/bag';
import {
  agreeToAll,
  hold,
  open,
  openPage,
  player,
  playGame,
  press,
  tap,
  world,
} from '#sandbox/wholeGame.testing';
import type { Carrier } from '#ui/red/RedMark';
import { UI } from '#ui/UI';
import type { StrongItem, StrongSourceItem } from './advice/StrongItem';
import type { StrongView } from './advice/StrongView';
import type { ChangeSexView } from './lord/ChangeSexView';
import type { PromoteStackView } from './promote/PromoteStackView';
import type { RebirthPerfectionStackView } from './rebirth/RebirthPerfectionStackView';
import type { RebirthUpLevelStackView } from './rebirth/RebirthUpLevelStackView';
import type { EquipResolveView } from './resolve/EquipResolveView';
import type { RuneResolveStackView } from './runes/RuneResolveStackView';
import type { RuneStackView } from './runes/RuneStackView';
import type { TalentStackView } from './talents/TalentStackView';
import type { TitleStackView } from './titles/TitleStackView';
import type { YinYangStackView } from './yinYang/YinYangStackView';

// These tests run the client and the game server in one process, and tap the displayed controls.

const told = agreeToAll();

// Level 60 is the common starting point. The test of `StrongView` lowers it to 10 for a while and
// then restores it.
playGame({ level: 60 });

test('YinYangStackView stops repeated upgrades when material is missing', async () => {
  const page = await openPage<YinYangStackView>('YinYangMainView');
  const { _yinyang: yinYang } = Player.in!;
  const levels = () => yinYang!.itemList.map(({ level }) => level);
  const isRunning = () => page.stopAutoUpLevelBtn.visible;
  // Material for two levels.
  await hold([4101, 4], [4102, 4]);
  await tap(page.autoUpLevelBtn);
  expect(isRunning()).toBe(true);
  await pass(2000);
  // The material lasts for levels 1 and 2. The third attempt finds none, which ends the repetition
  // and opens the purchase window.
  expect([levels(), isRunning(), UI.in.isOpen('BuyMaterialWindow')]).toEqual([[2, 0, 0, 0], false, true]);
  UI.in.closeUI('BuyMaterialWindow');

  // New material alone must not restart the repetition, so the levels stay the same for two
  // seconds. The single upgrade afterwards adds exactly one level, from 2 to 3.
  await hold([4101, 100], [4102, 100]);
  await pass(2000);
  expect(levels()).toEqual([2, 0, 0, 0]);
  await tap(page.upLevelBtn);
  await pass(2000);
  expect(levels()).toEqual([3, 0, 0, 0]);

  // Selecting another item ends the repetition. The first item gets one more level, from 3 to 4,
  // and the second one stays at 0 although its name is now shown.
  await press(page.autoUpLevelBtn, 100);
  await tap(page.itemList.rendererAt(1));
  await pass(2000);
  expect([levels(), isRunning(), page.nameLabel.text]).toEqual([[4, 0, 0, 0], false, '太阴']);

  // Unchecking the box for purchases with ingots stops the repeated upgrade.
  player().props.ingot = 10_000;
  await tap(page.checkBox, page.autoUpLevelBtn, page.checkBox);
  // Read after the box is unchecked, so that purchases made before that don't count. There are
  // enough ingots left to rule out an empty purse as the reason for the stop.
  const { ingot } = player().props;
  await pass(2000);
  expect([player().props.ingot, isRunning()]).toEqual([ingot, false]);
});

test('repeated upgrades continue behind a dialog, but stop when the player leaves the window by the menu', async () => {
  const page = await openPage<YinYangStackView>('YinYangMainView');
  const [item] = Player.in!._yinyang!.itemList;
  // Enough material for the whole test, so that a stop can only come from leaving the window.
  await hold([4101, 1000], [4102, 1000]);
  await tap(page.autoUpLevelBtn);
  await open('IntroductionView', { skinName: page.skinName });
  const before = item.level;
  await pass(2000);
  // More than one level is needed as proof, because a single one could come from a request that
  // was already on its way when the dialog opened.
  expect([item.level > before + 1, page.stopAutoUpLevelBtn.visible]).toEqual([true, true]);
  UI.in.openUI('BagView');
  const { level } = item;
  await pass(2000);
  expect([item.level, page.stopAutoUpLevelBtn.visible]).toEqual([level, false]);
});

test('RuneStackView inlays and upgrades runes, and RuneResolveStackView dismantles the selected runes', async () => {
  const page = await openPage<RuneStackView>('RuneMainView');
  const slot = () => Player.in!._rune!.getSlotInfoById(1)!.list.map(({ id }) => id);
  const power = player().props.ability;
  await hold([3711, 1], [3701, 2], [3702, 1]);
  await tap(page.oneKeyBtn);
  // The better rune 3702 goes into the second place, and the two runes 3701 stay in the bag. The
  // upgrade below uses them up together with rune 3711 to make rune 3721.
  expect(slot()).toEqual([3711, 3702, 0, 0, 0]);
  // Two runes of the first grade count as one rune of the second grade.
  await tap(page.runeList.rendererAt(0));
  await tap(UI.in.getUI('RuneUseTipView')!.upgradeBtn);
  expect([slot()[0], countOf(player(), 3701), UI.in.isOpen('RuneUseTipView')]).toEqual([3721, 0, false]);
  expect(player().props.ability).toBeGreaterThan(power);

  await hold([3712, 1], [3713, 1], [3701, 1]);
  const melting = await openPage<RuneResolveStackView>('RuneMainView', 1);
  const shown = () => [...melting.resolveList.collection!].map(({ id }) => id);
  // Rune 3701 isn't offered for dismantling, although the player received one as well.
  expect(shown()).toEqual([3712, 3713]);
  for (const place of [0, 1]) await tap(melting.resolveList.rendererAt(place));
  // Removes a selected rune from the bag. A new rune takes its bag position, but isn't selected.
  take(player(), 3712, 1);
  await hold([3714, 1]);
  expect(melting.resolveList.selectedItems.map(({ id }) => id)).toEqual([3713]);
  await tap(melting.resolveBtn);
  // Rune 3713 was the one still selected. Dismantling it yields one rune 3703, and the unselected
  // 3714 remains in the list.
  expect([shown(), countOf(player(), 3703)]).toEqual([[3714], 1]);
});

test.each(['RuneMainView', 'YinYangMainView'] as const)(
  '%s uses its parameters for one update only',
  async name => {
    UI.in.openUI(name, { extra: ['1'] });
    await pass(100);
    const window = UI.in.getUI(name)!;
    // Opening the window has already used up `extra`. A second update without parameters must
    // therefore return to the first tab.
    window.update();
    expect([window.tabBar.selectedIndex, window.panelBottomView.titleIndex]).toEqual([0, 0]);
  },
);

test('RebirthView equips and upgrades rebirth equipment, and rerolls its attributes', async () => {
  const page = await openPage<RebirthUpLevelStackView>('RebirthView', 1);
  // Looks up the slot again at each call, so that the checks see the state after the latest
  // answer.
  const slot = () => Player.in!._rebirthController!.sysInfo.getSlotInfoBySlotId(1)!;
  // Item 3111 is better than item 3101, but requires rebirth grade 2.
  await hold([3101, 1], [3111, 1], [4121, 10], [4122, 9]);
  player().props.gold = 1e6;
  await tap(page.autoWearBtn);
  expect([slot().rebirthEquip?.id, told]).toEqual([3101, []]);
  await tap(page.upLevelBtn);
  // At the first rebirth grade, the upgrade is refused with a message. The old item stays equipped
  // and none of the 10 pieces of material are taken.
  expect([slot().rebirthEquip?.id, countOf(player(), 4121), told]).toEqual([
    3101,
    10,
    ['rebirth_player_level_not_enough'],
  ]);
  player().props.grade = 2;
  await pass(100);
  await tap(page.upLevelBtn);
  // With grade 2, the same tap replaces item 3101 by 3111 and takes all 10 pieces.
  expect([slot().rebirthEquip?.id, countOf(player(), 4121)]).toEqual([3111, 0]);

  told.length = 0;
  const drawing = await openPage<RebirthPerfectionStackView>('RebirthView', 2);
  // The default value is evaluated at each call, so `values()` reads the attributes that are
  // equipped at that moment.
  const values = (props = slot().propSlotInfoArr) =>
    props.map(({ indexType, indexValue }) => `${indexType} ${indexValue}`);
  // Nothing has been rerolled yet, so this tap just causes the message. The reroll that follows
  // puts four attributes on offer and leaves the equipped ones empty until the next exchange.
  await tap(drawing.exchangeBtn);
  await tap(drawing.clearBtn);
  const drawn = values(slot().tempPropSlotInfoArr);
  expect([drawn.length, values(), told]).toEqual([4, [], ['rebirth_no_exc_clear_props']]);
  await tap(drawing.exchangeBtn);
  expect([values(), slot().tempPropSlotInfoArr]).toEqual([drawn, []]);

  player().props.ingot = 100;
  await pass(100);
  const box = (place: number) => (drawing.curPropList.rendererAt(place) as any).checkBox;
  for (const place of [0, 1, 2, 3]) await tap(box(place));
  // Three of the four attributes can be locked. The fourth box stays unchecked, because a reroll
  // needs at least one attribute that it may change.
  expect([0, 1, 2, 3].map(place => box(place).selected)).toEqual([true, true, true, false]);
  expect(told.at(-1)).toBe('rebirth_can_not_lock_last_prop');
  await tap(drawing.clearBtn);
  // The three locked attributes return unchanged in the new offer, and the locks cost 100 - 40 =
  // 60 ingots.
  expect([values(slot().tempPropSlotInfoArr).slice(0, 3), player().props.ingot]).toEqual([
    drawn.slice(0, 3),
    40,
  ]);

  // Locking an attribute after the reroll is too late. The attribute is replaced nevertheless.
  player().props.ingot = 100;
  await hold([4122, 9]);
  UI.in.closeUI('RechargePopUpWindow');
  await tap(box(2));
  await tap(drawing.clearBtn);
  await tap(box(2));
  // Remembers the offer as the page shows it, because the exchange empties the list.
  const offered = values([...drawing.tempPropList.collection!]);
  await tap(drawing.exchangeBtn);
  expect([values(), slot().tempPropSlotInfoArr.length]).toEqual([offered, 0]);
  expect(Player.in!.clientAbility).toBe(player().props.ability);

  player().props.ingot = 1000;
  await pass(100);
  // While the player waits for the answer to a reroll, a tap on `exchangeBtn` replaces no attributes.
  for (const lag of [400, 1500]) {
    // Both delays are longer than the 120 ms before the second tap, so the exchange is tapped
    // while the reroll is still unanswered. The long wait afterwards lets the late answers arrive
    // before the comparison.
    world.lag = lag;
    const had = values();
    tapOn(drawing.clearBtn);
    await pass(120);
    tapOn(drawing.exchangeBtn);
    await pass(5000);
    // The delay is part of the comparison so that a failure shows which of the two cases it was.
    expect([lag, values()]).toEqual([lag, had]);
  }
  // The delay belongs to the shared server and would slow down all later tests.
  world.lag = 0;
});

test('PromoteStackView shows the power that the last step of a level adds', async () => {
  const page = await openPage<PromoteStackView>('RoleView', 2);
  const { levelModuleInfo, id } = use('PromoteCon')!.getSysInfoByType(1)!;
  await hold([levelModuleInfo.consumeItem, 100]);
  // Makes one upgrade step and returns the power that the server has added for it.
  const step = async () => {
    const { ability } = player().props;
    use('PromoteCon')!.modeUpGrade(id);
    await pass(300);
    return player().props.ability - ability;
  };
  // Reaches the second level first, because this level also adds a skill. `addPowerTxt` doesn't include the
  // power of skills.
  while (levelModuleInfo.level < 2) await step();
  await tap(page.rightBtn);
  // Must be read before the first step towards level 3, since it announces the gain of the step
  // that completes the level.
  const shown = Number(page.addPowerTxt.text);
  let added = 0;
  // Each step overwrites `added`, so after the loop it holds the gain of the step that reached
  // level 3.
  while (levelModuleInfo.level < 3) added = await step();
  expect([shown > 0, added]).toEqual([true, shown]);
});

test('an empty equipment slot of PromoteStackView opens the purchase window', async () => {
  const page = await openPage<PromoteStackView>('RoleView', 2);
  const { equipModuleInfo } = use('PromoteCon')!.getSysInfoByType(1)!;
  await hold([equipModuleInfo.emptyEquipArr[1], 1]);
  await tap(page.equipList.rendererAt(1));
  // The slot must still be empty after the tap, which leads to the purchase window instead of
  // equipping something.
  expect([UI.in.isOpen('BuyMaterialWindow'), equipModuleInfo.promoteEquipArr[1]]).toEqual([true, undefined]);
});

test('TitleStackView puts a title that can be activated at the top of the list, activates it and equips it', async () => {
  const page = await openPage<TitleStackView>('TitleView');
  const titles = Player.in!._titleController!;
  // A button that never got a red mark has no `redPrompt`, which counts as no mark.
  const leadsToIt = () => !!(page.tweenListView.rightBtn as Carrier).redPrompt?.visible;
  await hold([554, 1]);
  await pass(1000);
  expect([titles.titleInfoArr[0].id, titles.titleTotalAblity, leadsToIt()]).toEqual([4, 0, true]);
  await openPage('TitleView');
  await pass(1000);
  // Opening the window again selects title 4 at the top of the list. The mark on `rightBtn`
  // disappears, because the player no longer has to scroll or switch to reach the title.
  expect([page.currentState, leadsToIt()]).toEqual(['can_activated_state', false]);
  await tap(page.activeBtn);
  // Activation takes the item but doesn't equip the title. That needs the separate tap on
  // `wearBtn`.
  expect([page.currentState, countOf(player(), 554)]).toEqual(['active_and_no_wear_state', 0]);
  await tap(page.wearBtn);
  expect([page.currentState, player().props.titleId]).toEqual(['active_and_wear_state', 4]);
  expect(titles.titleTotalAblity).toBeGreaterThan(0);
});

test('TitleStackView keeps the selected title when another title expires', async () => {
  const { titleList } = await openPage<TitleStackView>('TitleView');
  await tap(titleList.rendererAt(2));
  const { selectedItem } = titleList;
  // Makes the server send the titles anew, which updates the list while the third title is
  // selected. The selection must keep both its place and its object.
  Player.in!.hall.getTitleList();
  await pass(500);
  expect([titleList.selectedIndex, titleList.selectedItem]).toEqual([2, selectedItem]);
});

test('TitleStackView hides the item of the previous title if the selected one needs no item', async () => {
  const page = await openPage<TitleStackView>('TitleView');
  const [, , title] = Player.in!._titleController!.titleInfoArr;
  title.set_status(0);
  // Simulates a title that needs no item, so that the test doesn't depend on such a row in the
  // data.
  vi.spyOn(title, 'activationItem', 'get').mockReturnValue(0);
  await tap(page.titleList.rendererAt(2));
  expect([page.currentState, page.goodsItem.visible]).toEqual(['cannot_activated_state', false]);
});

test('TitleStackView moves the effect of the selected title down by 0.4 times the height of the effect', async () => {
  const { titleList, titleEffectContainer, stageGrp } = await openPage<TitleStackView>('TitleView');
  // The rectangle reaches from -100 to 0 and is thus 100 high. This gives a shift of 0.4 * 100 =
  // 40 below the middle of the stage.
  titleEffectContainer.addChild(new Graphics().rect(0, -100, 50, 100).fill(0));
  await tap(titleList.rendererAt(1));
  expect(titleEffectContainer.y).toBe(stageGrp.height / 2 + 40);
});

test('TalentDetailsView upgrades a talent and takes the cost', async () => {
  const page = await openPage<TalentStackView>('RoleView', 3);
  const talent = Player.in!._talentController!.getInfoById(11)!;
  await hold([4111, 5]);
  const raise = async () => {
    await tap(page.talentList2.rendererAt(0));
    await tap(UI.in.getUI('TalentDetailsView')!.upLevelBtn);
  };
  const read = () => page.descList.rendererAt(0)!.currentState;
  expect([read(), talent.shownValueDic]).toEqual(['not_active', { 2: '12' }]);
  await raise();
  // The first level costs 5 - 3 = 2 pieces. The 3 that remain don't suffice for the second level,
  // so the next attempt changes nothing and opens the purchase window.
  expect([read(), talent.level, countOf(player(), 4111)]).toEqual(['active', 1, 3]);
  await raise();
  expect([talent.level, countOf(player(), 4111), UI.in.isOpen('BuyMaterialWindow')]).toEqual([1, 3, true]);
});

test('EquipResolveView dismantles the equipment in its cells, but no equipment that the player has removed', async () => {
  await hold([2002, 3], [2003, 1]);
  const bag = await openPage<{ resolveBtn: never }>('BagView');
  await tap(bag.resolveBtn);
  const [page] = (UI.in.getUI('ResolveView') as any).viewStack.children as [EquipResolveView];
  // Cells without equipment give `undefined`, which the checks filter out.
  const cells = () => Array.from(page.resolveList.collection!, piece => piece?.id);
  const shown = cells().filter(Boolean);
  expect([UI.in.isOpen('BagView'), shown.length]).toEqual([false, 2]);
  // A tap on a filled cell takes the piece out again. The dismantling below must then use up just
  // the piece in the first cell, so the count of item 2002 falls by one.
  await tap(page.resolveList.rendererAt(1));
  expect(cells().filter(Boolean)).toEqual([shown[0]]);
  const before = countOf(player(), 2002);
  await tap(page.resolveBtn);
  expect([countOf(player(), 2002), page.resolveBtn.enabled]).toEqual([before - 1, true]);
  // New equipment doesn't fill the cells while the page is open.
  await hold([2002, 1]);
  expect(cells().filter(Boolean)).toEqual([]);

  // The game refuses the automatic mode here, so the box must jump back to unchecked.
  await tap(page.autoCheckBox);
  expect([page.autoCheckBox.selected, told]).toEqual([false, ['resolve_set_auto_error']]);
});

test('TreasureBowlWindowView refuses a claim in the first minute of collecting, and later pays the shown reward', async () => {
  await hold([4201, 3]);
  const page = await openPage<{ autoWearEquipBtn: never; boxItem: never }>('RoleView');
  await tap(page.autoWearEquipBtn);
  await tap(page.boxItem);
  await tap(UI.in.getUI('ItemBowlTip')!.upLeveltn);
  const box = Player.in!._rewardBoxCon!;
  // Equipping the box and raising it to level 2 together use up the three items.
  expect([box.get_curInfo().lv, countOf(player(), 4201)]).toEqual([2, 0]);
  // A tap on the item in `BuyMaterialWindow` updates the open tip instead of opening a second one.
  await tap(UI.in.getUI('ItemBowlTip')!.upLeveltn);
  await tap(UI.in.getUI('BuyMaterialWindow')!.goodsItem);
  expect([UI.in.isOpen('ItemBaseTip'), UI.in.getUI('ItemBowlTip')!.lvTxt.text]).toEqual([false, '等级 1级']);
  UI.in.closeUI('BuyMaterialWindow');
  // A better box starts at the level of the previous box.
  const power = player().props.ability;
  await hold([4202, 1]);
  UI.in.closeUI('ItemBowlTip');
  await tap(page.autoWearEquipBtn);
  // The new box 2 takes over level 2 and doesn't fall back to level 1.
  expect([box.get_curInfo().id, box.get_curInfo().lv, Player.in!.clientAbility > power]).toEqual([
    2,
    2,
    true,
  ]);

  UI.in.closeOpenedUI();
  UI.in.openUI('TreasureBowlWindowView');
  await pass(200);
  const window = UI.in.getUI('TreasureBowlWindowView')!;
  const { gold } = player().props;
  await tap(window.getBtn);
  expect([told, player().props.gold]).toEqual([['welfarehall_daily_benefits_online_time_not_enough'], gold]);
  // Moves the start of the collecting back so that a reward has built up. The wait of 61 seconds
  // then lets the open window pass a full minute.
  player().props.rewardBoxLastTime -= 3600;
  await pass(61_000);
  const [money, ...others] = [...window.itemList.collection!];
  // Besides gold, the box contains item 101. The player has reached the stage of the target plan that unlocks
  // this item.
  expect(others.map(({ id }) => id).filter(id => id > 100)).toEqual([101]);
  // Read directly before the claim, so that the difference is exactly the amount of the first
  // entry, which is the gold.
  const before = player().props.gold;
  await tap(window.getBtn);
  expect(player().props.gold - before).toBe(money.num);
  expect(window.itemList.collection!.length).toBe(0);
});

test('SuitMainView activates poster fragments for their cost, and two fragments give the first bonus', async () => {
  UI.in.openUI('SuitMainView', 1);
  await pass(200);
  const page = UI.in.getUI('SuitMainView')!;
  const posters = Player.in!._posterSuit!;
  // The same object is checked throughout the test, so it shows whether the client updates the
  // suit in place.
  const suit = posters.suitMap.get(1)!;
  // A bonus for 0 fragments must not be given before the first fragment is activated.
  const free = vi.spyOn(suit.parts[0], 'isReached', 'get').mockReturnValue(true);
  const power = Player.in!.clientAbility;
  posters.refreshAllHero();
  expect(Player.in!.clientAbility).toBe(power);
  // The real condition must be back before the checks of the bonuses at the end.
  free.mockRestore();
  const win = async (place: number) => {
    await tap(page.fragmentItemList.rendererAt(place));
    await tap(UI.in.getUI('SuitFragmentTipsView')!.activateBtn);
  };
  await win(0);
  expect([suit.activeFragments, told]).toEqual([0, ['poster_suit_active_no_item']]);
  await hold([4211, 8]);
  // The open window updates its button when the bag changes.
  await tap(UI.in.getUI('SuitFragmentTipsView')!.activateBtn);
  // The first fragment costs 8 - 5 = 3 items, and its tip closes after the activation.
  expect([suit.activeFragments, countOf(player(), 4211), UI.in.isOpen('SuitFragmentTipsView')]).toEqual([
    1,
    5,
    false,
  ]);
  await win(1);
  // Two active fragments reach the first bonus but not the second. The client's own calculation of
  // the power must then agree with the server.
  expect(suit.parts.map(({ isReached }) => isReached)).toEqual([true, false]);
  expect(Player.in!.clientAbility).toBe(player().props.ability);
});

test('LordChangeHeadWindow marks the selected portrait', async () => {
  const { headIconList } = await open('LordChangeHeadWindow');
  await tap(headIconList.rendererAt(3));
  // Also looks at the neighbor of the tapped portrait, to show that the mark isn't on both.
  const frames = [2, 3].map(place => headIconList.rendererAt(place).rim.frame);
  expect(frames).toEqual(['portrait', 'portraitChosen']);
  UI.in.closeUI('LordChangeHeadWindow');
});

test('LordChangeHeadWindow refuses locked portraits, and LordChangeNameWindow refuses invalid names', async () => {
  UI.in.openUI('LordChangeHeadWindow');
  await pass(200);
  const heads = UI.in.getUI('LordChangeHeadWindow')!;
  // The last portrait requires a VIP level.
  await tap(heads.headIconList.rendererAt(6));
  expect(heads.confirmChangeBtn.touchEnabled).toBe(false);
  // Sends the request without the disabled button, because the server must refuse the locked
  // portrait by itself. Portrait IDs are one higher than the places in the list: place 6 is
  // portrait 7, and place 1 is portrait 2.
  Player.in!.hall.changeIcon(7);
  await tap(heads.headIconList.rendererAt(1));
  await tap(heads.confirmChangeBtn);
  expect([player().props.icon, UI.in.isOpen('LordChangeHeadWindow')]).toEqual([2, false]);

  const { name } = player().props;
  UI.in.openUI('LordChangeNameWindow');
  await pass(200);
  const window = UI.in.getUI('LordChangeNameWindow')!;
  expect(window.confirmBtn.touchEnabled).toBe(false);
  await hold([4221, 1]);
  told.length = 0;
  // An empty name, a name of seven characters and a name with braces. The messages below are in
  // the same order, and none of the attempts may change the name.
  for (const wrong of ['', '一二三四五六七', '{b}名']) {
    window.inputNameTxt.text = wrong;
    await tap(window.confirmBtn);
  }
  expect([told, player().props.name]).toEqual([
    ['sys_create_role_name_empty', 'sys_name_illegal', 'sys_role_name_illegal'],
    name,
  ]);
  window.inputNameTxt.text = '云中君';
  await tap(window.confirmBtn);
  expect([Player.in!.name, countOf(player(), 4221), UI.in.isOpen('LordChangeNameWindow')]).toEqual([
    '云中君',
    0,
    false,
  ]);
});

test('a random name only arrives in the name field if the player has typed nothing since the request', async () => {
  const { inputNameTxt, randomNameBtn } = await open('LordChangeNameWindow');
  const names: string[] = [];
  for (const typed of ['', '剑无敌']) {
    // The delay keeps the request open while the loop types into the field. The first round types
    // nothing and must receive some name; the second must keep the typed one.
    world.lag = 400;
    tapOn(randomNameBtn);
    // Setting the text from code isn't typing, so the test sets `isTyped` as well.
    if (typed) Object.assign(inputNameTxt, { text: typed, isTyped: true });
    await pass(1000);
    world.lag = 0;
    names.push(inputNameTxt.text);
  }
  expect(names).toEqual([expect.stringMatching(/./), '剑无敌']);
  UI.in.closeUI('LordChangeNameWindow');
});

test("ChangeSexView changes the player's sex, figure and default portrait", async () => {
  // The default portrait has the same number as the sex. Starting from it lets the test see that
  // the portrait changes along with the sex.
  player().props.icon = player().props.sex;
  // The two sexes are 1 and 2, so subtracting from 3 gives the other one: 3 - 1 = 2 and 3 - 2 = 1.
  const other = 3 - player().props.sex;
  await hold([4222, 1]);
  const window = await open<ChangeSexView>('ChangeSexView');
  window.inputNameTxt.text = '听雨客';
  await tap(window.headList.rendererAt(other - 1), window.changeBtn);
  const { sex, upAvatarId, icon } = Player.in!;
  expect([sex, upAvatarId, icon]).toEqual([other, other, other]);
});

test('StrongView recommends features and links to their windows', async () => {
  // At level 10, the player's power is above the recommended power. The window still shows the recommended
  // power.
  player().props.level = 10;
  await pass(100);
  const { ability } = player().props;
  const { bar } = await open<StrongView>('StrongView');
  const recommended = Data.getItem('LeaderLevelData', 10)!.la!;
  expect([ability > recommended, bar.labelDisplay!.text]).toEqual([
    true,
    `战力 ${CurrencyConstD.formatMoney(ability)}/推荐 ${CurrencyConstD.formatMoney(recommended)}`,
  ]);
  player().props.level = 60;
  UI.in.closeOpenedUI();
  UI.in.openUI('StrongView', 1);
  await pass(100);
  const window = UI.in.getUI('StrongView')!;
  // Finds the first recommendation that has links to sources, because not all entries need to have
  // them.
  const place = [...window.strongList.collection!].findIndex(({ hasSource }) => hasSource);
  // Fetches the row again at each use, so that the checks don't hold on to a renderer that the
  // list may have replaced.
  const first = () => window.strongList.rendererAt(place) as StrongItem;
  expect([first().data.pageType, first().sourceGroup.visible]).toEqual([2, true]);
  await tap(first().itemGroup);
  expect(first().sourceGroup.visible).toBe(false);
  await tap(first().itemGroup);
  // The row is open again after the second tap, which makes its links reachable. Following the
  // third one opens its window and closes this one.
  await tap((first().sourceList.rendererAt(2) as StrongSourceItem).linkBtn);
  expect([UI.in.isOpen('RoleView'), UI.in.isOpen('StrongView')]).toEqual([true, false]);
});
