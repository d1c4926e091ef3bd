import type { Classes, KnownClass } from '#platform/core/classes';
import { type Words, wordsOf } from '#platform/core/words';

/** Every window of the game, by the area that makes it. Code, tables, links, tips and guides open them by these names. */
const NAMES = {
  ui: `
    ItemBoxTip2 PromoteBuffTip GuildMapConveneView`,
  player: `
    BagView OpenSlotView FuncWindow FuncNewWindow FuncNewItemWindow FUNC_PRE_VIEW`,
  combat: `
    BattleResultView`,
  hud: `
    HomeView HomeTaskRewardView SceneLoadingView PlotLoadingView WantedLoadingView StartGameView
    MainView HomeCityView ActivityHallView AssitBattleEntryView`,
  widgets: `
    ItemBaseTip ItemUseTip ItemBoxTip ItemEquipTip ItemBoxDropTip ItemPromoteEquipTip ItemActivationTip
    ItemResolveTip ItemJewelleryTip SkillTip BuffTip SoldierTip PetTip PeriTip StoicTip
    CommonRewardPreView FuncGetItemsWindow WorldBossReliveView BuyTimeWindow
    BuyMaterialDungeonTimesLimitWindow ChooseItemWindowTip BuyMaterialWindow GetRewardView
    IntroductionView GoldExchangeView ShareView CommonPropView ItemDeView CommonSuitView
    RewardPreviewTips`,
  equipment: `
    LordChangeNameWindow LordChangeHeadWindow LordChangeSexWindow RoleView RoleAttView HeroInfoTipsView
    HeroSkillShowView TitleView TitleInfoWindow ForgeView ExteriorMainView JingMaiMainView GodArmsView
    GodArmsChooseWindow GodArmsResolveWindow GodArmsChooseWindow2 GodArmsSuitView DiamondMainView
    DiamondInlayChooseWindow JewelleryUpgradeWindow JewelleryResolveStackView ChangeSexView`,
  advancement: `
    ItemBowlTip SuitMainView SuitFragmentTipsView YinYangMainView RuneMainView RuneWearTipView
    RuneUseTipView ResolveView PromotePropWindow PromoteSkillWindowView PromotePelletWindow
    PromoteAwakeWindow PromoteRewardView RebirthView RebirthResolveWindow RebirthExchangeWindow
    RebirthPurchaseWindow StrongView TalentDetailsView SuccessPromoteView SuccessPromoteWindow
    TreasureBowlWindowView`,
  companions: `
    PetMainView PetMainPropInfoWindow PeriMainView PeriMainPropInfoWindow PeriBoundarySlotInfoView
    PeriUpStarWindowView StoicMainView StoicMainPropInfoWindow StoicEnchantWindowView
    StoicStrengthenWindow FetterMainView FetterUpgradeWindow FetterBreakWindow FetterUpstarWindow
    FetterInfoTips
    TalismanMainView TalismanSoulView TalismanInfoTipView TalismanLockTipView TalismanItemTipView
    WarSpiritMainView SoulSuitTip SpiritExteriorView SoldierMainView SoldierMainPropInfoWindow
    SoldierSkillWindowView SoldierUpStarWindowView SoldierExteriorView`,
  dungeons: `
    StageHelpFailWindowView StageHelpRankView StageHelpView StageHelpWindowView StageMapView
    StageMapWindowView StageMapReceiveWindow DungeonView DungeonTowerRankView DungeonMaterialInfoView
    DungeonDreamBoxWindow DungeonDreamRankView DungeonAbyssRankView DungeonAbyssRewardView
    DungeonOneStageView DarkTowerUseItemView DarkTowerStageView DarkTowerBossView DarkTowerBagView
    DarkTowerPopUpView UnderTownRoomView LimitedChallengeView LimitedChallengeWindow RewardPreView
    SoulTowerUseItemView SoulTowerStageView SoulTowerBossView SoulTowerBagView SoulTowerPopUpView`,
  bosses: `
    WorldBossView WorldBossScoreRewardView WorldBossScoreRewardTipView WorldBossRankRewardView
    WorldBossGetRewardView WorldBossDamageRankView OutSideView OutSideSwitchView OutSideReliveView
    ScrambleBossStackView BossBloodyRoomView ScrambleBossWindowView ScrambleBossBagView
    BossBloodyOpenBoxView DemonSlayMainView DemonSlayRewardView BossExtraRewardPreView
    CrossServerHallView CrossServerBossHurtRank CrossServerBossRewardView CrossServerBossPlayerInfoView
    CrossServerBossStackView WantedOrderMainView WantedInviteWindowView WantedFriendListWindowView
    WantedPublishView WantedTimesItemTip SpecialBossView SpecialBossIntView`,
  competition: `
    EncounterBattleStackView EncounterBattleRewardWindow EncountBattleShopView DuelKingMainView
    DuelKingChallengeWindow DuelKingSettlementView DuelKingRankView DuelKingRecordView OnePunchBetWindow
    OnePunchStackView OverLordView OverLordRecordView BodyguardMainView BodyguardProtectRewardView
    BodyguardRecordView BodyguardRevengeView BodyguardRobCarView BodyguardShowView
    TroubledBattleScoreRankView TroubledBattleMonthRankView ImperialExamMainView ImperialExamResultView
    ImperialExamRankView ThreeNodeView ThreeNodeRewardView HonorLineUpView HonorRankView HonorMatchView
    HonorMatchLoadView HonorStackView HonorRewardView CrossServerHonorStackView PassionChatRankView
    PassionChatRewardWindow PassionChatChallengeWindowView`,
  guild: `
    GuildCreateWindow GuildCreateView GuildView GuildModifyNoticeWindowView GuildApplicationView
    GuildMemberListView GuildListView GuildActivityMainView GuildActivityPreviewWindowView
    GuildModifyNameWindowView GuildDonateWindowView GuildSacrificeRewardView GuildExcahngeView
    GuildMapResetView GuildBossView GuildRecordListView GuildBeastView GuildBeastRewardView
    GuildBeastResultView GuildBeastBuyCountView`,
  social: `
    MailView MailWindow FriendView PlayerInfoWindowView FriendPrivateMsgView PlayerSystemSetWindow
    FateView FateWeddingWindowView FateWeddingProposeWindowView FateWeddingBlessingWindowView
    FateHouseExpWindowView FateHouseInfoWindowView FateHouseWindowView FateMentorPracticeWindowView
    FateWeddingResultWindowView ChatView RankingInterfaceBottomView FavoriteShareView OperationGuideView
    FollowView DesktopShareWindowView DesktopAddWindowView WeixinSubView`,
  tasks: `
    DailyActivityMainView DailySectChallengeWindowView DailyPrestigeFindBackWindowView FcmPromptView
    FcmVerificationView FCM_REWARD_VIEW TargetGrowStackView TargetPlanStackView TargetStraightWindowView
    TargetGrowRewardWindowView TargetGrowTipsView`,
  shop: `
    ShopCommonView ShopEquipmentResolveView ShopEquipmentView ShopIngotsView ShopSocialView
    ShopTournamentView ShopDuelKingView ShopFetterView OfflineRewardsView FirstPopUpWindow
    WelfarehallView DailyRechargeView FundView FirstRechargeMainView VipWindowView RechargeView
    TreasureChestView BuyItemWindow RechargePopUpWindow OneYuanView QQVipShareView QQVipSpecialView
    QQVipShareWindowView OpenGiftView TencentNewsRecharge`,
  activities: `
    DynamicActivityView DynamicOneYuanView DynamicOneYuanView2 DynamicOneYuanView3 DynamicFeedbackView
    DynamicRouletteLogWindow DynamicSurpriseView DynamicLoginView DynamicCycleRechargeView
    DynamicPlanTaskView DynamicPlanPreView DynamicPlanBuyView DynamicRouletteResultTips
    DynamicRankRewardTips DynamicTurntableRecordTips
    SeekTreasureView SeekTreasurePreview SeekAltarResultView SeekAltarBagWindow SeekTalismanRewardView
    SeekTreasureLogView LotteryPopupWindow ServerOpenView SurpriseTimeView TimeLimitView
    RankActivityWindow FestivalAttendancePreviewView RankActivityResultTipView RevelationRankView
    MonsterNianRankView MonsterNianView TurntableRewardWindow ContinuousLoginView TurntableView
    TurntableRecordTips ElevenLoginView DoubleElevenGiftView SlotMachineView SlotMachineRecordListView
    SlotMachineResultTips WishDrawView WishDrawChooseView WishDrawLogView HillPaintView`,
} as const;

