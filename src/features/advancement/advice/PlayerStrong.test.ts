/*
 * Checks which features are recommended, in what order and with how many stars, and how their
 * power is added up. The tests pass table rows to `advice`, which builds a new `PlayerStrong` from
 * them, while stubs supply the power of the features. Changing `worn` changes the power behind the
 * code `WORN`, but the stored stars and power follow only when `getStrongsByType` runs.
 */
import { beforeEach, expect, test } from 'vitest';
import { stub, useTables } from '#data/testing';
import { GameService } from '#platform/core/remote/GameService';
import { NewFunction } from '#player/functions/NewFunction';
import { stubPlayer, type TestPlayer } from '#player/testing';
import { PlayerStrong } from './PlayerStrong';
import type { StrengthenDatas } from './tables';

const EARLY = 1;
const LATE = 2;
const CLOSED = 3;
const WORN = 560;

let player: TestPlayer;
let worn: number;

/**
 * The tables must be set first, because `PlayerStrong` reads the rows once, when it is created.
 */
function advice(...rows: StrengthenDatas[]): PlayerStrong {
  useTables({
    StrengthenDatas: rows,
    OpenFunctionData: [{ id: EARLY, openLevel: 5 }, { id: LATE, openLevel: 20 }, { id: CLOSED }],
  });
  return GameService.createGameCom(PlayerStrong, player, true);
}

beforeEach(() => {
  player = stubPlayer();
  NewFunction.onSyncNewFunc([EARLY, LATE].map(funcId => ({ funcId, state: 1 })));
  // Reads `worn` at the time of the call, so a test can change it after this hook.
  stub('com.HeroEquips', { in: { getEquipTotalAbility: () => worn } });
});

test.each<[string, ability: number, level: number, Partial<StrengthenDatas>, stars: number]>([
  ['a power equal to the threshold', 60, 1, {}, 5],
  ['a power just above the threshold', 61, 1, {}, 4],
  ['a power above the target', 120, 1, {}, 1],
  ["the target and threshold of the player's level", 120, 2, {}, 3],
  ["the last target if the player's level has none", 120, 30, {}, 3],
  ['a target of 0', 1, 1, { data: [{ ta: 0 }] }, 1],
  ['equal minimum and maximum stars', 120, 1, { minStar: 5 }, 5],
])('`getStrongsByType` calculates the stars for %s', (_, ability, level, row, stars) => {
  [worn, player.level] = [ability, level];
  const data = [
    { ta: 100, rate: 0 },
    { ta: 200, rate: 0.25 },
  ];
  const [info] = advice({ id: 1, maxStar: 5, minStar: 1, affectType: [WORN], data, ...row }).getStrongsByType(
    0,
  );
  expect([info.curStar, info.ability]).toEqual([stars, ability]);
});

test('`getStrongsByType` updates the stars and the power that `getStrongInfo` returns', () => {
  const row = { maxStar: 5, minStar: 1, affectType: [WORN] };
  const strong = advice({ id: 1, ...row, data: [{ ta: 100 }] }, { id: 2, ...row, data: [] });
  worn = 10;
  strong.getStrongsByType(0);
  worn = 100;
  // `worn` is already 100, but the stored values date from the call before.
  expect(strong.getStrongInfo(1)).toMatchObject({ curStar: 5, ability: 10, showAbilityBar: true });
  // Row 2 has no targets, so it keeps all its stars and comes first, and its power isn't
  // calculated.
  expect(strong.getStrongsByType(0)).toMatchObject([
    { id: 2, curStar: 5, ability: 0, recommendCfg: undefined, showAbilityBar: false },
    { id: 1, curStar: 1, ability: 100, recommendCfg: { ta: 100 } },
  ]);
});

test('`getStrongsByType` sorts the unlocked recommendations by priority, stars, unlock level and ID', () => {
  const strong = advice(
    { id: 7, youxianji: 1, maxStar: 1, functionId: EARLY },
    { id: 1, youxianji: 2, maxStar: 5, pageType: 1 },
    { id: 2, youxianji: 1, maxStar: 1, functionId: EARLY },
    { id: 3, youxianji: 1, maxStar: 1, functionId: LATE },
    { id: 4, youxianji: 1, maxStar: 2 },
    { id: 5, functionId: CLOSED },
    { id: 6, pageType: 2 },
  );
  const ids = (page: number, others?: boolean) => strong.getStrongsByType(page, others).map(({ id }) => id);
  // Row 5 is locked and row 6 is on page 2. Row 4 leads with 2 stars, row 3 unlocks at level 20,
  // rows 2 and 7 differ only in ID, and row 1 comes last with the priority 2.
  expect([ids(2, true), ids(2)]).toEqual([[4, 3, 2, 7, 1], [6]]);
});

// Code 10 is the first module of type 1 and gives 1; code 550 is the last module of type 11 and
// gives 999 + 11 = 1010. Suits 10 and 12 give 22, because the missing suit 11 counts as 0.
test.each<[string, codes: number[], ability: number]>([
  ['a repeated code', [WORN, WORN], 14],
  ['unknown codes and absent features', [570, 680, 15, 610, 670, 740, 1040, WORN], 7],
  ['the first and the last part of the promotions', [10, 550], 1011],
  ['a promotion, a missing promotion and a missing part', [60, 110, 20], 2],
  ['suits, one of them missing', [1000], 22],
  ['a house that is not built', [890], 0],
])('`getTotalAbility` returns the total power for %s', (_, affectType, ability) => {
  worn = 7;
  const promotion = (type: number) => ({
    levelModuleInfo: { ability: type },
    awakeModuleInfo: { ability: 999 + type },
  });
  const suit = (type: number) => (type === 11 ? undefined : { ability: type });
  stub('PromoteCon', {
    in: { getSysInfoByType: (type: number) => (type === 3 ? undefined : promotion(type)) },
  });
  stub('SuitCon', { in: { sysInfo: { getSuitInfoByType: suit } } });
  stub('FateCon', { in: { buildAbility: 50 } });
  expect(advice({ id: 1, affectType }).getStrongInfo(1)!.getTotalAbility()).toBe(ability);
});

test('`calOpenSourceId` selects the first recommendation that names a place to get material', () => {
  // A source with only a `linkparam` doesn't count, so row 1 has none.
  const strong = advice(
    { id: 1, source: [{ linkparam: 'BagView' }] },
    { id: 2, source: [{}, { name: '商城' }] },
  );
  const list = strong.getStrongsByType(0);
  strong.calOpenSourceId(list);
  expect([strong.openSourceId, list[1].sourceList]).toEqual([2, [{ name: '商城' }]]);
  strong.calOpenSourceId(list.slice(0, 1));
  expect(strong.openSourceId).toBe(0);
});
