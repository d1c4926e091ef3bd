import { Data } from '#data/Data';
import { Player } from '#player/Player';

const FIRST = 1;

/** The daily box can be opened. */
export function checkBox(): boolean {
  const { lastTowerId = 0, towerSweepCount = 0 } = Player.in ?? {};
  return lastTowerId !== 0 && towerSweepCount === 0;
}

/** Checks the floor after the next one, so the red point disappears one floor before the end. */
export function checkTower(): boolean {
  const { maxTowerId = 0, level = 0 } = Player.in ?? {};
  const { preId } = Data.getItem('TowerData', maxTowerId || FIRST) ?? {};
  const next = preId ? Data.getItem('TowerData', preId) : undefined;
  return !!next?.preId && level >= (next.minLv ?? 0);
}
