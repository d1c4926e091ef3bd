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
  /** {0} takes the gold rate, {1} the rate of experience, {2} and on the attributes. */
  info: string;
  /** By level, from 0. */
  datas?: AvatarGiftLevel[];
}

export interface AvatarGiftLevel {
  /** What it takes to leave the level. */
  costId?: number;
  costNum?: number;
  /** What the level gives: a row of EquipRandomAttData. */
  propId?: number;
  /** Shares by which gold and experience grow while the player is idle. */
  glodRate?: number;
  expRate?: number;
}

export const rules: TableRules = {
  refs: { AvatarGiftData: { 'datas.costId': 'ItemData', 'datas.propId': 'EquipRandomAttData' } },
};
