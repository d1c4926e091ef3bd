import type { Classes } from '../platform/core/classes';
import { SocketService } from '../platform/core/remote/SocketService';

/** The features of a player by the fields that hold them, in the order of their making: class and area. */
export const COMPONENTS = {
  _gmAnnounce: ['GMAnnounce', 'widgets'],
  _fcmManager: ['FcmManager', 'tasks'],
  _settingManager: ['SettingManager', 'player'],
  _animationController: ['AnimationCon', 'ui'],
  _petController: ['PetCon', 'companions'],
  _periController: ['PeriCon', 'companions'],
  _stoicController: ['StoicCon', 'companions'],
  _soldierController: ['SoldierCon', 'companions'],
  assistController: ['AssistCon', 'companions'],
  avatarTrain: ['AvatarTrain', 'advancement'],
  warSpirtCon: ['WarSpiritCon', 'companions'],
  _lordController: ['LordCon', 'advancement'],
  _playerLevel: ['PlayerLevel', 'player'],
  _chatController: ['ChatCon', 'social'],
  _task: ['TaskCon', 'tasks'],
  _func: ['Func', 'player'],
  _ranking: ['Ranking', 'social'],
  _vipManager: ['VipManager', 'shop'],
  playerStrong: ['PlayerStrong', 'advancement'],
  _friendController: ['FriendCon', 'social'],
  _mailController: ['MailCon', 'social'],
  _party: ['Party', 'guild'],
  _plan: ['Plan', 'tasks'],
  _shareCon: ['ShareCon', 'social'],
  _items: ['BagItems', 'player'],
  _posterSuit: ['PosterSuit', 'advancement'],
  shop: ['Shop', 'shop'],
  _resolveController: ['ResolveCon', 'advancement'],
  _talismanController: ['TalismanCon', 'companions'],
  _heroEquips: ['HeroEquips', 'equipment'],
  _godEquipController: ['GodEquipCon', 'equipment'],
  _rebirthController: ['RebirthCon', 'advancement'],
  _promoteController: ['PromoteCon', 'advancement'],
  _suitClientController: ['SuitCon', 'advancement'],
  _spiritController: ['SpiritCon', 'companions'],
  _diamondCon: ['DiamondCon', 'equipment'],
  _rewardBoxCon: ['RewardBoxCon', 'advancement'],
  _titleController: ['TitleCon', 'advancement'],
  _yinyang: ['YinYang', 'advancement'],
  _rune: ['Rune', 'advancement'],
  _heroVein: ['HeroVein', 'equipment'],
  _prestige: ['Prestige', 'tasks'],
  _talentController: ['TalentCon', 'advancement'],
  _fetterCon: ['FetterCon', 'companions'],
  _seekTreasure: ['SeekTreasure', 'activities'],
  _welfarehall: ['Welfarehall', 'shop'],
  fundController: ['FundCon', 'shop'],
  _serverOpenController: ['ServerOpenCon', 'activities'],
  _dailyRechargeController: ['DailyChargeCon', 'shop'],
  _surpriseTimeController: ['SurpriseTimeCon', 'activities'],
  _firstRechargeController: ['FirstChargeCon', 'shop'],
  _oneYuanController: ['OneYuanCon', 'shop'],
  _timeLimit: ['TimeLimitCon', 'activities'],
  _gameShare: ['GameShareManager', 'shop'],
  _dailyTask: ['DailyTask', 'tasks'],
  _hangUp: ['HangUpExp', 'tasks'],
  _platformVip: ['PlatformVip', 'shop'],
  _openGift: ['OpenGift', 'shop'],
  _dynamicActivityCon: ['DynamicActivityCon', 'activities'],
  _continuousLoginController: ['ContinueLoginCon', 'activities'],
  _activityHallClientController: ['ActivityHallCon', 'activities'],
  _fate: ['FateCon', 'social'],
  round: ['PlayerRound', 'shop'],
  stageHelp: ['StageHelpCon', 'dungeons'],
  _bossPersonalController: ['BossPerCon', 'bosses'],
  _worldBoss: ['WorldBossCon', 'bosses'],
  _dungeonController: ['DungeonCon', 'dungeons'],
  _timeChallenge: ['TimeChallengeCon', 'dungeons'],
  _bodyguardController: ['BodyguardCon', 'competition'],
  _teamDungeonController: ['TeamDungeonCon', 'dungeons'],
  _imperialExamController: ['ImperialExamCon', 'competition'],
  _scrambleBossController: ['ScrambleCon', 'bosses'],
  _partyBossManager: ['PartyBossManager', 'guild'],
  _fairylandDungeonController: ['FairylandCon', 'dungeons'],
  _troubledBattleController: ['TroBattleCon', 'competition'],
  _pk: ['PK', 'competition'],
  _bloodyBattle: ['BloodyBattleCon', 'bosses'],
  _duelKingController: ['DuelKingCon', 'competition'],
  _crossBoss: ['CrossBossCon', 'bosses'],
  _abyssController: ['AbyssCon', 'dungeons'],
  _partyDungeon: ['PartyDungeonCon', 'guild'],
  _fighterMathController: ['FighterMathCon', 'competition'],
  three: ['Three', 'competition'],
  _undertown: ['Undertown', 'dungeons'],
  _kingHonor: ['KingHonor', 'competition'],
  _turnTable: ['Turntable', 'activities'],
  _partyPerBoss: ['PartyPersonalBoss', 'guild'],
  _bubblePoint: ['BubblePoint', 'competition'],
  _wanted: ['Wanted', 'bosses'],
  bossBefail: ['BossBefail', 'bosses'],
  overLord: ['OverLord', 'competition'],
  _demonSlay: ['DemonSlay', 'bosses'],
  _specialBossCon: ['SpecialBossCon', 'bosses'],
  _darkTower: ['DarkTower', 'dungeons'],
  _outSideCon: ['OutSideCon', 'bosses'],
  _failGift: ['FailGift', 'shop'],
  _wxSub: ['WxSub', 'social'],
  _soulTower: ['SoulTower', 'dungeons'],
  _soulSeal: ['SoulSeal', 'companions'],
  _soulSealCps: ['SoulSealCps', 'companions'],
  _plot: ['Plot', 'hud'],
} as const;

export type Field = keyof typeof COMPONENTS;

declare module '../platform/core/classes' {
  interface Awaited extends Record<(typeof COMPONENTS)[Field][0], true> {}
}

/** Where nobody has written a class yet, anything goes. */
type Instance<K> = K extends keyof Classes
  ? Classes[K] extends new (
      ...args: any[]
    ) => infer I
    ? I
    : any
  : any;

export type Component<F extends Field> = Instance<(typeof COMPONENTS)[F][0]>;

/** What can be called on it, once it is written. */
export type Operation<F extends Field> = keyof Component<F> & string;

/** A feature that is not written yet is absent. */
export type Components = { [F in Field]?: Component<F> };

/** Calls a feature that may be absent or lack the operation. Its failure stops nothing that comes behind it. */
export function call(feature: object | undefined, operation: string, args: readonly unknown[] = []): void {
  if (feature) SocketService.instance.run(feature, operation, args);
}
