import type { BulletEntry } from './creationRecords';

/** Every configuration table by name. An area adds its own in its tables.ts, by declaration merging. */
export interface Tables {
  ArmorGuiseData: ArmorGuiseData[];
  AttData: AttData[];
  AvatarData: AvatarData[];
  BuffDataNew: BuffDataNew[];
  BuffResData: BuffResData[];
  BulletDataNew: BulletDataNew[];
  CaromData: CaromData[];
  CombatAI: CombatAI[];
  ConstantData: ConstantData[];
  CycleData: CycleData[];
  DropGroupData: DropGroupData[];
  EquipRandomAttData: EquipRandomAttData[];
  EquipSuitData: EquipSuitData[];
  ExteriorData: ExteriorData[];
  HeroData: HeroData[];
  HeroResData: HeroResData[];
  ItemData: ItemData[];
  ItemUpgradeData: ItemUpgradeData[];
  MoneyListData: MoneyListData[];
  MsgData: MsgData[];
  OpenFunctionData: OpenFunctionData[];
  PartyData: PartyData[];
  PetData: PetData[];
  RankData: RankData[];
  RedPointData: RedPointData[];
  ResSourceData: ResSourceData[];
  RoomData: RoomData[];
  SkillDataNew: SkillDataNew[];
  SkillResData: SkillResData[];
  SoldierData: SoldierData[];
  SoldierExteriorData: SoldierExteriorData[];
  SoulTreasureData: SoulTreasureData[];
  SpiritData: SpiritData[];
  SynthesisLvData: SynthesisLvData[];
  SystemParamData: SystemParamData;
  TaskDataNew: TaskDataNew[];
  UIViewNameData: UIViewNameData[];
  WarSpirit: WarSpirit[];
}

export type Row<T extends keyof Tables> = Tables[T] extends (infer R)[] ? R : Tables[T];

/** "itemId", or "levels.buffId" for a column inside lists and records. */
type Column<R> = R extends readonly (infer E)[]
  ? Column<E>
  : R extends object
    ? { [K in keyof R & string]-?: K | `${K}.${Column<NonNullable<R[K]>>}` }[keyof R & string]
    : never;

/** A table's rows by key, or by another column. */
type Target = { [T in keyof Tables]: T | `${T}.${keyof Row<T> & string}` }[keyof Tables];

/** Attributes: a row of EquipRandomAttData, or the parameter that names it, so many times. */
type Share = readonly [row: number | keyof SystemParamData | undefined, times?: number];

/** What a level, a star or the like gives, and what all experience inside it adds. */
export interface GrowthStep {
  readonly gives: Share;
  readonly within?: Share;
}

/** Ways whose steps have no experience inside them. */
export const plainWays = (
  rows: readonly { readonly datas?: readonly { readonly attId?: number }[] }[],
): GrowthStep[][] => rows.map(({ datas = [] }) => datas.map(({ attId }) => ({ gives: [attId] })));

/** What `npm run check` asks of the rows. Each tables.ts may export such `rules`. */
export interface TableRules {
  /** Columns that name a row elsewhere; 0 and the empty text stand for none. */
  refs?: { [T in keyof Tables]?: { [C in Column<Row<T>>]?: Target } };
  /** Columns that lead from row to row of one table, and never back to where they began. */
  ends?: { [T in keyof Tables]?: Column<Row<T>>[] };
  /** Columns that show what can be won, with those that name it: nobody is promised what he can't get. */
  previews?: { [T in keyof Tables]?: { [C in Column<Row<T>>]?: Column<Row<T>>[] } };
  /** Messages that the code cuts at their commas, with the number of words that it needs. */
  words?: Record<string, number>;
  /** Ways up, from the first step on. Growing never makes a player weaker. */
  growth?: { [T in keyof Tables]?: (rows: readonly Row<T>[]) => readonly (readonly GrowthStep[])[] };
  /** Whatever else can be wrong with a row, in words. `has` tells whether a table knows a key. */
  rows?: {
    [T in keyof Tables]?: (
      row: Row<T>,
      has: (table: keyof Tables, key: unknown) => boolean,
    ) => Iterable<string>;
  };
}

