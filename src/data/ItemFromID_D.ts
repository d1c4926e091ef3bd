import { classes } from '#platform/core/classes';

// IDs of sources whose items are shown without a message, without the animation for rare items, or flying to the bag
const NO_ALERT = [1309, 1320, 1500];
const NO_ANIMATION = [1008, 1009, 1010, 1320, 1500];
const FLYING = [1032, 1213];

/** Name of the button to which gained items fly. */
export const BAG_BUTTON = 'BB-BBAN';

/** Decides how a gained item is shown, by the source ID that the server sends with it. */
export class ItemFromID_D {
  /**
   * False while a turntable is open (`LampPage`), because the animation would reveal the prize before the turntable has
   * stopped.
   */
  static isShowRareAnimation = true;

  static isShowAlert(fromId: number): boolean {
    return !NO_ALERT.includes(fromId);
  }

  static isPlayRareItemAnimation(fromId: number): boolean {
    return ItemFromID_D.isShowRareAnimation && !NO_ANIMATION.includes(fromId);
  }

  /** Returns whether the item flies to the bag. */
  static isFlyDropItem(fromId: number): boolean {
    return FLYING.includes(fromId);
  }
}

classes.register('com.ItemFromID_D', ItemFromID_D);
