import type { Prop } from '#data/PropUtils';

/** Attributes of a slot at a forge level, and the cost of the next level. */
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

/** Forge configuration received from the server. The last known level of a slot is its highest. */
export class UpConfigs {
  private readonly rows = new Map<string, UpConfig>();

  get(type: number, slotId: number, lv: number): UpConfig | undefined {
    return this.rows.get(`${type} ${slotId} ${lv}`);
  }

  /** Adds rows. Existing rows of the same level are replaced. */
  add(rows: readonly UpConfig[]): void {
    for (const row of rows) this.rows.set(`${row.type ?? 0} ${row.slotId ?? 0} ${row.lv ?? 0}`, row);
  }

  clear(): void {
    this.rows.clear();
  }
}
