import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    AbyssDungeonData: AbyssDungeonData[];
  }

  interface SystemParamData {
    /** Icons in the activity notices. The first entry whose stage is above the player's best applies. */
    ABYSS_DUNGEON_RES: { round: number; icon: string }[];
  }
}

export interface AbyssDungeonData {
  id: number;
  name: string;
  /** Difficulty from 1. The message "aby_dungeon_difficulty" has the names. */
  relevance?: number;
  /** Power required to pass the stage without a fight. 0 if it must be fought. */
  x?: number;
  /** Animation of the boss. */
  res?: string;
  firstDropId?: number;
  /** Text that announces the first-pass award. */
  firstDropText?: string;
}

export const rules: TableRules = {
  refs: { AbyssDungeonData: { firstDropId: 'DropGroupData' } },
};
