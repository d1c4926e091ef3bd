import type { ItemLike } from '#data/items';
import { classes } from '#platform/core/classes';

/** A prize in the window where the player chooses wishes. */
export class WishDrawChooseData {
  /** False if the player has already chosen enough other wishes of the same quality. */
  enabled = true;

  constructor(
    readonly index: number,
    readonly item: ItemLike | undefined,
    /** Quality of the prize, from 1 to 3. Unused in this project, but kept for extensions. */
    readonly rewardQuality: number,
    public selected: boolean,
  ) {}
}

classes.register('WishDrawChooseData', WishDrawChooseData);
