import { GradeUtils } from '#data/GradeUtils';
import { Msg } from '#framework/messages/Msg';
import type { ComposeSlot } from './ComposeSlot';

/** A grade of equipment, with the slots for which the player can compose equipment of this grade. */
export class ComposeGrade<S extends ComposeSlot> {
  readonly slotInfoArr: S[] = [];

  constructor(
    readonly grade: number,
    /** Code of the red point on the grade's tab. */
    readonly type: number,
    private readonly labelId: string | number,
  ) {}

  get label(): string {
    return Msg.getPHE(this.labelId, GradeUtils.toGradeUpper(this.grade));
  }
  get redIndex(): string {
    return JSON.stringify([this.grade]);
  }

  getSlotInfoBySlotId(slotId: number): S | undefined {
    return this.slotInfoArr.findLast(slot => slot.slotId === slotId);
  }
  addSlotInfo(slot: S): void {
    this.slotInfoArr.push(slot);
  }
}

/** All equipment that can be composed, by grade and slot. */
export class ComposeGrades<S extends ComposeSlot, G extends ComposeGrade<S> = ComposeGrade<S>> {
  readonly gradeInfoArr: readonly G[];
  /** Grades that `ComposePage` shows. Excludes a grade if the equipment for its first slot needs no material. */
  readonly gradeInfoArrInCpsView: readonly G[];

  constructor(slots: readonly S[], makeGrade: (grade: number) => G) {
    const grades = new Map<number, G>();
    const offered: G[] = [];
    for (const slot of slots) {
      let grade = grades.get(slot.grade);
      if (!grade) {
        grade = makeGrade(slot.grade);
        grades.set(slot.grade, grade);
        if (slot.synthesizingItem) offered.push(grade);
      }
      grade.addSlotInfo(slot);
    }
    this.gradeInfoArr = [...grades.values()].sort((a, b) => a.grade - b.grade);
    this.gradeInfoArrInCpsView = offered.sort((a, b) => a.grade - b.grade);
    for (const { slotInfoArr } of offered) slotInfoArr.sort((a, b) => a.slotId - b.slotId);
  }

  getGradeInfoByGrade(grade: number): G | undefined {
    return this.gradeInfoArr.find(each => each.grade === grade);
  }
  getSlotInfo(grade: number, slotId: number): S | undefined {
    return this.getGradeInfoByGrade(grade)?.getSlotInfoBySlotId(slotId);
  }
  /** Returns the records of a slot, one for each grade, from the lowest to the highest grade. */
  protected gradesOf(slotId: number): S[] {
    return this.gradeInfoArr.flatMap(grade => grade.getSlotInfoBySlotId(slotId) ?? []);
  }
  getMaxGradeBySlotId(slotId: number): number {
    return this.gradesOf(slotId).at(-1)?.grade ?? 0;
  }
}
