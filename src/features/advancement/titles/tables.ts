import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    TitleData: TitleData[];
  }
}

export interface TitleData {
  id: number;
  /** Name in markup. */
  name?: string;
  /** Effect above players who wear the title. */
  res?: string;
  /** Attributes, as a row of `EquipRandomAttData`. */
  attId?: number;
  /** Item that activates the title. */
  needItemId?: number;
  /** Duration in seconds. 0 for no limit. */
  timeLimit?: number;
}

export const rules: TableRules = {
  refs: { TitleData: { attId: 'EquipRandomAttData', needItemId: 'ItemData' } },
};
