import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    OverlordCompeteDate: OverlordCompeteDate[];
  }

  interface SystemParamData {
    /** ID of the `CycleData` row with the times of the fights. */
    OVERLORD_CYCLE_ID: number;
    /** ID of the `CycleData` row with the times when the fights are announced. */
    BEF_OVERLORD_CYCLE_ID: number;
  }
}

/** Seat, whose number is the `id`. */
export interface OverlordCompeteDate {
  id: number;
  titleRes?: string;
  /** Reward for the player who holds the seat at the end. */
  dropId?: number;
  /** Text of the record if the challenger has defeated the player who held the seat. */
  changeRecord?: string;
  /** Text of the record if the seat was empty. */
  seatRecord?: string;
}

export const rules: TableRules = {
  refs: { OverlordCompeteDate: { dropId: 'DropGroupData' } },
};
