import { reach } from '#platform/core/classes';
import type { Openings } from '../index';

export const openings: Openings = {
  SpecialBossIntView: () => reach('SpecialBossCon')?.get_sysInfo().bosses.get(1),
};
