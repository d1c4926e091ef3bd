import { classes } from '#platform/core/classes';
import { bagRunes, isShown, RuneTypeInfo } from './RuneTypeInfo';

/** Runes of one equipment slot. */
export class RuneSlotInfo {
  static readonly TYPE_ID_BEGIN = 1;
  static readonly TYPE_ID_END = 5;

  readonly items = new Map<number, RuneTypeInfo>();

  constructor(readonly slotId: number) {
    const { TYPE_ID_BEGIN, TYPE_ID_END } = RuneSlotInfo;
    for (let type = TYPE_ID_BEGIN; type <= TYPE_ID_END; type++) this.items.set(type, new RuneTypeInfo(type));
  }

  /** Rune positions, sorted by rune type. */
  get list(): RuneTypeInfo[] {
    return [...this.items.values()];
  }
  getList(): RuneTypeInfo[] {
    return this.list;
  }
  getItemByType(type: number): RuneTypeInfo | undefined {
    return this.items.get(type);
  }

  setServerData(runes: readonly { readonly ruenType: number; readonly ruenItemId: number }[]): void {
    for (const { ruenType, ruenItemId } of runes) this.setTypeData(ruenType, ruenItemId);
  }
  setTypeData(type: number, itemId: number): void {
    this.items.get(type)?.setServerData(itemId);
  }

  /** Unused in this project, but kept for extensions. */
  get isEmpty(): boolean {
    return this.list.every(({ isEmpty }) => isEmpty);
  }
  get totalGrade(): number {
    return this.list.reduce((sum, { grade }) => sum + grade, 0);
  }
  /** True if a rune of this slot can be upgraded now. */
  get isBetter(): boolean {
    return this.list.some(({ isBetter }) => isBetter);
  }
  /** Returns whether the bag has a better rune for this slot. */
  hasBetter(): boolean {
    return (
      isShown() &&
      bagRunes().some(({ runeType, grade }) => grade > (this.items.get(runeType)?.grade ?? grade))
    );
  }
}

classes.register('com.RuneSlotInfo', RuneSlotInfo);
