import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    OverlordCompeteDate: OverlordCompeteDate[];
  }

  interface SystemParamData {
    /** The schedules of the fights for the seats, and of their announcement. */
    OVERLORD_CYCLE_ID: number;
    BEF_OVERLORD_CYCLE_ID: number;
  }
}

/** A seat. */
export interface OverlordCompeteDate {
  id: number;
  titleRes?: string;
  dropId?: number;
  /** What records say when it was won from somebody, and when it was empty. */
  changeRecord?: string;
  seatRecord?: string;
}

export const rules: TableRules = {
  refs: { OverlordCompeteDate: { dropId: 'DropGroupData' } },
};
