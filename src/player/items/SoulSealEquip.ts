import { classes, use } from '#platform/core/classes';
import type { BaseAtt } from './atts';
import { Equip } from './Equip';

/** Equipment of the soul seal. It has no diamond, and only grade and level restrict its use. */
export class SoulSealEquip extends Equip {
  override get slotId(): number {
    // The first slot has the `equipPart` 81.
    return this.equipPart - 80;
  }

  get slotName(): string {
    return use('SoulSeal')?.getSlotName(this.slotId) ?? '';
  }

  override get canUse(): boolean {
    return this.fitsGradeAndLevel;
  }

  override getBaseAtts(kind = 1): BaseAtt[] {
    return super.getBaseAtts(kind, false);
  }
}

classes.register('com.SoulSealEquip', SoulSealEquip);
