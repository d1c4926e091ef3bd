/*
 * Plays through the growth of a spirit: wearing equipment, hatching, strengthening a slot, raising
 * a soul, composing a higher grade and putting on an exterior. The tests share one player and
 * build on each other, so their order matters: the later ones need the hatched spirit and the
 * equipment that the first one puts on. Items are given on the server side, and `pass` lets the
 * exchange with the client finish before a test reads the client's records.
 */
import { beforeAll, expect, test } from 'vitest';
import { runFrame } from '#platform/core/frame';
import { pass } from '#platform/core/testing';
import type { Component } from '#platform/kit/Component';
import type { TabBar } from '#platform/kit/TabBar';
import { Player } from '#player/Player';
import { countOf, give, take } from '#sandbox/server/bag';
import { open, openPage, player, playGame, press, tap } from '#sandbox/wholeGame.testing';
import { SceneManager } from '#scene/SceneManager';
import { UI } from '#ui/UI';
import type { SpiritComposeStackView } from './SpiritComposeStackView';
import { SpiritCon } from './SpiritCon';
import type { SpiritSoulStackView } from './SpiritSoulStackView';
import type { SpiritStackView } from './SpiritStackView';

// Runs the client and its server in one process, and taps the controls of the client.

const SAND = 172;
const MARROW = 173;
const BLADE_2 = 7212;
/** Item IDs of the spirit's equipment of grade 1, one for each slot. */
const PIECES = [7211, 7221, 7231, 7241, 7251];
const [BLADE] = PIECES;
const CRANE = 403;
const CRANE_ITEM = 593;

/**
 * These helpers look up the record on each call, so an expectation sees the state after the last
 * answer and not an old object.
 */
const spirit = () => SpiritCon.in!.sysInfo.defaultInfo!;
const slot = (id: number) => spirit().getSlotInfoById(id)!;
const fighter = () => SceneManager.in.room!.getPlayerSpirit(Player.in!.rid);

playGame({ level: 60 });
// Empties the bag of these items, because the tests expect exact remainders, such as 2 sand after
// 3 were given and 1 was spent.
beforeAll(() => {
  for (const id of [SAND, MARROW, ...PIECES, CRANE_ITEM]) take(player(), id, countOf(player(), id));
});

test('hatches the spirit when each slot has equipment, and strengthens a slot', async () => {
  // The tab with index 3 can't be selected until the spirit has hatched.
  const { tabBar } = await open<{ tabBar: TabBar }>('WantedOrderMainView');
  const reached: number[] = [];
  for (const tab of [1, 2, 3]) {
    await tap(tabBar.rendererAt(tab));
    reached.push(tabBar.selectedIndex);
  }
  expect(reached).toEqual([1, 2, 2]);
  // Four of the five pieces leave the spirit one short of hatching, so the page must still show
  // `no_active_state` after they are worn.
  give(
    player(),
    PIECES.slice(0, 4).map(id => ({ id, num: 1 })),
  );
  await pass(100);
  expect([SpiritCon.in!.autoWearSpiritEquip(), fighter()]).toEqual([true, undefined]);
  await pass(100);
  const page = await openPage<SpiritStackView>('WantedOrderMainView', '1,2');
  // Index 1 of the list is slot 2, since slot IDs count from 1. That is why the upgrade button
  // below raises `slot(2)`.
  expect([page.currentState, page.sView.currentState, page.sView.slotList.selectedIndex]).toEqual([
    'no_active_state',
    'normal_state',
    1,
  ]);
  // Neither a refusal by the server (15) nor a request with an empty slot sends the spirit into battle.
  player().client.onBattleSpirit(15, 1);
  SpiritCon.in!.reqBattleSpirit(1);
  await pass(100);
  expect(spirit().isBattle).toBe(false);

  // The fifth piece only makes hatching possible. The spirit enters battle after the tap on
  // `deformBtn`.
  give(player(), [{ id: PIECES[4], num: 1 }]);
  await pass(100);
  SpiritCon.in!.autoWearSpiritEquip();
  await pass(100);
  expect(page.currentState).toBe('can_active_state');
  await tap(page.deformBtn);
  expect([spirit().isBattle, page.currentState, fighter()?.spiritId]).toEqual([true, 'active_state', 1]);

  // If sand is missing, the window for buying it opens, and the level stays the same.
  await tap(page.sView.upGradeBtn);
  expect([UI.in.isOpen('BuyMaterialWindow'), slot(2).strengthenInfo.lv]).toEqual([true, 0]);
  UI.in.closeUI('BuyMaterialWindow');
  give(player(), [{ id: SAND, num: 3 }]);
  await pass(100);
  // Read just before the tap, so that the comparison measures this one strengthening and doesn't
  // depend on the numbers in the tables.
  const before = player().props.ability;
  await tap(page.sView.upGradeBtn);
  expect([slot(2).strengthenInfo.lv, countOf(player(), SAND)]).toEqual([1, 2]);
  expect(player().props.ability).toBeGreaterThan(before);
});

