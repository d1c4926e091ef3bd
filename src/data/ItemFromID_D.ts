import { classes } from '#platform/core/classes';

const NO_ALERT = [1309, 1320, 1500];
const NO_ANIMATION = [1008, 1009, 1010, 1320, 1500];
const FLYING = [1032, 1213];

/** How a gained item is shown, by the source that the server names with it. */
export class ItemFromID_D {
  /** Lotteries that show their rewards themselves switch it off while they are open. */
  static isShowRareAnimation = true;

  static isShowAlert(fromId: number): boolean {
    return !NO_ALERT.includes(fromId);
  }

  static isPlayRareItemAnimation(fromId: number): boolean {
    return ItemFromID_D.isShowRareAnimation && !NO_ANIMATION.includes(fromId);
  }

  /** Flies to the bag. */
  static isFlyDropItem(fromId: number): boolean {
    return FLYING.includes(fromId);
  }
}

classes.register('com.ItemFromID_D', ItemFromID_D);
