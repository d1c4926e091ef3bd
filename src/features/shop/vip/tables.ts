declare module '#data/tables' {
  interface Tables {
    VipData: VipRow[];
    VipTitleData: VipTitleData[];
  }
}

/** What a level adds to other features: mostly how often something may be bought or done more. */
export interface VipRights {
  arenaBuyCount: number;
  qualifyingBuyCount: number;
  materialSweepCount: number;
  dailyBuyCount: number;
  expGetCount: number;
  fieldBuyCount: number;
  secretBuyCount: number;
  godBuyCount: number;
  /** Useless pieces that are resolved at once. */
  bagResolve: number;
  /** Seconds for which offline rewards go on. */
  addOfflineTime: number;
  addExp: number;
  addCoin: number;
  partyCollectRestNum: number;
  partyFightRestNum: number;
  oneKeyWorship: number;
  moneyConverTimes: number;
  personalBossMop: number;
  encounterMop: number;
  partyBossBuyCount: number;
  cutSoulBuy: number;
  /** Floors and dungeons are passed with one click. */
  oneStage: number;
  canFairylandMop: number;
}

/** A level, and the gift that can be bought once it is reached. */
export interface VipRow extends Partial<Omit<VipRights, 'oneKeyWorship' | 'cutSoulBuy'>> {
  id: number;
  lv?: number;
  /** Its page is for players of at least this level. */
  showLv?: number | string;
  /** 1 for a VIP level, 2 for one of the highest, which are counted anew by `svipLv`. */
  showtype?: number;
  svipLv?: number;
  /** Points that lead here, from the first on. */
  exp?: number;
  /** Its rights, with bars between them. */
  desc?: string;
  viewDescText?: string;
  giftId?: number;
  oneKeyWorship?: number | string;
  /** Purchases of demon slaying. */
  killDevilBuyCount?: number;
  /** What the gift is said to be worth, and what it costs in ingots. */
  giftPrice?: number;
  moneyNum?: number;
}

/** The title over a hero who has come so far in the main stage; with `titlePic` once he has paid. */
export interface VipTitleData {
  id: number;
  beginNum: number;
  endNum: number;
  titleUrl: string;
  titlePic?: string;
  titlePic1?: string;
}
