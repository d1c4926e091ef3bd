import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    WeChatShareData: WeChatShareData[];
  }
}

/** Task for sharing the game. */
export interface WeChatShareData {
  id: number;
  /** Only one task of a group is shown at a time. */
  groupId: number;
  dropId: number;
  /** Required number of shares. */
  condValue: number;
  /** Task text with markup. */
  taskProcess: string;
}

export const rules: TableRules = { refs: { WeChatShareData: { dropId: 'DropGroupData' } } };
