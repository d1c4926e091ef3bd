import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    WeChatShareData: WeChatShareData[];
  }
}

/** What sharing the game is rewarded for. */
export interface WeChatShareData {
  id: number;
  /** Tasks of one group are shown one after the other. */
  groupId: number;
  dropId: number;
  /** So many shares. */
  condValue: number;
  /** In markup. */
  taskProcess: string;
}

export const rules: TableRules = { refs: { WeChatShareData: { dropId: 'DropGroupData' } } };
