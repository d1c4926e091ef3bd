import { EquipKind, RARE_QUALITY } from '#data/itemKinds';
import type { Prop } from '#data/PropUtils';
import { classes, use } from '#platform/core/classes';
import { BagItems } from '../bag/BagItems';
import type { BaseAtt } from '../items/atts';
import { Equip, Item } from '../items/index';
import type { EquipStarInfo } from './EquipStarInfo';

const between = (slotId: number, first: number, last: number) => slotId >= first && slotId <= last;

/** Equipment slot of the hero, with the equipment that the player wears in it. */
export class EquipInfo {
  itemId = 0;
  equip: Equip | undefined;

  /** `isTemp` is true for a preview. A preview has no stars. */
  constructor(
    readonly slotId = 0,
    readonly isTemp = false,
  ) {}

  setData({ id, extra }: { readonly id: number; readonly extra?: string }): void {
    this.updateEquip(id, extra);
  }

  /** Puts equipment into the slot. With ID 0, empties the slot. */
  updateEquip(itemId: number, extra?: string): void {
    this.itemId = itemId;
    const item = itemId ? Item.getItemObject(0, itemId, 1, extra) : undefined;
    this.equip = item instanceof Equip ? item : undefined;
  }

  get hasEquip(): boolean {
    return this.itemId !== 0 && this.equip !== undefined;
  }
  get equipPart(): number {
    return this.slotId;
  }
  get ability(): number {
    return this.equip?.ability ?? 0;
  }
  get equipStarInfo(): EquipStarInfo | undefined {
    return this.isTemp ? undefined : use('HeroEquips')?.getStarInfoBySlotId(this.slotId);
  }

  // Kinds of slots

  get isNormalEquip(): boolean {
    return between(this.slotId, 1, 8);
  }
  /** Unused in this project, but kept for extensions. */
  get isRingEquip(): boolean {
    return between(this.slotId, 9, 10);
  }
  /** Unused in this project, but kept for extensions. */
  get isPetEquip(): boolean {
    return between(this.slotId, 9, 10);
  }
  /** Unused in this project, but kept for extensions. */
  get isSealEquip(): boolean {
    return this.slotId === 11;
  }
  /** Unused in this project, but kept for extensions. */
  get isSamsaraEquip(): boolean {
    return between(this.slotId, 12, 15);
  }
  get isGodEquip(): boolean {
    return this.equip?.subType === EquipKind.GOD;
  }

  // Attributes

  getBaseAtts(): BaseAtt[] {
    return this.equip?.getBaseAtts(1) ?? [];
  }
  getSpecialAtts(): BaseAtt[] {
    return this.equip?.getBaseAtts(2) ?? [];
  }
  getRandomAtts(): Prop[] {
    return this.equip?.getRandomAtts() ?? [];
  }
  getRandomBuffs(): number[] {
    return this.equip?.getRandomBuffs() ?? [];
  }
  getRandomSkills(): number[] {
    return this.equip?.getRandomSkills() ?? [];
  }

  // Comparison with bag equipment

  /**
   * Returns equipment from the bag that is better than the worn equipment. Returns undefined if there is
   * none.
   */
  checkEquipCanChange(): Equip | undefined {
    const pieces = BagItems.in?.getEquipsByEquipPart(this.equipPart) ?? [];
    return pieces.find((piece): piece is Equip => piece instanceof Equip && !!this.checkChangeByEquip(piece));
  }

  /** Returns `candidate` if it is better than the worn equipment, otherwise undefined. */
  checkChangeByEquip(candidate: Equip | null | undefined): Equip | undefined {
    const { equip: worn } = this;
    if (!candidate?.canUse) return undefined;
    return !worn || isBetter(candidate, worn) ? candidate : undefined;
  }
}

function isBetter(candidate: Equip, worn: Equip): boolean {
  if (candidate.quality !== worn.quality && Math.max(candidate.quality, worn.quality) >= RARE_QUALITY) {
    return candidate.quality > worn.quality;
  }
  if (
    worn.quality === RARE_QUALITY &&
    candidate.quality === RARE_QUALITY &&
    candidate.color1 !== worn.color1
  ) {
    return candidate.color1 > worn.color1;
  }
  return candidate.ability > worn.ability;
}

classes.register('com.EquipInfo', EquipInfo);
