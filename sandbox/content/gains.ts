import type { EquipRandomAttData } from '#data/tables';
import { table } from './table';

const rows: EquipRandomAttData[] = [];
export const attributes = table('EquipRandomAttData', rows);

export type Gains = Readonly<Record<string, number>>;

/**
 * A row of attributes, each so many times what stands there. Gives its id. Shares aren't rounded up: many of them
 * together would give more than the whole.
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
