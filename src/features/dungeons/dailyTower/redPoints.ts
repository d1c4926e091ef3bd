import { Data } from '#data/Data';
import { Player } from '#player/Player';
import { FIRST } from './floors';

/** Returns true if the player can open the daily reward box of the tower. */
export function checkBox(): boolean {
  const { lastTowerId = 0, towerSweepCount = 0 } = Player.in ?? {};
  return lastTowerId !== 0 && towerSweepCount === 0;
}

/** Returns true if the player's level allows the next floor, and the next floor isn't the last one. */
export function checkTower(): boolean {
  const { maxTowerId = 0, level = 0 } = Player.in ?? {};
  // `preId` is the ID of the next floor, in spite of the name.
  const { preId } = Data.getItem('TowerData', maxTowerId || FIRST) ?? {};
  const next = preId ? Data.getItem('TowerData', preId) : undefined;
  return !!next?.preId && level >= (next.minLv ?? 0);
}
