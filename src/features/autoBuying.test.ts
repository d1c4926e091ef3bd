/*
 * Plays the whole game to check that two quick taps don't spend ingots unasked when the first one
 * uses up the material. The server's replies are delayed, so the second tap happens while the
 * client still counts the old stock. Afterwards the tests compare the material and the ingots that
 * the server has for the player.
 */
import { expect, test } from 'vitest';
import { pass } from '#platform/core/testing';
import { tapOn } from '#sandbox/inspect';
import { countOf, take } from '#sandbox/server/bag';
import { rowOf } from '#sandbox/server/tables';
import { hold, openPage, player, playGame, tap, world } from '#sandbox/wholeGame.testing';

/** Pool of `HeroRecruitData` in which the player draws talismans for scrolls. */
const TALISMANS = 6;

playGame({ level: 70, grade: 2, gold: 1e8, mateRid: 5, buildLevel: 1, buildGrade: 1 });

test.each([
  ['SoldierMainView', 2, 'autoUpLevelBtn', 'upLevelBtn'],
  ['YinYangMainView', 0, 'upLevelBtn', 'autoUpLevelBtn'],
  ['YinYangMainView', 0, 'autoUpLevelBtn', 'upLevelBtn'],
  ['FateView', 1, 'upBtn', 'autoBtn'],
] as const)(
  'in %s, page %i, a tap on %s and then %s takes no ingots without a question if the first one uses up the material',
  async (name, tab, first, second) => {
    const page = await openPage(name, tab);
    const { itemId_1, costNum_1, itemId_2, costNum_2 } = page.costView;
    const costs = [
      [itemId_1, costNum_1],
      [itemId_2, costNum_2],
    ].filter(([id]) => id);
    // Empties the stock before adding the cost, so that the material is enough for exactly one
    // upgrade.
    for (const [id, num] of costs) {
      take(player(), id, countOf(player(), id));
      await hold([id, num]);
    }
    Object.assign(player().props, { bindIngot: 0, ingot: 1000 });
    const buying = page.autoCheckBox ?? page.checkBox ?? page.coinCheckBox;
    if (!buying.selected) await tap(buying);
    // With a lag of 400, the second tap after 200 comes before the first reply.
    world.lag = 400;
    tapOn(page[first]);
    await pass(200);
    tapOn(page[second]);
    await pass(3000);
    world.lag = 0;
    expect([costs.map(([id]) => countOf(player(), id)), player().props.ingot]).toEqual([
      costs.map(() => 0),
      1000,
    ]);
  },
);

test('drawing one talisman and then ten takes no ingots without a question if the first draw uses a scroll that the second needs', async () => {
  const scroll = rowOf('HeroRecruitData', TALISMANS)!.normalCostItem!;
  // The first draw leaves 9 of the 10 scrolls, one too few for ten draws. The expected 9 shows
  // that the second tap took nothing.
  await hold([scroll, 10]);
  Object.assign(player().props, { bindIngot: 0, ingot: 1000 });
  const { checkBox, onePerfectBtn, tenPerfectBtn } = await openPage('TalismanMainView', 1);
  if (!checkBox.selected) await tap(checkBox);
  world.lag = 1000;
  tapOn(onePerfectBtn);
  await pass(700);
  tapOn(tenPerfectBtn);
  await pass(5000);
  world.lag = 0;
  expect([countOf(player(), scroll), player().props.ingot]).toEqual([9, 1000]);
});