export const rules: TableRules = {
  refs: {
    ArmorGuiseData: { heroId: 'HeroData' },
    AttData: { depend: 'AttData.name', maxValue: 'AttData.name' },
    AvatarData: { heroId: 'HeroData' },
    BuffDataNew: {
      effect: 'BuffResData',
      'trigger.buffId': 'BuffDataNew',
      'trigger.buffId2': 'BuffDataNew',
      'damage.dependAttr': 'AttData.name',
      'damage.maxHurtDependAttr': 'AttData.name',
      'added.attribute': 'AttData.name',
      'added.dependAttr': 'AttData.name',
    },
    BulletDataNew: { 'bullets.buffId': 'BuffDataNew' },
    DropGroupData: {
      dropCycle: 'CycleData',
      'data.item.id': 'ItemData',
      'data.money.type': 'MoneyListData',
      'data.drop.id': 'DropGroupData',
    },
    EquipRandomAttData: { 'att.att': 'AttData.name' },
    EquipSuitData: { unit: 'ItemData' },
    ExteriorData: { heroId: 'HeroData' },
    HeroData: { guise: 'HeroResData', skillList: 'SkillDataNew' },
    ItemData: {
      gainSource: 'ResSourceData',
      equipAtt: 'EquipRandomAttData',
      decomposeDropId: 'DropGroupData',
      disappearDropId: 'DropGroupData',
    },
    ItemUpgradeData: { itemId: 'ItemData' },
    MoneyListData: { itemId: 'ItemData' },
    PetData: { heroId: 'HeroData' },
    ResSourceData: { functionId: 'OpenFunctionData' },
    SkillDataNew: { 'levelList.artNumber': 'SkillResData' },
    SkillResData: { 'bullets.bId': 'BulletDataNew', endBullets: 'BulletDataNew' },
    SoldierData: { heroId: 'HeroData' },
    SoulTreasureData: { heroId: 'HeroData' },
    SpiritData: { heroId: 'HeroData' },
    SynthesisLvData: { itemId: 'ItemData' },
    SystemParamData: {
      BOSS_BEFAIL_KILL_AWARD: 'DropGroupData',
      COLLECT_AWARD: 'DropGroupData',
      'CUTSOUL_SPEEDUP.itemId': 'ItemData',
      FOCUS_AWARD: 'DropGroupData',
      GOLD_EQUIP_PATCH: 'ItemData',
      GUIDE_AWARD: 'DropGroupData',
      VIP_POINT_ITEM_ID: 'ItemData',
    },
    WarSpirit: { heroId: 'HeroData' },
  },
  ends: {
    AttData: ['depend', 'maxValue'],
    BuffDataNew: ['trigger.buffId', 'trigger.buffId2'],
    DropGroupData: ['data.drop.id'],
  },
  words: {
    common_big_num1: 10,
    common_big_num2: 4,
    common_big_num3: 3,
    common_chinese_num1: 10,
    common_chinese_num2: 2,
    common_chinese_num3: 4,
    common_chinese_num4: 3,
    common_quality_chinese: 8,
    common_quality_desc2: 8,
    common_remain_time_unit_text: 4,
  },
};

/** A companion's row: the hero by which it stands in scenes. */
export interface Companion {
  id: number;
  heroId: number;
}

export interface ArmorGuiseData extends Companion {}

/** An attribute of fighting units. */
export interface AttData {
  id: number;
  name: string;
  /** As players read it. */
  cname: string;
  /** 0 a plain value, 1 a formula's, 2 combined from slots. */
  type: number;
  /** The step to which values are raised, 1 without one; below 1 for those shown as percentages. */
  accuracy?: number;
  /** The attribute that caps this one. */
  maxValue?: string;
  combineType?: 'add' | 'multiply' | 'submultiply';
  defaultValue?: number;
  /** Players are told of its gains. */
  display?: boolean;
  /** The attributes that its formula reads. */
  depend?: string[];
}

