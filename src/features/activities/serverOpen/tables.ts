import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    ServerOpenData: ServerOpenRow[];
    PromotionData: PromotionRow[];
  }
}

/** A group of goals for the first days of a server. */
export interface ServerOpenRow {
  id: number;
  /** End of the image name, after "openServer_text_". */
  tabPic: string | number;
  /** Activities of the day, as rows of PromotionData. */
  items: { activityId: number }[];
}

/** A goal with several steps. Each step requires a higher value than the previous one. */
export interface PromotionRow {
  id: number;
  /**
   * Value that the player must reach: 1 `level`, 2 `maxAbility`, 3 `vipLevel`, 4 `maxRoundId`, 5 `maxTowerId`, 19
   * `fairylandRecordId`. Determines how the value is formatted.
   */
  type: number;
  name: string;
  /** Text before the player's value. */
  curDesc?: string;
  /** Text of the button. */
  linknote?: string;
  linkType?: number;
  linkProcess?: string;
  resname: string;
  /** Targets. `value` is the value that the player must reach. */
  items: { index: number; dropId: number; desc: string; value: number }[];
}

export const rules: TableRules = {
  refs: {
    ServerOpenData: { 'items.activityId': 'PromotionData' },
    PromotionData: { 'items.dropId': 'DropGroupData' },
  },
};
