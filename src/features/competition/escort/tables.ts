import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    DartCarData: DartCarData[];
  }

  interface SystemParamData {
    /** ID of the activity whose double periods count. */
    DART_CAR_ACT_ID: number;
  }
}

/** Quality of a car. IDs are consecutive; the last one is the best. */
export interface DartCarData {
  id: number;
  /** Same as `id`. */
  color?: number;
  name?: string;
  /** State of the quality frame. */
  skinstate?: string;
  /** Folder of the animation. */
  res?: string;
  /** Drop group of the rewards. */
  dropId?: number;
  /** Multiplier of the rewards for the owner. */
  dropNum?: number;
  /** Multiplier of the rewards for a robber. */
  missNum?: number;
  /** Multiplier of the rewards for a successful revenge. */
  revengeNum?: number;
  /** Price of the next quality. */
  costType?: number;
  costNum?: number;
  /** Price of immediate arrival. */
  finishTpye?: number;
  finishNum?: number;
}

export const rules: TableRules = {
  refs: { DartCarData: { dropId: 'DropGroupData', costType: 'MoneyListData', finishTpye: 'MoneyListData' } },
};
