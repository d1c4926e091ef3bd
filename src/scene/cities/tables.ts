import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    NpcData: NpcData[];
  }

  interface NpcData {
    id: number;
    /** A row of HeroResData. */
    guiseId?: number;
    /** 0 and 1 fight, here and at the server; 2 is collected from; others only stand there. */
    type?: number;
    /** Seconds that collecting from it takes. */
    mineTime?: number;
    /** The fight that it opens. */
    battleId?: number;
    canBeAttack?: boolean;
    npcName?: string;
    hideName?: boolean;
  }

  interface SystemParamData {
    /** The guild's two tasks that are done in its city. */
    PARTY_PICK_TASK_ID: number;
    PARTY_KILL_TASK_ID: number;
  }

  interface HeroResData {
    scaleX?: number;
    scaleY?: number;
    /** Points of one step, for those of a city. */
    moveSpeedX?: number;
    moveSpeedY?: number;
  }
}

export const rules: TableRules = { refs: { NpcData: { guiseId: 'HeroResData' } } };
