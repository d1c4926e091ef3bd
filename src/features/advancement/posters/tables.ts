import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    SuitData: SuitData[];
  }
}

export interface SuitFragment {
  name: string;
  /** Name of the item icon that represents the fragment. */
  icon: string;
  /** Resource of the picture, which shows one part of the poster. */
  picture: string;
  /**
   * Type of the activation condition. 1: items, 2 and 3: a soldier, 5: a pet, 6: a peri. Fragments of type 4
   * can't be activated.
   */
  activityType: number;
  /** ID of the required item or companion. Items are used up. A companion only has to be unlocked. */
  para1: number | string;
  /** Number of items required. */
  para2?: number;
  attId: number;
}

/** Poster that consists of fragments. */
export interface SuitData {
  id: number;
  name: string;
  icon: string;
  /** Bonuses. Each one requires `num` activated fragments and gives the attributes `attId`. All of them add up. */
  part: { num: number; attId: number }[];
  datas: SuitFragment[];
}

export const rules: TableRules = {
  refs: { SuitData: { 'part.attId': 'EquipRandomAttData', 'datas.attId': 'EquipRandomAttData' } },
};
