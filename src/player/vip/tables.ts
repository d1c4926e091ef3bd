declare module '#data/tables' {
  interface Tables {
    VipData: VipRow[];
    VipTitleData: VipTitleData[];
  }
}

/** Rights of a VIP level. Most of them are additional purchases or attempts. */
export interface VipRights {
  /** Additional challenges per day that the player can buy on the encounter ladder. */
  arenaBuyCount: number;
  /** The client doesn't use this column. */
  qualifyingBuyCount: number;
  /** Additional uses per day that the player can buy for each material dungeon. */
  materialSweepCount: number;
  /** The client doesn't use this column. */
  dailyBuyCount: number;
  /** The client doesn't use this column. */
  expGetCount: number;
  /** The client doesn't use this column. */
  fieldBuyCount: number;
  /** The client doesn't use this column. */
  secretBuyCount: number;
  /** The client doesn't use this column. */
  godBuyCount: number;
  /** Maximum number of useless pieces of equipment that the player can dismantle with one tap. */
  bagResolve: number;
  /** Additional seconds of offline time for which the player gets the full rewards. */
  addOfflineTime: number;
  /** The client doesn't use this column. */
  addExp: number;
  /** The client doesn't use this column. */
  addCoin: number;
  /** Resets per day of the task `PARTY_PICK_TASK_ID`. */
  partyCollectRestNum: number;
  /** Resets per day of the task `PARTY_KILL_TASK_ID`. */
  partyFightRestNum: number;
  /** 1 if a single tap worships the leaders of all rankings. */
  oneKeyWorship: number;
  /** Purchases of gold per day. */
  moneyConverTimes: number;
  /** 1 if a single tap sweeps all personal bosses. */
  personalBossMop: number;
  /** 1 if a single tap uses up all challenges on the encounter ladder. */
  encounterMop: number;
  /** Challenges per day that the player can buy for the guild's beasts. */
  partyBossBuyCount: number;
  /** Number of runs in demon slaying that the player can buy per day. */
  cutSoulBuy: number;
  /** 1 if a single tap passes all tower floors that the player can win. */
  oneStage: number;
  /** 1 if a single tap sweeps all dream stages that the player has cleared. */
  canFairylandMop: number;
}

/** A VIP level with its rights and its gift. */
export interface VipRow extends Partial<Omit<VipRights, 'oneKeyWorship' | 'cutSoulBuy'>> {
  id: number;
  /** Number of the VIP level, from 0. Other data refers to this column, not to `id`. */
  lv?: number;
  /** VIP level that the player needs to see this level in the window. */
  showLv?: number | string;
  /** 1 for a VIP level, 2 for an SVIP level. */
  showtype?: number;
  /** Number of an SVIP level as players see it. The first SVIP level is 1. */
  svipLv?: number;
  /** Total number of VIP points that the player needs for the level. */
  exp?: number;
  /** Descriptions of the rights, separated by "|". */
  desc?: string;
  /** Text about the gift. */
  viewDescText?: string;
  /** Drop group with the gift of the level. */
  giftId?: number;
  /** 1 if a single tap worships the leaders of all rankings. The number can be written as a text. */
  oneKeyWorship?: number | string;
  /** Number of runs in demon slaying that the player can buy per day. */
  killDevilBuyCount?: number;
  /** Original price of the gift in ingots, which is shown next to the current price. */
  giftPrice?: number;
  /** Current price of the gift in ingots. */
  moneyNum?: number;
}

/**
 * Titles that are shown above the hero, by main stage. `titlePic` is for players who have paid, `titlePic1` for others.
 */
export interface VipTitleData {
  id: number;
  /** First round of the main stage for this title. */
  beginNum: number;
  /** Last round of the main stage for this title. */
  endNum: number;
  titleUrl: string;
  titlePic?: string;
  titlePic1?: string;
}
