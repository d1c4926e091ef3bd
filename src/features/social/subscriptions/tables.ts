declare module '#data/tables' {
  interface Tables {
    WeixinSubscribeData: WeixinSubscribeData[];
  }
  interface SystemParamData {
    /** Items that the player gets for the first subscription. */
    SUB_WECHAT_AWARD: { itemId: number; itemNum: number }[];
  }
}

/** A notice that the platform delivers to players. */
export interface WeixinSubscribeData {
  id: number;
  name?: string;
  desc?: string;
  /** ID that the platform uses for the notice. */
  templateId?: string;
  /** Only the server uses this column. */
  functionId?: number;
  /** Only the server uses this column. */
  platformMark?: string;
  /** Only the server uses this column. */
  cycleId?: number;
  /** Only the server uses this column. */
  funcType?: number;
}
