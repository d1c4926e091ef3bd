import { Data } from '#data/Data';
import { Feature } from '#data/features';
import { callPage } from '#platform/core/bridge';
import { use } from '#platform/core/classes';
import { Func } from '#player/functions/Func';
import { Player } from '#player/Player';
import type { WindowName } from '#ui/registration/views';
import { UI } from '#ui/UI';

/** Describes what a tap on the icon of a game feature does, and which red point the icon has. */
interface Entry {
  /** Class name of the window that opens, or a function that returns this name. */
  readonly view?: WindowName | ((funcId: number) => string | undefined);
  readonly params?: (funcId: number, fromCity: boolean) => unknown;
  /** Set if the home city closes when the window opens. */
  readonly closesCity?: boolean;
  /** Function that is called instead of opening a window. */
  readonly run?: () => unknown;
  /** Code of the icon's red point. */
  readonly red?: number;
  /** Set if the code `red` stands for several red points, one for each `funcId`. */
  readonly isRedById?: boolean;
  /** Set if the icon has a red point while `DynamicActivityCon` has a reward for the player. */
  readonly isDynamic?: boolean;
}

type Rows = Readonly<Record<number, Entry>>;

const opens = (view: Entry['view'], red?: number, more?: Entry): Entry => ({ view, red, ...more });
const sameForAll = (ids: readonly number[], entry: Entry): Rows =>
  Object.fromEntries(ids.map(id => [id, entry]));

const byId = (funcId: number) => funcId;
const pageFunction = (name: 'sdk_openBox' | 'sdk_showService'): Entry => ({ run: () => callPage(name) });

/** `funcId` of activities that the server lists. They all open `DynamicActivityView`. */
const DYNAMIC = [
  10067, 70025, 70045, 71075, 71076, 71079, 71081, 71083, 71084, 71086, 71089, 71092, 71094, 71095, 71099,
  71100, 71105, 71106, 71108, 71109, 71110, 71117, 71118, 71119, 71125, 71128, 71131, 71132,
];
/** `funcId` of activities that the server lists. The server's data determines which window opens. */
const DYNAMIC_KINDS = [
  70066, 71077, 71078, 71080, 71087, 71088, 71093, 71096, 71097, 71098, 71102, 71103, 71104, 71112, 71113,
  71114, 71115, 71121, 71122, 71123, 71124,
];
/** Group of activities in `TimeLimitCon` for game features without their own group. */
const COMMON_GROUP = 1000;
/** Group of activities in `TimeLimitCon` that contains the ranking by recruiting score. */
const RECRUITING = 3000;
/** Page of the shop for SVIP players. */
const SVIP_SHOP = 15_001;

const dynamic = { params: byId, isDynamic: true };
const ofKind: Entry = {
  view: funcId => use('DynamicActivityCon')?.getInfoArrByFuncId(funcId)[0]?.data?.viewClass,
  params: byId,
};

const timeLimit = opens('TimeLimitView', 10_004, {
  params: funcId => String(use('TimeLimitCon')?.funcIdMap[funcId] ?? COMMON_GROUP),
  isRedById: true,
});
const challenge = (id: number, red: number): Entry =>
  opens('LimitedChallengeView', red, {
    params: (_, closeShowCity) => ({ id, closeShowCity }),
    closesCity: true,
  });
const welfarePage = (page: number, red?: number): Entry =>
  opens('WelfarehallView', red, { params: () => page });
const turntable = (id: number): Entry =>
  opens('TurntableView', 10_037, { params: () => id, isRedById: true });
const overLord = { params: (_: number, closeShowCity: boolean) => ({ closeShowCity }), closesCity: true };