test('plays the animation for a new soul level, and the spirit fights with the skill levels that its pages show', async () => {
  const page = await openPage<SpiritSoulStackView>('WantedOrderMainView', '3');
  expect([page.slotList.selectedIndex, page.currentState]).toEqual([0, 'no_active_state']);
  give(player(), [{ id: MARROW, num: 3 }]);
  await pass(100);
  // Even though the button is held and 3 marrow are there, only one level is gained, and the
  // button stays disabled while the animation plays.
  await press(page.upGradeBtn, 350);
  expect([slot(1).soulInfo.lv, page.upGradeBtn.enabled]).toEqual([1, false]);
  await pass(3000);
  runFrame(3000);
  expect([page.upGradeBtn.enabled, page.currentState]).toEqual([true, 'not_full_state']);
  expect([page.nextSkillGrp.visible, !!page.nextDescTxt.text]).toEqual([true, true]);
  await tap(page.upGradeBtn);
  await pass(3000);
  // The two levels together have used up all 3 marrow.
  expect([slot(1).soulInfo.lv, page.upGradeBtn.enabled, countOf(player(), MARROW)]).toEqual([2, true, 0]);
  // The order matters: the skill of the spirit itself comes first, then the one that the soul of
  // slot 1 raises, as in `svrSkillData`.
  const shown = [spirit().curSkillLv, slot(1).soulInfo.skillLv];
  expect(fighter()!.svrSkillData.map(({ level }) => level)).toEqual(shown);
});

test('uses the worn equipment as material for the next grade', async () => {
  const page = await openPage<SpiritComposeStackView>('WantedOrderMainView', '2');
  const covers = () =>
    [0, 1, 2].map(place => {
      const cell = page.itemList.rendererAt(place) as unknown as Record<'markImg' | 'lackRect', Component>;
      return [cell.markImg.visible, cell.lackRect.visible];
    });
  // The next grade takes three pieces of grade 1. The worn one fills the first place, and the
  // other two are lacking until the bag holds them.
  expect(covers()).toEqual([
    [true, false],
    [false, true],
    [false, true],
  ]);
  await tap(page.composeBtn);
  expect(UI.in.isOpen('BuyMaterialWindow')).toBe(true);
  UI.in.closeUI('BuyMaterialWindow');
  give(player(), [{ id: BLADE, num: 2 }]);
  await pass(100);
  expect(covers().flat()).toEqual([true, false, false, false, false, false]);
  await tap(page.composeBtn);
  await pass(1000);
  // The worn piece and both pieces from the bag are gone, and slot 1 now has the piece of grade 2.
  expect([slot(1).spiritEquip?.id, slot(1).awardLv, countOf(player(), BLADE)]).toEqual([BLADE_2, 2, 0]);
});

test('activates an exterior and puts it on, and shows it in the fight', async () => {
  UI.in.openUI('SpiritExteriorView');
  await pass(200);
  const view = UI.in.getUI('SpiritExteriorView')!;
  // Searched anew on each call, because activating the exterior moves it to the front of the list.
  // A stored index would then point to another row.
  const place = () => [...view.itemList.collection!].findIndex(each => (each as { id: number }).id === CRANE);
  const row = () => view.itemList.rendererAt(place()) as unknown as Component & { showBtn: Component };
  await tap(row());
  give(player(), [{ id: CRANE_ITEM, num: 1 }]);
  await pass(100);
  await tap(view.activationBtn);
  expect([place(), view.itemList.selectedIndex, view.currentState]).toEqual([0, 0, 'normal']);
  await tap(row().showBtn);
  expect([spirit().selectedExteriorId, fighter()!.fashionId]).toEqual([CRANE, CRANE]);
});
