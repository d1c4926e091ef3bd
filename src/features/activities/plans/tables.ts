import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    PlanKillTaskData: PlanKillTaskData[];
  }
}

/** A task that gives experience for a plan. */
export interface PlanKillTaskData {
  id: number;
  /** Action that counts. See `TaskCondition`. Only the server uses this column. */
  condType?: number;
  /** Number that the progress must reach. */
  condValue: number;
  /** Description of the task, with placeholders for the required number and the player's current number. */
  describe: string;
  linkType?: number;
  linkProcess?: string;
}

export const rules: TableRules = { refs: {} };
