/*
 * Plays through activation, levels, stars, battle and exteriors of one soldier, and checks the
 * client's records, the open page, the server's bag and the figure in the scene against each
 * other. The tests share one game and run in order: the later ones need the soldier that the first
 * one activates. Items are handed out right before they are needed, so the remaining counts show
 * what a step has cost. Answers of the server arrive later, which is why many steps are followed
 * by a short `pass`.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { Prompt } from '#framework/prompts/Prompt';
import { pass } from '#platform/core/testing';
import { Player } from '#player/Player';
import { countOf, take } from '#sandbox/server/bag';
import { hold, open, player, playGame, row, tap } from '#sandbox/wholeGame.testing';
import { SceneManager } from '#scene/SceneManager';
import { UI } from '#ui/UI';
import { SoldierCon } from './SoldierCon';
import type { SoldierExteriorItemView } from './SoldierExteriorItemView';
import type { SoldierExteriorStackView } from './SoldierExteriorStackView';
import type { SoldierUpLevelStackView } from './SoldierUpLevelStackView';

// Runs the client and its server in one process, and taps the controls of the client.

const CHIJIA = 3;
/**
 * Activates the soldier `CHIJIA`. The second test relies on the next ID, `TOKEN + 1`, activating
 * the soldier `CHIJIA + 1`.
 */
const TOKEN = 503;
const RATIONS = 141;
const MARROW = 142;
const STAR_STONE = 143;
const PEARL = 144;
// IDs of the soldier's exteriors.
const RED_BIRD = 31;
const LONE_CITY = 32;

const RED_BIRD_ITEM = 585;
const LONE_CITY_ITEM = 586;

const soldier = () => SoldierCon.in!.sysInfo.getInfoById(CHIJIA)!;
/**
 * The cast is needed because the type that `getUI` returns doesn't tell which page is open. The
 * caller has to name the right view type.
 */
const pageOf = <P>(name: string) => (UI.in.getUI(name) as unknown as { page: P }).page;
const page = () => pageOf<SoldierUpLevelStackView>('SoldierMainView');
const dresses = () => pageOf<SoldierExteriorStackView>('SoldierExteriorView');
const fighter = () => SceneManager.in.getPlayerSoldier()!;

playGame({ level: 40, gold: 1e7 });
beforeAll(() => {
  // Takes away whatever the new player holds of these items. Otherwise the first activation
  // wouldn't fail, and the exact counts below would be off.
  for (const id of [TOKEN, RATIONS, MARROW, STAR_STONE, PEARL]) take(player(), id, countOf(player(), id));
});

test('activates a soldier, raises its levels, and sends it into battle with the skills that its window shows', async () => {
  await open('SoldierMainView');
  // Opened without an argument, the window selects the soldier that is in battle.
  expect([page().selected?.id, page().currentState]).toEqual([fighter().soldierId, 'active_state']);
  UI.in.closeUI('SoldierMainView');
  // The text after the comma selects the soldier, who isn't active yet.
  await open('SoldierMainView', `0,${CHIJIA}`);
  expect([page().selected?.id, page().currentState]).toEqual([CHIJIA, 'notActive_state']);

  UI.in.closeUI('DynamicFeedbackView');
  // Without the activation item, the soldier stays inactive.
  await tap(page().activateBtn);
  expect(soldier().isActive).toBe(false);
  UI.in.closeUI('BuyMaterialWindow');
  await hold([TOKEN, 1], [RATIONS, 3], [STAR_STONE, 7], [MARROW, 6]);
  await pass(400);
  await tap(page().activateBtn);
  // The figure is hidden right after the activation and returns once `ShareView` is closed, as the
  // check below shows.
  expect([soldier().isActive, countOf(player(), TOKEN), page().soldierEffectContainer.visible]).toEqual([
    true,
    0,
    false,
  ]);
  UI.in.closeUI('ShareView');
  await pass(100);
  expect([page().soldierEffectContainer.visible, page().currentState]).toEqual([true, 'active_state']);

  const before = player().props.ability;
  await tap(page().upLevelBtn);
  await tap(page().autoUpLevelBtn);
  await pass(700);
  const { levelInfo, gLevelInfo } = SoldierCon.in!.sysInfo;
  // The two taps together end exactly at the start of level 2, so the record and the bar must both
  // show 0.
  expect([levelInfo.level, levelInfo.exp, page().expBar.value]).toEqual([2, 0, 0]);
  await tap(page().upStarBtn);
  await tap(UI.in.getUI('SoldierUpStarWindowView')!.upStarBtn);
  // Of the 7 stones 5 are used, so 2 remain.
  expect([soldier().star, countOf(player(), STAR_STONE)]).toEqual([2, 2]);
  expect(player().props.ability).toBeGreaterThan(before);

  UI.in.closeUI('SoldierUpStarWindowView');
  await tap(page().battleBtn);
  SoldierCon.in!.soldierGgLvUpAll();
  await pass(300);
  // Brings the skills of the client's record into the form of the server's skill data, `index` as
  // `id` and `curSkillLv` as `level`, so that both can be compared directly.
  const shown = soldier().skillModuleInfo.skillInfoArr.map(({ index: id, curSkillLv: level }) => ({
    id,
    level,
  }));
  expect([gLevelInfo.level, fighter().soldierId]).toEqual([4, CHIJIA]);
  expect(fighter().svrSkillData.map(({ id, level }) => ({ id, level }))).toEqual(shown);
  // The button and the mark share a corner, so exactly one of them may be visible.
  expect([page().battleBtn.visible, page().haveBattledBtn.visible]).toEqual([false, true]);

  const skills = await open('SoldierSkillWindowView', { soldierInfo: soldier() });
  // No skill has been tapped, so the window has to describe one by itself.
  expect(skills.descTxt.text).toBe('挺枪直刺，造成攻击110%的伤害');
});

