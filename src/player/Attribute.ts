import { Config } from '#data/Config';
import type { Loaded } from '#data/rows';

type Row = Loaded<'AttData'>;

/** Attribute of a single unit. Numbers are stored masked, which makes cheating harder. */
export class Attribute {
  /**
   * For `PLAIN` attributes, true after a value was assigned. For the other kinds, true while the calculated
   * value is up to date.
   */
  valid = false;
  readonly slots = new Map<string, number>();
  /** Attributes whose formulas use this attribute. */
  readonly dependents: Attribute[] = [];
  /** Attributes whose maximum is the value of this attribute. */
  readonly capped: Attribute[] = [];
  /** Attribute whose value is the maximum of this attribute. */
  cap: Attribute | undefined;

  #masked = 0;

  constructor(readonly row: Row) {}

  get value(): number {
    return Config.yihuo(this.#masked);
  }
  set value(value: number) {
    this.#masked = Config.yihuo(value);
    this.valid = true;
  }

  /** Stores a value in the slot. Returns whether the slot had a different value before. */
  setSlot(slot: string, value: number): boolean {
    const masked = Config.yihuo(value);
    if (this.slots.get(slot) === masked) return false;
    this.slots.set(slot, masked);
    return true;
  }

  get slotValues(): number[] {
    return Array.from(this.slots.values(), Config.yihuo);
  }

  reset(): void {
    this.valid = false;
    this.slots.clear();
  }
}
