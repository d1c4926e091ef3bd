import { Data } from '../data/Data';
import { App } from '../platform/core/App';
import { isA, use } from '../platform/core/classes';
import { guarded } from '../platform/core/log';
import { call } from './components';
import {
  altar,
  CURRENCIES,
  changed,
  chatLine,
  countForGifts,
  daily,
  event,
  greetSvip,
  ifRisen,
  lvInfo,
  money,
  now,
  offerIngots,
  old,
  type Prop,
  prompt,
  red,
  reportLevel,
  reportRole,
  reportUser,
  type Step,
  setMonthCard,
  showFirstRecharge,
  showLevel,
  tell,
  unlockBosses,
  vipTitle,
  welfare,
} from './hookSteps';
import type { Player } from './Player';

/** What follows each change, in this order. */
const HOOKS: { readonly [P in Prop]?: readonly Step[] } = {
  ...Object.fromEntries(CURRENCIES.map(name => [name, [money]])),
  ingot: [money, reportUser, offerIngots],

  // Who he is
  name: [() => use('SceneManager')?.updatePlayerName(), changed('c3')],
  icon: [event('c2')],
  sex: [changed('c5')],
  iosPayLv: [event('c4')],
  battleHeroId: [event('c166')],
  titleId: [tell('_titleController', 'set_wearId', ({ titleId }, before) => [titleId, before])],
  battlefashionId: [tell('avatarTrain', 'on_battlefashionId', old)],
  battleweaponId: [tell('avatarTrain', 'on_battleweaponId', old)],

  // Growth
  level: [
    tell('_playerLevel', 'onPlayerLevelChange'),
    tell('_bossPersonalController', 'onLevelChange'),
    tell('_firstRechargeController', 'onLevel', ({ level }, before) => [before, level]),
    tell('fundController', 'onLevelChange', ({ level }, before) => [before, level]),
    tell('avatarTrain', 'onLevelChange', ({ level }, before) => [before, level]),
    changed('c6'),
    prompt('onPlayerLevelChange'),
    unlockBosses,
    reportLevel,
    reportUser,
    showLevel,
    reportRole,
  ],
  exp: [({ exp }, before) => App.dispatch('c10', { now: exp, old: before, addValue: exp - before })],
  grade: [
    ({ grade }, before) => App.dispatch('c7', { oldVal: before, newVal: grade }),
    tell('_rebirthController', 'updateLevelProp'),
    tell('_bossPersonalController', 'onLevelChange'),
  ],
  maxAbility: [event('c25')],
  cultivationVal: [({ cultivationVal }) => App.dispatch('c12', { cultivationVal })],
  cultivateCount: [({ cultivateCount }) => App.dispatch('c13', { cultivateCount })],
  culBuyCount: [({ culBuyCount }) => App.dispatch('c14', { culBuyCount })],
  veinLv: [tell('_heroVein', 'onChangeVeinLv')],
  decompExp: [({ _diamondCon, decompExp }) => lvInfo(_diamondCon)?.setLevelAndExp(undefined, decompExp)],
  decompLv: [({ _diamondCon, decompLv }) => lvInfo(_diamondCon)?.setLevelAndExp(decompLv, undefined)],
  planId: [
    tell('_plan', 'refreshAllHero'),
    event('c620'),
    red('_plan'),
    () => use('RedManager')?.onPlanId(),
    tell('_bloodyBattle', 'checkState'),
  ],
  achieveExp: [event('c621')],
  achieveLevel: [tell('_plan', 'refreshAllHero'), changed('c622'), red('_plan')],
  achieveDailyAward: [event('c623'), red('_plan')],

  // VIP, recharges and welfare
  vipLevel: [
    changed('c9'),
    tell('_bossPersonalController', 'onLevelChange'),
    tell('_vipManager', 'onVipLevel'),
    red('_demonSlay'),
    unlockBosses,
    greetSvip,
    reportUser,
  ],
  vipPoint: [tell('_vipManager', 'updateVipState'), event('c18'), prompt('onVipPointChange')],
  rechargeIngotTotal: [
    vipTitle,
    event('c16'),
    tell('_firstRechargeController', 'handlerRechargeAd'),
    reportUser,
    showFirstRecharge,
    ({ rechargeIngotTotal }, before) => App.dispatch('c714', rechargeIngotTotal - before),
    countForGifts,
  ],
  moneyConverTimes: [changed('c24')],
  levelFundBought: [event('c27')],
  platformVipLevel: [event('c594'), red('_platformVip')],
  platformVipDailyStatus: [event('c595'), red('_platformVip')],
  monthCard_m: [
    tell('_bossPersonalController', 'onLevelChange'),
    // The record counts in milliseconds.
    setMonthCard('monthCard_m', 1000),
    unlockBosses,
    welfare,
  ],
  monthCardPrize_m: [setMonthCard('monthCardPrize_m'), welfare],
  loginDay: [
    ({ loginDay }, before) => App.dispatch('c17', { oldVal: before, newVal: loginDay }),
    tell('_welfarehall', 'set_dailyLoginDay', now('loginDay')),
  ],
  loginDay30Lv: [tell('_welfarehall', 'set_dailyLoginDay', now('loginDay'))],
  getLoginRewardDay: [welfare],
  // A new month begins at 1 again.
  signDay: [ifRisen(event('c316')), welfare],
  pileReward: [ifRisen(event('c319')), welfare],
  signMonth: [event('c317'), welfare],
  signFlag: [event('c318'), welfare],
  sopenBox: [event('c93')],
  wechatShareAwardCount: [event('c102')],
  wechatShareAwardTime: [event('c102')],
  collectAwardState: [() => App.dispatch('c441', { type: 1 })],
  focusAwardState: [() => App.dispatch('c441', { type: 2 })],
  guideAwardState: [() => App.dispatch('c441', { type: 3 })],
  wxSubAward: [event('c713')],

  // Guild
  partyId: [(_, before) => App.dispatch('c394', { old: before }), tell('_party', 'refreshAllHero')],
  partySkillId: [event('c396'), red('_party')],
  partyActivity: [event('c397'), red('_party')],
  partyActivityLevel: [tell('_party', 'updateActivityLevel'), event('c398'), red('_party')],
  partyDayActivity: [event('c399'), red('_party')],
  partyDayActivityGrade: [event('c400'), red('_party')],
  partyDaySacrificeGrade: [event('c401'), red('_party')],
  partyDaySacrifice: [event('c406'), red('_party')],
  partyPerBossMaxId: [event('c407'), red('_partyPerBoss')],
  partyBossCount: [
    (_, before) => App.dispatch('c358', before),
    red('_partyBossManager'),
    prompt('onPartyBossCountChange'),
  ],
  partyDungeonNum: [red('_partyDungeon'), event('c548')],
  partyDungeonHelpNum: [red('_partyDungeon'), event('c549')],
  partyKillResetNum: [red('_partyDungeon'), event('c556')],
  partyPickResetNum: [red('_partyDungeon'), event('c557')],

  // Marriage, mentoring and friends
  masterTime: [event('c559'), red('_fate')],
  mateRid: [event('c560'), red('_fate')],
  mateName: [event('c561'), red('_fate')],
  buildLevel: [tell('_fate', 'getBuildProps'), tell('_fate', 'refreshAllHero'), event('c562'), red('_fate')],
  buildGrade: [tell('_fate', 'getBuildProps'), tell('_fate', 'refreshAllHero'), event('c563'), red('_fate')],
  buildExp: [tell('_fate', 'on_buildExp', old), tell('_fate', 'refreshAllHero'), event('c564'), red('_fate')],
  marryDungeonNum: [event('c565'), red('_fate')],
  masterRid: [tell('_fate', 'on_masterRid', old), event('c566'), red('_fate')],
  masterExp: [event('c567'), red('_fate')],
  followResetTime: [tell('_friendController', 'onFollowResetTime')],

  // Duties of the day
  dailyActive: daily('c264'),
  monthActive: daily('c265'),
  mentorDungeonNum: daily('c266'),
  mentorDungeonStatus: daily('c267'),
  mentorDungeonNpcNum: daily('c268'),
  mentorDungeonStar: [event('c269')],
  teamDungeonRewardStatus: daily('c271'),
  teamDungeonRewardNum: daily('c272'),
  prestigeValue: daily('c277'),
  prestigeLevel: daily('c278', tell('_prestige', 'refreshProps')),
  expMultiple: daily('c281'),
  inTeam: [event('c19')],

  // Companions
  upPetId: [({ _petController, upPetId }) => _petController?.petSysInfo.set_upPetId(upPetId), event('c15')],
  upPeriId: [({ _periController, upPeriId }) => _periController?.periSysInfo.set_upPeriId(upPeriId)],
  upStoicId: [({ _stoicController, upStoicId }) => _stoicController?.stoicSysInfo.set_upStoicId(upStoicId)],
  upSoldierId: [
    ({ _soldierController, upSoldierId }) => _soldierController?.sysInfo.set_upSoldierId(upSoldierId),
  ],
  upSpiritId: [({ _spiritController, upSpiritId }) => _spiritController?.sysInfo.set_upSpiritId(upSpiritId)],

  // Stages and dungeons
  seekHelpTimes: [tell('stageHelp', 'onHelpTimes')],
  giveHandTimes: [tell('stageHelp', 'onHelpTimes')],
  maxRoundId: [vipTitle, changed('c22')],
  mainChapterId: [
    tell('stageHelp', 'onMainChapterId', old),
    changed('c23'),
    () => use('PlatformUtils')?.postGameLog(6),
  ],
  maxTowerId: [unlockBosses, event('c154')],
  lastTowerId: [red('_dungeonController')],
  towerSweepCount: [red('_dungeonController')],
  fairylandRecordId: [event('c479')],
  dayAbyssDungeonId: [tell('_abyssController', 'updateNextDungeon'), event('c534')],
  maxAbyssDungeonId: [tell('_abyssController', 'updateNextDungeon'), event('c535')],
  darkTowerPower: [tell('_darkTower', 'on_darkTowerPower', old)],
  soulTowerPower: [tell('_soulTower', 'on_soulTowerPower', old)],
  teamDungeonNum: [
    tell('_teamDungeonController', 'set_remainingTimes', ({ teamDungeonNum }) => [
      (Data.getSystemParam('TEAM_DUNGEON_NUM') ?? 0) - teamDungeonNum,
    ]),
  ],

  // Bosses
  personalBossTimes: [red('_bossPersonalController')],
  SBossTowerCount: [event('c369')],
  worldBossCount: [event('c456'), event('c462')],
  worldBossAwardIsGot: [event('c457')],
  worldBossPoint: [event('c458')],
  worldBossPlanId: [event('c459')],
  cutSoulLv: [unlockBosses, event('c502')],
  cutSoulExp: [event('c502')],
  lastCutSoulExp: [event('c503')],
  cutSoulBossNum: [event('c504'), red('_demonSlay')],
  cutSoulBossNextAddTime: [event('c505'), red('_demonSlay')],
  cutSoulTimes: [red('_demonSlay'), event('c507')],
  lastCutSoulRoomStartTime: [
    ({ lastCutSoulRoomStartTime }) => {
      const room = use('SceneManager')?.room;
      if (!lastCutSoulRoomStartTime && isA(room, 'CutSoulRoom')) call(room, 'onTimeNull');
    },
    tell('_demonSlay', 'onStartTimeChange'),
  ],
  bloodyHelpNum: [event('c523')],

  // Against other players
  encounterCount: [event('c104')],
  encounterRank: [event('c104')],
  kingCount: [event('c110')],
  kingBuyCount: [event('c110')],
  kingRank: [event('c110')],
  kingHonorTimes: [event('c287'), red('_kingHonor')],
  kingHonorTotalTimes: [event('c287')],
  TroubledBattleGroundPoint: [event('c304')],
  bubblePointExp: [chatLine('bubble_point_addexp'), event('c628')],
  bubblePointExpMax: [event('c628')],
  bubbleMoneyTotal: [chatLine('bubble_point_add_money'), event('c629')],
  bubblePointAwardNum: [event('c630')],
  dartCarNum: [red('_bodyguardController')],

  // Lotteries
  altarEquipId: [altar('altarEquipId')],
  altarPetId: [altar('altarPetId')],
  altarSoldierId: [altar('altarSoldierId')],
  altarPeriId: [altar('altarPeriId')],
  recruitScore: [
    ({ _seekTreasure, recruitScore }) => {
      for (const info of _seekTreasure?.rankTargetRewardInfoArr ?? []) info.set_curVal(recruitScore ?? 0);
    },
  ],
};

/** The methods that the entity service calls, by their names. */
export const hooks = Object.fromEntries(
  Object.entries(HOOKS).map(([name, steps]) => [
    `on_${name}`,
    function (this: Player, before: unknown): void {
      for (const step of steps) guarded(step, undefined, this, before, name as Prop);
    },
  ]),
);
