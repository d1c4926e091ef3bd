import { use } from '#platform/core/classes';
import type { Openings } from '..';

/** They show what is in the room. */
export const openings: Openings = {
  DarkTowerBossView: () => use('DarkTower')?.reqEnterDefaultTower(),
  SoulTowerBossView: () => use('SoulTower')?.reqEnterDefaultTower(),
};
