/*
 * Runs `Combo` through one whole combo, from the first counted hit to the pause that ends it. The
 * component belongs to a fake agent with a living and a dead unit, whose buff sets show what was
 * added and removed. The steps depend on each other, because the count and the remaining time
 * carry over.
 */
import { expect, test } from 'vitest';
import { useTables } from '#data/testing';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { GameEntity } from '#platform/core/entity/GameEntity';
import { GameService } from '#platform/core/remote/GameService';
import { Combo } from './Combo';

/** Creates a unit that logs its buffs. */
const unit = (isDead = false) => {
  const buffs = new Set<number>();
  return {
    isDead,
    buffs,
    buff: { addBuff: (id: number) => buffs.add(id), delBuffId: (id: number) => buffs.delete(id) },
  };
};

test('hits raise the combo level, each level can add a buff, and the combo ends after a pause', () => {
  useTables({
    CaromData: [
      { id: 1, caromLv: 1, caromLvUp: 10, time: 2000 },
      { id: 2, caromLv: 2, caromLvUp: 20, caromBuff: 7 },
      { id: 3, caromLv: 3, caromLvUp: 30, caromBuff: 7 },
    ],
  });
  const living = unit();
  const dead = unit(true);
  // `hold` must be true, because the combo raises its events only then.
  const agent = Object.assign(new GameEntity(), { hold: true, getRoles: () => [living, dead] });
  const combo = GameService.createGameCom(Combo as any, agent as any, true) as Combo;
  const told: string[] = [];
  for (const code of [Events.comboGrew, Events.comboEnded]) App.addL(code, () => told.push(code), combo);

  // The levels end at the running totals 10, 30 and 60, so 11 is the first count of level 2.
  expect([1, 10, 11, 30, 31, 999].map(count => combo.getComboLevelByCount(count))).toEqual([
    1, 1, 2, 2, 3, 3,
  ]);
  combo.noticeMaxComboCount(0);
  expect(combo.isInCombo).toBe(false);
  // The level uses the count rounded down, so 0.5 is looked up as 0, which still gives level 1.
  combo.noticeMaxComboCount(0.5);
  combo.noticeMaxComboCount(0.5);
  // This leaves 1 of the 2000 ms, so the next hit continues the combo: 0.5 + 0.5 + 10 = 11.
  combo.onEnterFrame(1999);
  combo.noticeMaxComboCount(10);
  expect([combo.totalCount, combo.curLevel, [...living.buffs], [...dead.buffs]]).toEqual([11, 2, [7], []]);
  // Level 2 has no `time`, so the default of 1000 ms is used.
  combo.onEnterFrame(999);
  expect(combo.isInCombo).toBe(true);
  combo.onEnterFrame(1);
  expect([combo.isInCombo, combo.totalCount, living.buffs.size]).toEqual([false, 0, 0]);
  expect(told).toEqual([Events.comboGrew, Events.comboGrew, Events.comboGrew, Events.comboEnded]);
  // The rows of the table must stay unchanged.
  expect(combo._comboDataMap.get(3)).toEqual({ id: 3, caromLv: 3, caromLvUp: 30, caromBuff: 7 });
});
