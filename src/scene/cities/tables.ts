import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    NpcData: NpcData[];
  }

  interface NpcData {
    id: number;
    /** ID of the NPC's pictures in HeroResData. */
    guiseId?: number;
    /**
     * Use of the NPC: 0 fight that the client calculates, 1 fight in a shared room, 2 collecting. All other
     * values mean that players can only see the NPC.
     */
    type?: number;
    /** Duration of collecting in seconds. */
    mineTime?: number;
    /** ID of the fight against the NPC. */
    battleId?: number;
    /** Whether players can select the NPC for a fight. */
    canBeAttack?: boolean;
    /** Name of the NPC. */
    npcName?: string;
    /** Whether the name is hidden. */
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