test("the icon of a soldier doesn't stay grey after the soldier has been activated in another window", async () => {
  await hold([TOKEN + 1, 1]);
  await open('SoldierMainView');
  const { itemList } = page().tweenListView;
  // Looks up the row by ID each time, because activation can change the order of the list.
  const cell = (id: number) =>
    row(
      itemList,
      [...itemList.collection!].findIndex(each => each.id === id),
    );
  // Selects a different soldier, so the icon under test belongs to a row that isn't selected.
  await tap(cell(CHIJIA));
  const isGrey = [!!cell(CHIJIA + 1).iconImg.filters?.length];
  // Goes straight to the server, past the page, as if the request came from another window.
  Player.in!.hall.soldierActive(CHIJIA + 1);
  await pass(500);
  isGrey.push(!!cell(CHIJIA + 1).iconImg.filters?.length);
  expect(isGrey).toEqual([true, false]);
});

test('previews, activates, wears and raises exteriors, and opens the page for grades when the soldier has all stars', async () => {
  await open('SoldierExteriorView', { id: CHIJIA });
  const rowOf = (id: number) => {
    const { itemList } = dresses();
    const place = order().indexOf(id);
    return itemList.rendererAt(place) as unknown as SoldierExteriorItemView;
  };
  // `rowOf` can use this before its declaration, since it isn't called until both exist.
  const order = () => [...dresses().itemList.collection!].map(({ id }) => id);
  const chosen = () => (dresses().itemList.selectedItem as { id: number }).id;
  const buttons = () => [dresses().previewBtn.visible, dresses().cancelPreBtn.visible];

  expect(order()).toEqual([RED_BIRD, LONE_CITY]);
  await tap(rowOf(LONE_CITY));
  expect([chosen(), buttons()]).toEqual([LONE_CITY, [true, false]]);
  await tap(dresses().previewBtn);
  expect(buttons()).toEqual([false, true]);

  // After its activation the exterior has another place in the list, but it is still selected.
  await hold([LONE_CITY_ITEM, 2], [RED_BIRD_ITEM, 1], [PEARL, 9]);
  await pass(400);
  await tap(dresses().activationBtn);
  expect([order(), chosen(), dresses().currentState]).toEqual([[LONE_CITY, RED_BIRD], LONE_CITY, 'normal']);
  await tap(dresses().strengthenBtn);
  // One of the two items paid for the activation and the other for level 2, so none is left.
  expect([soldier().exteriors[LONE_CITY].level, countOf(player(), LONE_CITY_ITEM)]).toEqual([2, 0]);

  // Putting on an exterior doesn't change which row is selected.
  await tap(rowOf(RED_BIRD));
  // Taps the button in a row that isn't selected. The exterior must change on the record and in
  // the scene, while the selection stays on the other row.
  await tap(rowOf(LONE_CITY).showBtn);
  expect([soldier().fashionId, chosen(), fighter().fashionId]).toEqual([LONE_CITY, RED_BIRD, LONE_CITY]);
  await tap(rowOf(LONE_CITY).unShowBtn);
  expect([soldier().fashionId, fighter().fashionId]).toEqual([0, 0]);

  // An exterior stays selected when its level rises, even if another exterior is now first in the list.
  await tap(dresses().activationBtn);
  await tap(rowOf(LONE_CITY));
  await tap(rowOf(RED_BIRD).showBtn);
  // Hands the client a successful answer directly, because no item is left to pay for a real
  // request.
  player().client.onLevelUpSoldierFashion(0, CHIJIA, LONE_CITY);
  await pass(100);
  expect([order(), chosen()]).toEqual([[RED_BIRD, LONE_CITY], LONE_CITY]);

  // Replaces the prompt, so that the test can read which message was asked for.
  const told = vi.spyOn(Prompt, 'msgId').mockImplementation(() => undefined as never);
  const { tabBar } = UI.in.getUI('SoldierExteriorView') as unknown as {
    tabBar: SoldierExteriorStackView['itemList'];
  };
  await tap(tabBar.rendererAt(1)!);
  // Without all stars the tap leaves the first tab selected and shows the message once.
  expect([tabBar.selectedIndex, told.mock.calls]).toEqual([0, [['soldier_full_level_unlock']]]);
  // Tells the client alone about the stars. The server's own record keeps its lower step, so the
  // tab opens here, but the request for a grade below is still refused.
  player().client.onSoldierStarLvUp(0, { soldierId: CHIJIA, starLv: 21, starExp: 0 });
  await pass(100);
  await tap(tabBar.rendererAt(1)!);
  expect(tabBar.selectedIndex).toBe(1);

  // The server refuses the request and takes no item.
  SoldierCon.in!.reqGradeUpSoldierFashion(CHIJIA, LONE_CITY, true);
  await pass(100);
  // Neither the grade nor the 9 pearls have changed.
  expect([soldier().exteriors[LONE_CITY].grade, countOf(player(), PEARL)]).toEqual([1, 9]);
});
