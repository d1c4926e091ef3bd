/*
 * Runs a client and the sandbox server together in a Fight and checks how stoic requests change
 * both sides. Tests change server values such as level and gold through server(), send requests
 * through the client's hall, and read the outcome from the client's own copy through stoic() and
 * state(). An answer has to reach the client before it can be checked, so time is played after
 * each change.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Player } from '#player/Player';
import '#features/companions/stoics/StoicCon';
import '#player/bag/BagItems';
import { SceneManager } from '#scene/SceneManager';
import { countOf, give } from '../bag';
import { Fight } from '../core/fight.testing';
import { setFunction } from '../functions';

const [IRON, SAND, CRYSTAL] = [151, 152, 153];

let fight: Fight;
const server = () => fight.world.players[0];
const stoic = () => Player.in!._stoicController!.stoicSysInfo.curStoicInfo!;
const slot = (id: number) => stoic().enchantModuleInfo.getSkillInfoBySlotId(id)!;
/**
 * Collects the client's view into plain arrays, so that snapshots from before and after a step can
 * be compared with toEqual.
 */
const state = () => {
  const { levelInfo, enchantModuleInfo: module } = stoic();
  return {
    level: [levelInfo.level, levelInfo.exp, levelInfo.tempExp, stoic().showImgId],
    enchant: [module.levelInfo.level, module.levelInfo.exp],
    strength: [module.strengthenInfo.level, module.strengthenInfo.exp],
    slot: [slot(1).buffId, slot(1).tempBuffIdArr],
  };
};
/**
 * Sends the requests in order without waiting between them, then plays a short time so that the
 * answers arrive before the caller reads state().
 */
const ask = async (...requests: (() => void)[]) => {
  for (const request of requests) request();
  await fight.play(0.1);
};

beforeEach(async () => {
  fight = await Fight.start();
});
afterEach(() => {
  fight.end();
  // Faults recorded by the fight fail the test even if its own expectations passed.
  expect(fight.faults).toEqual([]);
});

test('activates the stoic if its feature is unlocked before the player has the required level', async () => {
  setFunction(server(), 10_080, 1);
  await fight.play(0.1);
  expect([stoic().level, stoic().isBattle]).toEqual([1, true]);
});

test('activates the stoic when its feature is unlocked, upgrades it, and applies its enchantments in fights', async () => {
  expect([stoic().isActive, stoic().isBattle]).toEqual([false, false]);
  fight.useSkills();
  server().props.level = 37;
  await fight.play(0.1);
  expect([stoic().level, stoic().isBattle, countOf(server(), IRON)]).toEqual([1, true, 20]);
  const { hall } = Player.in!;
  const goods = [IRON, SAND, CRYSTAL].map(id => ({ id, num: 200 }));
  give(server(), goods);
  server().props.gold = 1e7;

  // Each request raises the stoic by one level. The sixth level starts with temporary experience.
  for (let level = 1; level < 6; level++) await ask(() => hall.stoicLvUpAll(1, 0));
  expect(state().level).toEqual([6, 0, 36, 6]);
  // Refused, because strengthening is unlocked at enchantment level 5.
  await ask(() => hall.stoicFmeLvUp(1, 0));
  expect(state().strength).toEqual([1, 0]);
  // Eight requests with five rolls each pay for 40 rolls. Each request replaces the offers of the
  // one before, so five remain.
  for (let times = 0; times < 8; times++) await ask(() => hall.stoicFmLvUp5(1, 0, 1));
  expect([state().enchant, slot(1).tempBuffIdArr.length]).toEqual([[5, 40], 5]);
  // The request counts offers from 1, so array index 2 here is offer 3 in the request below.
  const third = slot(1).tempBuffIdArr[2];
  await ask(
    () => hall.stoicSelectFmSlot(1, 1, 3),
    () => hall.stoicFmeLvUpAll(1, 0),
  );
  expect(state().slot).toEqual([third, []]);
  expect(state().strength).toEqual([2, 0]);

  // Reconnecting makes the server send the whole stoic again, so equality shows that the full
  // message carries the same values as the single answers before it.
  const kept = state();
  fight.disconnect();
  await fight.connect();
  expect(state()).toEqual(kept);

  const avatar = () => SceneManager.in.room?.getPlayerAvatar(Player.in!.rid);
  const unit = () => SceneManager.in.room?.getPlayerStoic(Player.in!.rid);
  expect(await fight.play(60, () => !!avatar()?.buff.hasBuff(third))).toBe(true);
  expect(unit()!.skill.getSkillLevel(unit()!.aoyiSkillId)).toBe(stoic().skillLevel);

  // Two slots get the same enchantment, so this enchantment has level 2 in the running fight.
  vi.spyOn(Math, 'random').mockReturnValue(0);
  // Read again because the earlier hall was taken before the reconnection.
  const { hall: again } = Player.in!;
  for (const id of [1, 2])
    await ask(
      () => again.stoicFmLvUp(1, 0, id),
      () => again.stoicSelectFmSlot(1, id, 1),
    );
  vi.restoreAllMocks();
  // One pair is expected instead of two, because the server merges equal enchantments and counts
  // their slots.
  expect([...avatar()!.skill.serverBuffs.get(2)!]).toEqual([[slot(1).buffId, 2]]);
});

test('refuses requests for locked slots or unknown IDs and unpaid requests, and changes nothing', async () => {
  server().props.level = 37;
  await fight.play(0.1);
  const { hall } = Player.in!;
  // At stoic level 1, slot 1 has no offers, and image 5 is above the level, so those requests have
  // to fail too.
  const before = state();
  server().props.gold = 0;
  await ask(
    () => hall.stoicLvUp(1, 0),
    () => hall.stoicLvUpAll(2, 1),
    () => hall.stoicFmLvUp(1, 0, 2),
    () => hall.stoicFmLvUp5(1, 0, -1),
    () => hall.stoicSelectFmSlot(1, 1, 1),
    () => hall.stoicFmeLvUpAll(1, 1),
    () => hall.changeStoicImage(1, 5),
    () => hall.reqBattleStoic(3),
  );
  expect(state()).toEqual(before);
  // The counts are still those given at activation, so no refused request took part of its price.
  expect([IRON, SAND].map(id => countOf(server(), id))).toEqual([20, 10]);
});
