import { Feature } from '#data/features';

/** Returns all codes from `first` to `last`. */
const to = (first: number, last: number): number[] =>
  Array.from({ length: last - first + 1 }, (_, step) => first + step);

// Lists of conditions that several events use.
const party = [33000, 33004, 33100, 33201, 33300, 33301, 33302, 33303];
const partyBoss = [33000, 33300, 33301, 33302, 33303];
const duelKing = [23000, ...to(23303, 23306)];
const timeLimit = (...pages: number[]) => [32000, ...pages, 32100];
const bag = [14000, 14010, 14020, 14041];
/** Conditions for items that the player can use. */
export const USABLE_ITEMS = [14000, 14020, 14041];
const boxTabs = [34100, 34200, 34300, 34400, 34500];

/** Conditions to check after an event, by the name of the event's method in `RedPrompt`. */
export const HOOKS = {
  onLoadItems: bag,
  onBuyItemGrids: [14000, 14010],
  onPlayerLevelChange: [...USABLE_ITEMS, 32020],
  onVipPointChange: to(26501, 26507),
  onSVIPShopChange: [26504, 26507],

  onBuyKingCount: [23000, 23301],
  onKingEnd: duelKing,
  onReqKingAward: duelKing,
  onGetKingAward: duelKing,
  onChallengeKing: duelKing,
  onGetKingPointAward: duelKing,
  onGetKingRiseAward: duelKing,
  onFighterMathInfo: [23000, 23306, 23400, 23410],

  onSyncTimeLimitList: timeLimit(...to(32001, 32010)),
  onGetTimeLimitList: timeLimit(...to(32001, 32010)),
  onGetAccumulateInfo: timeLimit(32001),
  onClaimAccumulateReward: timeLimit(32001),
  onAccumulateStatusChanged: timeLimit(32001),
  onGroupBuyStatusChanged: timeLimit(32005, 32009),
  onGetShowRankList: timeLimit(32002),
  onClaimRankReward: timeLimit(32002),
  onGetGradeAllInfo: [32008],
  onClaimGradeAllReward: [32008],
  onGradeAllStatusChanged: [32008],
  onTimeLimitAdvance: timeLimit(32007),
  makeWishResult: timeLimit(32003),
  onGetSignInList: timeLimit(32004),
  onTimeLimitSign: timeLimit(32004),
  onTimelimitDisCount: timeLimit(32006),
  onTImelimitExchange: timeLimit(32010),
  onLevelGift: timeLimit(32020),

  onLoadPartyReqList: [33000, 33100],
  onLoadParty: party,
  onPartyBossCountChange: partyBoss,
  onPartyBossList: partyBoss,
  onUpdatePartyBossState: partyBoss,

  onFairylandDungeonInfo: to(24401, 24404),
  onFairylandDungeonChapterInfo: to(24401, 24404),
  onGetFairylandDungeonChapterAward: [24402],
  onMopUpFairylandDungeon: [24404],
  setFairylandDungeonInfoPass: to(24402, 24404),
  set_curFairylandDungeonInfo: [24403],

  onTreasureChestShareInfo: [...to(34000, 34002), ...boxTabs, 34101, 34201, 34202, 34301, 34401, 34501],
  onTreasureChestStatus: [...to(34000, 34002), ...boxTabs, 34101],
  onTreasureChestAddBox: [34000, 34100, 34101],
  onTreasureChestLevelAward: [34000, 34200, 34201, 34300, 34301],
  onTreasureChestPostAward: [34000, 34200, 34202, 34400, 34401],
  onTreasureChestReward: [34000, 34500, 34501],

  checkDynamicRedTip: [41000, 41010],
  onDiamondSuitActive: [42000, 42001, ...to(42010, 42012)],
  onDiamondSuitCompose: [42000, 42002, ...to(42020, 42024)],
  onDiamondSuitInlay: [42000, 42003, 42030],
} satisfies Record<string, readonly number[]>;

const activities = [...to(32001, 32004), ...HOOKS.onTImelimitExchange];

/** Conditions to check when a game feature is unlocked or locked, by its ID in OpenFunctionData. */
export const BY_FUNCTION: Readonly<Record<number, readonly number[]>> = {
  [Feature.BAG]: bag,
  [Feature.DUEL_LADDER]: [23000, 23301, 23305],
  [Feature.TOURNAMENT]: [23000, 23400, 23410],
  [Feature.TIME_LIMITS]: activities,
  [Feature.GUILD]: party,
  [Feature.DREAMS]: to(24401, 24404),
  [Feature.TREASURE_CHEST]: HOOKS.onTreasureChestShareInfo.filter(code => code !== 34501),
  // Unused in this project, but kept for extensions.
  61030: [23000, ...to(23200, 23202)],
  99999: activities,
};

/** Conditions to check when the player gains or loses an item, by the item's ID. */
export const BY_ITEM: Readonly<Record<number, readonly number[]>> = {
  61: [123_001, 123_002],
  63: [122_001, 122_002],
};

/** Methods that return whether a page of the daily tasks has a red point, by the page's code. */
export const DAILY_TABS: Readonly<Record<number, string>> = {
  40001: 'checkTabDaily',
  40002: 'checkTabMentor',
  40003: 'checkTabTeam',
  40004: 'checkTabExp',
  40005: 'checkTabPrestige',
  40015: 'checkTabPrestigeBack',
  40013: 'checkMentorAward',
};
export const DAILY_SUB_TABS: Readonly<Record<number, string>> = {
  40006: 'checkSubTabDaily',
  40007: 'checkSubTabLimit',
  40008: 'checkSubTabMonth',
};
export const PRESTIGE_TAB = 40012;
/** Codes of the pages of the daily tasks, in the order in which they are checked. */
export const DAILY_ENTRY = [40001, 40002, 40003, 40004, 40005, 40015, PRESTIGE_TAB];
export const DAILY_CODES = to(40001, 40015);
