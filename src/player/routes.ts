import { reach } from '../platform/core/classes';
import { COMPONENTS, type Component, call, type Field } from './components';
import type { Player } from './Player';

// The names in a text, for the compiler.
type Words<T extends string, Found = never> = T extends `${infer Word} ${infer Rest}`
  ? Words<Rest, Found | Word>
  : Found | T;
type Names<T extends string, Found = never> = T extends `${infer Line}\n${infer Rest}`
  ? Names<Rest, Found | Words<Line>>
  : Found | Words<T>;

type Missing<F, T extends string> = F extends Field
  ? Exclude<Names<T>, keyof Component<F> | ''>
  : `there is no field ${F & string}`;

/** A call that a written feature does not take is an error right here. */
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
    onMarryDungeonLeaveTeam onMarryDungeonCreateTeam onMarryDungeonFuckAnotherOut onMarryDungeonBeFuckedOut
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
    onTeamDungeonInfo onTeamList onJoinTeam onLeaveTeam onCreateTeam onFuckAnotherOut onStartDungeon
    onAnotherJoin onAnotherLeave onTeamDissolve onBeFuckedOut`,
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
    onBloodyBattleTeamList onBloodyBattleJoinTeam onBloodyBattleCreateTeam onBloodyBattleFuckAnotherOut
    onBloodyBattleBeFuckedOut onBloodyBattleStartDungeon onBloodyBattleAnotherJoin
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
    onPartyDungeonCreateTeam onPartyDungeonFuckAnotherOut onPartyDungeonBeFuckedOut
    onPartyDungeonStartDungeon onPartyDungeonAnotherJoin onPartyDungeonAnotherLeave
    onPartyDungeonTeamDissolve onPartyDungeonOver`,
  _fighterMathController: 'onApplyFighterMath onBookmakeFighterMath',
  three: 'onEnterThreeCity onEnterCaptureCity',
  _undertown: `
    onLoadUndertown onCreateUndertownTeam onUndertownTeamDissolve onAnotherLeaveUndertown
    onLeaveUndertownTeam onJoinUndertownTeam onAnotherJoinUndertown onFuckAnotherOutUndertown
    onBeFuckedOutUndertown onStartUndertown enterUndertownRoom onUndertownBattleEnd onMopUndertown
    onMopAllUndertown onUndertownInvitePlayer onUndertownBeInvite onBeRejectUndertownInvite`,
  _kingHonor: `
    onLoadKingHonor onUpdateKingHonor onApplyKingHonor onKingHonorPractice onKingHonorMatchingEnd
    onKingHonorPlayerOffline onKingHonorRank onKingHonorTimesAward`,
  _turnTable: 'onStartTurn onGetTurntableHistory onTurntableList onReceiveFinishReward',
  _bubblePoint: 'onReqEnterBubblePointCity onAddBubblePointAward onGetLines onGetBoxHistory',
  _wanted: `
    onSyncTokenShopList onSyncRewardTokenList onSyncRewardTokenUseTimes onBuyRewardToken onAddRewardToken
    onDelRewardToken onUseRewardToken onOfferRewardCreateTeam onOfferRewardJoinTeam onOfferRewardAnotherJoin
    onOfferRewardLeaveTeam onOfferRewardFuckAnotherOut onOfferRewardAnotherLeave onOfferRewardTeamDissolve
    onOfferRewardBeFuckedOut onOfferRewardSetReadyStatus onOfferRewardStartDungeon onOfferRewardInvitePlayer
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

type Receiver = Field | 'RedPrompt' | 'PlatformUtils';
/** Without an operation the call's own name; without `args` all that the call carries. */
type Step = readonly [to: Receiver, operation?: string, args?: (all: any[]) => any[]];

const none = () => [];
const first = (count: number) => (all: any[]) => all.slice(0, count);

const thenRed = (field: Field): Step[] => [[field], [field, 'triggerRedPoint', none]];
const thenPrompt = (field: Field, operation?: string, args?: Step[2]): Step[] => [
  [field],
  ['RedPrompt', operation, args],
];

/** Calls that go another way, or to several one after the other. */
const RELAYS: readonly (readonly [calls: string, steps: readonly Step[]])[] = [
  ['onAvatarUpGrade', [['avatarTrain', undefined, first(3)]]],
  ['onAttUpClear', [['_godEquipController', undefined, first(4)]]],
  ['onBloodyBattleLeaveTeam', [['_bloodyBattle', undefined, none]]],
  ['onChallengePersonalSBoss', [['_outSideCon', 'onChallengeSBoss']]],
  ['onDelNoticeMsg', [['_gmAnnounce', 'removeAnnouncement']]],
  ['onUpVeinLv', [['_heroVein', undefined, ([ret, isNew, vein]) => [ret, Boolean(isNew), vein]]]],
  // What comes by id has no camp.
  ['onSendMsgId', [['_chatController', undefined, all => [...all.slice(0, 6), 0, all[6]]]]],

  ['onNotifyOnline', [['_party'], ['_fate'], ['_friendController']]],
  [
    'onNotifyLevel onNotifyAbility onNotifyName onNotifyIcon onNotifySex',
    [['_party'], ['_friendController']],
  ],
  ['onLoadHeroEquips', [['_heroEquips'], ['_godEquipController', undefined, first(1)]]],
  ['onHeroEquipsChange', [['_heroEquips'], ['_godEquipController']]],

  // Companions complete pictures.
  ['onLoadPetInfo onPetActive', [['_petController'], ['_posterSuit', 'triggerRedPoint', none]]],
  ['onLoadPeriInfo onPeriActive', [['_periController'], ['_posterSuit', 'triggerRedPoint', none]]],
  ['onLoadSoldierInfo onSoldierActive', [['_soldierController'], ['_posterSuit', 'triggerRedPoint', none]]],

  [
    `onUpdatePartyActivityLevel onGetPartyDayActivityAward onCompletePartyTask onAddParty onDisbandParty
    onAddPartyOK onPartyExpLevel onApplyToParty onApplyToPartyDel onChangePartyJob onUpdatePartySkill`,
    thenRed('_party'),
  ],
  [
    `onSendExpToAprentice onBuildUpGrade onGetBuildMateExps onAddBuildMateExp onSendBaiShiMsg onGetBaiShiMsg
    onGetReqShouTuList onReqShouTu onBeShouTu onAgreeShouTu onSyncMasterList onLeaveMaster onKickoutAprentice`,
    thenRed('_fate'),
  ],
  ['onLoadPosterSuit onActiveFragment', thenRed('_posterSuit')],
  [
    `onGetPlatformVipPrivilege onReceivePlatformVipDailyGift onReceivePlatformVipLevelGift
    onPlatformVipBuy`,
    thenRed('_platformVip'),
  ],
  [
    `onReceivePlanBTaskAward onReportPlanB onPassPlanB onSyncAchievementAwardList
    onReceiveAchievementTaskAward onReceiveAchievementReachAward onReceiveAchievementDailyAward`,
    thenRed('_plan'),
  ],
  [
    'onLoadPartyPerBoss onChallengePartyPerBoss addPartyPerBossPass onMopPartyPerBoss',
    thenRed('_partyPerBoss'),
  ],
  [
    'onSyncPlanBList onSyncAchievementList',
    [['_plan'], ['_plan', 'refreshAllHero', none], ['_plan', 'triggerRedPoint', none]],
  ],
  ['onDelParty', [['_party'], ['RedPrompt'], ['_party', 'triggerRedPoint', none]]],

  ['onPartyBossList onUpdatePartyBossState', thenPrompt('_partyBossManager')],
  ['onLoadPartyReqList onLoadParty', thenPrompt('_party')],
  ['onLoadItems onBuyItemGrids', thenPrompt('_items')],
  ['onFighterMathInfo', thenPrompt('_fighterMathController')],
  [
    `onBuyKingCount onKingEnd onReqKingAward onGetKingAward onChallengeKing onGetKingPointAward
    onGetKingRiseAward`,
    thenPrompt('_duelKingController'),
  ],
  [
    `onSyncTimeLimitList onGetTimeLimitList onGetAccumulateInfo onClaimAccumulateReward
    onAccumulateStatusChanged onGetShowRankList onClaimRankReward onMakeWish makeWishResult onGetSignInList
    onTimeLimitSign`,
    thenPrompt('_timeLimit'),
  ],
  [
    'onGetGradeEventInfo onClaimGradeEventReward onGradeEventStatusChanged',
    thenPrompt('_timeLimit', 'onTimeLimitAdvance', none),
  ],
  [
    'onGetGradeAllInfo onClaimGradeAllReward onGradeAllStatusChanged',
    thenPrompt('_timeLimit', undefined, none),
  ],
  [
    'onGetGroupBuyList onGroupBuyPersonNum onClaimGroupBuyReward onGroupBuyStatusChanged',
    thenPrompt('_timeLimit', 'onGroupBuyStatusChanged', first(3)),
  ],
  ['onGetExchangeShopList onExchangeShopBuy', thenPrompt('_timeLimit', 'onTImelimitExchange', none)],
  [
    'onSyncDailyTaskList onSyncDailyActiveAwards onSyncMonthActiveAwards',
    thenPrompt('_dailyTask', 'checkDailyRedTip', none),
  ],
  ['onShareInfo', thenPrompt('_gameShare', 'onTreasureChestShareInfo', none)],
  ['onOpenShareBox', thenPrompt('_gameShare', 'onTreasureChestStatus', none)],
  ['onOpenAddBox', thenPrompt('_gameShare', 'onTreasureChestAddBox', none)],
  ['onLevelAward', thenPrompt('_gameShare', 'onTreasureChestLevelAward', none)],
  ['onPostAward', thenPrompt('_gameShare', 'onTreasureChestPostAward', none)],
  ['onGetInviteAward', thenPrompt('_gameShare', 'onTreasureChestReward', none)],

  ['onBuyGoods onPlatformGiftAward', [['PlatformUtils']]],
];

const wordsOf = (text: string) => text.trim().split(/\s+/);

const steps = new Map<string, readonly Step[]>([
  ...Object.entries(ROUTES).flatMap(([field, calls]) =>
    wordsOf(calls).map((name): [string, Step[]] => [name, [[field as Field]]]),
  ),
  ...RELAYS.flatMap(([calls, relay]) =>
    wordsOf(calls).map((name): [string, readonly Step[]] => [name, relay]),
  ),
]);

/** Each receiver hears of it, whatever became of the one before. A feature that is not written is passed over. */
function deliver(player: Player, name: string, args: any[]): void {
  for (const [to, operation = name, pick] of steps.get(name)!) {
    const receiver = to in COMPONENTS ? player[to as Field] : reach(to);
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
