import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    AreaBattleData: AreaBattleData[];
  }
}

/** Activity in which three camps fight for the nodes of a map. */
export interface AreaBattleData {
  id: number;
  /** ID of the activity in ActivityMgrData. */
  activityId: number;
  /** Seconds that players who have left the activity have to wait before they can enter it again. */
  waitTime?: number;
  /** ID of the node where the teams of camp 1 start. */
  camp1: number;
  /** ID of the node where the teams of camp 2 start. */
  camp2: number;
  /** ID of the node where the teams of camp 3 start. */
  camp3: number;
  /** Whether players can enter every node from every other node. */
  isArbitrarilyAttack?: boolean;
  /** Duration of a fight for a node, in seconds. With 0, the remaining time isn't shown. */
  battleTime?: number;
  /** Nodes of the map. The first node has the ID 1. */
  data: AreaNode[];
}

export interface AreaNode {
  /** Name of the folder with the node's pictures. If undefined, the node is invisible. */
  guise?: string;
  /** Camp to which the node belongs at the beginning; 0 for none. */
  camp?: number;
  /**
   * Players who can enter the node: 0 all players, 1 only those of the camp to which it belongs, 2 all
   * players, but they have to defeat the team that guards it.
   */
  attackType?: number;
  /** Maximum number of teams at the node. 0 means no limit. */
  maxNum?: number;
  /** Seconds between two rewards for the teams at the node. */
  time?: number;
  /** IDs of the nodes that players can enter from this node. */
  attackList?: number[];
  /** x and y on the map in pixels. A third value of 1 means that the node looks to the right. */
  position?: number[];
  /** Drop group that the teams at the node get after each `time`. */
  timeDrop?: number;
}

export const rules: TableRules = { refs: { AreaBattleData: { 'data.timeDrop': 'DropGroupData' } } };
