/*
 * Plays through the pages for war spirits, soul seals and exteriors by tapping their controls,
 * then compares what the pages, the avatar and the server's player hold. The tests share one
 * player and build on each other: the war spirit raised in the first test, the seals worn in the
 * third and the exterior activated later are still there for the tests that follow, so their order
 * matters. Items are handed out just before the step that spends them, and `pass` lets time go by
 * where an answer from the server or a delayed refresh has to arrive.
 */
import { beforeAll, expect, test } from 'vitest';
import { Data } from '#data/Data';
import { pass } from '#platform/core/testing';
import type { Component } from '#platform/kit/Component';
import { Player } from '#player/Player';
import { tapOn } from '#sandbox/inspect';
import { countOf, take } from '#sandbox/server/bag';
import { setFunction } from '#sandbox/server/functions';
import { hold, openPage, player, playGame, tap, view, within, world } from '#sandbox/wholeGame.testing';
import { SceneManager } from '#scene/SceneManager';
import { RedManager } from '#ui/red/RedManager';
import type { RedNode } from '#ui/red/RedNode';
import { RedPointView } from '#ui/red/RedPointView';
import { renew } from '#ui/renewWindows';
import { UI } from '#ui/UI';
import type { SoulCpsView } from '../soulSeals/SoulCpsView';
import { SoulSeal } from '../soulSeals/SoulSeal';
import type { SoulSealView } from '../soulSeals/SoulSealView';
import { SpiritSpecialPropItem } from '../spirits/SpiritSpecialPropItem';
import type { WarSpiritExteriorView } from './WarSpiritExteriorView';
import type { WarSpiritStackView } from './WarSpiritStackView';

// Runs the client and its server in one process, and taps the controls of the client.

const TOKEN = 7301;
const FLAME = 7302;
const INK = 7303;
const ESSENCE = 7304;
const MASK = 7306;
const SHAPE = 502;
const SEALS = 10_144;
/** Returns the item ID of a soul seal. */
const sealOf = (slot: number, grade = 1) => 7300 + 10 * slot + grade;
/**
 * Slots count from 1, while the controls on the page count from 0: `item3` belongs to slot 4,
 * whose seal of grade 1 has the ID 7300 + 10 * 4 + 1 = 7341.
 */
const ALL = [1, 2, 3, 4, 5, 6];

/**
 * A function, not a constant: the module is evaluated before the tests run, so the player has to
 * be looked up at the time of the call.
 */
const spirits = () => Player.in!.warSpirtCon!;
const avatar = () => SceneManager.in.getPlayerAvatar()!;

playGame({ level: 60, gold: 1e7 });
// Removes whatever the player already has of these items. Otherwise a spare flame or seal could
// pay for a step that has to fail first, or make a button visible too early.
beforeAll(() => {
  for (const id of [TOKEN, FLAME, INK, ESSENCE, ...ALL.map(slot => sealOf(slot))])
    take(player(), id, countOf(player(), id));
});

test('activates a war spirit, raises its level and sends it into battle, where the hero gets its shape and skills', async () => {
  const page = await openPage<WarSpiritStackView>('WarSpiritMainView');
  expect([page.currentState, page.leftBtn.enabled, page.rightBtn.enabled]).toEqual([
    'not_activation',
    false,
    false,
  ]);
  // Without the token, the tap opens the window for buying it and the level stays 0.
  await tap(page.activeBtn);
  expect([UI.in.isOpen('BuyMaterialWindow'), spirits().getInfo()!.level]).toEqual([true, 0]);
  UI.in.closeUI('BuyMaterialWindow');
  // A war spirit that isn't activated can't be sent into battle, so the ID stays 0.
  await tap(page.battleBtn);
  expect(player().props.battleWarSpiritId).toBe(0);

  await hold([TOKEN, 1], [FLAME, 14]);
  await tap(page.activeBtn);
  // Activation gives level 1, so nine more taps lead to level 10. War spirit 3 reports the same
  // level below, because the levels are those of war spirit 1.
  for (let level = 1; level < 10; level++) await tap(page.upLevelBtn);
  // Levels above 10 need soul seals. The page shows the level of the soul seals' suit that unlocks the next war spirit.
  expect([spirits().getInfo(3)!.level, page.currentState, page.upLevelBtn.visible]).toEqual([
    10,
    'normal',
    false,
  ]);
  expect(page.conditionTxt.text).toContain('2');
  // Sends the request without the button, which is hidden now. The server has to keep the limit of
  // 10 by itself.
  Player.in!.hall.reqLvUpWarSpirit(1);
  await pass(100);
  expect(spirits().getInfo()!.level).toBe(10);

  await tap(page.battleBtn);
  expect([page.battleBtn.visible, page.battleMark.visible, avatar().transId]).toEqual([false, true, 1]);
  const { skillList = [] } = Data.getItem('HeroData', Data.getTransHeroId(1)) ?? {};
  const shown = spirits()
    .getInfo()!
    .skillList.map(({ skillLevel }) => skillLevel);
  // At level 10, two of the skills have a level above 0.
  expect(shown.filter(Boolean)).toHaveLength(2);
  // Without its first entry, `skillList` lines up one by one with `shown`. Skills that are still
  // at level 0 are compared too.
  expect(skillList.slice(1).map(id => avatar().skill.getSkillLevel(id))).toEqual(shown);
});

