import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    AreaBattleData: AreaBattleData[];
  }
}

/** War of three camps for the nodes of a map. */
export interface AreaBattleData {
  id: number;
  /** Row of `ActivityMgrData`. */
  activityId: number;
  /** Seconds before a player who has left can enter again. */
  waitTime?: number;
  /** Node where the teams of camp 1 start, its "born node". The two columns that follow are for the other camps. */
  camp1: number;
  camp2: number;
  camp3: number;
  /** Whether each node can be entered from any other. */
  isArbitrarilyAttack?: boolean;
  /** If set, fights for a node show the time left. */
  battleTime?: number;
  /** Nodes by ID, from 1. */
  data: AreaNode[];
}

export interface AreaNode {
  /** Folder of the node's pictures. Without it the node isn't drawn. */
  guise?: string;
  camp?: number;
  /** 0: plain node; 1: only for its own camp; 2: contested. */
  attackType?: number;
  /** Maximum number of teams; 0 for no limit. */
  maxNum?: number;
  /** Seconds from one reward to the next. */
  time?: number;
  /** Nodes that can be entered from here. */
  attackList?: number[];
  /** Position on the map as x and y, followed by 1 if the node faces right. */
  position?: number[];
  timeDrop?: number;
}

export const rules: TableRules = { refs: { AreaBattleData: { 'data.timeDrop': 'DropGroupData' } } };
