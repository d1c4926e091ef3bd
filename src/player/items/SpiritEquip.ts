import type { Prop } from '#data/PropUtils';
import { Msg } from '#framework/messages/Msg';
import { classes, use } from '#platform/core/classes';
import { type BaseAtt, mergeAtts } from './atts';
import { Equip } from './Equip';

/** Attributes of a slot at one grade. */
interface SpiritSlot {
  readonly atts: Prop[];
  readonly specialAtts: Prop[];
  readonly buffId: number;
}

/** Equipment of the spirit. Its slot adds attributes for each grade. */
export class SpiritEquip extends Equip {
  override get slotId(): number {
    // The first slot has the `equipPart` 75.
    return this.equipPart - 74;
  }

  override get canUse(): boolean {
    return this.fitsGradeAndLevel;
  }

  /** Returns the attributes of the item and its slot. Ignores the parameter `kind` of the base class. */
  override getBaseAtts(): BaseAtt[] {
    const grade = use('SpiritCon')?.cpsSysInfo.getGradeInfoByGrade(this.equipLv);
    if (!grade) return [];
    const slot = grade.getSlotInfoBySlotId(this.slotId);
    return mergeAtts<Prop>(super.getBaseAtts(1, false), slot?.atts ?? []) as BaseAtt[];
  }

  /** Returns the special attributes of the slot for all grades up to the grade of the item. */
  get specialAtts(): Prop[] {
    const grades = Array.from({ length: this.equipLv }, (_, index) => this.#slotAt(index + 1));
    return mergeAtts(...grades.map(slot => slot?.specialAtts ?? []));
  }

  get buffId(): number | undefined {
    return this.#slotAt(this.equipLv)?.buffId;
  }

  get totalAtts(): Prop[] {
    return mergeAtts<Prop>(this.getBaseAtts(), this.getRandomAtts(), this.specialAtts);
  }

  /** Always returns an empty array, because `totalAtts` contains all attributes. */
  override getTotalBaseAtts(): [] {
    return [];
  }

  getChineseName(): string {
    return Msg.getContent('equip_spirit_slot_chinese_name').split(',')[this.slotId] ?? '';
  }

  /**
   * Returns the slot of the item at each of its grades. `awardLv` is the highest grade whose reward was
   * given.
   */
  getSpecialItemDataArr(awardLv: number): SpiritSlot[] {
    return use('SpiritCon')?.cpsSysInfo.getTempSlotInfoArr(this, awardLv) ?? [];
  }

  protected override get powerLists(): readonly (readonly Prop[])[] {
    return [this.getBaseAtts(), this.getRandomAtts(), this.specialAtts];
  }

  #slotAt(grade: number): SpiritSlot | undefined {
    return use('SpiritCon')?.cpsSysInfo.getGradeInfoByGrade(grade)?.getSlotInfoBySlotId(this.slotId);
  }
}

classes.register('com.SpiritEquip', SpiritEquip);
