import { ItemFromID_D } from '#data/ItemFromID_D';
import { classes, use } from '#platform/core/classes';
import type { Struct } from '#platform/core/remote/calls';
import { AnimationCon } from '#ui/animations/AnimationCon';
import { SystemAlertManager } from '#ui/widgets/alerts/SystemAlertManager';
import { Equip, Item } from '../items';
import { offerActivation } from './offerActivation';

/** Source ID of items gained in a battle. */
const IN_BATTLE = 1032;
/** Source IDs of the gains that `showGainAlert` shows. All others are shown by `showGainItemAlert`. */
const WITH_ANIMATION = [IN_BATTLE, 1140];
/** Sub-type of boxes that are opened in an activity. */
const ACTIVITY_BOX = 2;

/** Gained item as shown to the player. */
interface Gain {
  readonly itemColorName: string;
  readonly color: number | undefined;
  readonly fromId: number;
  num: number;
}

/** Items gained in one call of `onItemChange`. Adds up the numbers of equal items. */
export class Gains {
  readonly #gains = new Map<number, Gain>();

  add({ id, itemTipsColorName, color, fromId }: Item, num: number): void {
    const gain = this.#gains.get(id) ?? { itemColorName: itemTipsColorName, num: 0, color, fromId };
    gain.num += num;
    this.#gains.set(id, gain);
  }

  showAlerts(): void {
    const alerts = SystemAlertManager.instance;
    for (const [, gain] of [...this.#gains].sort(([a], [b]) => a - b)) {
      if (WITH_ANIMATION.includes(gain.fromId)) alerts.showGainAlert(gain);
      else alerts.showGainItemAlert(gain);
    }
  }
}

/**
 * Called for each item that arrives. Plays the animation of rare items, and offers to wear equipment or to
 * activate a companion.
 */
export function onItemArrived(item: Item, { extra, fromId, mod }: Struct<'ItemChange'>): void {
  if (mod > 0 && item.showItemEffect && ItemFromID_D.isPlayRareItemAnimation(fromId)) {
    AnimationCon.in?.add_rareItem(Item.getItemObject(0, item.id, mod, extra)!);
  }
  const candidates = classes.find('EquipWearPromptMgr')?.goodsMap;
  const isWearable = item instanceof Equip && item.isNormalEquip && item.canUse && item.canWear(true);
  if (fromId === IN_BATTLE && isWearable && item.selfIsBetter(candidates?.get(item.slotId)))
    candidates?.set(item.slotId, item);
  if (mod > 0) offerActivation(item);
  if (item.subType === ACTIVITY_BOX) use('DynamicActivityCon')?.triggerRedTip();
}
