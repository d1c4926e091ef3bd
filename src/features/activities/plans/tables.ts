import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    PlanKillTaskData: PlanKillTaskData[];
  }
}

/** A task that brings experience. */
export interface PlanKillTaskData {
  id: number;
  condValue: number;
  /** Text with placeholders for the goal and the progress. */
  describe: string;
  linkType?: number;
  linkProcess?: string;
}

export const rules: TableRules = { refs: {} };
