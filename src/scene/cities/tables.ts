import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    NpcData: NpcData[];
  }

  interface NpcData {
    id: number;
    /** Row of `HeroResData`. */
    guiseId?: number;
    /** 0 and 1: can be fought, locally or on the server; 2: can be collected from; others: no action. */
    type?: number;
    /** Seconds that collecting takes. */
    mineTime?: number;
    /** ID of the fight. */
    battleId?: number;
    canBeAttack?: boolean;
    npcName?: string;
    hideName?: boolean;
  }

  interface SystemParamData {
    /** IDs of the guild's two tasks in its city. */
    PARTY_PICK_TASK_ID: number;
    PARTY_KILL_TASK_ID: number;
  }

  interface HeroResData {
    scaleX?: number;
    scaleY?: number;
    /** Walking speed in cities, in pixels per step. */
    moveSpeedX?: number;
    moveSpeedY?: number;
  }
}

export const rules: TableRules = { refs: { NpcData: { guiseId: 'HeroResData' } } };
