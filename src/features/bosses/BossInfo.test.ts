/*
 * Tests when `BossInfo` dispatches events and in which order `create` prepares a boss. Events are
 * collected in `told`, which is emptied after each test along with removing the listeners.
 */
import { afterEach, expect, test } from 'vitest';
import { stub, useTables } from '#data/testing';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { BossInfo } from './BossInfo';

const told: unknown[] = [];
const hear = (data: unknown) => void told.push(data);

afterEach(() => {
  App.removeL(Events.bossLockChanged, hear);
  App.removeL(Events.bossFell, hear);
  told.length = 0;
});

test('dispatches an event when `isUnlock` or `isKilled` changes, but not while the boss is created', () => {
  const player = { level: 9, grade: 0 };
  stub('Player', { in: player });
  useTables({ PersonalBossData: [{ id: 3, minLevelLimit: 10, minGradeLimit: 1 }] });
  App.addL(Events.bossLockChanged, hear);
  App.addL(Events.bossFell, hear);
  const boss = BossInfo.create('PersonalBossData', 3);
  const state = () => [boss.isUnlock, boss.isKilled, boss.isCanchallenge, told.length];
  expect(state()).toEqual([false, true, false, 0]);
  player.level = 10;
  boss.updateIsUnlock();
  expect(state()).toEqual([false, true, false, 0]);
  player.grade = 1;
  boss.updateIsUnlock();
  // Calls the setter twice with false. The second call changes nothing, so there are two events in
  // total: one for the lock and one for this.
  boss.isKilled = boss.isKilled = false;
  expect(state()).toEqual([true, false, true, 2]);
  expect(told[1]).toEqual({ cfgType: 'PersonalBossData', id: 3 });
});

test('`create` unlocks a boss without a table row, and calls `updateIsUnlock` after the fields of the subclass are set', () => {
  stub('Player', { in: { level: 1, grade: 0 } });
  useTables({});
  expect(BossInfo.create('PersonalBossData', 9).isUnlock).toBe(true);
  class Guarded extends BossInfo {
    readonly needed = 5;
    /**
     * During the constructor of `BossInfo`, `needed` is still undefined, so a check made there
     * would leave the boss locked.
     */
    override updateIsUnlock(): void {
      this._isUnlock = this.needed === 5;
    }
  }
  expect(Guarded.create('PersonalBossData', 9).isUnlock).toBe(true);
});