test("turns the stand to the next war spirit, which can't fight until better soul seals unlock it", async () => {
  // While the function is closed, the right arrow stays enabled, but a tap on it leaves war spirit
  // 1 at the front.
  setFunction(player(), SEALS, 0);
  await pass(100);
  const closed = await openPage<WarSpiritStackView>('WarSpiritMainView');
  await tap(closed.rightBtn);
  expect([closed.rightBtn.enabled, closed.nameTxt.text]).toEqual([true, spirits().getInfo(1)!.name]);
  setFunction(player(), SEALS, 1);
  await pass(100);
  const page = await openPage<WarSpiritStackView>('WarSpiritMainView');
  expect([page.leftBtn.enabled, page.rightBtn.enabled]).toEqual([false, true]);

  // Copies the numbers before the turn. The pictures themselves change while the stand turns, so
  // keeping references to them would compare the new values with themselves.
  const [front, second] = [page.rolePic0, page.rolePic1].map(({ x, y, scaleX }) => ({ x, y, scaleX }));
  // Two taps with no time between them turn the stand by one place: the name afterwards is that of
  // war spirit 2, not 3. The wait lets the turn end before positions are compared.
  tapOn(page.rightBtn);
  tapOn(page.rightBtn);
  await pass(400);
  expect(page.nameTxt.text).toBe(spirits().getInfo(2)!.name);
  expect(page.rolePic1).toMatchObject(front);
  expect(second.scaleX).toBeCloseTo(0.8);
  expect([page.upLevelBtn.visible, page.conditionGrp.visible, page.leftBtn.enabled]).toEqual([
    false,
    true,
    true,
  ]);
  // War spirit 2 is still locked, so the one from the first test stays in battle.
  await tap(page.battleBtn);
  expect(player().props.battleWarSpiritId).toBe(1);
});

