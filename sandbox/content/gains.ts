import type { EquipRandomAttData } from '#data/tables';
import { table } from './table';

const rows: EquipRandomAttData[] = [];
export const attributes = table('EquipRandomAttData', rows);

export type Gains = Readonly<Record<string, number>>;

/**
 * Adds a row with attributes, multiplied by `times`. Returns the row's ID. Values are rounded up to integers. If a
 * factor is below 1, the value is rounded down to six decimals instead, so that the sum of many rows isn't too high.
 */
export function gives(id: number, gains: Gains, times: number): number {
  rows.push({
    id,
    type: 5,
    att: Object.entries(gains).map(([att, gain]) => {
      const isShare = gain < 1 || times < 1;
      const min = isShare ? Math.floor(gain * times * 1e6 + 1e-3) / 1e6 : Math.ceil(gain * times);
      return { att, min, max: min };
    }),
  });
  return id;
}
