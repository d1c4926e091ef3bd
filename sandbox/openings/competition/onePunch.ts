import { use } from '#platform/core/classes';
import type { Openings } from '../index';

export const openings: Openings = {
  OnePunchBetWindow: () => use('FighterMathCon')?.players.slice(0, 2),
};
