import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    SuitData: SuitData[];
  }
}

export interface SuitFragment {
  name: string;
  /** Of an item. */
  icon: string;
  /** Its piece of the poster. */
  picture: string;
  /** 1 takes items; 2 and 3 a soldier, 5 a pet, 6 a peri; 4 can't be activated. */
  activityType: number;
  para1: number | string;
  /** So many items. */
  para2?: number;
  attId: number;
}

/** A poster that is put together from fragments. */
export interface SuitData {
  id: number;
  name: string;
  icon: string;
  /** What so many fragments give besides. */
  part: { num: number; attId: number }[];
  datas: SuitFragment[];
}

export const rules: TableRules = {
  refs: { SuitData: { 'part.attId': 'EquipRandomAttData', 'datas.attId': 'EquipRandomAttData' } },
};
