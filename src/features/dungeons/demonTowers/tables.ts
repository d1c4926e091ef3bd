import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    DarkTowerData: TowerRow[];
    SoulTowerData: TowerRow[];
  }
  interface SystemParamData {
    /** Maximum number of power items that can be used. */
    VIT_MAX_NUM: number;
    SOUL_TOWER_VIT_MAX_NUM: number;
  }
}

/** Item IDs, and their probabilities in the same order. */
interface Yield {
  reward?: number[];
  probability?: (number | string)[];
}

/** A stage of a tower. */
export interface TowerRow extends Yield {
  id: number;
  name?: string;
  /** Length of a boss fight in seconds. */
  time?: number;
  /** Required player level; 0 for none. */
  roleLv?: number;
  /** Required plan level; 0 for none. */
  planLevel?: number;
  /** Power needed to call a boss. */
  vit?: number;
  datas?: TowerBossRow[];
}

/** A boss. Its ID is its position in the stage, from 1. */
export interface TowerBossRow extends Yield {
  name?: string;
  bossLevel: number;
  color: number;
  /** Respawn time in seconds. */
  time: number;
  headIcon?: string;
  /** Recommended power. */
  power?: number;
  /** Drop group of the first kill, used by the soul tower only. */
  firstDrop?: number;
}

const refs = {
  reward: 'ItemData',
  'datas.reward': 'ItemData',
  'datas.firstDrop': 'DropGroupData',
} as const;

export const rules: TableRules = { refs: { DarkTowerData: refs, SoulTowerData: refs } };
