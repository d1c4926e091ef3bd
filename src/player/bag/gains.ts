import { ItemFromID_D } from '#data/ItemFromID_D';
import { classes, use } from '#platform/core/classes';
import type { Struct } from '#platform/core/remote/calls';
import { Equip, Item } from '../items';
import { offerActivation } from './offerActivation';

/** How an item was gained. */
const IN_BATTLE = 1032;
const RISING_GAINS = [IN_BATTLE, 1140];
/** The sub-type of boxes that an activity opens. */
const ACTIVITY_BOX = 2;

/** What the player is told of an item that he gains. */
interface Gain {
  readonly itemColorName: string;
  readonly color: number | undefined;
  readonly fromId: number;
  num: number;
}

/** What one batch of changes brings, each item told once. */
export class Gains {
  private readonly gains = new Map<number, Gain>();

  add({ id, itemTipsColorName, color, fromId }: Item, num: number): void {
    const gain = this.gains.get(id) ?? { itemColorName: itemTipsColorName, num: 0, color, fromId };
    gain.num += num;
    this.gains.set(id, gain);
  }

  tell(): void {
    const alerts = use('SystemAlertManager');
    for (const [, gain] of [...this.gains].sort(([a], [b]) => a - b)) {
      if (RISING_GAINS.includes(gain.fromId)) alerts?.showGainAlert(gain);
      else alerts?.showGainItemAlert(gain);
    }
  }
}

/** What a new item sets off beside its place in the bag. */
export function welcome(item: Item, { extra, fromId, mod }: Struct<'ItemChange'>): void {
  if (mod > 0 && item.showItemEffect && ItemFromID_D.isPlayRareItemAnimation(fromId)) {
    use('AnimationCon')?.add_rareItem(Item.getItemObject(0, item.id, mod, extra)!);
  }
  const candidates = classes.find('EquipWearPromptMgr')?.goodsMap;
  const isWearable = item instanceof Equip && item.isNormalEquip && item.canUse && item.canWear(true);
  if (candidates && fromId === IN_BATTLE && isWearable) {
    if (item.selfIsBetter(candidates.get(item.slotId))) candidates.set(item.slotId, item);
  }
  if (mod > 0) offerActivation(item);
  if (item.subType === ACTIVITY_BOX) use('DynamicActivityCon')?.triggerRedTip();
}
