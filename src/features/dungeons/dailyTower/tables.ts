import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    TowerData: TowerData[];
  }

  interface SystemParamData {
    /** Currency type of the price for `reqTowerFirstAward`, which only extensions send. */
    TOWER_FIRST_COST_TYPE: number;
    /** Price for `reqTowerFirstAward`. */
    TOWER_FIRST_COST_NUM: number;
  }
}

/** Floor of the tower. The floors of one `layer` are numbered from 1 to 10. The first floor must have the ID 1. */
export interface TowerData {
  id: number;
  /** ID of the next floor, in spite of the name. Missing for the last floor. */
  preId?: number;
  layer: number;
  floor: number;
  /** Power required to pass the floor without a fight. If undefined, the floor always requires a fight. */
  x?: number;
  /** Level that the player needs for this floor. */
  minLv?: number;
  /** Experience for passing the floor for the first time. */
  exp?: number;
  /** Drop group for passing the floor for the first time. The client shows its items in advance. */
  firstAward?: number;
}

export const rules: TableRules = {
  refs: { TowerData: { preId: 'TowerData', firstAward: 'DropGroupData' } },
};
