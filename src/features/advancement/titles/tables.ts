import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    TitleData: TitleData[];
  }
}

export interface TitleData {
  id: number;
  /** In markup. */
  name?: string;
  /** The effect that floats over who wears it. */
  res?: string;
  /** What it gives: a row of EquipRandomAttData. */
  attId?: number;
  /** What activates it. */
  needItemId?: number;
  /** In seconds; none without it. */
  timeLimit?: number;
}

export const rules: TableRules = {
  refs: { TitleData: { attId: 'EquipRandomAttData', needItemId: 'ItemData' } },
};