/** Windows by the names that open them. */
export type WindowName = Words<(typeof NAMES)[keyof typeof NAMES]>;

/** Windows whose class has another name. */
const CLASSES = {
  TalismanLockTipView: 'TalismanLockTipsView',
  TalismanItemTipView: 'TalismanItemTip',
  RankingInterfaceBottomView: 'RankingInterfaceView',
  FUNC_PRE_VIEW: 'FuncPreView',
  FCM_REWARD_VIEW: 'FcmRewardView',
} as const satisfies { [name in WindowName]?: KnownClass };

type ClassOf<N> = N extends keyof typeof CLASSES ? (typeof CLASSES)[N] : N;

/** What a window takes when it opens. */
export type ParamsOf<N> =
  ClassOf<N> extends infer C
    ? C extends keyof Classes
      ? Classes[C] extends new (
          ...args: any[]
        ) => { params: infer P }
        ? P
        : unknown
      : unknown
    : never;

/** Resource groups that stay loaded while the window is open. */
const RESOURCES: Readonly<{ [name in WindowName]?: readonly string[] }> = {
  TreasureBowlWindowView: ['ui_treasureBowl'],
  DynamicOneYuanView3: ['ui_treasureBowl'],
  DesktopAddWindowView: ['ui_desktopShare'],
};

/** Opening one of these closes the others. */
export const EXCLUSIVE: readonly WindowName[] = [
  'HomeCityView',
  'BagView',
  'RoleView',
  'ForgeView',
  'SoldierMainView',
  'PetMainView',
  'StoicMainView',
  'WarSpiritMainView',
];

const classOf = (name: WindowName) =>
  (name in CLASSES ? CLASSES[name as keyof typeof CLASSES] : name) as ClassOf<WindowName>;

interface ViewRow {
  readonly area: string;
  readonly name: WindowName;
  readonly className: KnownClass;
  readonly resources?: readonly string[];
}

export const VIEWS: readonly ViewRow[] = Object.entries(NAMES).flatMap(([area, names]) =>
  wordsOf(names).map(name => ({
    area,
    name,
    className: classOf(name),
    resources: RESOURCES[name],
  })),
);
