import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    AbyssDungeonData: AbyssDungeonData[];
  }

  interface SystemParamData {
    /**
     * Icons for activity notices. Uses the first entry with a `round` above the player's best stage, or the
     * last entry if there is none.
     */
    ABYSS_DUNGEON_RES: { round: number; icon: string }[];
  }
}

export interface AbyssDungeonData {
  id: number;
  name: string;
  /**
   * Number of the difficulty, from 1. The message "aby_dungeon_difficulty" contains the names of the
   * difficulties.
   */
  relevance?: number;
  /** Power required to pass the stage without a fight. 0 if the stage always requires a fight. */
  x?: number;
  /** Animation of the boss. */
  res?: string;
  firstDropId?: number;
  /** Text that advertises the award for the first victory. */
  firstDropText?: string;
}

export const rules: TableRules = {
  refs: { AbyssDungeonData: { firstDropId: 'DropGroupData' } },
};
