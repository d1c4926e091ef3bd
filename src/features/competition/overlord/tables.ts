import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    OverlordCompeteDate: OverlordCompeteDate[];
  }

  interface SystemParamData {
    /** Schedule of the fights, as a row of `CycleData`. */
    OVERLORD_CYCLE_ID: number;
    /** Schedule of the announcement, as a row of `CycleData`. */
    BEF_OVERLORD_CYCLE_ID: number;
  }
}

export interface OverlordCompeteDate {
  id: number;
  titleRes?: string;
  dropId?: number;
  /** Record of a seat that was won from its holder. */
  changeRecord?: string;
  /** Record of a seat that was empty. */
  seatRecord?: string;
}

export const rules: TableRules = {
  refs: { OverlordCompeteDate: { dropId: 'DropGroupData' } },
};