test('wears soul seals and raises them, and their suit unlocks levels and war spirits', async () => {
  const empty = await openPage<SoulSealView>('WarSpiritMainView', '2,4');
  expect([empty.oneKeyBtn.visible, empty.powerNumView.text]).toEqual([false, '0']);
  // One seal of grade 1 for each of the six slots. A single tap on the button then puts on all
  // six, and the button disappears because nothing better is left in the bag.
  await hold(...ALL.map(slot => [sealOf(slot), 1] as const));
  const shown = await openPage<SoulSealView>('WarSpiritMainView', '2,4');
  await tap(shown.oneKeyBtn);
  expect([SoulSeal.in!.slotInfoEquipedArr.length, shown.oneKeyBtn.visible]).toEqual([6, false]);
  // The page now shows the first seal, although it had opened without one.
  expect(Number(shown.powerNumView.text)).toBeGreaterThan(0);
  await tap(shown.item3);
  expect([shown.item3.selected, shown.lvBtn.visible]).toEqual([true, true]);
  // The link in the tip opens the page again, with the first slot selected.
  await tap(shown.item3);
  const { gradeTxt, conditionTxt } = within(UI.in.getUI('ItemEquipTip')!, SpiritSpecialPropItem);
  // The condition already contains the grade, so the separate text for the grade is empty.
  expect([gradeTxt.text, conditionTxt.text]).toEqual(['', expect.stringContaining('共计')]);
  // The link closes the tip and reuses the open page: `shown.stage` would be empty if another page
  // had replaced it.
  await tap(UI.in.getUI('ItemEquipTip')!.linkBtn);
  expect([UI.in.isOpen('ItemEquipTip'), shown.stage && shown.item0.selected]).toEqual([false, true]);
  // The link moved the selection to the first slot. The buttons work on the selected slot, so slot
  // 4 has to be chosen again before its level is checked.
  await tap(shown.item3);
  // If ink is missing, the window for buying it opens.
  await tap(shown.lvBtn);
  expect([UI.in.isOpen('BuyMaterialWindow'), SoulSeal.in!.getSlotInfoById(4)!.lv]).toEqual([true, 0]);
  UI.in.closeUI('BuyMaterialWindow');
  // Enough for one tap on each of the two buttons; the ink is used up afterwards.
  await hold([INK, 1], [ESSENCE, 1]);
  const before = player().props.ability;
  await tap(shown.lvBtn);
  await tap(shown.raiseBtn);
  const { lv, rLv, skillLevel } = SoulSeal.in!.getSlotInfoById(4)!;
  expect([lv, rLv, skillLevel, countOf(player(), INK)]).toEqual([1, 1, 1, 0]);
  // The raised seal must also reach the avatar, as a buff of level 1, and the player's ability
  // must exceed the value read before the taps.
  const buffId = SoulSeal.in!.getSlotInfoById(4)!.skillId;
  expect(avatar().skill.serverBuffs.get(1)?.get(buffId)).toBe(1);
  expect(player().props.ability).toBeGreaterThan(before);

  await tap(shown.suitGrp);
  const tip = UI.in.getUI('SoulSuitTip')!;
  expect([tip.suitList.collection!.length, tip.spiritGrp.visible]).toEqual([2, true]);
  // With six seals worn, the highest level grows from 10 to 30, and war spirit 2 may fight.
  expect([spirits().getInfo()!.maxLv, spirits().checkFight(2)]).toEqual([30, true]);

  // The red points on the arrows depend on which war spirit is at the front.
  const stand = await openPage<WarSpiritStackView>('WarSpiritMainView');
  // Waits before it reads the two nodes, so that their states have been worked out again. One of
  // the two is lit at a time, and turning the stand swaps them.
  const points = async () => {
    await pass(1500);
    return [RedManager.getNode(120_102), RedManager.getNode(120_104, [1])].map(
      node => (node as RedNode).state,
    );
  };
  expect(await points()).toEqual([false, true]);
  await tap(stand.rightBtn);
  expect(await points()).toEqual([true, false]);
  Player.in!.hall.reqUpBattleWarSpirit(2);
  await pass(100);
  expect([player().props.battleWarSpiritId, avatar().transId]).toEqual([2, 2]);
});

test('shows the button for better soul seals as soon as one arrives', async () => {
  const page = await openPage<SoulSealView>('WarSpiritMainView', '2,1');
  // The first reading has to be taken before the seal arrives. The second one comes from the same
  // open page, which must refresh itself.
  const isShown = [page.oneKeyBtn.visible];
  await hold([sealOf(2, 2), 1]);
  isShown.push(page.oneKeyBtn.visible);
  expect(isShown).toEqual([false, true]);
  // Takes the seal of grade 2 back, so that later tests don't find a better seal in the bag.
  take(player(), sealOf(2, 2), 1);
});

test("a new day doesn't let the player raise another soul seal than the selected one", async () => {
  const page = await openPage<SoulSealView>('WarSpiritMainView', '2,1');
  await tap(page.item3);
  // The page was opened for slot 1, but slot 4 was tapped since. Renewing the window must not go
  // back to the slot it was opened with.
  renew(view('WarSpiritMainView'));
  expect(page.item3.selected).toBe(true);
});

test('the page with the soul seals keeps the selected slot and the red point on the button when it is opened for an empty slot', async () => {
  const first = await openPage<SoulSealView>('WarSpiritMainView', '2,4');
  expect(first.item3.selected).toBe(true);
  const slot = SoulSeal.in!.getSlotInfoById(1)!;
  const seal = slot.soulSealEquip;
  // Empties the slot in the client's data alone. The seal is put back at the end, because the next
  // test composes with the one worn in slot 1.
  slot.soulSealEquip = undefined;
  const page = await openPage<SoulSealView>('WarSpiritMainView', '2,1');
  const hasRedPoint = page.lvBtn.children.some(child => child instanceof RedPointView);
  expect([page.item3.selected, hasRedPoint]).toEqual([true, true]);
  slot.soulSealEquip = seal;
});

