/*
 * Checks that the buffs shown in the windows are really active in the fight. It first collects the
 * heroes' buffs by ID, then goes through the pages of several windows and looks up the level of
 * each unlocked buff icon in that collection.
 */
import { expect, test } from 'vitest';
import { pass } from '#platform/core/testing';
import { pagesOf, shown } from '#sandbox/inspect';
import { askForRiches } from '#sandbox/riches';
import { open, playGame, world } from '#sandbox/wholeGame.testing';
import { SceneManager } from '#scene/SceneManager';
import type { WindowName } from '#ui/registration/views';
import { UI } from '#ui/UI';
import { BuffIconItem } from '#ui/widgets/icons/BuffIconItem';
import { setting } from '../developer';

/** Windows that show the buffs of heroes, companions or equipment. */
const WINDOWS: [WindowName, params?: object][] = [
  ['SoldierMainView'],
  ['SoldierExteriorView', { id: 3 }],
  ['PeriMainView'],
  ['PetMainView'],
  ['StoicMainView'],
  ['WarSpiritMainView'],
  ['RoleView'],
];

playGame();

test('applies all buffs that the windows show, with the same levels', async () => {
  setting(world).isOn = true;
  askForRiches();
  await pass(8000);
  // Merges the buffs of all heroes into one map from ID to level. If an ID occurs twice, the last
  // level stays.
  const fighting = new Map(
    SceneManager.in.room!.heroList.flatMap(({ skill }) =>
      [...skill.serverBuffs.values()].flatMap(buffs => [...buffs]),
    ),
  );
  const seen = new Set<number>();
  const missing: string[] = [];
  for (const [name, params] of WINDOWS) {
    UI.in.closeOpenedUI();
    const window = await open(name, params);
    for await (const page of pagesOf(window, () => pass(500))) {
      for (const { data } of [...shown(window)].filter(part => part instanceof BuffIconItem)) {
        const { buffId = 0, buffLevel, isUnlock } = data ?? {};
        // Only an explicit `false` counts as locked, so icons without this field are checked too.
        if (!buffId || isUnlock === false) continue;
        seen.add(buffId);
        // An icon without a level counts as level 1. A buff absent from the fight yields
        // `undefined` and is therefore reported.
        if (fighting.get(buffId) !== (buffLevel || 1))
          missing.push(`${name} ${page}: ${buffId}, ${buffLevel}`);
      }
    }
  }
  expect(missing).toEqual([]);
  // Without this, the test would also pass if no icons were found.
  expect(seen.size).toBeGreaterThan(20);
});
