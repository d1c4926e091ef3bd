import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    TitleData: TitleData[];
  }
}

export interface TitleData {
  id: number;
  /** Name, which can contain markup. */
  name?: string;
  /** Resource of the effect that is shown above a player with this title. */
  res?: string;
  /**
   * ID of the `EquipRandomAttData` row with the attributes of the title. All active titles give their attributes, not
   * only the one that the player wears.
   */
  attId?: number;
  /** Item that activates the title. */
  needItemId?: number;
  /** Number of seconds for which the title stays active. 0 for no limit. */
  timeLimit?: number;
}

export const rules: TableRules = {
  refs: { TitleData: { attId: 'EquipRandomAttData', needItemId: 'ItemData' } },
};