test('composes a seal of the next grade from three seals, one of which is worn', async () => {
  const page = await openPage<SoulCpsView>('WarSpiritMainView', '3');
  expect(page.gradeList.selectedIndex).toBe(0);
  // The worn seal alone is one of the three that are needed, so the window for buying material
  // opens.
  await tap(page.composeBtn);
  expect(UI.in.isOpen('BuyMaterialWindow')).toBe(true);
  UI.in.closeUI('BuyMaterialWindow');
  // Two in the bag and one worn make three of 7311. The result, 7312, takes the place of the worn
  // one, and none of 7311 is left.
  await hold([sealOf(1), 2]);
  await tap(page.composeBtn);
  expect([SoulSeal.in!.getSlotInfoById(1)!.soulSealEquip?.id, countOf(player(), sealOf(1))]).toEqual([
    sealOf(1, 2),
    0,
  ]);
  // The player's level is too low to wear the composed seal, so it goes into the bag.
  await hold([sealOf(1, 7), 3]);
  // Composes grade 8 for slot 1 out of the three seals of grade 7. The worn seal stays 7312.
  SoulSeal.in!.compose(1, 8);
  await pass(300);
  expect([SoulSeal.in!.getSlotInfoById(1)!.soulSealEquip?.id, countOf(player(), sealOf(1, 8))]).toEqual([
    sealOf(1, 2),
    1,
  ]);
});

test('activates an exterior and puts it on, and keeps it selected in the list', async () => {
  const page = await openPage<WarSpiritExteriorView>('WarSpiritMainView', '1');
  // Looked up anew at each call, because activation moves the exterior to the front of the list.
  const place = () => [...page.itemList.collection!].findIndex(each => (each as any).id === SHAPE);
  const isMarked = () => page.effectMark.children.some(({ visible }) => visible);
  expect(isMarked()).toBe(false);
  await hold([MASK, 1]);
  await pass(2000);
  expect([isMarked(), page.effectMark.visible]).toEqual([true, true]);
  await tap(page.itemList.rendererAt(place()) as unknown as Component);
  await tap(page.activationBtn);
  await pass(2000);
  expect(isMarked()).toBe(false);
  // The exterior is now at index 0, and the selection has moved along with it.
  expect([place(), page.itemList.selectedIndex, page.currentState]).toEqual([0, 0, 'normal']);
  await tap(page.showBtn);
  expect([page.unShowBtn.visible, page.haveShowImg.visible, page.showBtn.visible]).toEqual([
    true,
    true,
    false,
  ]);
  expect(spirits().getInfo()!.selectExteId).toBe(SHAPE);
  // War spirit 2 was left in battle by an earlier test. The exterior belongs to war spirit 1, so
  // the avatar shows it once that one fights.
  Player.in!.hall.reqUpBattleWarSpirit(1);
  await pass(100);
  expect(avatar().transFashionId).toBe(SHAPE);
  await tap(page.unShowBtn);
  expect([spirits().getInfo()!.selectExteId, avatar().transFashionId]).toEqual([0, 0]);
});

const OTHER_SHAPE = 501;

/** Activates two exteriors and puts on `wornId`. Returns the page, and functions for its selection. */
async function wear(wornId: number) {
  await hold([MASK - 1, 9], [MASK, 9]);
  const { hall } = Player.in!;
  // Sends the requests directly, so the state is ready before the page opens. The wait below
  // covers all three answers.
  for (const id of [OTHER_SHAPE, SHAPE]) hall.reqActiveExterior(1, id);
  hall.reqUpBattleExterior(1, wornId);
  await pass(500);
  const page = await openPage<WarSpiritExteriorView>('WarSpiritMainView', '1');
  const idOf = (index: number) => (page.itemList.collection!.itemAt(index) as { id: number }).id;
  // The order of the list can change, so the ID is turned into its current index right before the
  // tap.
  const choose = (id: number) => {
    const places = Array.from(page.itemList.collection!, (_, index) => index);
    return tap(page.itemList.rendererAt(places.find(index => idOf(index) === id)!) as unknown as Component);
  };
  return { page, choose, selected: () => idOf(page.itemList.selectedIndex) };
}

test('keeps the exterior that the player selects before the server answers a tap on another one', async () => {
  const { page, choose, selected } = await wear(SHAPE);
  await choose(OTHER_SHAPE);
  // Delays the answer to the tap on `showBtn` by 1500 ms, so that the next choice is made before
  // it arrives. The exterior put on is then 501, while 502 stays selected.
  world.lag = 1500;
  await tap(page.showBtn);
  await choose(SHAPE);
  await pass(1500);
  world.lag = 0;
  expect([spirits().getInfo()!.selectExteId, selected()]).toEqual([OTHER_SHAPE, SHAPE]);
});
