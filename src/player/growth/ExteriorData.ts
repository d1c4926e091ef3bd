import { sexSuffixOf } from '#data/ConstD';
import { Data } from '#data/Data';
import type { Loaded } from '#data/rows';
import { refuses } from '#framework/prompts/refusals';
import { classes } from '#platform/core/classes';
import { NewFunction } from '../functions/NewFunction';
import { Player } from '../Player';
import { Exterior, ExteriorSubData } from './Exterior';
import { byWear, partNameOf } from './exteriors';
import { holds } from './GrowthCom';

/** Returns whether the player has the items. Without an item ID, nothing is required. */
const isPaid = (itemId: number, num: number) => !itemId || holds(itemId, num);

/** Exterior of the player's avatar, a spirit or a war spirit. */
export class ExteriorData extends Exterior<Loaded<'ExteriorData'>> {
  readonly maxStar = Math.max(0, ...(this.config.datas ?? []).map(({ level }) => level));

  get type(): number {
    return this.config.type ?? 0;
  }
  get openServerDay(): number {
    return this.config.isShowOpenDay ?? 0;
  }

  get effectRes(): string {
    return this.getDragonByAvatarId(Player.in?.upAvatarId);
  }
  /** Returns the name of the figure. The male and the female avatar have different figures. */
  getDragonByAvatarId(avatarId = 0): string {
    return this.dragonBones && this.dragonBones + sexSuffixOf(avatarId);
  }
  get partName(): string {
    return partNameOf(this.activationItem, 0);
  }

  get activeCostId(): number {
    return this.activationItem;
  }
  get activeCostNum(): number {
    return this.config.costNum ?? 0;
  }
  get levelCostId(): number {
    return this.curLevelInfo?.costId ?? 0;
  }
  get activeAbility(): number {
    return this.activateAbility;
  }

  // Visibility and order in lists

  /**
   * Returns whether the exterior is listed: if it is unlocked, if the player has the items to unlock it, or from
   * day `isShowOpenDay` after the server's opening.
   */
  get showDay(): boolean {
    if (this.isActive || isPaid(this.activeCostId, this.activeCostNum)) return true;
    return NewFunction.openServerDay() >= this.openServerDay;
  }
  sort(a: ExteriorData, b: ExteriorData): number {
    return byWear(a, b);
  }

  // Conditions for unlocking and upgrading. The reason for a refusal is only shown if `showMsg` is set.

  checkActiveExterior(showMsg = false): boolean {
    if (!this.showDay) return false;
    if (this.isActive) return tell(showMsg, 'war_spirit_exterior_already_active');
    return checkPaid(showMsg, this.activeCostId, this.activeCostNum);
  }
  checkUpLevelExterior(showMsg = false): boolean {
    if (!this.isActive) return tell(showMsg, 'war_spirit_exterior_not_active');
    if (this.isFull) return tell(showMsg, 'war_spirit_exterior_full_level');
    return checkPaid(showMsg, this.levelCostId, this.levelCostNum);
  }
}

/** Shows the message `msgId` if `showMsg` is set. Always returns false. */
export function tell(showMsg: boolean, msgId: string, ...args: string[]): false {
  refuses([showMsg, msgId, ...args]);
  return false;
}
export function checkPaid(showMsg: boolean, itemId: number, num: number): boolean {
  if (isPaid(itemId, num)) return true;
  return tell(showMsg, 'common_item_un_enough', Data.getItem('ItemData', itemId)?.name ?? '');
}

classes.register('com.ExteriorData', ExteriorData, ['IItemActivationTip']);
classes.register('com.ExteriorSubData', ExteriorSubData);
declare module '#platform/core/classes' {
  interface Classes {
    ExteriorSubData: typeof ExteriorSubData;
  }
}
