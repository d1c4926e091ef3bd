/*
 * Checks how the worn equipment determines the level of a suit, and what this level changes for a
 * hero. `wear` replaces the equipment that the `HeroEquips` stub returns, without notifying
 * anyone. Effects are read from two records: `given` holds the property slots that are set on the
 * hero, and `told` the dispatched events.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { stub, useTables } from '#data/testing';
import { App } from '#platform/core/App';
import { GameService } from '#platform/core/remote/GameService';
import type { Props } from '../Props';
import { stubPlayer } from '../testing';
import { SuitCon } from './SuitCon';

const COUNT = 1;
const LEVEL = 2;
const WORN = 1;
const SKILL = 77;

const para = (count: number, level: number) => [
  { type: COUNT, value: count },
  { type: LEVEL, value: level },
];

let slots: { equip?: { equipConditionLevel: number } }[];
let suits: SuitCon;
let told: unknown[];

const wear = (...levels: number[]) => {
  slots = levels.map(equipConditionLevel => ({ equip: { equipConditionLevel } }));
};
const suit = () => suits.sysInfo.getSuitInfoByType(WORN)!;
/**
 * Shared by all tests because `hero` writes to this object, so it is emptied in place after each
 * test.
 */
const given: Record<string, number> = {};
const hero = {
  $eid: 1,
  props: {
    setPropSlot: (name: string, slot: string, value: number) => void (given[`${name} ${slot}`] = value),
    delPropSlot: (name: string, slot: string) => void delete given[`${name} ${slot}`],
  } as unknown as Props,
};

beforeEach(() => {
  // Level 1 needs two pieces of level 10, level 2 four of level 1, and level 3 two of level 30. A
  // higher suit level therefore doesn't imply the lower ones. Minimum and maximum are equal in
  // each attribute row, so the value of `pa` is the row's ID: 10, 20 or 40.
  useTables({
    AttData: [{ id: 1, name: 'pa', cname: 'pa', accuracy: 1 }],
    EquipRandomAttData: [10, 20, 40].map(min => ({ id: min, type: 5, att: [{ att: 'pa', min, max: min }] })),
    SuitGroupData: [
      {
        id: WORN,
        type: WORN,
        name: 'worn',
        data: [
          { para: para(2, 10), attId: 10 },
          { para: para(4, 1), attId: 20, skill: SKILL },
          { para: para(2, 30), attId: 40, skill: SKILL, skilllv: 1 },
        ],
      },
    ],
  } as never);
  // The hero is added with nothing worn, so no equipment carries over from an earlier test.
  wear();
  stub('HeroEquips', { in: { getNormalEquipInfos: () => slots } });
  suits = GameService.createGameCom(SuitCon, stubPlayer(), true);
  suits.addHero(hero);
  told = [];
  // Replaced only after the setup, so `told` starts without events from creating the component or
  // adding the hero.
  vi.spyOn(App, 'dispatch').mockImplementation((...event) => void told.push(event));
});
afterEach(() => {
  vi.restoreAllMocks();
  suits.onDestroy();
  for (const key of Object.keys(given)) delete given[key];
});

test.each([
  { what: 'no level', worn: [], level: 0, pa: undefined, skills: [] },
  { what: 'the first level', worn: [10, 10], level: 1, pa: 10, skills: [] },
  {
    what: 'the second level, although the first one is not reached',
    worn: [1, 1, 1, 1],
    level: 2,
    pa: 20,
    skills: [],
  },
  { what: 'the highest level', worn: [30, 30], level: 3, pa: 40, skills: [SKILL] },
])('the worn equipment reaches $what of the suit', ({ worn, level, pa, skills }) => {
  wear(...worn);
  // Nothing has called `valueChange`, so the level has to follow from these reads, which run from
  // left to right.
  expect([suit().curIndex, given['pa Suit_t_1_0'], suits.getSuitSkills()]).toEqual([level, pa, skills]);
  expect(told).toEqual([]);
});

test('`valueChange` lowers the suit level only if the conditions of a lower level are met', () => {
  wear(30, 30);
  expect([suit().isFullLevel, suit().addPowerNum]).toEqual([true, 0]);
  wear();
  suits.sysInfo.valueChange(WORN);
  // With nothing worn, no level's conditions are met, so level 3 stays and no event is sent.
  expect([suit().curIndex, told.length]).toEqual([3, 0]);
  wear(10, 10);
  suits.sysInfo.valueChange(WORN);
  expect([suit().curIndex, told.length, given]).toEqual([1, 1, { 'pa Suit_t_1_0': 10 }]);
  wear(30, 30);
  // With `false` as the second argument, level and property change, but the number of events stays
  // at 1.
  suits.sysInfo.valueChange(WORN, false);
  expect([suit().curIndex, told.length, given]).toEqual([3, 1, { 'pa Suit_t_1_0': 40 }]);
});

// Pieces of levels 30 and 40 both meet the minimum of 30, which gives the other player level 3,
// while the own suit stays at level 1 with `pa` 10.
test("`getTempInfo` returns the suit level of another player without changing the player's own level", () => {
  wear(10, 10);
  suits.sysInfo.valueChange(WORN);
  told = [];
  const other = suit().getTempInfo([
    { equip: { equipConditionLevel: 30 } },
    { equip: { equipConditionLevel: 40 } },
  ]);
  expect([other.curIndex, suit().curIndex, told, given]).toEqual([3, 1, [], { 'pa Suit_t_1_0': 10 }]);
});