const ENTRIES: Rows = {
  1993: opens('FetterMainView', 10_042),
  [Feature.DRAWS]: opens('SeekTreasureView', 10_036),
  [Feature.BAG]: opens('BagView', 10_016),
  [Feature.WORLD_BOSSES]: opens('WorldBossView'),
  62030: opens('SpecialBossView', 10_043),
  [Feature.FRIENDS]: opens('FriendView', 10_014),
  [Feature.MAIL]: opens('MailView', 10_015),
  [Feature.FATE]: opens('FateView', 10_023, { params: () => ({ closeShowCity: true }), closesCity: true }),
  [Feature.CROSS_SERVER_BOSS]: { run: () => use('CrossBossCon')?.reqEnterCrossBossCity() },
  [Feature.PASSION_CHAT]: opens('ActivityHallView'),
  [Feature.OVERLORDS]: opens('OverLordView', 10_035, overLord),
  70023: opens('OverLordView', 0, overLord),
  [Feature.MONSTER_NIAN]: opens('MonsterNianView', 0, dynamic),
  [Feature.RANKINGS]: opens('RankingInterfaceBottomView', 10_013),
  70040: opens('ContinuousLoginView', 10_017),
  [Feature.DAILY_RECHARGES]: opens('DailyRechargeView', 10_008),
  [Feature.SURPRISE_OFFERS]: opens('SurpriseTimeView', 10_027),
  [Feature.LEVEL_FUND]: opens('FundView', 10_001, { params: byId }),
  [Feature.SMALL_FUND]: opens('FundView', 10_002, { params: byId }),
  [Feature.SERVER_OPENING]: opens('ServerOpenView', 10_003),
  [Feature.LARGE_FUND]: opens('FundView', 10_038, { params: byId }),
  [Feature.OPENING_PACKS]: opens('OpenGiftView', 10_040),
  70064: opens('DoubleElevenGiftView'),
  [Feature.FIRST_RECHARGE]: opens('FirstRechargeMainView', 10_022),
  71020: opens('FavoriteShareView', 10_012),
  71023: opens('WeixinSubView'),
  71030: opens('FollowView', 10_011),
  71050: opens('OperationGuideView', 10_024),
  [Feature.TREASURE_CHEST]: opens('TreasureChestView', 10_019),
  71061: pageFunction('sdk_openBox'),
  71062: pageFunction('sdk_showService'),
  71074: opens('RevelationRankView', 10_039, { params: () => RECRUITING }),
  [Feature.DAILY_TASKS]: opens('DailyActivityMainView', 10_018),
  72040: opens('StrongView'),
  73000: opens('ElevenLoginView', 10_041),
  [Feature.PLATFORM_VIP]: opens('QQVipShareView', 10_025),
  90070: opens('QQVipSpecialView', 10_026),
  [Feature.ACHIEVEMENTS]: opens('TargetGrowStackView', 20_701),
  100010: opens('ShopIngotsView', 10_028),
  100020: opens('ShopEquipmentView', 10_029),
  100030: opens('ShopSocialView', 10_030),
  100040: opens('ShopTournamentView', 10_031),
  100050: opens('DesktopShareWindowView', 10_010),
  100051: opens('DesktopAddWindowView'),
  100120: { run: () => Player.in?.shop?.openShopUI(SVIP_SHOP) },

  70050: welfarePage(2, 10_005),
  70051: welfarePage(1, 10_007),
  70052: welfarePage(3),
  [Feature.MONTH_CARD]: welfarePage(0, 10_006),
  90030: challenge(1, 10_009),
  90031: challenge(2, 10_032),
  90032: challenge(3, 10_033),
  90033: challenge(4, 10_034),
  ...sameForAll([70060, 70062, 70067, 70068, 70069], opens('OneYuanView', 0, { params: byId })),
  ...sameForAll(
    [Feature.TIME_LIMITS, ...Array.from({ length: 11 }, (_, index) => 71_063 + index)],
    timeLimit,
  ),
  71021: turntable(20),
  [Feature.TURNTABLE]: turntable(1),
  90051: turntable(2),

  ...sameForAll(DYNAMIC, opens('DynamicActivityView', 0, dynamic)),
  ...sameForAll([71129, 71130], opens('DynamicActivityView', 0, { params: byId })),
  ...sameForAll(DYNAMIC_KINDS, { ...ofKind, isDynamic: true }),
  1003: ofKind,
  71082: opens('DynamicSurpriseView', 0, dynamic),
  ...sameForAll([71085, 71107, 71116, 71126], opens('DynamicLoginView', 0, dynamic)),
  ...sameForAll([71091, 71101, 71111, 71120], opens('DynamicCycleRechargeView', 0, dynamic)),
  [Feature.FEEDBACK]: opens('DynamicFeedbackView', 0, { params: funcId => ({ funcId }), isDynamic: true }),
};

/**
 * Returns the entry for a game feature that isn't in `ENTRIES`. Uses the columns `opens` and `red` of
 * `OpenFunctionData`.
 */
function ownEntry(funcId: number): Entry {
  const row = Data.getItem('OpenFunctionData', funcId);
  const [view, page] = (row?.opens ?? '').split(':');
  return { view: () => Func.in?.getFuncViewKey(funcId) ?? view, params: () => page, red: row?.red };
}

export const entryOf = (funcId: number): Entry => ENTRIES[funcId] ?? ownEntry(funcId);

/** Called when the player taps the icon of a game feature. Opens the window or calls `run`. */
export function enter(funcId: number, fromCity: boolean): void {
  const entry = entryOf(funcId);
  const name: string | undefined = typeof entry.view === 'function' ? entry.view(funcId) : entry.view;
  if (entry.run) entry.run();
  else if (name)
    UI.in.openUI(name, entry.params?.(funcId, fromCity), entry.closesCity ? 'HomeCityView' : undefined);
}
