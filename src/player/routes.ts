import { use } from '../platform/core/classes';
import type { Calls } from '../platform/core/remote/calls';
import { type Words, wordsOf } from '../platform/core/words';
import { COMPONENTS, type Component, call, type Field, type Operation } from './components';
import type { Player } from './Player';

type Missing<F, T extends string> =
  | Undeclared<T>
  | (F extends Field ? Exclude<Words<T>, keyof Component<F>> : `there is no field ${F & string}`);
type Undeclared<T extends string> = Exclude<Words<T>, keyof Calls<'Player', 'client'>>;

/** A call that its feature does not take, or that no calls.ts declares, is an error right here. */
type Checked<T extends Record<string, string>> = {
  [F in keyof T]: [Missing<F, T[F]>] extends [never] ? T[F] : { missing: Missing<F, T[F]> };
};

const checked = <const T extends Record<string, string>>(routes: T & Checked<T>) =>
  routes as Record<string, string>;

/** What the server calls on the player belongs to one feature, and goes there under the same name. */
const ROUTES = checked({
  _fcmManager: 'onGetAntiAddicStatus onTencentRealNameRegister onGetTotalOnlineTime onAntiAddictionKickOff',
  _settingManager: 'onPlayerSetup onPlayerExtraData',
  _petController: 'onPetLvUp onPetStarUp onBattlePet',
  _periController: 'onPeriLvUp onPeriStarLvUp onPeriJjLvUp onBattlePeri',
  _stoicController: `
    onLoadStoicInfo onStoicLvUp onStoicFmLvUp onStoicFmLvUp5 onStoicSelectFmSlot onStoicFmeLvUp
    onBattleStoic onChangeStoicImage`,
  _soldierController: `
    onSoldierLvUp onSoldierGgLvUp onSoldierStarLvUp onBattleSoldier onActiveSoldierFashion
    onChangeSoldierFashion onLevelUpSoldierFashion onGradeUpSoldierFashion`,
  avatarTrain: 'onLoadFashions onActiveFashion onLvUpFashion onUpBattleFashion',
  warSpirtCon: `
    onWarSpiritData onActiveWarSpirit onLvUpWarSpirit onUpBattleWarSpirit onActiveExterior onLvUpExterior
    onUpBattleExterior`,
  _playerLevel: 'onPlayerLvUp',
  _chatController: 'onSendMsg',
  _task: 'delTaskResult onTaskFinished onTaskFailure',
  _ranking: 'onGetRankList onWorshipRank onLoadRankSystem',
  _vipManager: 'onGetVipPrizeInfo onGetVipPrize onGetRechargeList',
  _friendController: `
    onSyncFollowInfo onFollow followResult onUnfollow onBeFollow onBeUnfollow onAddBlockList onBeBlockList
    onDelBlockList onSendGift onSendGiftAll onReceiveGift onAcceptGift onAcceptGiftAll onGetRecommendList`,
  _mailController: 'onLoadMails onRecvMail onDelMail onMailFlag onGetMailItems',
  _party: `
    onPartySacrificeLog onPartyRecruitAd onSacrificeGod onPartySacrifice onAddPartyDonate
    onGetPartyDaySacrificeAward onChangePartyName onPartyNameChanged onCreateParty
    onSyncPartyDayActivityTasks onReqApplyToParty onReqApplyToPartyDel onInviteToParty onInviteToPartyDel
    onGetPartyReward onSearchPartyList onSearchPartyName onChangePartyAnnouncement onChangePartyAbilityNeed
    onChangeVipAuto`,
  _plan: 'onPlanBChanged onAchievementChanged',
  _shareCon: 'onSyncWeChatShareList onWeChatShareChanged onReceiveWeChatShareTaskAward',
  _items: 'onItemChange onItemCapacity',
  shop: `
    onGetMarketList onBuyMarketItem onGetRandomShopList onUpdateRandomShopRefreshTimes onBuyRandomShop`,
  _resolveController: 'onGetResolvedEquips onResolvedEquips onResolveActiveItem',
  _talismanController: `
    onLoadTalismanInfos onTalismanUpLv onSoulUpLv onTalismanEquipsChange onTalismanResolve onTalismanLock`,
  _heroEquips: `
    syncEquipConfigData onLoadGemInfos onLevelUpGem onIntensifyEquips onIntensifyEquipsAll onUpGemEquipsAll
    onCastingEquipsAll onReqLevelUpGemAll onEquipStarLvUp onCastingEquips onUpGemEquips`,
  _godEquipController: 'onLoadGodClears onEquipClear onGodUpGrade onGodEquipResolve',
  _rebirthController: `
    onLoadReincarnationInfos onChangeCultivation onUpGradeLv onBuyCultivateCount onReincarnationEquipsChange
    onReincarnationResolve onReincarnationClear onReplaceSlotAtts onReincarnationLock`,
  _promoteController: `
    onLoadModeInfos onModeUpGrade onModeGradeChanged onModeSkillUp onModeEatElixir onModeAwakenUp
    onGetGradeAward onModeEquipsChange onChangeModeImage`,
  _spiritController: `
    onLoadSpiritEquips onSpiritEquipChange onUpSpiritEquipSlot onSpiritAward onSynthEquip onBattleSpirit
    onLvUpSoul onSpiritFashionList onActiveSpiritFashion onLvUpSpiritFashion onUpBattleSpiritFashion`,
  _diamondCon: `
    onComposeEquip onMountEquip onLoadSuitInfo onActiveSuitAtt onLoadJewelrySlots onMountJewelry
    onLevelUpJewelry`,
  _rewardBoxCon: 'onLoadRewardBox onGetRewardBox onLevelUpRewardBox onRewardBoxBag onRewardBoxBagChange',
  _titleController: 'onGetTitleList onActivateTitle',
  _yinyang: 'onUpYinYangLv onLoadYinYangInfo',
  _rune: 'onRuenInfos onInleyRuen onAutoInleyRuen onAutoLevelUpRuen onLevelUpRuen onResolveRuen',
  _heroVein: 'onloadHeroVein',
  _prestige: `
    onSyncPerstigeTaskList onSyncPrestigeRecycleList onPrestigeTaskChanged onUpgradePerstigeLevel
    onRecoverPerstige onRecoverPerstigeAll`,
  _talentController: 'onLoadAvatarGift onAvatarGiftLvUp',
  _fetterCon: 'onChains onActiveChain onLvUpChain onGradeUpChain onBreakChain onStarUpChain',
  _seekTreasure: `
    onDrawInfos drawCardResult onGetBoxReward onDrawLogInfo onDrawAddLog onLoadRecruitBag onRecruitBagChange
    onRecruitScoreReward`,
  _welfarehall: `
    onSignResult onSignGetPileReward onGetOLRewardInfo onGetOLRewardResult onDayTimingGetRewar
    onDayTimingInfo onSevenDayLoginInfo onSevenDayLoginGetRewar onMonthCardPrize onGetLevelGiftInfo
    receiveLevelGiftPrizeResult onUseGift useGiftResult`,
  fundController: `
    onSyncLevelFund onGetLevelFundList onBuyLevelFund onClaimLevelFund claimLevelFundResult
    onSyncInvestFundList onGetInvestFundList onBuyInvestFund onClaimInvestFund claimInvestFundResult`,
  _serverOpenController: `
    onSyncServerOpenList onGetServerOpenList onServerOpenStatusChanged onClaimServerOpenReward`,
  _dailyRechargeController: 'onSyncDailyRechargeList onDialyRechargeItemChanged onClaimDailyRechargeReward',
  _surpriseTimeController: 'onSyncSurpriseTimeList onBuySurpriseTime buySurpriseTimeResult',
  _firstRechargeController: 'onGetFirstRechargeList onClaimFirstRechargeReward',
  _oneYuanController: 'onGetOneYuanInfo onOneYuanBuy',
  _timeLimit: 'onRankActivityResult onGetDiscountShopList onDiscountShopBuy',
  _gameShare: 'onCollectAward onFocusAward onGuideAward',
  _dailyTask: `
    onDailyTaskChanged onReceiveDailyActiveAward onReceiveMonthActiveAward onReceiveTeamDungeonRewards
    onReceiveMentorDungeonRewards`,
  _hangUp: 'onSyncHangUpExpList onStartSpeedUpExp onHangUpExpInfoChanged onHangUpExpOneClick',
  _openGift: 'onGetOpenGiftInfo openGiftBuyResult onOpenGiftBuy onOpenGiftReceive',
  _dynamicActivityCon: `
    onGetOperationList onGetOperRankList onAddOperation onDelOperation onReqRankPointReward
    onGetDiscountShopOperList onDiscountShopOperBuy onGetAccumulateOperInfo onAccumulateOperStatusChanged
    onGetFullSvrRanks onClaimAccumulateOperReward onGetExchangeShopOperList onSubscribeLinkBossState
    onLinkBossInfo onLinkBossScoreRank onSubscribeLinkBoss onSubscribeLinkBossAward onChallengeLinkBoss
    onLinkBossBullet onLinkBossBuff onUpdateLinkBossState onExchangeShopOperBuy onGetGradeOperInfo
    onClaimGradeOperReward onGetOneYuanOperList onOneYuanOperBuy onTurntableOperInfo
    onReceiveFinishRewardOper onStartTurnOper onGetTurntableOperHistory onGetSurpriseTimeOperInfo
    onBuySurpriseTimeOper buySurpriseTimeOperResult onGetSignInOperList onSignInOperSign
    signInOperSignResult onSignInOperReceiveRedPackets onGetSignInOperRedPacketRecords onCycleRecharge
    onCycleRechargeAward onGetPlanKillOperInfo onGetPlanKillOperAwardInfo onUsePlanKillExpItem
    onBuyPlanKillOper onBuyExpPlanKillOper onGetPlanKillAwardFail onGetPlanKillAllAward
    onGetPoolTurntablePoolNum onGetPoolTurntableHistory onPoolTurntable onGetSingleRechargeOperInfo
    onClaimSingleRechargeOperReward onGetWishDrawOperInfo onStartWishDrawOper onGetWishDrawOperHistory
    onChangeWishDrawRewards onGetHillPaintInfo onThrowHillPaintDice onGetHillPaintReward
    onChangeHillPaintRewards onResetHillPaintCircle`,
  _continuousLoginController: `
    onContinuousLoginList onContinuousLoginSign continuousLoginSignResult onContinuousLoginReceiveRedPackets
    onGetRedPacketRecords`,
  _fate: `
    onMarryDungeonInvite onBeMarryDungeonInvite onProposeMarry onBeProposeMarry onBeRejectMarry onAgreeMarry
    onMarryNotice onMarried onSetBuildLevel onMarryDungeonTeamList onMarryDungeonJoinTeam
    onMarryDungeonLeaveTeam onMarryDungeonCreateTeam onMarryDungeonKickAnotherOut onMarryDungeonBeKickedOut
    onMarryDungeonStartDungeon onMarryDungeonAnotherJoin onMarryDungeonAnotherLeave
    onMarryDungeonTeamDissolve onMarryDungeonOver onShowDungeonPrompt onSyncApprenticeList onAddApprentice
    onSetMasterInfo onSyncMentorTaskList onMentorTaskChanged onApprenticeTasksChanged`,
  round: 'onOfflineRewards onMoneyConversion onExcGoldInfo',
  stageHelp: 'onCopyData onSeekHelp onSeekHelpGiveHand',
  _bossPersonalController: `
    onPersonalBossInfo onPersonalBossChallengeBegin onAutoMopPersonalBoss onPersonalBossChallengeEnd`,
  _worldBoss: `
    onGetWorldBossInfo onChallengeWorldBoss onGetWorldBossAward onWorldBossRelive onUpdateBossState`,
  _dungeonController: 'onMaterialPlotInfo onSweepMaterialPlot onAutoSweepMaterialPlot onHaloDungeonAward',
  _timeChallenge: 'onSysLimitedTimeBoss onChallengeLimitedTimeBoss onLimitedTimeBossRank',
  _bodyguardController: `
    onLoadDartCar onDartCarList onStartDartCar onFinishDartCar onRobDartCar onDartCarLeverUp
    onDartCarAddRecord onRevengeDartCar onFinishDartCarNow`,
  _teamDungeonController: `
    onTeamDungeonInfo onTeamList onJoinTeam onLeaveTeam onCreateTeam onKickAnotherOut onStartDungeon
    onAnotherJoin onAnotherLeave onTeamDissolve onBeKickedOut`,
  _imperialExamController: `
    onLoadExamInfo onExamStart onExamAnswerStart onExamAnswerEnd onExamEnd onExamAnswer onGetExamRank`,
  _scrambleBossController: `
    onScrambleBossList onScrambleBoss onScrambleBossItemBox onScrambleBossFail onScrambleBossIsScrambled`,
  _partyBossManager: 'onChallengePartyBoss onPartyBossRankList onBuyPartyBossCount',
  _fairylandDungeonController: `
    onFairylandDungeonInfo onFairylandDungeonChapterInfo onChallengeFairylandDungeon
    onAutoPassFairylandDungeon onGetFairylandDungeonChapterAward onMopUpFairylandDungeon`,
  _troubledBattleController: `
    onEnterTroubledBattleGround onChallengeTroubledBattleGroundBattleFail onTroubledBattleGroundRank
    onTroubledBattleGroundAward`,
  _pk: 'onEnterPKError onEnterPKResult',
  _bloodyBattle: `
    onBloodyBattleTeamList onBloodyBattleJoinTeam onBloodyBattleCreateTeam onBloodyBattleKickAnotherOut
    onBloodyBattleBeKickedOut onBloodyBattleStartDungeon onBloodyBattleAnotherJoin
    onBloodyBattleAnotherLeave onBloodyBattleTeamDissolve onBloodyBattleOver onBloodyBattleStageDetail
    onOpenBloodyBattleTreasureBox onBloodyBattleList onBloodyBattleMopping onBloodyBattleMoppingAll
    onBloodyBattleInvitePlayer onBloodyBattleBeInvite onBeRejectBloodyBattleInvite`,
  _duelKingController: 'onGetKingList onGetKingLog onAddKingLog onGetKingRankList',
  _crossBoss: `
    onReqEnterCrossBossCity onReliveCrossBoss onGetCrossBossPlayerRankList onGetCrossBossPartyRankList
    onGetCrossBossLastPartyRankList onGetCrossBossPlayerDetailInfo`,
  _abyssController: `
    onAbyssDungeonInfo onChallengeAbyssDungeon onGetAbyssDungeonFirstAward onMopUpAbyssDungeon
    onAutoPassAbyssDungeon`,
  _partyDungeon: `
    onPartyDungeonList onPartyDungeonTeamList onPartyDungeonJoinTeam onPartyDungeonLeaveTeam
    onPartyDungeonCreateTeam onPartyDungeonKickAnotherOut onPartyDungeonBeKickedOut
    onPartyDungeonStartDungeon onPartyDungeonAnotherJoin onPartyDungeonAnotherLeave
    onPartyDungeonTeamDissolve onPartyDungeonOver`,
  _fighterMathController: 'onApplyFighterMath onBookmakeFighterMath',
  three: 'onEnterThreeCity onEnterCaptureCity',
  _undertown: `
    onLoadUndertown onCreateUndertownTeam onUndertownTeamDissolve onAnotherLeaveUndertown
    onLeaveUndertownTeam onJoinUndertownTeam onAnotherJoinUndertown onKickAnotherOutUndertown
    onBeKickedOutUndertown onStartUndertown enterUndertownRoom onUndertownBattleEnd onMopUndertown
    onMopAllUndertown onUndertownInvitePlayer onUndertownBeInvite onBeRejectUndertownInvite`,
  _kingHonor: `
    onLoadKingHonor onUpdateKingHonor onApplyKingHonor onKingHonorPractice onKingHonorMatchingEnd
    onKingHonorPlayerOffline onKingHonorRank onKingHonorTimesAward`,
  _turnTable: 'onStartTurn onGetTurntableHistory onTurntableList onReceiveFinishReward',
  _bubblePoint: 'onReqEnterBubblePointCity onAddBubblePointAward onGetLines onGetBoxHistory',
  _wanted: `
    onSyncTokenShopList onSyncRewardTokenList onSyncRewardTokenUseTimes onBuyRewardToken onAddRewardToken
    onDelRewardToken onUseRewardToken onOfferRewardCreateTeam onOfferRewardJoinTeam onOfferRewardAnotherJoin
    onOfferRewardLeaveTeam onOfferRewardKickAnotherOut onOfferRewardAnotherLeave onOfferRewardTeamDissolve
    onOfferRewardBeKickedOut onOfferRewardSetReadyStatus onOfferRewardStartDungeon onOfferRewardInvitePlayer
    onOfferRewardBeInvite onOfferRewardBeRejectInvite onOfferRewardBattleOver`,
  bossBefail: 'onBossBefailInfo onChallenegBossBefail onGetBossBefailAward onUpdateBossBefailState',
  overLord: 'onOverlordInfos onChallenegOverlord onOverlordHasChanged addOverlordRec onOverlordUpLine',
  _demonSlay: 'onEnterCutSoulRoom onStarCutSoulRoom onCallCutSoulBoss onGetCutSoulExp onSpeedUpCutSoul',
  _specialBossCon: `
    onTrialBoss onChallengeTrialBoss onSweepTrialBoss onSweepTrialBossAll onReflashTrialBossTimes`,
  _darkTower: 'onDarkTowerInfo onEnterDarkTower onDarkTowerBagChange onDarkTowerBoss onDarkTowerBossKilled',
  _outSideCon: `
    onGetSBossTowerInfo onLoadSBossTower onChallengeSBoss onSBossRelive onUpdateSBossState
    onUpdateSBossPlayerNum onSBossBuff onEnterHelpFromSBoss`,
  _wxSub: 'onGetWxSubscribes onWxUnsubscribe',
  _soulTower: 'onSoulTowerInfo onEnterSoulTower onSoulTowerBagChange onSoulTowerBoss onSoulTowerBossKilled',
  _soulSeal: 'onLoadSoul onSoulEquipOnce onSoulEquip onSoulIntensify onSoulRaise onCpsSoulEquip',
  _plot: 'onSyncPolt onFinishPlot',
});

