declare module '#data/tables' {
  interface Tables {
    VipData: VipRow[];
    VipTitleData: VipTitleData[];
  }
}

/** Rights of a VIP level, mostly additional purchases and attempts. */
export interface VipRights {
  arenaBuyCount: number;
  qualifyingBuyCount: number;
  materialSweepCount: number;
  dailyBuyCount: number;
  expGetCount: number;
  fieldBuyCount: number;
  secretBuyCount: number;
  godBuyCount: number;
  /** Number of useless pieces that are resolved at once. */
  bagResolve: number;
  /** Additional seconds until offline rewards are reduced. */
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
  /** 1 if all floors of a tower that the player can win are passed with one click. */
  oneStage: number;
  /** 1 if all cleared dream stages are swept with one click. */
  canFairylandMop: number;
}

/** VIP level and its gift. */
export interface VipRow extends Partial<Omit<VipRights, 'oneKeyWorship' | 'cutSoulBuy'>> {
  id: number;
  lv?: number;
  /** Lowest VIP level that can see the page. */
  showLv?: number | string;
  /** 1 is a VIP level, 2 is an SVIP level with the number `svipLv`. */
  showtype?: number;
  svipLv?: number;
  /** Total points that the level requires. */
  exp?: number;
  /** Descriptions of the rights, separated by "|". */
  desc?: string;
  viewDescText?: string;
  giftId?: number;
  oneKeyWorship?: number | string;
  /** Purchases of demon slaying. */
  killDevilBuyCount?: number;
  /** Former price of the gift in ingots. */
  giftPrice?: number;
  /** Current price of the gift in ingots. */
  moneyNum?: number;
}

/** Hero's title in a range of main stages. `titlePic` is for players who have paid. */
export interface VipTitleData {
  id: number;
  beginNum: number;
  endNum: number;
  titleUrl: string;
  titlePic?: string;
  titlePic1?: string;
}
