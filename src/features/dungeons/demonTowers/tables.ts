import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    DarkTowerData: TowerRow[];
    SoulTowerData: TowerRow[];
  }
  interface SystemParamData {
    /** How many power items can be used. */
    VIT_MAX_NUM: number;
    SOUL_TOWER_VIT_MAX_NUM: number;
  }
}

/** Items, each with its chance at the same place of the other list. */
interface Yield {
  reward?: number[];
  probability?: (number | string)[];
}

/** A stage of a tower. */
export interface TowerRow extends Yield {
  id: number;
  name?: string;
  /** Seconds that a fight with a boss lasts. */
  time?: number;
  /** What the player must have reached; 0 for nothing. */
  roleLv?: number;
  planLevel?: number;
  /** The power that the call of a boss takes. */
  vit?: number;
  datas?: TowerBossRow[];
}

/** The server knows a boss by his place in the stage, counted from 1. */
export interface TowerBossRow extends Yield {
  name?: string;
  bossLevel: number;
  color: number;
  /** Seconds until he comes back. */
  time: number;
  headIcon?: string;
  /** What the player should have. */
  power?: number;
  /** The drop group of the first victory. Only souls leave one. */
  firstDrop?: number;
}

const refs = {
  reward: 'ItemData',
  'datas.reward': 'ItemData',
  'datas.firstDrop': 'DropGroupData',
} as const;

export const rules: TableRules = { refs: { DarkTowerData: refs, SoulTowerData: refs } };
