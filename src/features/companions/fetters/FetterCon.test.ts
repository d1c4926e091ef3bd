/*
 * Tests the bonds through `FetterCon`, with small tables, two stubbed pets and a hero that records
 * its attribute slots. Each test loads a state with `onChains`, then plays an answer of the server
 * or makes a request. The results are read from the slots, the raised events, the shown messages
 * and the requests sent to the stubbed player.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { stub, useMessages, useTables } from '#data/testing';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { GameService } from '#platform/core/remote/GameService';
import { stubPlayer, type TestPlayer } from '#player/testing';
import { FetterCon } from './FetterCon';

/**
 * Attribute IDs are counted from these bases, and each row's attribute value equals its ID. A
 * value in a slot therefore tells its source: 203 would be the third normal level.
 */
const ACTIVE = 100;
const LEVEL = 200;
const SPECIAL = 300;
const STAR = 400;
const BREAK = 500;
const EACH = 600;

let player: TestPlayer;
let fetters: FetterCon;
let told: string[];
let floated: unknown[][];
let pets: { id: number; name: string; isActive: boolean; star: number; activationItem: number }[];
/**
 * Attribute slots of the hero, as the component has set and deleted them.
 */
const slots = new Map<string, number>();

for (const code of [
  Events.chainsKnown,
  Events.chainActivated,
  Events.chainRaised,
  Events.chainSpecialRaised,
  Events.chainStarred,
  Events.chainBroken,
] as const) {
  // Added once for all tests. The listener reads the variable `told` when the event comes, so it
  // writes to the new array that each test starts with.
  App.addL(code, () => told.push(code));
}

const chain = (id = 1) => fetters.get_sysInfo().getInfoById(id)!;
/**
 * State of an active bond as the server sends it; `more` overrides single fields.
 */
const state = (more = {}) =>
  ({
    id: 1,
    actived: 1,
    level: 1,
    grade: 1,
    gradeExp: 0,
    star: 2,
    breakLv: 1,
    ...more,
  }) as never;

beforeEach(() => {
  vi.restoreAllMocks();
  told = [];
  floated = [];
  slots.clear();
  pets = [1, 2].map(id => ({ id, name: `pet ${id}`, isActive: true, star: 3, activationItem: 10 + id }));
  // Builds a table with one row, whose steps have consecutive attribute IDs: `rows(LEVEL, 5, ...)`
  // gives 201 to 205.
  const rows = (first: number, count: number, more: (place: number) => object) => [
    {
      id: 1,
      datas: Array.from({ length: count }, (_, place) => ({ attId: first + place + 1, ...more(place) })),
    },
  ];
  const attIds = [
    ACTIVE,
    EACH,
    ...[LEVEL, SPECIAL, STAR, BREAK].flatMap(id => [1, 2, 3, 4, 5].map(n => id + n)),
  ];
  // Type 5 means pets, so the members of bond 1 are the pets 1 and 2.
  const members = [1, 2].map(para1 => ({ activityType: 5, para1 }));
  const ways = { upgradeId: 1, highUpgradeId: 1, starId: 1, activationId: ACTIVE, value: 2, initialStar: 2 };
  // Bond 2 names a pet 9 and a type 4, neither of which can be found, so it keeps one member. In
  // the normal levels, the rows from the third on need player level 80, and the rows need 1, 1, 2,
  // 2 and 3 stars.
  useTables({
    AttData: [{ id: 1, name: 'pa', type: 2, accuracy: 1 }],
    EquipRandomAttData: attIds.map(id => ({ id, type: 5, att: [{ att: 'pa', min: id }] })),
    ChainData: [
      { id: 1, name: 'first', color: 5, breakId: 1, datas: members, ...ways },
      {
        id: 2,
        color: 3,
        datas: [members[0], { activityType: 5, para1: 9 }, { activityType: 4, para1: 1 }],
        ...ways,
      },
    ],
    ChainUpgradeData: rows(LEVEL, 5, place => ({ star: [1, 1, 2, 2, 3][place], rolelv: place > 1 ? 80 : 0 })),
    HighChainUpgradeData: rows(SPECIAL, 4, () => ({ consumeNumber: 10 })),
    ChainStarData: rows(STAR, 5, place => ({ isBasic: place < 4 })),
    ChainBreakData: rows(BREAK, 2, place => ({ lv: place })),
    SystemParamData: { CHAIN_ADDATT: EACH },
  } as object);
  useMessages({});
  stub('NewFunction', { isOpen: () => true });
  stub('com.PetCon', { in: { petSysInfo: { getPetInfoById: (id: number) => pets[id - 1] } } });
  // Power is the plain sum of the attribute values, so the expected numbers follow from the IDs.
  stub('com.AbilityUtils', {
    calculateAttListAbility: (list: { value: number }[]) => list.reduce((sum, { value }) => sum + value, 0),
  });
  vi.spyOn(Prompt, 'msgId').mockImplementation((...values) => void floated.push(values));
  player = stubPlayer({ level: 50, ownCurrencyNum: () => 0 } as object);
  // Tables and stubs must be ready first, because a bond looks up its members once, when it is
  // built.
  fetters = GameService.createGameCom(FetterCon, player, true);
  fetters.addHero({
    $eid: 5,
    props: {
      setPropSlot: (_name: string, slot: string, value: number) => slots.set(slot, value),
      delPropSlot: (_name: string, slot: string) => slots.delete(slot),
    },
  } as never);
});

