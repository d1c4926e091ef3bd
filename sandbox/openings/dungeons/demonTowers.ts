import { use } from '#platform/core/classes';
import type { Openings } from '..';

/** Enters a room of the tower first, because each window lists the bosses of the current room. */
export const openings: Openings = {
  DarkTowerBossView: () => use('DarkTower')?.reqEnterDefaultTower(),
  SoulTowerBossView: () => use('SoulTower')?.reqEnterDefaultTower(),
};
