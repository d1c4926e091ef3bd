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
  // Only used by the server, which sends the notice.
  functionId?: number;
  platformMark?: string;
  cycleId?: number;
  funcType?: number;
}
