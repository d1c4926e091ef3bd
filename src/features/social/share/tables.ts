import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    WeChatShareData: WeChatShareData[];
  }
}

/** A task for sharing the game. */
export interface WeChatShareData {
  id: number;
  /** ID of the task's group. Only one task of each group is shown at a time. */
  groupId: number;
  dropId: number;
  /** Number of times that the player must share the game. */
  condValue: number;
  /** Description of the task, as markup. */
  taskProcess: string;
}

export const rules: TableRules = { refs: { WeChatShareData: { dropId: 'DropGroupData' } } };
