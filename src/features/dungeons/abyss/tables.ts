import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    AbyssDungeonData: AbyssDungeonData[];
  }

  interface SystemParamData {
    /** The look of the abyss in the notices, by the first stage that the player has not reached. */
    ABYSS_DUNGEON_RES: { round: number; icon: string }[];
  }
}

/** A stage of the abyss. */
export interface AbyssDungeonData {
  id: number;
  name: string;
  /** How hard it is, from 1: its name stands in the message "aby_dungeon_difficulty". */
  relevance?: number;
  /** The power that passes it without a fight; none without one. */
  x?: number;
  /** Its figure. */
  res?: string;
  firstDropId?: number;
  /** Announces the first award. */
  firstDropText?: string;
}

export const rules: TableRules = {
  refs: { AbyssDungeonData: { firstDropId: 'DropGroupData' } },
};