export interface AvatarData extends Companion {}

export interface BuffDataNew {
  id: number;
  name: string;
  /** Its value names in braces, such as "{$damageDependRate}", take the values of the buff's level. */
  desc?: string;
  /** Quality. */
  color?: number;
  /** A row of BuffResData. */
  effect?: number;
  /** Milliseconds by level. */
  duration?: number[];
  isTriggerBuff?: boolean;
  trigger?: BuffTrigger;
  damage?: BuffDamage;
  added?: BuffAddition[];
}

/** Lists hold a value for each level; further levels take the last one. */
export interface BuffTrigger {
  rate?: number[];
  /** -1 for no limit. */
  totalTimes?: number[];
  /** Seconds. */
  cd?: number;
  buffId?: number;
  buffId2?: number;
}

export interface BuffDamage {
  dependAttr?: string;
  dependRate?: number[];
  maxHurtDependAttr?: string;
  maxHurtDependRate?: number[];
  criticalRate?: number[];
  penetrationRate?: number[];
  hemophagiaRate?: number[];
  addedValues?: number[];
  hurtRate?: number;
  healthstealRate?: number;
  reflectRate?: number;
}

export interface BuffAddition {
  attribute?: string;
  value?: number[];
  dependAttr?: string;
  dependRate?: number[];
}

export interface BuffResData {
  id: number;
}

export interface BulletDataNew {
  id: number;
  /** What it does to those it hits, at one hit after the other. */
  bullets?: BulletStage[];
}

export interface BulletStage {
  buffId?: number;
}

export interface CaromData {
  id: number;
}

export interface CombatAI {
  id: number;
}

/** Constants of the fight, by level. */
export interface ConstantData {
  lv: number;
}

/** When something opens: each window starts in a minute that all patterns match, and lasts `duration` seconds. */
export interface CycleData {
  id: number;
  crontab: Crontab;
  duration: number;
  desc: string;
}

/** "*", "3", "1-5", "8-*", and lists of these. */
export interface Crontab {
  year: string;
  month: string;
  day: string;
  /** 1 is Sunday. */
  week: string;
  hour: string;
  minute: string;
  /** Days since the server opened; the first is 1. */
  openDays: string;
  /** The same since it was last combined with others, and 0 when it never was. */
  combineDays: string;
}

/** What a reward may hold. Players are shown the least amounts. */
export interface DropGroupData {
  id: number;
  /** It counts only while one of these is open. */
  dropCycle?: number[];
  data?: DropEntry[];
}

export interface DropEntry {
  /** 0 an item, 1 a currency, 2 another group. */
  dropType?: number;
  item?: { id: number };
  money?: { type: number };
  drop?: { id: number };
  min?: number;
}

export interface EquipRandomAttData {
  id: number;
  /** 5 is a plain list; in 4 the position counts, and may be empty. */
  type: number;
  att: (RandomAtt | null)[];
}

export interface RandomAtt {
  att: string;
  min: number;
  max: number;
}

export interface EquipSuitData {
  id: number;
  /** The items that belong to it. */
  unit: number[];
}

export interface ExteriorData extends Companion {}

export interface HeroData {
  id: number;
  name: string;
  /** Quality. */
  rarity: number;
  /** A row of HeroResData. */
  guise: number;
  /** By slot; the first is the ultimate. */
  skillList?: number[];
}

export interface HeroResData {
  id: number;
  /** The picture of the upper body. */
  bust?: string;
}

