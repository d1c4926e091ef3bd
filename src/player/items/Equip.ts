import { ConstD } from '#data/ConstD';
import { EquipKind, RARE_QUALITY } from '#data/itemKinds';
import type { Prop } from '#data/PropUtils';
import { classes, type Of, use } from '#platform/core/classes';
import { Player } from '../Player';
import { type BaseAtt, mergeAtts } from './atts';
import { Item } from './Item';

/** Methods that return the attributes of a slot's stars. */
export type Stars = Pick<Of<'EquipStarInfo'>, 'getStarExpAtts' | 'getStarLvAtts'>;

/**
 * Row of the attribute table in an item's tip: the base value, and the value added by random attributes and
 * stars.
 */
interface TotalAtt {
  name: string;
  cname: string;
  baseValue: number;
  randomValue: number;
}

/** Sub-types whose slots have stars. */
const WITH_STARS: readonly number[] = [EquipKind.RED, EquipKind.GOD];

/** Piece of equipment. */
export class Equip extends Item {
  get slotId(): number {
    return ConstD.getEquipSlotId(this.equipPart);
  }

  get isNormalEquip(): boolean {
    return this.slotId >= 1 && this.slotId <= 8;
  }

  /** Unused in this project, but kept for extensions. */
  get isRingEquip(): boolean {
    return this.slotId === 9 || this.slotId === 10;
  }

  /** Unused in this project, but kept for extensions. */
  get isSealEquip(): boolean {
    return this.slotId === 11;
  }

  /** Unused in this project, but kept for extensions. */
  get isSamsaraEquip(): boolean {
    return this.slotId >= 12 && this.slotId <= 15;
  }

  get isPromoteEquip(): boolean {
    return this.equipPart >= 31 && this.equipPart <= 90;
  }

  get isCanUpStar(): boolean {
    return WITH_STARS.includes(this.subType);
  }

  override get canUse(): boolean {
    if (this.isPromoteEquip) {
      return this.equipLv <= (use('PromoteCon')?.getMaxEquipLv(this.slotId) ?? 0);
    }
    return super.canUse && (Player.in?.planId ?? 0) >= this.wakeLv;
  }

  /** Returns whether the item should replace the worn one. With `allowEmptySlot`, an empty slot accepts any item. */
  canWear(allowEmptySlot = false): boolean {
    const slot = use('HeroEquips')?.getEquipInfoBySlotId(this.slotId);
    return slot?.hasEquip ? slot.checkChangeByEquip(this) === this : allowEmptySlot;
  }

  /**
   * Returns whether the item is at least as good as `other`, which is a different item for the same slot. Always true
   * if the player can't use `other`.
   */
  selfIsBetter(other: Equip | null | undefined): boolean {
    if (!other?.canUse) return true;
    if (Math.max(this.quality, other.quality) >= RARE_QUALITY && this.quality !== other.quality) {
      return this.quality > other.quality;
    }
    return this.ability >= other.ability;
  }

  override getBaseAtts(kind = 1, withDiamond = true): BaseAtt[] {
    const { diamond } = this.extra ?? {};
    const set = withDiamond && diamond ? Item.getItemObject(0, diamond)?.getBaseAtts(kind) : undefined;
    return mergeAtts(super.getBaseAtts(kind), set ?? []);
  }

  protected override get powerLists(): readonly (readonly Prop[])[] {
    return [this.getBaseAtts(1), this.getBaseAtts(2), this.getRandomAtts()];
  }

  /**
   * Returns the rows of the attribute table in the item's tip (`kind` 1) or the special attributes (`kind`
   * 2). The values of stars are only added if the item is worn or `starInfo` is given.
   */
  getTotalBaseAtts(kind?: 1, starInfo?: Stars | null): TotalAtt[];
  getTotalBaseAtts(kind: number, starInfo?: Stars | null): TotalAtt[] | BaseAtt[];
  getTotalBaseAtts(kind = 1, starInfo?: Stars | null): TotalAtt[] | BaseAtt[] {
    if (kind !== 1) return kind === 2 ? this.getBaseAtts(2) : [];
    const totals = this.getBaseAtts().map(({ name, cname, value }) => ({
      name,
      cname,
      baseValue: value,
      randomValue: 0,
    }));
    const byName = new Map(totals.map(total => [total.name, total]));
    for (const { name, value } of this.getRandomAtts()) {
      const total = byName.get(name);
      if (total) total.randomValue = value;
    }
    const stars = starInfo ?? this.#ownStars;
    const gains = stars ? mergeAtts(stars.getStarExpAtts(), stars.getStarLvAtts()) : [];
    for (const { name, value } of gains) {
      const total = byName.get(name);
      if (total) total.randomValue += value;
    }
    return totals;
  }

  get #ownStars(): Stars | undefined {
    const equips = use('HeroEquips');
    const isWorn = equips?.getEquipInfoBySlotId(this.slotId)?.equip === this;
    return isWorn && this.isCanUpStar ? equips.getStarInfoBySlotId(this.slotId) : undefined;
  }
}

classes.register('com.Equip', Equip);
