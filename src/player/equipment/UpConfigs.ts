import type { Prop } from '#data/PropUtils';

/**
 * Table row for a forge level of a slot. Contains the attributes of this level and the cost of the next one.
 */
export interface UpConfig {
  readonly type?: number;
  readonly slotId?: number;
  readonly lv?: number;
  readonly props?: readonly Prop[];
  readonly costId?: number;
  readonly num?: number;
  readonly costMoneyType?: number;
  readonly costMoneyNum?: number;
}

/**
 * Stores the forge levels that the server sends. If the next level of a slot isn't known, the slot has
 * reached its highest level.
 */
export class UpConfigs {
  readonly #rows = new Map<string, UpConfig>();

  get(type: number, slotId: number, lv: number): UpConfig | undefined {
    return this.#rows.get(`${type} ${slotId} ${lv}`);
  }

  /** Adds rows, or replaces existing rows of the same level. */
  add(rows: readonly UpConfig[]): void {
    for (const row of rows) this.#rows.set(`${row.type ?? 0} ${row.slotId ?? 0} ${row.lv ?? 0}`, row);
  }

  clear(): void {
    this.#rows.clear();
  }
}
