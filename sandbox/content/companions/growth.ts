import type { StarStep } from '#features/companions/tables';
import { type Gains, gives } from '../gains';

interface Stars {
  /** First ID of the attribute rows. */
  firstId: number;
  itemId: number;
  gains: Gains;
  steps: number;
  /** Items that the first step needs. Each further step needs this number more. */
  need?: number;
}

/** Returns the steps of a star track, each more expensive than the previous one. */
export function stars({ firstId, itemId, gains, steps, need = 5 }: Stars): StarStep[] {
  return Array.from({ length: steps }, (_, place) => ({
    star: place + 1,
    consumeItem: itemId,
    consumeNumber: need * (place + 1),
    singleUse: 1,
    // The experience of a whole step gives about half of what the next star gives.
    singleAttId: gives(firstId + 2 * place, gains, 0.5 / need / (place + 1)),
    attId: gives(firstId + 2 * place + 1, gains, place + 1),
  }));
}
