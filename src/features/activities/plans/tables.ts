import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    PlanKillTaskData: PlanKillTaskData[];
  }
}

/** What brings experience to a plan. */
export interface PlanKillTaskData {
  id: number;
  condValue: number;
  /** With places for the goal and for how far the player is. */
  describe: string;
  linkType?: number;
  linkProcess?: string;
}

export const rules: TableRules = { refs: {} };