/** Columns that are left out count as 0, empty or false. */
export interface ItemData {
  id: number;
  name: string;
  /** 1 goods, 3 equipment, 4 runes, 6 jewellery. */
  type: number;
  /** What kind of these: it decides how the item looks, opens and is used. */
  subType: number;
  /** Quality, 1 to 7. */
  color: number;
  /** Ranks items of one quality. */
  color1?: number;
  level?: number;
  icon: string;
  desc?: string;
  /** The bag's page: 1 goods, 2 equipment. */
  listType?: 1 | 2;
  displayInBag?: boolean;
  /** The bag reminds the player to use it. */
  remindUse?: boolean;
  /** Several can be used at once. */
  isBatch?: boolean;
  /**
   * What using it does, with numbers from `misc`: 0 nothing, 1 gives experience, 2 and 17 give drop groups, 3 VIP points,
   * 5 power for a tower, 6 more boss fights, 7 gives one of several drop groups, 9 promotion experience, 10 a promotion
   * grade, 14 to 16 ask before use, 21 opens a box, 22 gives guild contribution.
   */
  useEffect?: number;
  misc?: number[];
  /** Its gain is celebrated. */
  showItemEffect?: boolean;
  /** Where it is gained. */
  gainSource?: number[];
  /** The slot that it fits. */
  equipPart?: number;
  equipLv?: number;
  equipLevel?: number;
  /** What the player needs to use it. */
  equipConditionLevel?: number;
  equipConditionGrade?: number;
  /** Its attributes. */
  equipAtt?: number;
  runeType?: number;
  /** What is given for it when it is destroyed. */
  decomposeDropId?: number;
  disappear?: boolean;
  /** Its life in seconds, from the day it is gained. */
  existSeconds?: number;
  disappearDropId?: number;
}

export interface ItemUpgradeData {
  id: number;
  itemId: number;
}

/** A currency; its id is the currency kind. */
export interface MoneyListData {
  id: number;
  note: string;
  /** The item that stands for the currency in lists of items. */
  itemId: number;
  res: string;
  /** The player's property that holds the amount. */
  propName: string;
}

export interface MsgData {
  id: number;
  msgId: string;
  msg: string;
  assort: string;
}

export interface OpenFunctionData {
  id: number;
  name: string;
  /** The views that belong to the function, separated by ";". */
  relateUI?: string;
}

export interface PartyData {
  lv: number;
}

export interface PetData extends Companion {}

export interface RankData {
  id: number;
  name: string;
}

export interface RedPointData {
  id: number;
  /** The code of the red point. */
  triggerType?: number;
}

/** A place where items are gained. */
export interface ResSourceData {
  id: number;
  name: string;
  /** The function that the place belongs to. */
  functionId?: number;
  linkType?: number;
  linkParam?: string;
}

export interface RoomData {
  /** The scene type. */
  id: number;
  /** The registered name of the scene's class. */
  roomName: string;
}

export interface SkillDataNew {
  id: number;
  name: string;
  stateLimit?: number[];
  /** Which targets it looks for, and which states make one impossible. */
  actType?: number[];
  unactType?: number[];
  levelList?: SkillLevel[];
}

export interface SkillLevel {
  /** Its value names in braces take the level's own values and those of its buffs. */
  desc?: string;
  /** Milliseconds. */
  cd?: number;
  beginCd?: number;
  expendMp?: number;
  moveRateX?: number;
  moveRateY?: number;
  /** A row of SkillResData. */
  artNumber?: number;
}

export interface SkillResData {
  id: number;
  bullets?: BulletEntry[];
  endBullets?: number[];
  /** How far it reaches along x, y and z. */
  attackDistance?: `${number},${number},${number}`;
}

export interface SoldierData extends Companion {}

export interface SoldierExteriorData {
  id: number;
  exteriorRes: string;
}

export interface SoulTreasureData extends Companion {}

export interface SpiritData extends Companion {}

export interface SynthesisLvData {
  id: number;
  itemId: number;
}

/** Where figures stand in their frame: of certain items by id, of all others by what they show. */
export type Places<P> = Partial<Record<number | 'hero' | 'pet' | 'peri' | 'title' | 'exterior', P>>;

export interface FigurePlace {
  top?: number;
  bottom?: number;
  scale?: number;
}

