import type { ItemLike } from '#data/items';
import { classes } from '#platform/core/classes';

/** A prize in the window where the player chooses wishes. */
export class WishDrawChooseData {
  index!: number;
  item!: ItemLike;
  /** Quality of the prize, from 1 to 3. */
  rewardQuality!: number;
  selected!: boolean;
  enabled!: boolean;
}

classes.register('WishDrawChooseData', WishDrawChooseData);
