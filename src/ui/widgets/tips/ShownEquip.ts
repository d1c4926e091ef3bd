import { AbilityUtils } from '#data/AbilityUtils';
import type { Prop } from '#data/PropUtils';
import { type Classes, isA, type KnownClass, use } from '#platform/core/classes';

export type Equip = InstanceType<Classes['Equip']>;

/** Where a piece was found: what else there is to tell depends on it. */
type Place = 'worn' | 'god' | 'rebirth' | 'bag' | 'others' | 'spirit' | 'soul';

/** By the class of the record; the first that fits. */
const PLACES: readonly (readonly [
  name: KnownClass,
  place: Place,
  piece: (record: any, options: any) => Equip,
])[] = [
  ['EquipInfo', 'worn', ({ equip }) => equip],
  [
    'GodEquipSlotInfo',
    'god',
    ({ godEquip, nextGodEquip }, options) => (options?.isNextLevel ? nextGodEquip : godEquip),
  ],
  ['RebirthSlotInfo', 'rebirth', ({ rebirthEquip }) => rebirthEquip],
  ['Equip', 'bag', equip => equip],
  ['OthersEquipInfo', 'others', ({ equip }) => equip],
  ['SpiritSlotInfo', 'spirit', ({ spiritEquip }) => spiritEquip],
  ['SoulSlotInfoVo', 'soul', ({ soulSealEquip }) => soulSealEquip],
];

/** By sub-type, what the part's number is above that of its slot. */
const SHIFTS: Readonly<Record<number, number>> = { 3: 0, 4: 0, 5: 0, 6: 10, 47: 0, 50: 0, 51: 74 };

/** A piece of equipment, and the records of the slot to which it belongs. */
export class ShownEquip {
  private constructor(
    readonly equip: Equip,
    readonly place: Place,
    /** The record that was tapped. */
    readonly record: any,
    /** What that piece is made into, in its place. */
    readonly isNext: boolean,
  ) {}

  static of(record: unknown, options?: { readonly isNextLevel?: boolean }): ShownEquip | undefined {
    const found = PLACES.find(([name]) => isA(record, name));
    const equip = found?.[2](record, options);
    return equip && new ShownEquip(equip, found![1], record, !!options?.isNextLevel);
  }

  /** Spirits and soul seals have slots of their own. */
  get slotNumber(): number {
    const { subType, equipPart } = this.equip;
    return subType in SHIFTS ? equipPart - SHIFTS[subType] : 0;
  }

  /** On the own hero, and no preview. */
  get isWorn(): boolean {
    return this.place === 'worn' && !this.record.isTemp;
  }

  get isOthers(): boolean {
    return this.place === 'others';
  }

  /** What the slot has of its own. */
  get forged() {
    if (this.isOthers) return this.record;
    return this.isWorn ? use('HeroEquips')?.getEquipLevelInfoBySlotId(this.record.slotId) : undefined;
  }

  get stars() {
    return this.isOthers
      ? this.record.equipStarInfo
      : use('HeroEquips')?.getStarInfoBySlotId(this.slotNumber);
  }

  get godSlot() {
    return this.isOthers
      ? this.record.godEquipSlotInfo
      : use('GodEquipCon')?.sysInfo?.getSlotInfoBySlotId(this.slotNumber);
  }

  /** What was drawn for the slot grows with the piece. */
  get godSpecialAtts(): Prop[] {
    return (this.isNext ? this.godSlot?.nextSpecialAtts : this.godSlot?.curSpecialAtts) ?? [];
  }

  get rebirthSlot() {
    return use('RebirthCon')?.sysInfo?.getSlotInfoBySlotId(this.slotNumber);
  }

  get spiritSlot() {
    return this.place === 'spirit'
      ? this.record
      : use('SpiritCon')?.sysInfo?.defaultInfo?.getSlotInfoById(this.slotNumber);
  }

  get soulSlot() {
    return this.place === 'soul' ? this.record : use('SoulSeal')?.getInfoFromCps(1, this.equip.slotId);
  }

  /** With all that its place adds to it. */
  get ability(): number {
    const { equip, place, record, godSlot } = this;
    const fromGod =
      AbilityUtils.calculateAttListAbility(this.godSpecialAtts) + (godSlot?.curGradeAbility ?? 0);
    if (place === 'god') return Math.floor(equip.ability + fromGod);
    if (place === 'spirit') return Math.floor(equip.ability + record.ability);
    if (place !== 'worn' && place !== 'others') return Math.floor(equip.ability);
    const equips = use('HeroEquips');
    const forging = this.isOthers ? record.forgeAbility() : (equips?.forgeAbility(this.slotNumber) ?? 0);
    const suits = equips?.getBodySuitAbility(this.isOthers ? record : undefined, equip) ?? 0;
    return Math.floor(equip.ability + fromGod + (this.stars?.ability ?? 0) + forging + suits);
  }
}