test('an active bond gives attributes to the heroes, also for its levels, stars and breakthroughs', () => {
  // An empty list still marks the bonds as known; without it, the activation would raise no
  // events.
  fetters.onChains([]);
  // Taken before the activation, to compare the forecast with the real power afterwards.
  const promised = chain().get_activateAbility();
  fetters.onActiveChain(0, 1);
  // Activation first sets the initial stars, so the star event comes before the activation event.
  expect(told).toEqual([Events.chainsKnown, Events.chainStarred, Events.chainActivated]);
  // The activation gives 2 × 100 = 200 because `value` is 2. The star row is 402 because the bond
  // starts with 2 stars.
  const given = {
    Fet_id_1_act_0: 2 * ACTIVE,
    Fet_id_1_nLv_0: 2 * (LEVEL + 1),
    Fet_id_1_sLv_0: SPECIAL + 1,
    Fet_id_1_star_0: 2 * (STAR + 2),
    Fet_id_1_b_0: BREAK + 1,
  };
  expect([Object.fromEntries(slots), chain().get_ability()]).toEqual([given, promised]);
  fetters.onBreakChain(0, 1);
  expect(Object.fromEntries(slots)).toEqual({
    ...given,
    Fet_id_1_star_0: 2 * (STAR + 3),
    Fet_id_1_b_0: BREAK + 2,
  });
});

test('calculates the power that the next level of a bond adds', () => {
  fetters.onChains([state({ gradeExp: 4 })]);
  const tracks = [chain().get_sLvInfo(), chain().get_starInfo(), chain().get_breakInfo()!];
  // Neighbouring rows differ by 1 and star attributes count twice, hence 2 × (403 − 402) = 2. The
  // 1 for the breakthrough leaves out the star row that it also moves.
  expect(tracks.map(track => track.get_upAbility())).toEqual([1, 2, 1]);
});

test('uses surplus experience for further special levels of a bond, and keeps it at the last level', () => {
  fetters.onChains([state({ grade: 2, gradeExp: 4 })]);
  told = [];
  const special = () => [chain().get_sLvInfo().get_level(), chain().get_sLvInfo().get_exp()];
  // Each special level costs 10: 4 + 17 = 21 raises level 2 to 4 and leaves 1.
  fetters.onGradeUpChain(0, 1, 17);
  expect([special(), told]).toEqual([[4, 1], [Events.chainSpecialRaised]]);
  // Level 4 is the last, so 1 + 30 = 31 stays as experience.
  fetters.onGradeUpChain(0, 1, 30);
  expect(special()).toEqual([4, 31]);
  // The code 9 is a refusal, so nothing may change.
  fetters.onGradeUpChain(9, 1, 30);
  expect(special()).toEqual([4, 31]);
});

test('a bond starts at special level 1 if the server sends level 0', () => {
  fetters.onChains([state({ grade: 0 })]);
  expect(chain().get_sLvInfo().get_level()).toBe(1);
});

test('the number of stars limits the normal level of a bond', () => {
  // With 1 star the limit is level 3, the first that needs 2 stars; with 2 stars it is level 5,
  // the first that needs 3.
  expect([1, 2, 3, 4].map(star => chain().get_nLvInfo().getLevelLimitByStar(star))).toEqual([
    3,
    5,
    5,
    undefined,
  ]);
  const { infoArr, qualityArr } = fetters.get_sysInfo();
  expect([qualityArr, infoArr.map(({ assistInfoArr }) => assistInfoArr.length)]).toEqual([
    [0, 3, 5],
    [2, 1],
  ]);
});

// Each case passes the checks that come before the one it tests. For the bond's stars, the player
// is raised to level 90, or the limit of 80 would be reported first.
test.each([
  [
    'an inactive member',
    { actived: 0 },
    (): void => void (pets[1].isActive = false),
    'reqActiveChain',
    ['fetter_can_not_activate'],
  ],
  ['an inactive bond', { actived: 0 }, undefined, 'reqLvUpChain', ['fetter_not_actived']],
  ["the player's level", { level: 3, star: 1 }, undefined, 'reqLvUpChain', ['fetter_normal_limit_1', 80]],
  [
    "the bond's stars",
    { level: 3, star: 1 },
    (): void => void (player.level = 90),
    'reqLvUpChain',
    ['fetter_normal_limit_2', 'first', 2],
  ],
  ["the members' stars", { star: 3, breakLv: 2 }, undefined, 'reqStarUpChain', ['fetter_need_up_star', 4]],
  ['the maximum of stars', { star: 4 }, undefined, 'reqStarUpChain', ['common_max_lv']],
  ['the maximum break level', { breakLv: 2 }, undefined, 'reqBreakChain', ['common_max_lv']],
] as const)('refuses a request because of %s', (_, more, prepare, request, message) => {
  fetters.onChains([state(more)]);
  // Runs after the state is loaded and still counts, because the checks read the pets and the
  // player at the time of the request.
  prepare?.();
  fetters[request](1);
  expect([floated, player.requests]).toEqual([[message], []]);
});