type Pick = (all: any[]) => any[];

/** To a feature, or to one of those that hear of much. Without an operation, under the call's own name. */
type Step =
  | { [F in Field]: readonly [to: F, operation?: Operation<F>, args?: Pick] }[Field]
  | readonly [to: 'RedPrompt' | 'PlatformUtils', operation?: string, args?: Pick];

/** The same once it is checked. */
type AnyStep = readonly [to: Field | 'RedPrompt' | 'PlatformUtils', operation?: string, args?: Pick];
type Relay = readonly [calls: string, steps: readonly AnyStep[]];

/** Who takes a call under its own name. */
type Taker<S> = S extends readonly [infer F extends Field, undefined?, Pick?] ? F : never;

const relay = <const C extends string, const S extends readonly Step[]>(
  calls: [Undeclared<C> | Missing<Taker<S[number]>, C>] extends [never]
    ? C
    : { missing: Undeclared<C> | Missing<Taker<S[number]>, C> },
  steps: S,
) => [calls, steps] as Relay;

const none = () => [];
const first = (count: number) => (all: any[]) => all.slice(0, count);

const thenRed = <F extends Field>(field: F) =>
  [[field], [field, 'triggerRedPoint', none]] as unknown as readonly [readonly [F]];
const thenPrompt = <F extends Field>(field: F, operation?: string, args?: Pick) =>
  [[field], ['RedPrompt', operation, args]] as unknown as readonly [readonly [F]];

