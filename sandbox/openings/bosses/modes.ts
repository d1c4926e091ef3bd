/*
 * Opens the window with the entry under key 1 in `bosses`.
 */
import { use } from '#platform/core/classes';
import type { Openings } from '../index';

export const openings: Openings = {
  SpecialBossIntView: () => use('SpecialBossCon')?.get_sysInfo().bosses.get(1),
};
