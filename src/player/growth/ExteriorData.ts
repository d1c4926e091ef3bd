import { Data } from '#data/Data';
import type { Loaded } from '#data/rows';
import { refuses } from '#framework/prompts/refusals';
import { classes, use } from '#platform/core/classes';
import { Exterior, ExteriorSubData } from './Exterior';
import { byWear, partNameOf } from './exteriors';
import { holds } from './GrowthCom';

/** What asks for no item is paid. */
const isPaid = (itemId: number, num: number) => !itemId || holds(itemId, num);

const SEXES: Readonly<Record<number, string>> = { 1: '_nan', 2: '_nv' };

/** Another look of the player's avatar, of his spirit, or of a war spirit. */
export class ExteriorData extends Exterior<Loaded<'ExteriorData'>> {
  readonly maxStar = Math.max(0, ...(this.config.datas ?? []).map(({ level }) => level));

  get type(): number {
    return this.config.type ?? 0;
  }
  get openServerDay(): number {
    return this.config.isShowOpenDay ?? 0;
  }

  // How it looks

  get effectRes(): string {
    return this.getDragonByAvatarId(use('Player')?.upAvatarId);
  }
  /** Both avatars have a figure of their own. */
  getDragonByAvatarId(avatarId = 0): string {
    return this.dragonBones && this.dragonBones + (SEXES[avatarId] ?? '');
  }
  get partName(): string {
    return partNameOf(this.activationItem, 0);
  }

  // What wins it, and what raises it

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

  // Lists

  /** What nobody can have yet is kept a secret. */
  get showDay(): boolean {
    if (this.isActive || isPaid(this.activeCostId, this.activeCostNum)) return true;
    return (use('NewFunction')?.openServerDay() ?? 0) >= this.openServerDay;
  }
  sort(a: ExteriorData, b: ExteriorData): number {
    return byWear(a, b);
  }

  // Whether it can be won or raised now. Red points ask without a word.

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

/** Why something can't be done, for whoever has asked. */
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
