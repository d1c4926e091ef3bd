import { Data } from '#data/Data';
import { type Prop, PropUtils } from '#data/PropUtils';
import { classes } from '#platform/core/classes';
import type { SoulSealEquip } from '#player/items/index';
import { PlayerCom } from '#player/PlayerCom';
import { ComposeGrade, ComposeGrades } from '../compose/ComposeGrades';
import { ComposeSlot } from '../compose/ComposeSlot';
import { Red, SoulSeal } from './SoulSeal';

/** ID of the message on the tab of a grade. */
const GRADE_LABEL = 118_019;

/** Slot for soul seals at a certain grade, with the seal of this grade that can be composed for the slot. */
export class SoulSealCpsSlotInfo extends ComposeSlot {
  override readonly type = Red.COMPOSE;
  #item: SoulSealEquip | undefined;

  get item(): SoulSealEquip | undefined {
    return (this.#item ??= this.targetItem as SoulSealEquip | undefined);
  }
  set item(seal: SoulSealEquip | undefined) {
    this.#item = seal;
  }

  protected override get names() {
    return Data.getItem('SoulSealCpsData', this.slotId);
  }
  protected override get wornId(): number | undefined {
    return SoulSeal.in?.getSlotInfoById(this.slotId)?.soulSealEquip?.id;
  }
  override get isActive(): boolean {
    return this.awardLv >= this.grade;
  }

  get spAttr(): Prop[] {
    return this.item?.getBaseAtts(2) ?? [];
  }
  override get spStr(): string {
    return PropUtils.getPropStrByArr(this.spAttr);
  }

  getTempInfo(awardLv: number): SoulSealCpsSlotInfo {
    const copy = new SoulSealCpsSlotInfo(this.slotId, this.cfg);
    copy.set_awardLv(awardLv);
    return copy;
  }
}

export class SoulSealCpsGradeInfo extends ComposeGrade<SoulSealCpsSlotInfo> {
  constructor(grade: number) {
    super(grade, Red.COMPOSE_GRADE, GRADE_LABEL);
  }
}

class SealGrades extends ComposeGrades<SoulSealCpsSlotInfo, SoulSealCpsGradeInfo> {
  slotAtAll(slotId: number): SoulSealCpsSlotInfo[] {
    return this.gradesOf(slotId);
  }
}

/** Component for composing soul seals. */
export class SoulSealCps extends PlayerCom {
  static in: SoulSealCps | undefined;

  grades!: SealGrades;

  override onCreate(): void {
    super.onCreate();
    const slots = Data.getData('SoulSealCpsData').flatMap(({ id, datas = [] }) =>
      datas.map(step => new SoulSealCpsSlotInfo(id, step)),
    );
    for (const slot of slots) slot.set_awardLv(slot.item?.equipLv ?? 0);
    this.grades = new SealGrades(slots, grade => new SoulSealCpsGradeInfo(grade));
  }

  /** Unused in this project, but kept for extensions. */
  get gradeInfoArr(): readonly SoulSealCpsGradeInfo[] {
    return this.grades.gradeInfoArr;
  }
  /** Unused in this project, but kept for extensions. */
  get gradeInfoArrInCpsView(): readonly SoulSealCpsGradeInfo[] {
    return this.grades.gradeInfoArrInCpsView;
  }
  /** Unused in this project, but kept for extensions. */
  getGradeInfoByGrade(grade: number): SoulSealCpsGradeInfo | undefined {
    return this.grades.getGradeInfoByGrade(grade);
  }
  getSoulSealCpsSlotInfo(grade: number, slotId: number): SoulSealCpsSlotInfo | undefined {
    return this.grades.getSlotInfo(grade, slotId);
  }
  /** Unused in this project, but kept for extensions. */
  getMaxGradeBySlotId(slotId: number): number {
    return this.grades.getMaxGradeBySlotId(slotId);
  }

  /**
   * Returns the ID and the number of the seals that the player needs in the bag. The number is one less if the slot
   * already contains such a seal.
   */
  getCost(slotId: number, grade: number): { readonly id: number; readonly num: number } | undefined {
    const slot = this.getSoulSealCpsSlotInfo(grade, slotId);
    return slot && { id: slot.synthesizingItem, num: slot.bagNum };
  }

  /** Returns copies of a slot's records, one for each grade. The grades up to `awardLv` are active. */
  getTempSlotInfoArr(slotId: number, awardLv: number): SoulSealCpsSlotInfo[] {
    return this.grades.slotAtAll(slotId).map(slot => slot.getTempInfo(awardLv));
  }
}

classes.register('com.SoulSealCps', SoulSealCps);
classes.register('com.SoulSealCpsGradeInfo', SoulSealCpsGradeInfo);
classes.register('com.SoulSealCpsSlotInfo', SoulSealCpsSlotInfo);
