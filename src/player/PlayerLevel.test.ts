/*
 * Checks how `PlayerLevel` turns a row of a small level table into attribute slots on stub heroes,
 * and when it requests the next level. Tables and stubs are installed before the component is
 * created, because its creation already reads them. The tests change `isOpen` or the player, let
 * the component refresh, and compare slots, requests and prompts.
 */
import { beforeEach, expect, test } from 'vitest';
import { stub, useTables } from '#data/testing';
import { GameService } from '#platform/core/remote/GameService';
import { type AttEntry, type Hero, HeroCom } from './HeroCom';
import { PlayerLevel } from './PlayerLevel';
import { stubPlayer, type TestPlayer } from './testing';

const prop = (property: string, num: number) => ({ property, num });

/** Creates a hero whose attributes are stored in `slots`, with keys such as "pa Master_lv_0". */
function makeHero($eid: number) {
  const slots = new Map<string, number>();
  const props = {
    setPropSlot: (name: string, slot: string, value: number) => slots.set(`${name} ${slot}`, value),
    delPropSlot: (name: string, slot: string) => slots.delete(`${name} ${slot}`),
  };
  return { $eid, slots, props } as unknown as Hero & { slots: typeof slots };
}

let player: TestPlayer;
let level: PlayerLevel;
let isOpen: boolean;
let shown: unknown[];

beforeEach(() => {
  useTables({
    AttData: [{ id: 1, name: 'pa', type: 2 }],
    LeaderLevelData: [
      { id: 1, prop: [prop('pa', 10), prop('pd', 0), prop('hit', 5)], exp: 100 },
      { id: 2, prop: [prop('pa', 19.5)], exp: 200 },
      { id: 3, autoLvUp: true },
      { id: 4, exp: 5 },
    ],
  });
  isOpen = true;
  shown = [];
  // Reads `isOpen` at call time, so a test can open or close feature 10010 without stubbing again.
  stub('NewFunction', { isOpen: (id: number) => id === 10010 && isOpen });
  stub('com.RebirthCon', { in: { sysInfo: { curGradeMaxLevel: 90 } } });
  stub('login.Prompt', { msgId: (key: unknown) => shown.push(key) });
  player = stubPlayer();
  level = GameService.createGameCom(PlayerLevel, player, true);
});

test("gives the attributes of the player's level to each hero while the game feature is open", () => {
  const one = makeHero(1);
  const two = makeHero(2);
  // Adding a hero twice, a hero without `props` or no hero at all is tolerated. The 0 of `pd` gets
  // no slot but still uses up index 1, so `hit` has index 2.
  level.addHero(one);
  level.addHero(one);
  level.addHero({ $eid: 3 });
  level.addHero(undefined);
  expect([...one.slots]).toEqual([
    ['pa Master_lv_0', 10],
    ['hit Master_lv_2', 5],
  ]);
  player.level = 2;
  // The slots of level 1 are removed before those of level 2 are added, so `hit` disappears. The
  // 19.5 of level 2 is stored as 20.
  level.onPlayerLevelChange();
  level.addHero(two);
  expect([...one.slots]).toEqual([['pa Master_lv_0', 20]]);
  expect(two.slots).toEqual(one.slots);

  isOpen = false;
  // This list lacks 10010, so it starts no refresh, and the slot stays although the feature is
  // closed.
  level.onPropsRefreshByFunc([{ funcId: 5 }]);
  expect(one.slots.size).toBe(1);
  level.onPropsRefreshByFunc([{ funcId: 5 }, { funcId: 10010 }]);
  expect([one.slots.size, two.slots.size]).toEqual([0, 0]);
  isOpen = true;
  level.refreshAllHero();
  level.delHero(one);
  level.delHero(makeHero(9));
  expect([one.slots.size, two.slots.size]).toEqual([0, 1]);
});

test.each([
  ['PetC_id_{0}_lv_{1}', [7], 'PetC_id_7_lv_0 PetC_id_7_lv_1'],
  ['Rn_sId_{0}_t_{1}_{2}', [3, 'x'], 'Rn_sId_3_t_x_0 Rn_sId_3_t_x_1'],
  ['soul_slot_base_4', [], 'soul_slot_base_4 soul_slot_base_4'],
  ['{0}_{0}', [], '0_{0} 1_{0}'],
])('`applyAttList` creates the slot keys from the template %s', (template, ids, keys) => {
  // The IDs fill the first placeholders, and the index of the entry fills the next one. A
  // placeholder that occurs twice is only replaced once.
  const hero = makeHero(1);
  const list: AttEntry[] = [{ name: 'pa', value: 1 }, prop('pd', 2)];
  // Called without an instance, so the method must not depend on `this`.
  const apply = HeroCom.prototype.applyAttList;
  apply(hero, template, list, false, ...ids);
  expect([...hero.slots.keys()].map(key => key.split(' ')[1]).join(' ')).toBe(keys);
  apply(hero, template, list, true, ...ids);
  expect(hero.slots.size).toBe(0);
});

test.each([
  { what: 'too little experience', level: 1, exp: 99, reason: 'hero_exp' },
  { what: 'exactly the required experience', level: 1, exp: 100 },
  { what: 'the next level is gained automatically', level: 3, exp: 999, reason: '' },
  { what: 'the last level', level: 4, exp: 999, reason: 'common_max_lv' },
  { what: "the grade's highest level", level: 1, exp: 999, highest: 1, reason: 'rebirth_already_max_level' },
  { what: 'an unknown level', level: 77, exp: 999, reason: '' },
  { what: 'the game feature is closed', level: 1, exp: 999, closed: true, reason: '' },
])('requests the next level if possible: $what', ({ level: at, exp, highest = 90, closed, reason }) => {
  Object.assign(player, { level: at, exp });
  isOpen = !closed;
  stub('com.RebirthCon', { in: { sysInfo: { curGradeMaxLevel: highest } } });
  // The component caches the table row, so assigning a new level to the player isn't enough.
  level.updatePlayerLevel();
  // An empty reason stands for a refusal without a message; only undefined stands for success.
  const isPossible = reason === undefined;
  // `checkCanUpLevel` doesn't look at the feature state and would return true for the closed case,
  // which `reqPlayerLvUp` rejects itself.
  if (!closed) expect(level.checkCanUpLevel()).toBe(isPossible);
  expect(shown).toEqual([]);
  level.reqPlayerLvUp();
  expect(player.requests).toEqual(isPossible ? [['reqPlayerLvUp']] : []);
  expect(shown).toEqual(reason ? [reason] : []);
});

test('PlayerLevel.in contains the latest instance until this instance is destroyed', () => {
  const previous = level;
  expect(PlayerLevel.in).toBe(previous);
  level = GameService.createGameCom(PlayerLevel, stubPlayer(), true);
  // Destroying an older instance must not remove the newer one from `in`.
  previous.onDestroy();
  expect(PlayerLevel.in).toBe(level);
  level.onDestroy();
  expect(PlayerLevel.in).toBeUndefined();
});
