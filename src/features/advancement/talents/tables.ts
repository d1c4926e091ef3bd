import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    AvatarGiftData: AvatarGiftData[];
  }
}

export interface AvatarGiftData {
  id: number;
  name: string;
  type?: number;
  quality?: number;
  icon: string;
  /**
   * Description with placeholders. {0} is the gold share, {1} the experience share, the numbers from {2} on
   * are attributes.
   */
  info: string;
  /** Levels of the talent, beginning with level 0. */
  datas?: AvatarGiftLevel[];
}

export interface AvatarGiftLevel {
  /** Cost of the next level. */
  costId?: number;
  costNum?: number;
  /** Attributes of the level, as a row of `EquipRandomAttData`. */
  propId?: number;
  /** Share added to the gold of the idle income. */
  glodRate?: number;
  /** Share added to the experience of the idle income. */
  expRate?: number;
}

export const rules: TableRules = {
  refs: { AvatarGiftData: { 'datas.costId': 'ItemData', 'datas.propId': 'EquipRandomAttData' } },
};