/** The parameters that are plain numbers. */
type NumberParam =
  | 'BLACKLIST_MAX_NUM'
  | 'BOSS_BEFAIL_ACT_ID'
  | 'BOSS_BEFAIL_KILL_AWARD'
  | 'BOSS_PERSONAL_CHALLEGE_MAX_NUM'
  | 'BUBBLE_POINT_ROOM_NUM'
  | 'CHARGE_ADJUST_DISTANCE'
  | 'COLLECT_AWARD'
  | 'CUTSOUlEXP_ADDATT'
  | 'DART_CAR_COST_TIME'
  | 'DART_CAR_MAX_LV_COST'
  | 'DART_CAR_NUM'
  | 'DART_CAR_PAGE_LIMIT'
  | 'DART_CAR_RECORD_MAX_NUM'
  | 'DART_CAR_SPEED'
  | 'ENCOUNTER_MOP_RANK'
  | 'ENCOUNTER_PURCHASE_MAX'
  | 'FOCUS_AWARD'
  | 'FOLLOWER_MAX_NUM'
  | 'FOLLOW_ACCEPT_GIFT_NUM'
  | 'FOLLOW_MAX_NUM'
  | 'FOLLOW_SEND_GIFT_NUM'
  | 'GIVE_HAND_TIMES'
  | 'GOLD_EQUIP_PATCH'
  | 'GUIDE_AWARD'
  | 'HERO_CHARGE_SPEED'
  | 'HERO_EQUIPS_UP'
  | 'INGOT_EXCHANGE_RATIO'
  | 'KING_PURCHASE_MAX'
  | 'KING_REFLASH_CD'
  | 'LEVEL_UP_EFFECT'
  | 'MOVE_TARGET_CHECK_RANGE'
  | 'OFFER_AUTO_CHALLENGE_TIME'
  | 'ONE_CLICK_UP_TIMEOUT'
  | 'REINC_ATTSLOT_NUM'
  | 'REINC_BUY_CULTIVATE_MAX_TIMES'
  | 'REINC_CULTIVATION_CHANGE_COUNT'
  | 'ROB_DART_CAR_NUM'
  | 'SCRAMBLE_BOSS_MARKET_ID'
  | 'SCRAMBLE_BOSS_REFRESH_TIME'
  | 'SCRAMBLE_BOSS_RESET_TIME'
  | 'SEEK_HELP_TIMES'
  | 'START_GAME_AUTO_TIME'
  | 'THREE_RUN_SPEED'
  | 'TROUBLE_BATTLE_GROUND_ACTIVITY'
  | 'TRO_BAT_GRO_AWARD_ID'
  | 'TRO_BAT_GRO_MON_AWARD_ID'
  | 'VIP_POINT_ITEM_ID'
  | 'WORLD_MSG_SECONDS';

/** One record of all system parameters. */
export interface SystemParamData extends Record<NumberParam, number> {
  ACTIVATE_ITEM_EFFECT_POS: Places<FigurePlace>;
  RECHARGE_PRE_ITEM_EFFECT_POS: Places<FigurePlace>;
  SEEK_ALTAR_SPECIAL_EFFECT_POS: Places<{
    ey?: number;
    sy?: number;
    ty?: number;
    minscale?: number;
    maxscale?: number;
  }>;
  /** Effects of titles, by the title's id. */
  SPECIAL_TITLE: Record<number, string>;
  BOSS_HP_BAR_NUM: Record<number, { min: number; max: number; barNum: number }>;
  BOUNDARY_WIDTH: { master: number; hero: number; monster: number };
  HERO_MOVE_DATUM_LINE: { left: number };
  /** Free cells below which the player is warned, by bag page. */
  BAG_NUM_LIMIT_WARNING: Record<number, number>;
  CUTSOUL_SPEEDUP: { itemId: number; num: number; marketId: number };
  CUTSOUl_BOSS_MAXNUM_TIME: { countMax: number };
  /** Texts, as they are shown. */
  RANK_WORSHIP_EXP: string;
  RANK_WORSHIP_GOLD: string;
}

export interface TaskDataNew {
  id: number;
  name: string;
  acceptNpcId?: number;
  reportNpcId?: number;
}

/** The title of a window: under its class name, a colon and the title's index, or the class name alone. */
export interface UIViewNameData {
  id: number;
  UIId: string;
  name: string;
}

export interface WarSpirit extends Companion {}
