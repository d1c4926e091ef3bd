import { AbilityUtils } from '#data/AbilityUtils';
import { EquipKind } from '#data/itemKinds';
import type { Prop } from '#data/PropUtils';
import { type Classes, isA, type KnownClass, use } from '#platform/core/classes';
import { HeroEquips } from '../equipment/HeroEquips';

export type Equip = InstanceType<Classes['Equip']>;

/**
 * Origin of the equipment, for example a slot of the player's hero. Determines what the tip shows besides the
 * attributes.
 */
type Place = 'worn' | 'god' | 'rebirth' | 'bag' | 'others' | 'spirit' | 'soul';

/**
 * For each class of tapped record: the origin of the equipment, and a function that returns the equipment.
 * The first matching class is used.
 */
const PLACES: readonly {
  readonly name: KnownClass;
  readonly place: Place;
  readonly equipOf: (record: any, isNext: boolean) => Equip | undefined;
}[] = [
  { name: 'EquipInfo', place: 'worn', equipOf: ({ equip }) => equip },
  {
    name: 'GodEquipSlotInfo',
    place: 'god',
    equipOf: ({ godEquip, nextGodEquip }, isNext) => (isNext ? nextGodEquip : godEquip),
  },
  { name: 'RebirthSlotInfo', place: 'rebirth', equipOf: ({ rebirthEquip }) => rebirthEquip },
  { name: 'Equip', place: 'bag', equipOf: equip => equip },
  { name: 'OthersEquipInfo', place: 'others', equipOf: ({ equip }) => equip },
  { name: 'SpiritSlotInfo', place: 'spirit', equipOf: ({ spiritEquip }) => spiritEquip },
  { name: 'SoulSlotInfoVo', place: 'soul', equipOf: ({ soulSealEquip }) => soulSealEquip },
];

/** Difference between the `equipPart` of an item and the number of its slot, by the item's sub-type. */
const SHIFTS: Readonly<Record<number, number>> = {
  [EquipKind.NORMAL]: 0,
  [EquipKind.GOLDEN]: 0,
  [EquipKind.GOD]: 0,
  [EquipKind.REBIRTH]: 10,
  [EquipKind.LIMITED]: 0,
  [EquipKind.RED]: 0,
  [EquipKind.SPIRIT]: 74,
};

/** Piece of equipment that a tip shows, with access to the records of its slot. */
export class ShownEquip {
  private constructor(
    readonly equip: Equip,
    readonly place: Place,
    /** Record that belongs to the control that was tapped. */
    readonly record: any,
    /** Set if the tip shows the equipment as it will be after the next upgrade. */
    readonly isNext: boolean,
  ) {}

  static of(record: unknown, options?: { readonly isNextLevel?: boolean }): ShownEquip | undefined {
    const isNext = !!options?.isNextLevel;
    const found = PLACES.find(({ name }) => isA(record, name));
    const equip = found?.equipOf(record, isNext);
    return equip && new ShownEquip(equip, found!.place, record, isNext);
  }

  /** Slot number, or 0 for equipment without a hero slot. */
  get slotNumber(): number {
    const { subType, equipPart } = this.equip;
    return subType in SHIFTS ? equipPart - SHIFTS[subType] : 0;
  }

  /** Whether the player's own hero wears the equipment. False for previews. */
  get isWorn(): boolean {
    return this.place === 'worn' && !this.record.isTemp;
  }

  get isOthers(): boolean {
    return this.place === 'others';
  }

  /** Forge levels of the slot. Undefined if no hero wears the equipment. */
  get forged() {
    if (this.isOthers) return this.record;
    return this.isWorn ? HeroEquips.in?.getEquipLevelInfoBySlotId(this.record.slotId) : undefined;
  }

  get stars() {
    return this.isOthers ? this.record.equipStarInfo : HeroEquips.in?.getStarInfoBySlotId(this.slotNumber);
  }

  get godSlot() {
    return this.isOthers
      ? this.record.godEquipSlotInfo
      : use('GodEquipCon')?.sysInfo.getSlotInfoBySlotId(this.slotNumber);
  }

  /**
   * Special attributes of the slot. If the tip shows the next upgrade, returns the attributes that the slot will
   * have after this upgrade.
   */
  get godSpecialAtts(): Prop[] {
    return (this.isNext ? this.godSlot?.nextSpecialAtts : this.godSlot?.curSpecialAtts) ?? [];
  }

  get rebirthSlot() {
    return use('RebirthCon')?.sysInfo.getSlotInfoBySlotId(this.slotNumber);
  }

  get spiritSlot() {
    return this.place === 'spirit'
      ? this.record
      : use('SpiritCon')?.sysInfo.defaultInfo?.getSlotInfoById(this.slotNumber);
  }

  get soulSlot() {
    return this.place === 'soul' ? this.record : use('SoulSeal')?.getInfoFromCps(1, this.equip.slotId);
  }

  /** Power of the equipment, including the bonuses of its slot. */
  get ability(): number {
    const { equip, place, record, godSlot } = this;
    const fromGod =
      AbilityUtils.calculateAttListAbility(this.godSpecialAtts) + (godSlot?.curGradeAbility ?? 0);
    if (place === 'god') return Math.floor(equip.ability + fromGod);
    if (place === 'spirit') return Math.floor(equip.ability + record.ability);
    if (place !== 'worn' && place !== 'others') return Math.floor(equip.ability);
    const equips = HeroEquips.in;
    const forging = this.isOthers ? record.forgeAbility() : (equips?.forgeAbility(this.slotNumber) ?? 0);
    const suits = equips?.getBodySuitAbility(this.isOthers ? record : undefined, equip) ?? 0;
    return Math.floor(equip.ability + fromGod + (this.stars?.ability ?? 0) + forging + suits);
  }
}
