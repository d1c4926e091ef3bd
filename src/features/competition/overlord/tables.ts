import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    OverlordCompeteDate: OverlordCompeteDate[];
  }

  interface SystemParamData {
    /** Cycles of the fights, and of their announcement. */
    OVERLORD_CYCLE_ID: number;
    BEF_OVERLORD_CYCLE_ID: number;
  }
}

export interface OverlordCompeteDate {
  id: number;
  titleRes?: string;
  dropId?: number;
  /** Texts of the records for a seat won from its holder, and for an empty seat. */
  changeRecord?: string;
  seatRecord?: string;
}

export const rules: TableRules = {
  refs: { OverlordCompeteDate: { dropId: 'DropGroupData' } },
};
