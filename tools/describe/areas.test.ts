/*
 * Checks that calls, tables and game features are assigned to the right areas, using the client's
 * real sources, so it has to run in the project's root folder.
 */
import { expect, test } from 'vitest';
import { Dump } from '#calls';
import { gameFeaturesByArea } from './gameFeatures';
import { tableKinds, tablesByArea } from './kinds';
import { callNotes } from './notes';
import { describe } from './packets';

test('lists an answer in the feature of its request, and a table in each feature that reads it', () => {
  const { calls } = describe(Dump.instance, callNotes(), { greeting: [], examples: new Map() });
  const areaOf = (name: string) => calls.find(call => call.name === name)!.area;
  expect(areaOf('onChangeName')).toBe('advancement/lord');
  // Also answers the requests of other features.
  expect(areaOf('onHeroEquipsChange')).toBe('player/equipment');

  const areas = tablesByArea(tableKinds());
  // Other areas may read the table too, as `arrayContaining` only requires these two.
  const readers = Object.keys(areas).filter(area => areas[area].tables?.includes('TowerData'));
  expect(readers).toEqual(expect.arrayContaining(['dungeons/dailyTower', 'shop/market']));
});

// 10012 is in both arguments, so a bare number in the code wouldn't count. It is still found
// through an assignment to `funcId` or a `Feature` constant.
test('lists the game feature of a component, also if a red point has the same number', () => {
  const areas = gameFeaturesByArea({ 10012: 'posters', 10130: 'war spirits' }, new Set([10_012]));
  expect(areas).toMatchObject({
    'advancement/posters': { functions: [10_012] },
    'companions/warSpirits': { functions: [10_130] },
  });
});
