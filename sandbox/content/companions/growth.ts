import type { StarStep } from '#features/companions/tables';
import { type Gains, gives } from '../gains';

interface Stars {
  /** Of the rows of attributes that it makes. */
  firstId: number;
  itemId: number;
  gains: Gains;
  steps: number;
  /** How much of the item the first step takes; each further one takes as much more. */
  need?: number;
}

/** Steps of stars, each a little dearer than the one before. */
export function stars({ firstId, itemId, gains, steps, need = 5 }: Stars): StarStep[] {
  return Array.from({ length: steps }, (_, place) => ({
    star: place + 1,
    consumeItem: itemId,
    consumeNumber: need * (place + 1),
    singleUse: 1,
    // A full step gives about half of what the next star does.
    singleAttId: gives(firstId + 2 * place, gains, 0.5 / need / (place + 1)),
    attId: gives(firstId + 2 * place + 1, gains, place + 1),
  }));
}
