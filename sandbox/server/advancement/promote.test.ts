import { afterEach, beforeEach, expect, test } from 'vitest';
import '#features/advancement/promote/PromoteCon';
import '#player/bag/BagItems';
import { Player } from '#player/Player';
import { SceneManager } from '#scene/SceneManager';
import { countOf, give, stackAt } from '../bag';
import { moveClock } from '../clock';
import { Fight } from '../core/fight.testing';
import { openAll } from '../functions';

const [STONE, PELLET, BOOK, HELMET, ARMOUR] = [3901, 431, 3941, 3405, 3402];
/** Item that adds temporary experience at the fifth grade. */
const LENDER = 3951;
/** Item that gives the experience needed from the ninth to the tenth grade. */
const TENTH = 3952;
const DAY = 86_400_000;

let fight: Fight;
const server = () => fight.world.players[0];
const hall = () => Player.in!.hall;
const system = (id = 1) => Player.in!._promoteController!.getSysInfoById(id)!;
const state = () => {
  const { levelModuleInfo, pelletModuleInfo, awakeModuleInfo, skillModuleInfo, showImgId, rewardInfoArr } =
    system();
  const { level, exp, tempExp } = levelModuleInfo;
  return [
    [level, exp, tempExp, showImgId],
    [pelletModuleInfo.num, awakeModuleInfo.level],
    skillModuleInfo.promoteSkillInfoArr.map(skill => skill.level),
    rewardInfoArr.filter(({ isHaveGet }) => isHaveGet).map(({ index }) => index),
  ];
};
const ask = async (...requests: (() => void)[]) => {
  for (const request of requests) request();
  await fight.play(0.1);
};
const hold = (id: number, num: number) => {
  give(server(), [{ id, num }]);
  return fight.play(0.1);
};

beforeEach(async () => {
  fight = await Fight.start();
});
afterEach(() => {
  fight.end();
  expect(fight.faults).toEqual([]);
});

test('refuses locked, unpaid and repeated promotion requests, and charges nothing for them', async () => {
  await hold(STONE, 20);
  await ask(
    () => hall().modeUpGradeAll(1, 0),
    () => hall().modeEatElixir(1, 1),
  );
  expect([state()[0], countOf(server(), STONE)]).toEqual([[1, 0, 0, 1], 20]);

  openAll(server());
  await hold(HELMET, 1);
  const idx = Player.in!._items!.getItemsByItemId(HELMET)[0].idx;
  const before = state();
  await ask(
    () => hall().modeUpGrade(99, 0),
    () => hall().modeSkillUp(1, 11),
    () => hall().modeSkillUp(1, 21),
    () => hall().modeEatElixir(1, -5),
    () => hall().modeAwakenUp(1, 1),
    () => hall().getGradeAward(1, 1, 1),
    () => hall().getGradeAward(1, 99, 1),
    () => hall().changeModeImage(1, 2),
    () => hall().changeModeImage(1, -1),
    // The helmet requires the second grade, and only fits slot 1.
    () => hall().useModesEquip(1, idx),
    () => hall().useModesEquip(2, idx),
  );
  expect([state(), countOf(server(), STONE), stackAt(server(), idx)?.id]).toEqual([before, 20, HELMET]);

  // The first three levels take 4, 6 and 8 upgrade steps.
  await ask(
    () => hall().modeUpGradeAll(1, 0),
    () => hall().modeUpGradeAll(1, 0),
    () => hall().modeUpGradeAll(1, 0),
    () => hall().getGradeAward(1, 1, 1),
    () => hall().getGradeAward(1, 1, 1),
    () => hall().getGradeAward(1, 1, 2),
  );
  expect([state()[0], state()[3], countOf(server(), ARMOUR), countOf(server(), STONE)]).toEqual([
    [4, 0, 0, 4],
    [1],
    1,
    2,
  ]);
});

test('keeps the promotion progress after a reconnection, and removes temporary experience on the next day', async () => {
  openAll(server());
  server().props.bindIngot = 1e5;
  for (const [id, num] of [
    [PELLET, 3],
    [BOOK, 20],
    [LENDER, 1],
    [TENTH, 2],
  ] as const)
    await hold(id, num);
  // The player owns no stones, so the server sells all that are needed.
  for (let level = 1; level < 5; level++) await ask(() => hall().modeUpGradeAll(1, 1));
  const paid = 1e5 - server().props.bindIngot;
  expect(paid).toBe(5 * (4 + 6 + 8 + 10));
  await ask(
    () => hall().modeEatElixir(1, 2),
    () => hall().modeSkillUp(1, 11),
    () => hall().changeModeImage(1, 3),
    () => hall().useItem(TENTH, 1),
  );
  expect(countOf(server(), TENTH)).toBe(2);
  await ask(() => hall().useItem(LENDER, 1));
  // The item completes the current level. The rest of its experience counts for the next level.
  expect(state()[0]).toEqual([6, 80, 28, 6]);
  const hero = SceneManager.in.room!.getPlayerAvatar(Player.in!.rid);
  expect(hero).toMatchObject({ ghLevel: 6, ghImgId: 6 });
  const kept = state();
  fight.disconnect();
  await fight.connect();
  expect(state()).toEqual(kept);
  moveClock(server(), DAY);
  await fight.play(0.1);
  expect(state()[0]).toEqual([6, 80, 0, 6]);

  for (let level = 6; level < 9; level++) await ask(() => hall().modeUpGradeAll(1, 1));
  await hold(TENTH, 298);
  await ask(() => hall().useItem(TENTH, 300));
  // Reaching the last grade uses only a part of the 300 items.
  expect(system().levelModuleInfo.isFullLevel).toBe(true);
  expect(countOf(server(), TENTH)).toBeGreaterThan(250);
  // The shop refuses items that the player can no longer use.
  const held = () => [STONE, LENDER, TENTH].map(id => countOf(server(), id));
  const before = held();
  for (const id of [STONE, LENDER, TENTH]) await ask(() => hall().buyMarketItem(id, 1, -1));
  expect(held()).toEqual(before);
});
