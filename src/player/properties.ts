import { calls } from '#platform/core/remote/calls';

/**
 * Properties of a player that the server sends to the player's own client. Times are in seconds of the server's
 * clock. Properties marked '?' are undefined until they are sent.
 */
export const playerProps = calls('Player', {
  props: {
    // Identity
    /** Portrait, as ID in LeaderHeadPic. */
    icon: 'int',
    /** Time of the last login. */
    uplineTime: 'uint',
    /** Group of servers with common rankings. */
    union: 'int',
    /** Whether this is a test server (1), on which players can't pay on iOS. */
    inPreSvr: 'int',

    // Growth
    /** Cultivation points. The player needs them for the next `grade`. */
    cultivationVal: 'int',
    /** Number of today's exchanges of experience for cultivation points, minus the bought ones. */
    cultivateCount: 'int',
    /** Number of today's bought exchanges of experience for cultivation points. */
    culBuyCount: 'int',
    /** Factor for the experience that the player gets while idle; 0 for none. */
    expMultiple: 'int',
    /** Number of days on which the player has logged in. */
    loginDay: 'int',
    /** Training grade of the avatar, as ID in AvatarGradeData. 1 for new players. */
    skillGrade: 'int',
    /** Experience in the current training grade. */
    skillGradeExp: 'int',
    /** Level of the meridians. */
    veinLv: 'int',
    /** Highest `ability` that the player has reached. */
    maxAbility: 'int48',
    /** Total number of achievement points. */
    achieveExp: 'int',
    /** Row of AchievementUpLevelData; 0 for none. */
    achieveLevel: 'int',
    /** 1 if the player has claimed today's reward for the achievement level. */
    achieveDailyAward: 'int',
    /** Row of PrestigeLevelData; 0 for none. */
    prestigeLevel: 'int',
    /** Total number of prestige points. */
    prestigeValue: 'int',
    /** Title that the player wears; 0 for none. */
    titleId: 'int',
    /** Level for resolving equipment: the last row of EquipDecomposeLevelData whose `exp` isn't above `decompExp`. */
    decompLv: 'int?',
    /** Total experience from resolving equipment. */
    decompExp: 'int?',

    // Money, VIP and rewards
    /** Number of today's purchases of gold, except free ones. */
    moneyConverTimes: 'int',
    /** Points for an event's ranking. Tables refer to this property. */
    crossPointTotal: 'int',
    /** Number of claimed rewards for `crossPointTotal`. */
    crossPointReward: 'int',
    /** Total VIP points. */
    vipPoint: 'int',
    /** Total of all payments, in tenths of a yuan. */
    rechargeMoneyTotal: 'int',
    /** Time of the last payment. */
    rechargeTime: 'uint',
    /** Level from which the player can pay on iOS. */
    iosPayLv: 'int',
    /** VIP level on the platform, for example in a mini-game host; 0 for none. */
    platformVipLevel: 'int',
    /** 1 if the player has taken today's gift for the platform's VIP level. */
    platformVipDailyStatus: 'int',
    /** Whether the player has bought the fund in LevelFundData. */
    levelFundBought: 'bool',
    /** State of today's payout of the month card: 0 no card, 1 ready to take, 2 taken. */
    monthCardPrize_m: 'int',
    /** Number of days of this month on which the player has signed in. */
    signDay: 'int',
    /** Whether the player has signed in today. */
    signFlag: 'bool',
    /** Month that `signDay` counts. */
    signMonth: 'int',
    /** ID of the last claimed reward in AddSignData; 0 for none. */
    pileReward: 'int',
    /** Time at which the player last emptied the reward box. */
    rewardBoxLastTime: 'uint',
    /** 1 if the player has got the reward for subscribing to messages. */
    wxSubAward: 'int',
    /** Greater than 0 if the player has claimed the reward for the identity check. */
    AntiAddicAward: 'int',
    /** Number of today's rewards for sharing turntables. */
    wechatShareAwardCount: 'int',
    /** Time of the last reward for sharing turntables. */
    wechatShareAwardTime: 'uint',
    /** State of the reward for adding an icon to the phone's desktop: 0 not earned, 1 ready to take, 2 taken. */
    collectAwardState: 'int',
    /** State of the reward for following the game: 0 not earned, 1 ready to take, 2 taken. */
    focusAwardState: 'int',
    /** State of the reward for the guide to the platform's mini-games: 0 not earned, 1 ready to take, 2 taken. */
    guideAwardState: 'int',
    /** 1 if the platform has a reward for following the game. */
    focusBonus: 'int',
    /** 1 if players can share the game on this platform. */
    shareBonus: 'int',
    /** 1 if the platform has a reward for an icon on the phone's desktop. */
    showDesktop: 'int',
    /** Number of today's chests that the player has opened by sharing the game. All 15 are open at 15. */
    sopenBox: 'int',
    /** Total number of chests that the player has opened by sharing the game. */
    sopenAddBox: 'int',
    /** Time at which the player can share the game again. */
    scdOverTime: 'uint',

    // Guild
    /** ID of the guild skill whose level the player can raise next. 1 for new players. */
    partySkillId: 'int',
    /** Guild activity points that the player has for the next `partyActivityLevel`. */
    partyActivity: 'int',
    /** Row of PartyActiveLevelData. 1 for new players. */
    partyActivityLevel: 'int',
    /** Today's guild activity points. */
    partyDayActivity: 'int',
    /** ID of the last reward in PartyDayActiveRewardData that was claimed today; 0 for none. */
    partyDayActivityGrade: 'int',
    /** Number of the player's offerings today. One is allowed. */
    partyDaySacrifice: 'int',
    /** Number of today's claimed reward boxes for the guild's offerings. */
    partyDaySacrificeGrade: 'int',
    /** 1 if the player can claim the guild's gift with `getPartyReward`, for example after a new guild level. */
    partyReward: 'int',
    /** Highest floor of the guild's tower that the player has cleared. */
    partyPerBossMaxId: 'int',
    /** Fights against guild beasts that are left today. */
    partyBossCount: 'int',
    /** Number of today's bought fights against guild beasts. */
    partyBossBuyCount: 'int',
    /** Number of today's victories in guild stages with the full reward. */
    partyDungeonNum: 'int',
    /** Number of today's victories in guild stages with the reward for helpers. */
    partyDungeonHelpNum: 'int',
    /** Number of today's resets of the guild's hunting task. */
    partyKillResetNum: 'int',
    /** Number of today's resets of the guild's gathering task. */
    partyPickResetNum: 'int',

    // Marriage, mentors and friends
    /** 1 if the player has received the reward of the wedding 100, which each player gets only once. */
    marryFlag: 'int',
    mateName: 'string?',
    mateIcon: 'int',
    /** `upAvatarId` of the husband or wife. */
    mateAvatarId: 'int',
    /** `battleweaponId` of the husband or wife. */
    mateWeaponId: 'int',
    /** `battlefashionId` of the husband or wife. */
    mateFashionId: 'int',
    /** Grade of the wedding house. */
    buildGrade: 'int',
    /** Experience in the current `buildGrade`. */
    buildExp: 'int',
    /** Number of today's rewarded victories in the couples' dungeon. */
    marryDungeonNum: 'int',
    /** Role ID of the mentor; 0 for none. */
    masterRid: 'int48',
    /** Experience that the mentor has sent and the player can claim. */
    masterExp: 'int',
    /** Start of the apprenticeship; 0 for none. */
    masterTime: 'uint',
    /** Number of gifts that the player has accepted from friends today. */
    acceptGiftNum: 'int',
    /** Number of gifts that the player has sent to friends today. */
    sendGiftNum: 'int',
    /** Time of the daily reset of gifts. When it changes, the client resets `giftStatus` of all friends. */
    followResetTime: 'uint?',

    // Daily tasks
    /** Today's points for daily tasks. */
    dailyActive: 'int',
    /** This month's points for daily tasks. */
    monthActive: 'int',
    /** 1 if the player has taken today's reward of the mentor dungeon. */
    mentorDungeonStatus: 'int',
    /** Number of today's victories in the mentor dungeon. */
    mentorDungeonNum: 'int',
    /** Number of opponents in the mentor dungeon that the player can fight now. */
    mentorDungeonNpcNum: 'int',
    /** Stars of the next opponent in the mentor dungeon, from 1. */
    mentorDungeonStar: 'int',
    /** ID of the next fight in the mentor dungeon. */
    mentorBattleId: 'int',
    /** 1 if the player has taken today's reward of the team dungeons. */
    teamDungeonRewardStatus: 'int',
    /** Number of today's victories in team dungeons. */
    teamDungeonRewardNum: 'int',
    /** Number of today's rewarded victories in team dungeons. TEAM_DUNGEON_NUM is the maximum. */
    teamDungeonNum: 'int',
    /** Whether the player is in a team for a dungeon or boss. */
    inTeam: 'bool',

    // Companions
    /** Soldier in the line-up; 0 for none. */
    upSoldierId: 'int',
    /** Pet in the line-up; 0 for none. */
    upPetId: 'int',
    /** Peri in the line-up; 0 for none. */
    upPeriId: 'int',
    /** Stoic in the line-up; 0 for none. */
    upStoicId: 'int',
    /** Spirit that the player has hatched; 0 for none. */
    upSpiritId: 'int',
    /** Same value as `upSoldierId`, for the player's own profile. */
    battleSoldierId: 'int',
    /** Same value as `upPetId`, for the player's own profile. */
    battlePetId: 'int',
    /** Same value as `upPeriId`, for the player's own profile. */
    battlePeriId: 'int',
    /** Same value as `upStoicId`, for the player's own profile. */
    battleStoicId: 'int',
    /** Spirit in the line-up; 0 for none. */
    battleSpiritId: 'int',
    /** Fashion of the spirit in the line-up. */
    battleSpiritFashionId: 'int',
    /** War spirit into which the avatar transforms; 0 for none. */
    battleWarSpiritId: 'int',
    /** Whether the avatar is transformed. The client sets this property itself. */
    isTrans: 'bool',
    /** Slot of the equipment that the server intensifies next. */
    qiangSlotId: 'int',
    /** Slot of the equipment whose casting the server upgrades next. */
    castSlotId: 'int',
    /** Slot of the equipment whose gem the server upgrades next. */
    gemSlotId: 'int',

    // Stages and dungeons
    /** Last round of the main stage that the player has cleared; 0 for none. */
    maxRoundId: 'int',
    /** Chapter of the main stage in which the player fights. 1 for new players. */
    mainChapterId: 'int',
    /** Requests for help in the main stage that are left today. */
    seekHelpTimes: 'int',
    /** Rewarded fights for other players in the main stage that are left today. */
    giveHandTimes: 'int',
    /** Highest floor of the daily tower that the player has cleared; 0 for none. */
    maxTowerId: 'int',
    /** Value of `maxTowerId` at the start of the day. The player can sweep the tower up to this floor. */
    lastTowerId: 'int',
    /** 1 if the player has swept the tower today. */
    towerSweepCount: 'int',
    /** Total number of fights in material dungeons. */
    materialChallengeCount: 'int',
    /** Last stage of the dream dungeon that the player has cleared; 0 for none. */
    fairylandRecordId: 'int',
    /** Last stage of the abyss that the player has cleared today; 0 for none. */
    dayAbyssDungeonId: 'int',
    /** Last stage of the abyss that the player has ever cleared; 0 for none. */
    maxAbyssDungeonId: 'int',
    /** Power for calling bosses in the dark tower. */
    darkTowerPower: 'int',
    /** Number of today's used items that raise `darkTowerPower`. */
    darkTowerItemUseNum: 'int',
    /** Power for calling bosses in the soul tower. */
    soulTowerPower: 'int',
    /** Number of today's used items that raise `soulTowerPower`. */
    SoulTowerItemUseNum: 'int',
    /** Rewarded repetitions of cleared undertown stages that are left today. */
    giveHandUndertownTimes: 'int',

    // Bosses
    /** Total number of fights against personal bosses. */
    personalBossTimes: 'int',
    /** Whether the player has claimed the reward for the last activity boss. */
    bossBefailAwardGet: 'bool',
    /** Fights against the outside bosses that are left. */
    SBossTowerCount: 'int',
    /** Fights for other players against the outside bosses that are left today. */
    SBossGiveHandCount: 'int',
    /** Fights against world bosses that are left. */
    worldBossCount: 'int',
    /** Total number of fights against world bosses. */
    worldBossTotal: 'int',
    /** Today's points for world bosses. */
    worldBossPoint: 'int',
    /** Yesterday's points for world bosses. The player can claim a reward for them today. */
    worldBossLastPoint: 'int',
    /** Value of `planId` at the end of yesterday, which determines the reward for `worldBossLastPoint`. */
    worldBossLastPlanId: 'int',
    /** Whether the player has claimed the reward for `worldBossLastPoint`. */
    worldBossAwardIsGot: 'bool = true',
    /** Same value as `planId`. When it changes, the window for world bosses is updated. */
    worldBossPlanId: 'int?',
    /** Level of demon slaying: the `level` of a row in CutSoulLvData. Starts at 0. */
    cutSoulLv: 'int',
    /** Experience in the current `cutSoulLv`. */
    cutSoulExp: 'int48',
    /** Experience from the last demon slaying. */
    lastCutSoulExp: 'int48',
    /** Number of bosses that the player can call during demon slaying. New players have the maximum. */
    cutSoulBossNum: 'int',
    /** Time at which `cutSoulBossNum` rises by 1; 0 if it has reached its maximum. */
    cutSoulBossNextAddTime: 'uint',
    /** Start of the current demon slaying; 0 for none. */
    lastCutSoulRoomStartTime: 'uint',
    /** Row of CutSoulDate for the current demon slaying. */
    cutSoulRoomId: 'int',
    /** Number of today's demon slayings. */
    cutSoulTimes: 'int',
    /** Number of today's rewards for helping in bloody battles. */
    bloodyHelpNum: 'int',
    /** Time until which the player can't start a fight for a wanted order. */
    offerRewardCD: 'uint',

    // Fights against other players
    /** Number of today's bought fights on the ladder. */
    encounterPurchase: 'int',
    /** Number of today's fights on the ladder that were added for free. */
    encounterRefreshCount: 'int',
    /**
     * Time at which the last free fight on the ladder was added, or the first one was used. The next one follows after
     * `ENCOUNT_COUNT_TIME`.
     */
    encounterLastTime: 'uint',
    /** Rank on the ladder at the last settlement; 0 for none. */
    encounterLastRank: 'int',
    /** Best rank on the ladder that the player has reached. Some offers in shops require it. */
    encounterRankCov: 'int',
    /** Free fights of the duel king that are left today. */
    kingCount: 'int',
    /** Bought fights of the duel king that are left. */
    kingBuyCount: 'int',
    /** Number of today's bought fights of the duel king. */
    kingBuy: 'int',
    /**
     * Rank in the duel king. Give the player a rank when the feature is unlocked: with 0, the client shows the best
     * grade.
     */
    kingRank: 'int',
    /** Total number of fights in the duel king. */
    kingTimes: 'int',
    /** Fights of the king honor activity that are left. */
    kingHonorTimes: 'int',
    /** Total number of fights in the king honor activity. */
    kingHonorTotalTimes: 'int',
    /** Total number of exams that the player has taken. */
    examTimes: 'int',
    /** Points in the current battleground activity. */
    TroubledBattleGroundPoint: 'int',
    /** Number of claimed rewards for `TroubledBattleGroundPoint`. */
    TroubledBattleGroundAwardTimes: 'int',
    /** Today's experience from the city of passion. */
    bubblePointExp: 'int48',
    /** Maximum of `bubblePointExp`. */
    bubblePointExpMax: 'int48',
    /** Number of today's boxes that the player has opened in the city of passion. */
    bubblePointAwardNum: 'int',
    /** Today's gold from the city of passion. */
    bubbleMoneyTotal: 'int48',
    /** Time at which the player last left the city of the three camps. */
    threeQuitTime: 'uint',
    /** Time at which the player last left the city of the capture mode. */
    captureQuitTime: 'uint',
    /** Number of today's escorts. */
    dartCarNum: 'int',
    /** Number of today's robberies. */
    robDartCarNum: 'int',
    /** Type of the next or current escort, as ID in DartCarData. 1 for new players. */
    dartCarType: 'int',
    /** Total number of escorts. */
    dartCarTimes: 'int',

    // Lotteries
    /** Row of RecruitCycleData for the equipment altar. */
    altarEquipId: 'int',
    /** Row of RecruitCycleData for the pet altar. */
    altarPetId: 'int',
    /** Row of RecruitCycleData for the soldier altar. */
    altarSoldierId: 'int',
    /** Row of RecruitCycleData for the peri altar. */
    altarPeriId: 'int',
    /** Points from draws. */
    recruitScore: 'int?',
  },
});

