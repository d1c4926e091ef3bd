import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    AvatarGiftData: AvatarGiftData[];
  }
}

export interface AvatarGiftData {
  id: number;
  name: string;
  /** Number of the tab that contains the talent, from 1. */
  type?: number;
  quality?: number;
  icon: string;
  /**
   * Description with placeholders. {0} is the increase of gold, {1} the increase of experience, the numbers
   * from {2} on are attributes.
   */
  info: string;
  /** Levels of the talent, beginning with level 0. */
  datas?: AvatarGiftLevel[];
}

export interface AvatarGiftLevel {
  /** ID of the item that the next level costs. */
  costId?: number;
  /** Number of items that the next level costs. */
  costNum?: number;
  /** ID of the `EquipRandomAttData` row with the attributes of the level. */
  propId?: number;
  /** Fraction by which the gold of the idle income increases. */
  glodRate?: number;
  /** Fraction by which the experience of the idle income increases. */
  expRate?: number;
}

export const rules: TableRules = {
  refs: { AvatarGiftData: { 'datas.costId': 'ItemData', 'datas.propId': 'EquipRandomAttData' } },
};
