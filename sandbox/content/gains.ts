import type { EquipRandomAttData } from '#data/tables';
import { table } from './table';

const rows: EquipRandomAttData[] = [];
export const attributes = table('EquipRandomAttData', rows);

export type Gains = Readonly<Record<string, number>>;

/** A row of attributes, each so many times what stands there. Gives its id. */
export function gives(id: number, gains: Gains, times: number): number {
  rows.push({
    id,
    type: 5,
    att: Object.entries(gains).map(([att, gain]) => {
      const min = gain < 1 ? Math.round(gain * times * 1000) / 1000 : Math.ceil(gain * times);
      return { att, min, max: min };
    }),
  });
  return id;
}
