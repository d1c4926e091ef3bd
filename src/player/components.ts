import { type Classes, use } from '../platform/core/classes';
import { SocketService } from '../platform/core/remote/SocketService';

/** The features of a player by the fields that hold them, in the order of their making. */
export const COMPONENTS = {
  _gmAnnounce: 'GMAnnounce',
  _fcmManager: 'FcmManager',
  _settingManager: 'SettingManager',
  _animationController: 'AnimationCon',
  _petController: 'PetCon',
  _periController: 'PeriCon',
  _stoicController: 'StoicCon',
  _soldierController: 'SoldierCon',
  assistController: 'AssistCon',
  avatarTrain: 'AvatarTrain',
  warSpirtCon: 'WarSpiritCon',
  _lordController: 'LordCon',
  _playerLevel: 'PlayerLevel',
  _chatController: 'ChatCon',
  _task: 'TaskCon',
  _func: 'Func',
  _ranking: 'Ranking',
  _vipManager: 'VipManager',
  playerStrong: 'PlayerStrong',
  _friendController: 'FriendCon',
  _mailController: 'MailCon',
  _party: 'Party',
  _plan: 'Plan',
  _shareCon: 'ShareCon',
  _items: 'BagItems',
  _posterSuit: 'PosterSuit',
  shop: 'Shop',
  _resolveController: 'ResolveCon',
  _talismanController: 'TalismanCon',
  _heroEquips: 'HeroEquips',
  _godEquipController: 'GodEquipCon',
  _rebirthController: 'RebirthCon',
  _promoteController: 'PromoteCon',
  _suitClientController: 'SuitCon',
  _spiritController: 'SpiritCon',
  _diamondCon: 'DiamondCon',
  _rewardBoxCon: 'RewardBoxCon',
  _titleController: 'TitleCon',
  _yinyang: 'YinYang',
  _rune: 'Rune',
  _heroVein: 'HeroVein',
  _prestige: 'Prestige',
  _talentController: 'TalentCon',
  _fetterCon: 'FetterCon',
  _seekTreasure: 'SeekTreasure',
  _welfarehall: 'Welfarehall',
  fundController: 'FundCon',
  _serverOpenController: 'ServerOpenCon',
  _dailyRechargeController: 'DailyChargeCon',
  _surpriseTimeController: 'SurpriseTimeCon',
  _firstRechargeController: 'FirstChargeCon',
  _oneYuanController: 'OneYuanCon',
  _timeLimit: 'TimeLimitCon',
  _gameShare: 'GameShareManager',
  _dailyTask: 'DailyTask',
  _hangUp: 'HangUpExp',
  _platformVip: 'PlatformVip',
  _openGift: 'OpenGift',
  _dynamicActivityCon: 'DynamicActivityCon',
  _continuousLoginController: 'ContinueLoginCon',
  _activityHallClientController: 'ActivityHallCon',
  _fate: 'FateCon',
  round: 'PlayerRound',
  stageHelp: 'StageHelpCon',
  _bossPersonalController: 'BossPerCon',
  _worldBoss: 'WorldBossCon',
  _dungeonController: 'DungeonCon',
  _timeChallenge: 'TimeChallengeCon',
  _bodyguardController: 'BodyguardCon',
  _teamDungeonController: 'TeamDungeonCon',
  _imperialExamController: 'ImperialExamCon',
  _scrambleBossController: 'ScrambleCon',
  _partyBossManager: 'PartyBossManager',
  _fairylandDungeonController: 'FairylandCon',
  _troubledBattleController: 'TroBattleCon',
  _pk: 'PK',
  _bloodyBattle: 'BloodyBattleCon',
  _duelKingController: 'DuelKingCon',
  _crossBoss: 'CrossBossCon',
  _abyssController: 'AbyssCon',
  _partyDungeon: 'PartyDungeonCon',
  _fighterMathController: 'FighterMathCon',
  three: 'Three',
  _undertown: 'Undertown',
  _kingHonor: 'KingHonor',
  _turnTable: 'Turntable',
  _partyPerBoss: 'PartyPersonalBoss',
  _bubblePoint: 'BubblePoint',
  _wanted: 'Wanted',
  bossBefail: 'BossBefail',
  overLord: 'OverLord',
  _demonSlay: 'DemonSlay',
  _specialBossCon: 'SpecialBossCon',
  _darkTower: 'DarkTower',
  _outSideCon: 'OutSideCon',
  _failGift: 'FailGift',
  _wxSub: 'WxSub',
  _soulTower: 'SoulTower',
  _soulSeal: 'SoulSeal',
  _soulSealCps: 'SoulSealCps',
  _plot: 'Plot',
} as const;

export type Field = keyof typeof COMPONENTS;

/** Where nobody has written a class yet, anything goes. */
type Instance<K> = K extends keyof Classes
  ? Classes[K] extends new (
      ...args: any[]
    ) => infer I
    ? I
    : any
  : any;

export type Component<F extends Field> = Instance<(typeof COMPONENTS)[F]>;

/** A feature that is not written yet is absent. */
export type Components = { [F in Field]?: Component<F> };

/** As `use`, also for classes that nobody has written yet: their calls are checked from the day they exist. */
export const reach = use as <K extends string>(
  name: K,
) => K extends keyof Classes ? ReturnType<typeof use<K>> : any;

/** Calls a feature that may be absent or lack the operation. Its failure stops nothing that comes behind it. */
export function call(feature: object | undefined, operation: string, args: readonly unknown[] = []): void {
  if (feature) SocketService.instance.run(feature, operation, args);
}
