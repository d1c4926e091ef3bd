/*
 * Groups what enchanting adds to one stoic: an enchant level, a strengthening level and the slots.
 * Changes in these parts go up through `updateProps` and `tell` to the stoic, while attributes and
 * ability come from the strengthening level alone.
 */
import type { Prop } from '#data/PropUtils';
import { classes } from '#platform/core/classes';
import { NewFunction } from '#player/functions/NewFunction';
import { StoicEnchantLevelInfo } from './StoicEnchantLevelInfo';
import type { StoicInfo } from './StoicInfo';
import { StoicSkillInfo } from './StoicSkillInfo';
import { ENCHANTING, StoicStrengthenLevelInfo } from './StoicStrengthenLevelInfo';

/**
 * IDs must run from 1 without gaps, because `getSkillInfoBySlotId` finds slot 3 at position 2.
 */
const SLOTS = [1, 2, 3, 4, 5, 6, 7, 8];

/** Enchantments of a stoic, with the enchant level and the strengthening level. */
export class StoicEnchantModuleInfo {
  readonly levelInfo: StoicEnchantLevelInfo;
  readonly strengthenInfo: StoicStrengthenLevelInfo;
  readonly #slots: readonly StoicSkillInfo[];

  constructor(
    readonly parent: StoicInfo,
    level: number,
    strengthenLevel: number,
  ) {
    this.levelInfo = new StoicEnchantLevelInfo(this, level);
    this.strengthenInfo = new StoicStrengthenLevelInfo(this, strengthenLevel);
    this.#slots = SLOTS.map(slotId => new StoicSkillInfo(this, slotId));
  }

  get stoicId(): number {
    return this.parent.id;
  }
  get skillInfoArr(): StoicSkillInfo[] {
    // A copy, so callers can sort or cut it without disturbing the slots.
    return NewFunction.isOpen(ENCHANTING) ? [...this.#slots] : [];
  }
  getSkillInfoBySlotId(slotId: number): StoicSkillInfo | undefined {
    // Works even while enchanting is closed, so loaded slots can be filled. IDs such as 0 or 9
    // give `undefined`.
    return this.#slots[slotId - 1];
  }

  get curAtts(): Prop[] {
    return this.strengthenInfo.curAtts;
  }
  get ability(): number {
    return this.strengthenInfo.ability;
  }

  // Called by the levels and slots of this record

  updateProps(): void {
    this.parent.updateProps();
  }
  tell(code: string, what: object): void {
    this.parent.tell(code, what);
  }
}

classes.register('com.StoicEnchantModuleInfo', StoicEnchantModuleInfo);
