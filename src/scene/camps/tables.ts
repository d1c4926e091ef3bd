import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    AreaBattleData: AreaBattleData[];
  }
}

/** A war of three camps for the nodes of a map. */
export interface AreaBattleData {
  id: number;
  /** Its row of "ActivityMgrData". */
  activityId: number;
  /** Seconds until whoever has left may come back. */
  waitTime?: number;
  /** Where each camp begins. */
  camp1: number;
  camp2: number;
  camp3: number;
  /** Any node may be entered from any other. */
  isArbitrarilyAttack?: boolean;
  /** Fights for a node show how much time is left. */
  battleTime?: number;
  /** The node with the number 1 comes first. */
  data: AreaNode[];
}

export interface AreaNode {
  /** The folder of its pictures; nothing shows without it. */
  guise?: string;
  camp?: number;
  /** 0 is just a place, 1 is only for its own camp, 2 is fought for. */
  attackType?: number;
  /** So many teams have room; 0 for any number. */
  maxNum?: number;
  /** Seconds until holding it pays. */
  time?: number;
  /** The nodes that can be entered from here. */
  attackList?: number[];
  /** Along the map, down the map, and whether it looks to the right. */
  position?: number[];
  timeDrop?: number;
}

export const rules: TableRules = { refs: { AreaBattleData: { 'data.timeDrop': 'DropGroupData' } } };
