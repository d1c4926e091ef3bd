import { Config } from '#data/Config';
import type { Loaded } from '#data/rows';

type Row = Loaded<'AttData'>;

export enum Kind {
  /** Set from outside. */
  PLAIN = 0,
  /** Worked out by a formula over others. */
  COMPUTED = 1,
  /** Combined from slots. */
  COMBINED = 2,
}

/** One attribute of one store. All of its numbers lie masked in the memory. */
export class Attribute {
  /** Of a plain one: it was set. Of the others: nothing that its value is made of has changed since. */
  valid = false;
  readonly slots = new Map<string, number>();
  /** Those whose formulas read this one. */
  readonly dependents: Attribute[] = [];
  /** Those that it caps. */
  readonly capped: Attribute[] = [];
  /** Its own cap. */
  cap: Attribute | undefined;

  private masked = 0;

  constructor(readonly row: Row) {}

  get value(): number {
    return Config.yihuo(this.masked);
  }
  set value(value: number) {
    this.masked = Config.yihuo(value);
    this.valid = true;
  }

  /** Whether that changed anything. */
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
