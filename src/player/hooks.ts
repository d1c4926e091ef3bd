/*
 * Turns a table of property names into `on_<name>` methods that carry a changed player value to
 * the rest of the game: events, controllers, red dots, prompts and reports. A step is a function
 * of the player and the previous value. It reads the new value from the player itself, so the
 * property must already be assigned when the method is called. Factories such as `tell`, `event`,
 * `changed` and `red` build the common steps, and inline functions cover the special cases.
 * Literal entries come after the spread of `CURRENCIES`, so the longer list for `ingot` wins over
 * a plain `[money]`. A property without an entry gets no method.
 */
import { Data } from '#data/Data';
import { LogType } from '#data/LogType';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { isA, use } from '#platform/core/classes';
import { guarded } from '#platform/core/log';
import { SceneManager } from '#scene/SceneManager';
import { RedManager } from '#ui/red/RedManager';
import { call } from './components';
import {
  altar,
  announceSvip,
  CURRENCIES,
  changed,
  chatLine,
  countForGifts,
  daily,
  event,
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

/** Actions for each property. They run in this order when the property has changed. */
const HOOKS: { readonly [P in Prop]?: readonly Step[] } = {
  ...Object.fromEntries(CURRENCIES.map(name => [name, [money]])),
  ingot: [money, reportUser, offerIngots],

  // Identity
  name: [() => SceneManager.in.updatePlayerName(), changed(Events.nameChanged)],
  icon: [event(Events.iconChanged)],
  sex: [changed(Events.sexChanged)],
  iosPayLv: [event(Events.iosPayLvChanged)],
  battleHeroId: [event(Events.battleHeroIdChanged)],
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
    changed(Events.levelChanged),
    prompt('onPlayerLevelChange'),
    unlockBosses,
    reportLevel,
    reportUser,
    showLevel,
    reportRole,
  ],
  exp: [
    ({ exp }, before) => App.dispatch(Events.expChanged, { now: exp, old: before, addValue: exp - before }),
  ],
  grade: [
    ({ grade }, before) => App.dispatch(Events.gradeChanged, { oldVal: before, newVal: grade }),
    tell('_rebirthController', 'updateLevelProp'),
    tell('_bossPersonalController', 'onLevelChange'),
  ],
  maxAbility: [event(Events.maxAbilityChanged)],
  cultivationVal: [({ cultivationVal }) => App.dispatch(Events.cultivationValChanged, { cultivationVal })],
  cultivateCount: [({ cultivateCount }) => App.dispatch(Events.cultivateCountChanged, { cultivateCount })],
  culBuyCount: [({ culBuyCount }) => App.dispatch(Events.culBuyCountChanged, { culBuyCount })],
  veinLv: [tell('_heroVein', 'onChangeVeinLv')],
  decompExp: [({ _diamondCon, decompExp }) => lvInfo(_diamondCon)?.setLevelAndExp(undefined, decompExp)],
  decompLv: [({ _diamondCon, decompLv }) => lvInfo(_diamondCon)?.setLevelAndExp(decompLv, undefined)],
  planId: [
    tell('_plan', 'refreshAllHero'),
    event(Events.planIdChanged),
    red('_plan'),
    () => RedManager.onPlanId(),
    tell('_bloodyBattle', 'checkState'),
  ],
  achieveExp: [event(Events.achieveExpChanged)],
  achieveLevel: [tell('_plan', 'refreshAllHero'), changed(Events.achieveLevelChanged), red('_plan')],
  achieveDailyAward: [event(Events.achieveDailyAwardChanged), red('_plan')],

  // VIP, recharges and welfare
  vipLevel: [
    changed(Events.vipLevelChanged),
    tell('_bossPersonalController', 'onLevelChange'),
    tell('_vipManager', 'onVipLevel'),
    red('_demonSlay'),
    unlockBosses,
    announceSvip,
    reportUser,
  ],
  vipPoint: [
    tell('_vipManager', 'updateVipState'),
    event(Events.vipPointChanged),
    prompt('onVipPointChange'),
  ],
  rechargeIngotTotal: [
    vipTitle,
    event(Events.rechargeIngotTotalChanged),
    tell('_firstRechargeController', 'handlerRechargeAd'),
    reportUser,
    showFirstRecharge,
    ({ rechargeIngotTotal }, before) => App.dispatch(Events.recharged, rechargeIngotTotal - before),
    countForGifts,
  ],
  moneyConverTimes: [changed(Events.moneyConverTimesChanged)],
  levelFundBought: [event(Events.levelFundBoughtChanged)],
  platformVipLevel: [event(Events.platformVipLevelChanged), red('_platformVip')],
  platformVipDailyStatus: [event(Events.platformVipDailyStatusChanged), red('_platformVip')],
  monthCard_m: [
    tell('_bossPersonalController', 'onLevelChange'),
    // `monthCardInfo` expects milliseconds.
    setMonthCard('monthCard_m', 1000),
    welfare,
  ],
  monthCardPrize_m: [setMonthCard('monthCardPrize_m'), welfare],
  loginDay: [
    ({ loginDay }, before) => App.dispatch(Events.loginDayChanged, { oldVal: before, newVal: loginDay }),
    tell('_welfarehall', 'set_dailyLoginDay', now('loginDay')),
  ],
  loginDay30Lv: [tell('_welfarehall', 'set_dailyLoginDay', now('loginDay'))],
  getLoginRewardDay: [welfare],
  // `signDay` returns to 1 in a new month. This raises no event.
  signDay: [ifRisen(event(Events.signDayChanged)), welfare],
  pileReward: [ifRisen(event(Events.pileRewardChanged)), welfare],
  signMonth: [event(Events.signMonthChanged), welfare],
  signFlag: [event(Events.signFlagChanged), welfare],
  wechatShareAwardCount: [event(Events.shareAwardChanged)],
  wechatShareAwardTime: [event(Events.shareAwardChanged)],
  collectAwardState: [() => App.dispatch(Events.followAwardChanged, { type: 1 })],
  focusAwardState: [() => App.dispatch(Events.followAwardChanged, { type: 2 })],
  guideAwardState: [() => App.dispatch(Events.followAwardChanged, { type: 3 })],
  wxSubAward: [event(Events.wxSubAwardChanged)],

  // Guild
  partyId: [
    (_, before) => App.dispatch(Events.partyIdChanged, { old: before }),
    tell('_party', 'refreshAllHero'),
  ],
  partySkillId: [event(Events.partySkillIdChanged), red('_party')],
  partyActivity: [event(Events.partyActivityChanged), red('_party')],
  partyActivityLevel: [
    tell('_party', 'updateActivityLevel'),
    event(Events.partyActivityLevelChanged),
    red('_party'),
  ],
  partyDayActivity: [event(Events.partyDayActivityChanged), red('_party')],
  partyDayActivityGrade: [event(Events.partyDayActivityGradeChanged), red('_party')],
  partyDaySacrificeGrade: [event(Events.partyDaySacrificeGradeChanged), red('_party')],
  partyDaySacrifice: [event(Events.partyDaySacrificeChanged), red('_party')],
  partyPerBossMaxId: [event(Events.partyPerBossMaxIdChanged), red('_partyPerBoss')],
  partyBossCount: [
    (_, before) => App.dispatch(Events.partyBossCountChanged, before),
    red('_partyBossManager'),
    prompt('onPartyBossCountChange'),
  ],
  partyDungeonNum: [red('_partyDungeon'), event(Events.partyDungeonNumChanged)],
  partyDungeonHelpNum: [red('_partyDungeon'), event(Events.partyDungeonHelpNumChanged)],
  partyKillResetNum: [red('_partyDungeon'), event(Events.partyKillResetNumChanged)],
  partyPickResetNum: [red('_partyDungeon'), event(Events.partyPickResetNumChanged)],

  // Marriage, mentors and friends
  masterTime: [event(Events.masterTimeChanged), red('_fate')],
  mateRid: [event(Events.mateRidChanged), red('_fate')],
  mateName: [event(Events.mateNameChanged), red('_fate')],
  buildLevel: [
    tell('_fate', 'getBuildProps'),
    tell('_fate', 'refreshAllHero'),
    event(Events.buildLevelChanged),
    red('_fate'),
  ],
  buildGrade: [
    tell('_fate', 'getBuildProps'),
    tell('_fate', 'refreshAllHero'),
    event(Events.buildGradeChanged),
    red('_fate'),
  ],
  buildExp: [
    tell('_fate', 'on_buildExp', old),
    tell('_fate', 'refreshAllHero'),
    event(Events.buildExpChanged),
    red('_fate'),
  ],
  marryDungeonNum: [event(Events.marryDungeonNumChanged), red('_fate')],
  masterRid: [tell('_fate', 'on_masterRid', old), event(Events.masterKnown), red('_fate')],
  masterExp: [event(Events.masterExpChanged), red('_fate')],
  followResetTime: [tell('_friendController', 'onFollowResetTime')],

  // Daily tasks
  dailyActive: daily(Events.dailyActiveChanged),
  monthActive: daily(Events.monthActiveChanged),
  mentorDungeonNum: daily(Events.mentorDungeonNumChanged),
  mentorDungeonStatus: daily(Events.mentorDungeonStatusChanged),
  mentorDungeonNpcNum: daily(Events.mentorDungeonNpcNumChanged),
  mentorDungeonStar: [event(Events.mentorDungeonStarChanged)],
  teamDungeonRewardStatus: daily(Events.teamDungeonRewardStatusChanged),
  teamDungeonRewardNum: daily(Events.teamDungeonRewardNumChanged),
  prestigeValue: daily(Events.prestigeValueChanged),
  prestigeLevel: daily(Events.prestigeLevelChanged, tell('_prestige', 'refreshProps')),
  expMultiple: daily(Events.expMultipleChanged),
  inTeam: [event(Events.inTeamChanged)],

  // Companions
  upPetId: [
    ({ _petController, upPetId }) => _petController?.petSysInfo.set_upPetId(upPetId),
    event(Events.upPetIdChanged),
  ],
  upPeriId: [({ _periController, upPeriId }) => _periController?.periSysInfo.set_upPeriId(upPeriId)],
  upStoicId: [({ _stoicController, upStoicId }) => _stoicController?.stoicSysInfo.set_upStoicId(upStoicId)],
  upSoldierId: [
    ({ _soldierController, upSoldierId }) => _soldierController?.sysInfo.set_upSoldierId(upSoldierId),
  ],
  upSpiritId: [({ _spiritController, upSpiritId }) => _spiritController?.sysInfo.set_upSpiritId(upSpiritId)],

  // Stages and dungeons
  maxRoundId: [vipTitle, changed(Events.maxRoundIdChanged)],
  mainChapterId: [
    tell('stageHelp', 'onMainChapterId', old),
    changed(Events.mainChapterIdChanged),
    () => use('PlatformUtils')?.postGameLog(LogType.STAGE_PASSED),
  ],
  seekHelpTimes: [event('seekHelpTimesChanged')],
  maxTowerId: [unlockBosses, event(Events.maxTowerIdChanged)],
  lastTowerId: [red('_dungeonController')],
  towerSweepCount: [red('_dungeonController')],
  fairylandRecordId: [event(Events.fairylandRecordIdChanged)],
  dayAbyssDungeonId: [tell('_abyssController', 'updateNextDungeon'), event(Events.dayAbyssDungeonIdChanged)],
  maxAbyssDungeonId: [
    // Stops the automatic challenges of the abyss when the player has passed its last stage.
    ({ _abyssController: abyss, dayAbyssDungeonId }) => {
      // The right side is the controller's own `maxAbyssDungeonId`, not the player property of the
      // same name whose change runs this hook. The left side is the player's `dayAbyssDungeonId`.
      // With 30 on both sides the automatic state is reset; with 30 and 29 nothing happens here.
      // The comparison also covers a missing controller: `abyss?.` then gives undefined, which
      // can't equal a defined ID, so the call after it needs no `?.`. Keep that in mind if
      // `dayAbyssDungeonId` ever becomes optional. The check runs before `updateNextDungeon`, so
      // it compares the values as they are before that call.
      if (dayAbyssDungeonId === abyss?.maxAbyssDungeonId) abyss.resetAutoState();
    },
    tell('_abyssController', 'updateNextDungeon'),
    event(Events.maxAbyssDungeonIdChanged),
  ],
  darkTowerPower: [tell('_darkTower', 'on_darkTowerPower', old)],
  soulTowerPower: [tell('_soulTower', 'on_soulTowerPower', old)],
  teamDungeonNum: [
    tell('_teamDungeonController', 'set_remainingTimes', ({ teamDungeonNum }) => [
      (Data.getSystemParam('TEAM_DUNGEON_NUM') ?? 0) - teamDungeonNum,
    ]),
  ],

  // Bosses
  personalBossTimes: [red('_bossPersonalController')],
  SBossTowerCount: [event(Events.SBossTowerCountChanged)],
  worldBossCount: [event(Events.worldBossCountChanged), event(Events.worldBossEntryChanged)],
  worldBossAwardIsGot: [event(Events.worldBossAwardChanged)],
  worldBossPoint: [event(Events.worldBossPointChanged)],
  worldBossPlanId: [event(Events.worldBossPlanIdChanged)],
  cutSoulLv: [unlockBosses, event(Events.cutSoulLvChanged)],
  cutSoulExp: [event(Events.cutSoulLvChanged)],
  lastCutSoulExp: [event(Events.lastCutSoulExpChanged)],
  cutSoulBossNum: [event(Events.cutSoulBossNumChanged), red('_demonSlay')],
  cutSoulBossNextAddTime: [event(Events.cutSoulBossNextAddTimeChanged), red('_demonSlay')],
  cutSoulTimes: [red('_demonSlay'), event(Events.cutSoulTimesChanged)],
  lastCutSoulRoomStartTime: [
    ({ lastCutSoulRoomStartTime }) => {
      // The room is looked up when the step runs, because the player may have moved to another
      // room since the table was built or since the last change. Don't move this lookup out of the
      // function: the table is created once, when the module loads, and would keep whatever room
      // existed then. The lookup has no `?.` on `SceneManager.in`, so this step relies on the
      // scene manager being there. The local constant makes the class check and the call below use
      // the same room object.
      const room = SceneManager.in.room;
      // Only a cleared start time matters to the room. The `!` treats 0, null and undefined alike:
      // a change from 5000 to 0 calls `onTimeNull`, while a change from 0 to 5000 skips it. The
      // class check is needed because the property can change while the player is in some other
      // room, which need not have this method. The class is given by name, so this module doesn't
      // import the room's class. The next step, `onStartTimeChange`, is a separate entry in the
      // list and so isn't limited by this condition; it follows both when the time is cleared and
      // when it is set.
      if (!lastCutSoulRoomStartTime && isA(room, 'CutSoulRoom')) call(room, 'onTimeNull');
    },
    tell('_demonSlay', 'onStartTimeChange'),
  ],
  bloodyHelpNum: [event(Events.bloodyHelpNumChanged)],

  // Fights against other players
  encounterCount: [event(Events.ladderCountChanged)],
  encounterRank: [event('ladderStandingChanged')],
  encounterLastTime: [event('ladderStandingChanged')],
  kingRank: [event('ladderStandingChanged')],
  kingHonorTimes: [event(Events.kingHonorTimesChanged), red('_kingHonor')],
  kingHonorTotalTimes: [event(Events.kingHonorTimesChanged)],
  TroubledBattleGroundPoint: [event(Events.TroubledBattleGroundPointChanged)],
  bubblePointExp: [chatLine('bubble_point_addexp'), event(Events.bubblePointExpChanged)],
  bubblePointExpMax: [event(Events.bubblePointExpChanged)],
  bubbleMoneyTotal: [chatLine('bubble_point_add_money'), event(Events.bubbleMoneyTotalChanged)],
  bubblePointAwardNum: [event(Events.bubblePointAwardNumChanged)],
  dartCarNum: [red('_bodyguardController')],

  // Lotteries
  altarEquipId: [altar('altarEquipId')],
  altarPetId: [altar('altarPetId')],
  altarSoldierId: [altar('altarSoldierId')],
  altarPeriId: [altar('altarPeriId')],
  recruitScore: [
    ({ _seekTreasure, recruitScore }) => {
      // Hands the same absolute score to the whole list, not the amount gained. If the score rises
      // from 100 to 120 and the list has three entries, there are three calls of
      // `set_curVal(120)`, and the previous value 100 isn't used. Running the step again with an
      // unchanged score therefore passes the same numbers again. The fallback to an empty array
      // makes the loop do nothing while the controller or its list is missing. Nothing is queued
      // for later in that case, so a list created afterwards has to take the score from the
      // player. A missing score counts as 0.
      for (const info of _seekTreasure?.rankTargetRewardInfoArr ?? []) info.set_curVal(recruitScore ?? 0);
    },
  ],
};

/** Methods that the entity service calls by name when a property has changed. */
export const hooks = Object.fromEntries(
  Object.entries(HOOKS).map(([name, steps]) => [
    `on_${name}`,
    function (this: Player, before: unknown): void {
      // Runs the steps one after another in table order. The enclosing function must stay a
      // `function`, not an arrow, because the player arrives as `this`. A step gets the player,
      // the previous value and the property's name; the name is there because one step, such as
      // `money`, can stand in the lists of several properties. For `exp` going from 100 to 150,
      // the method is called with 100, the step reads 150 from the player, and the event carries
      // an `addValue` of 50. Nothing here compares old and new values, so a call without a real
      // change still runs the list. Nothing is awaited either: asynchronous work begun by a step
      // doesn't delay the next one.
      for (const step of steps) guarded(step, undefined, this, before, name as Prop);
    },
  ]),
);