/** Calls that go another way, or to several one after the other. */
const RELAYS: readonly Relay[] = [
  relay('onAvatarUpGrade', [['avatarTrain', undefined, first(3)]]),
  relay('onAttUpClear', [['_godEquipController', undefined, first(4)]]),
  relay('onBloodyBattleLeaveTeam', [['_bloodyBattle', undefined, none]]),
  relay('onChallengePersonalSBoss', [['_outSideCon', 'onChallengeSBoss']]),
  relay('onDelNoticeMsg', [['_gmAnnounce', 'removeAnnouncement']]),
  relay('onUpVeinLv', [['_heroVein', undefined, ([ret, isNew, vein]: any[]) => [ret, Boolean(isNew), vein]]]),
  // What comes by id has no camp.
  relay('onSendMsgId', [['_chatController', undefined, (all: any[]) => [...all.slice(0, 6), 0, all[6]]]]),

  relay('onNotifyOnline', [['_party'], ['_fate'], ['_friendController']]),
  relay('onNotifyLevel onNotifyAbility onNotifyName onNotifyIcon onNotifySex', [
    ['_party'],
    ['_friendController'],
  ]),
  relay('onLoadHeroEquips', [['_heroEquips'], ['_godEquipController', undefined, first(1)]]),
  relay('onHeroEquipsChange', [['_heroEquips'], ['_godEquipController']]),

  // Companions complete pictures.
  relay('onLoadPetInfo onPetActive', [['_petController'], ['_posterSuit', 'triggerRedPoint', none]]),
  relay('onLoadPeriInfo onPeriActive', [['_periController'], ['_posterSuit', 'triggerRedPoint', none]]),
  relay('onLoadSoldierInfo onSoldierActive', [
    ['_soldierController'],
    ['_posterSuit', 'triggerRedPoint', none],
  ]),

  relay(
    `onUpdatePartyActivityLevel onGetPartyDayActivityAward onCompletePartyTask onAddParty onDisbandParty
    onAddPartyOK onPartyExpLevel onApplyToParty onApplyToPartyDel onChangePartyJob onUpdatePartySkill`,
    thenRed('_party'),
  ),
  relay(
    `onSendExpToAprentice onBuildUpGrade onGetBuildMateExps onAddBuildMateExp onSendBaiShiMsg onGetBaiShiMsg
    onGetReqShouTuList onReqShouTu onBeShouTu onAgreeShouTu onSyncMasterList onLeaveMaster onKickoutAprentice`,
    thenRed('_fate'),
  ),
  relay('onLoadPosterSuit onActiveFragment', thenRed('_posterSuit')),
  relay(
    `onGetPlatformVipPrivilege onReceivePlatformVipDailyGift onReceivePlatformVipLevelGift
    onPlatformVipBuy`,
    thenRed('_platformVip'),
  ),
  relay(
    `onReceivePlanBTaskAward onReportPlanB onPassPlanB onSyncAchievementAwardList
    onReceiveAchievementTaskAward onReceiveAchievementReachAward onReceiveAchievementDailyAward`,
    thenRed('_plan'),
  ),
  relay(
    'onLoadPartyPerBoss onChallengePartyPerBoss addPartyPerBossPass onMopPartyPerBoss',
    thenRed('_partyPerBoss'),
  ),
  relay('onSyncPlanBList onSyncAchievementList', [
    ['_plan'],
    ['_plan', 'refreshAllHero', none],
    ['_plan', 'triggerRedPoint', none],
  ]),
  relay('onDelParty', [['_party'], ['RedPrompt'], ['_party', 'triggerRedPoint', none]]),

  relay('onPartyBossList onUpdatePartyBossState', thenPrompt('_partyBossManager')),
  relay('onLoadPartyReqList onLoadParty', thenPrompt('_party')),
  relay('onLoadItems onBuyItemGrids', thenPrompt('_items')),
  relay('onFighterMathInfo', thenPrompt('_fighterMathController')),
  relay(
    `onBuyKingCount onKingEnd onReqKingAward onGetKingAward onChallengeKing onGetKingPointAward
    onGetKingRiseAward`,
    thenPrompt('_duelKingController'),
  ),
  relay(
    `onSyncTimeLimitList onGetTimeLimitList onGetAccumulateInfo onClaimAccumulateReward
    onAccumulateStatusChanged onGetShowRankList onClaimRankReward onMakeWish makeWishResult onGetSignInList
    onTimeLimitSign`,
    thenPrompt('_timeLimit'),
  ),
  relay(
    'onGetGradeEventInfo onClaimGradeEventReward onGradeEventStatusChanged',
    thenPrompt('_timeLimit', 'onTimeLimitAdvance', none),
  ),
  relay(
    'onGetGradeAllInfo onClaimGradeAllReward onGradeAllStatusChanged',
    thenPrompt('_timeLimit', undefined, none),
  ),
  relay(
    'onGetGroupBuyList onGroupBuyPersonNum onClaimGroupBuyReward onGroupBuyStatusChanged',
    thenPrompt('_timeLimit', 'onGroupBuyStatusChanged', first(3)),
  ),
  relay('onGetExchangeShopList onExchangeShopBuy', thenPrompt('_timeLimit', 'onTImelimitExchange', none)),
  relay(
    'onSyncDailyTaskList onSyncDailyActiveAwards onSyncMonthActiveAwards',
    thenPrompt('_dailyTask', 'checkDailyRedTip', none),
  ),
  relay('onShareInfo', thenPrompt('_gameShare', 'onTreasureChestShareInfo', none)),
  relay('onOpenShareBox', thenPrompt('_gameShare', 'onTreasureChestStatus', none)),
  relay('onOpenAddBox', thenPrompt('_gameShare', 'onTreasureChestAddBox', none)),
  relay('onLevelAward', thenPrompt('_gameShare', 'onTreasureChestLevelAward', none)),
  relay('onPostAward', thenPrompt('_gameShare', 'onTreasureChestPostAward', none)),
  relay('onGetInviteAward', thenPrompt('_gameShare', 'onTreasureChestReward', none)),

  relay('onBuyGoods onPlatformGiftAward', [['PlatformUtils']]),
];

const steps = new Map<string, readonly AnyStep[]>([
  ...Object.entries(ROUTES).flatMap(([field, calls]) =>
    wordsOf(calls).map((name): [string, AnyStep[]] => [name, [[field as Field]]]),
  ),
  ...RELAYS.flatMap(([calls, relay]) =>
    wordsOf(calls).map((name): [string, readonly AnyStep[]] => [name, relay]),
  ),
]);

/** Each receiver hears of it, whatever became of the one before. An absent feature is passed over. */
function deliver(player: Player, name: string, args: any[]): void {
  for (const [to, operation = name, pick] of steps.get(name)!) {
    const receiver = to in COMPONENTS ? player[to as Field] : use(to as 'RedPrompt');
    call(receiver, operation, pick ? pick(args) : args);
  }
}

/** An operation of the player for each of these calls. */
export const routed = Object.fromEntries(
  Array.from(steps.keys(), name => [
    name,
    function (this: Player, ...args: any[]): void {
      deliver(this, name, args);
    },
  ]),
);
