import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    DarkTowerData: TowerRow[];
    SoulTowerData: TowerRow[];
  }
  interface SystemParamData {
    /** Highest number of power items that a player can use per day in the dark tower. */
    VIT_MAX_NUM: number;
    /** Highest number of power items that a player can use per day in the soul tower. */
    SOUL_TOWER_VIT_MAX_NUM: number;
  }
}

interface Yield {
  /** Item IDs. */
  reward?: number[];
  /** Chance of each item in `reward`, in percent. */
  probability?: (number | string)[];
}

/** Stage of a demon tower. */
export interface TowerRow extends Yield {
  id: number;
  name?: string;
  /** Maximum duration of a boss fight, in seconds. */
  time?: number;
  /** Player level required for the stage. 0 for none. */
  roleLv?: number;
  /** Plan level required for the stage. 0 for none. */
  planLevel?: number;
  /** Power that calling a boss costs. */
  vit?: number;
  datas?: TowerBossRow[];
}

/** Boss of a stage. The ID of the boss is its position in `datas`, from 1. */
export interface TowerBossRow extends Yield {
  name?: string;
  /** Level of the boss. */
  bossLevel: number;
  /** Quality, as a number from 1 to 6. */
  color: number;
  /** Respawn time in seconds. */
  time: number;
  headIcon?: string;
  /** Recommended power. */
  power?: number;
  /** Drop group for the first kill. Only the soul tower uses it. */
  firstDrop?: number;
}

const refs = {
  reward: 'ItemData',
  'datas.reward': 'ItemData',
  'datas.firstDrop': 'DropGroupData',
} as const;

export const rules: TableRules = { refs: { DarkTowerData: refs, SoulTowerData: refs } };
