declare module '#data/tables' {
  interface Tables {
    WeixinSubscribeData: WeixinSubscribeData[];
  }
  interface SystemParamData {
    /** Reward for the first subscription. */
    SUB_WECHAT_AWARD: { itemId: number; itemNum: number }[];
  }
}

/** Notice that the platform delivers. */
export interface WeixinSubscribeData {
  id: number;
  name?: string;
  desc?: string;
  /** ID of the template on the platform. */
  templateId?: string;
  // Used by the server that sends the notice.
  functionId?: number;
  platformMark?: string;
  cycleId?: number;
  funcType?: number;
}
