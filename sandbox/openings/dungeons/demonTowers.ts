import { use } from '#platform/core/classes';
import type { Openings } from '..';

/** The windows list the bosses of the current room. */
export const openings: Openings = {
  DarkTowerBossView: () => use('DarkTower')?.reqEnterDefaultTower(),
  SoulTowerBossView: () => use('SoulTower')?.reqEnterDefaultTower(),
};
