/*
 * Connects the feature fields of the player with the registered names of their classes, and
 * derives the types of the features from this one map. `Field`, `Component`, `Operation` and
 * `Components` follow from `COMPONENTS`, so a new entry there changes them without further edits.
 * `furtherFeatures` finds registered features that the map leaves out, and `call` runs a method of
 * a feature by its name. The code creates no feature itself.
 */
import { type Classes, classes } from '#platform/core/classes';
import { SocketService } from '#platform/core/remote/SocketService';
import { ACCESSORS, PlayerCom } from './PlayerCom';

/**
 * Fields of the player that contain features, in the order of their creation. All other features are created
 * afterwards.
 */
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

/**
 * Union of the field names. `as const` on the map also keeps the values as literal types. With
 * plain strings, `Component` couldn't tell which class belongs to a field.
 */
export type Field = keyof typeof COMPONENTS;

/**
 * Goes from the field to the registered name, and from there to the class in `Classes`. For
 * example, `_rune` leads to 'Rune' and then to the instance type of that class. A name that
 * `Classes` doesn't contain is a compile error here.
 */
export type Component<F extends Field> = InstanceType<Classes[(typeof COMPONENTS)[F]]>;

/** Name of a method of the feature in the field `F`. */
export type Operation<F extends Field> = keyof Component<F> & string;

/** Features are undefined if they couldn't be created, and after the player was removed. */
export type Components = { [F in Field]?: Component<F> };

/**
 * Returns the classes of all registered features that have a static `in` or `instance`, but no field in the
 * player.
 */
export function furtherFeatures(): (new () => PlayerCom)[] {
  // The wider type is needed because `includes` on the literal values would accept just these
  // literals, not an arbitrary registered name.
  const withField: readonly string[] = Object.values(COMPONENTS);
  // Names are compared by the part after the last dot, so 'com.Rune' would count as 'Rune'.
  // Without a dot, `lastIndexOf` gives -1 and the slice starts at 0, which keeps the whole name.
  // `PlayerCom` itself drops out, because its prototype is no instance of itself. `Object.hasOwn`
  // ignores inherited accessors, so a subclass needs its own.
  return classes.registered
    .filter(name => !withField.includes(name.slice(name.lastIndexOf('.') + 1)))
    .map(name => classes.find<new () => PlayerCom>(name)!)
    .filter(type => type.prototype instanceof PlayerCom && ACCESSORS.some(name => Object.hasOwn(type, name)));
}

/** Calls a method of a feature if both exist. Errors are logged, so that later calls still happen. */
export function call(feature: object | undefined, operation: string, args: readonly unknown[] = []): void {
  // Callers can pass a field of `Components` without a check, because nothing happens if it is
  // undefined.
  if (feature) SocketService.instance.run(feature, operation, args);
}