export const unusedProps = calls('Player', {
  /** The client doesn't use the value of this property. */
  props: {
    nickname: 'string',
    iconType: 'int?',
    platform: 'string',
    isAdult: 'int',
    changeLogin: 'int',
    showForum: 'string',
    cultivateId: 'int',
    loginDay30Lv: 'int',
    ghAbility: 'int48',
    fzAbility: 'int48',
    syAbility: 'int48',
    hrAbility: 'int48',
    ymAbility: 'int48',
    jlAbility: 'int48',
    wxAbility: 'int48',
    stAbility: 'int48',
    jsAbility: 'int48',
    shAbility: 'int48',
    xjAbility: 'int48',
    ghGradeLv: 'int',
    fzGradeLv: 'int',
    syGradeLv: 'int',
    hrGradeLv: 'int',
    ymGradeLv: 'int',
    jlGradeLv: 'int',
    wxGradeLv: 'int',
    stGradeLv: 'int',
    jsGradeLv: 'int',
    shGradeLv: 'int',
    xjGradeLv: 'int',
    firstRechargeStatus_1: 'int',
    getLoginRewardDay: 'int',
    hasFocus: 'int',
    helpShareCount: 'int',
    partyDonateMoney: 'int',
    upGoddessId: 'int',
    battleAvatarId: 'int',
    battleGoddessId: 'int',
    battleHeroId: 'int?',
    expDungeonCount: 'int',
    expDungeonReward: 'int',
    expSweepCount: 'int',
    expDungeonTotalExp: 'int48',
    guardDungeonCount: 'int',
    guardSweepCount: 'int',
    devilDungeonCount: 'int',
    devilCleanCount: 'int',
    demonDungeonId: 'int',
    kingHonorPracticeTimes: 'int',
    altarRefreshId: 'int',
    isActivate: 'bool = true',
  },
});
