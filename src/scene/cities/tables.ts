import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    NpcData: NpcData[];
  }

  interface NpcData {
    id: number;
    /** ID in HeroResData. */
    guiseId?: number;
    /**
     * What players can do with the NPC: 0 and 1 fight it, in a room of the client or of the server, 2 collect
     * from it. Otherwise nothing.
     */
    type?: number;
    /** Duration of collecting in seconds. */
    mineTime?: number;
    /** ID of the fight. */
    battleId?: number;
    canBeAttack?: boolean;
    npcName?: string;
    hideName?: boolean;
  }

  interface SystemParamData {
    /** ID of the task to collect something in the guild's city. */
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
