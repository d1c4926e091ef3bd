import type { StarStep } from '#features/companions/tables';
import { type Gains, gives } from '../gains';

interface Stars {
  /** ID of the first attribute row. Each star needs two IDs. */
  firstId: number;
  itemId: number;
  gains: Gains;
  steps: number;
  /**
   * Number of items for the first star. The second star costs twice as many, the third one three times as many, and so
   * on.
   */
  need?: number;
}

/** Returns the upgrade steps for a companion's stars. */
export function stars({ firstId, itemId, gains, steps, need = 5 }: Stars): StarStep[] {
  return Array.from({ length: steps }, (_, place) => ({
    star: place + 1,
    consumeItem: itemId,
    consumeNumber: need * (place + 1),
    singleUse: 1,
    // The items that were used for an incomplete star give attributes, too. All items of a star together give half as
    // much as the complete star.
    singleAttId: gives(firstId + 2 * place, gains, 0.5 / need / (place + 1)),
    attId: gives(firstId + 2 * place + 1, gains, place + 1),
  }));
}
