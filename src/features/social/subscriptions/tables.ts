declare module '#data/tables' {
  interface Tables {
    WeixinSubscribeData: WeixinSubscribeData[];
  }
  interface SystemParamData {
    /** For the first notice that a player subscribes to. */
    SUB_WECHAT_AWARD: { itemId: number; itemNum: number }[];
  }
}

/** A notice of the game's that the platform delivers. */
export interface WeixinSubscribeData {
  id: number;
  name?: string;
  desc?: string;
  /** The platform's own name for it. */
  templateId?: string;
  // For those who send it.
  functionId?: number;
  platformMark?: string;
  cycleId?: number;
  funcType?: number;
}
