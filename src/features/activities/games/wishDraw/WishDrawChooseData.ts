import type { ItemLike } from '#data/items';
import { classes } from '#platform/core/classes';

/** A reward that the player may wish for. */
export class WishDrawChooseData {
  index!: number;
  item!: ItemLike;
  /** Its group, 1 to 3. */
  rewardQuality!: number;
  selected!: boolean;
  enabled!: boolean;
}

classes.register('WishDrawChooseData', WishDrawChooseData);
