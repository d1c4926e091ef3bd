import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    DartCarData: DartCarData[];
  }

  interface SystemParamData {
    /** The activity whose double times count. */
    DART_CAR_ACT_ID: number;
  }
}

/** A kind of car. Their ids have no gaps, and the last is the best. */
export interface DartCarData {
  id: number;
  /** Its quality: the same as its id. */
  color?: number;
  name?: string;
  /** A state of the quality's frame. */
  skinstate?: string;
  /** The folder of its picture. */
  res?: string;
  /** What it carries, and how many times that goes to its owner, to a robber, and to an avenger. */
  dropId?: number;
  dropNum?: number;
  missNum?: number;
  revengeNum?: number;
  /** What the next better car costs. */
  costType?: number;
  costNum?: number;
  /** What its arrival at once costs. */
  finishTpye?: number;
  finishNum?: number;
}

export const rules: TableRules = {
  refs: { DartCarData: { dropId: 'DropGroupData', costType: 'MoneyListData', finishTpye: 'MoneyListData' } },
};
