/*
 * Checks the avatar's training page and its exterior window against the real server logic, from
 * the tap to the figure in the scene. Both tests use the same player, who starts at level 40 with
 * plenty of gold but without the two items that the tests need. The tests hand out these items at
 * the moment when the missing item has been checked.
 */
import { beforeAll, expect, test } from 'vitest';
import { pass } from '#platform/core/testing';
import { Player } from '#player/Player';
import type { tapOn } from '#sandbox/inspect';
import { countOf, give, take } from '#sandbox/server/bag';
import { player, playGame, tap } from '#sandbox/wholeGame.testing';
import { SceneManager } from '#scene/SceneManager';
import { UI } from '#ui/UI';
import type { AvatarTrainStackView } from './AvatarTrainStackView';

// These tests run the client and the game server in one process, and tap the displayed controls.

const DEW = 171;
const SWORD = 101;
const SPEAR = 103;
const SPEAR_ITEM = 565;

const training = () => Player.in!.avatarTrain!;
const fighter = () => SceneManager.in.getPlayerAvatar()!;

playGame({ level: 40, gold: 1e7 });
beforeAll(async () => {
  // Waits for the announcements of activities, which open by themselves, and closes them.
  await pass(5000);
  UI.in.closeOpenedUI();
  // Both tests first check what happens without the item, so nothing may be left over from the
  // start of the game.
  for (const id of [DEW, SPEAR_ITEM]) take(player(), id, countOf(player(), id));
});

test('AvatarTrainStackView upgrades the avatar, and the avatar in the scene gets the new skill levels', async () => {
  UI.in.openUI('RoleView', 1);
  await pass(200);
  const { page } = UI.in.getUI('RoleView') as unknown as { page: AvatarTrainStackView };
  // Without the upgrade material, a tap on `upLevelBtn` opens the purchase window and doesn't change the
  // grade.
  await tap(page.upLevelBtn);
  expect([UI.in.isOpen('BuyMaterialWindow'), page.lvTxt.text]).toEqual([true, '1']);
  UI.in.closeUI('BuyMaterialWindow');

  give(player(), [{ id: DEW, num: 60 }]);
  await pass(100);
  const before = player().props.ability;
  // Each tap adds one grade.
  for (const grade of [2, 3, 4]) {
    await tap(page.upLevelBtn);
    // The page writes the new grade when the animation of the experience bar has ended, so the
    // test waits longer than for a plain answer.
    await pass(1000);
    expect(page.lvTxt.text).toBe(String(grade));
  }
  const { grade, exp, skillList } = training().getAvatarInfo()!;
  expect([page.lvTxt.text, page.expBar.value]).toEqual([String(grade), exp]);
  expect(player().props.ability).toBeGreaterThan(before);
  // The scene has its own copy of the skill levels, which must match the levels that the client
  // derives from the grade.
  expect(fighter().svrSkillData.map(({ level }) => level)).toEqual(
    skillList.map(({ skillLevel }) => skillLevel),
  );
});

test('ExteriorMainView previews, activates and equips a weapon, and keeps one preview for each tab', async () => {
  UI.in.openUI('ExteriorMainView');
  await pass(200);
  const view = UI.in.getUI('ExteriorMainView')!;
  // Searches by ID at each call, because the order of the list changes: after its activation, the
  // spear is at place 0.
  const rowOf = (id: number) => {
    const place = [...view.itemList.collection!].findIndex(each => (each as { id: number }).id === id);
    return view.itemList.rendererAt(place)! as unknown as {
      showBtn: Parameters<typeof tapOn>[0];
    } & Parameters<typeof tapOn>[0];
  };
  const buttons = () => [view.previewBtn.visible, view.cancelPreBtn.visible];
  await tap(rowOf(SPEAR));
  await tap(view.previewBtn);
  // A running preview swaps the two buttons: `previewBtn` disappears and `cancelPreBtn` appears.
  expect([view.currentState, buttons()]).toEqual(['not_activation', [false, true]]);
  await tap(view.tabBar.rendererAt(1)!);
  expect(buttons()).toEqual([true, false]);
  await tap(view.tabBar.rendererAt(0)!);
  await tap(rowOf(SPEAR));
  expect(buttons()).toEqual([false, true]);

  give(player(), [{ id: SPEAR_ITEM, num: 1 }]);
  await pass(100);
  await tap(view.activationBtn);
  expect([view.itemList.selectedIndex, view.currentState, countOf(player(), SPEAR_ITEM)]).toEqual([
    0,
    'normal',
    0,
  ]);
  // Once the previewed weapon is worn, there is nothing to preview or cancel, so both buttons are
  // hidden.
  await tap(rowOf(SPEAR).showBtn);
  expect([player().props.battleweaponId, fighter().weaponId, buttons()]).toEqual([
    SPEAR,
    SPEAR,
    [false, false],
  ]);
  // The server refuses an exterior that isn't activated.
  training().reqUpBattleFashion(SWORD, 1);
  await pass(100);
  expect(player().props.battleweaponId).toBe(SPEAR);
});
