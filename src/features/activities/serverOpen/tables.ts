import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    ServerOpenData: ServerOpenRow[];
    PromotionData: PromotionRow[];
  }
}

/** Goals of the server's first days, in groups that each last for some of them. */
export interface ServerOpenRow {
  id: number;
  /** Behind "openServer_text_". */
  tabPic: string | number;
  items: { activityId: number }[];
}

/** Rewards for one number that grows. */
export interface PromotionRow {
  id: number;
  /** Which number; it tells how that is written. */
  type: number;
  name: string;
  curDesc?: string;
  linknote?: string;
  linkType?: number;
  linkProcess?: string;
  resname: string;
  items: { index: number; dropId: number; desc: string; value: number }[];
}

export const rules: TableRules = {
  refs: {
    ServerOpenData: { 'items.activityId': 'PromotionData' },
    PromotionData: { 'items.dropId': 'DropGroupData' },
  },
};
