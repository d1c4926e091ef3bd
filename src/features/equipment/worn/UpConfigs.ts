import type { Prop } from '#data/PropUtils';

/** What a slot gives at one level of one kind of forging, and what the next level costs. */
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

/** The levels of forging that the server has told. The highest of a slot is the last one it knows. */
export class UpConfigs {
  private readonly rows = new Map<string, UpConfig>();

  get(type: number, slotId: number, lv: number): UpConfig | undefined {
    return this.rows.get(`${type} ${slotId} ${lv}`);
  }

  /** New rows take the place of old ones. */
  add(rows: readonly UpConfig[]): void {
    for (const row of rows) this.rows.set(`${row.type ?? 0} ${row.slotId ?? 0} ${row.lv ?? 0}`, row);
  }

  clear(): void {
    this.rows.clear();
  }
}
