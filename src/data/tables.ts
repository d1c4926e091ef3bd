import type { BulletEntry } from './creationRecords';

/**
 * Types of the configuration tables, by name. Other folders add their own tables by declaration merging, in a file
 * called tables.ts.
 */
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

/** Name of a column, such as "itemId". For a column inside lists or records, a path such as "levels.buffId". */
type Column<R> = R extends readonly (infer E)[]
  ? Column<E>
  : R extends object
    ? { [K in keyof R & string]-?: K | `${K}.${Column<NonNullable<R[K]>>}` }[keyof R & string]
    : never;

/**
 * Table and column to which a column refers, such as "AttData.name". Without a column, the reference is to the key of
 * the table.
 */
type Target = { [T in keyof Tables]: T | `${T}.${keyof Row<T> & string}` }[keyof Tables];

/**
 * Attributes that the player gains. `row` is the ID of a row in EquipRandomAttData, or the name of a system parameter
 * that contains the ID. The values of the row are multiplied by `times`.
 */
type Share = readonly [row: number | keyof SystemParamData | undefined, times?: number];

/** A step of a growth path, such as a level or a star. */
export interface GrowthStep {
  /** Attributes that the player has when the step is reached. */
  readonly gives: Share;
  /** Additional attributes from the experience that the player collects until the next step. */
  readonly within?: Share;
}

/** Creates a growth path for each row. The steps have no attributes for experience. */
export const plainGrowth = (
  rows: readonly { readonly datas?: readonly { readonly attId?: number }[] }[],
): GrowthStep[][] => rows.map(({ datas = [] }) => datas.map(({ attId }) => ({ gives: [attId] })));

/** Rules for the rows, which `npm run check` verifies. Each tables.ts can export such `rules`. */
export interface TableRules {
  /** Columns that refer to rows of a table, and the name of that table. 0 and empty texts refer to no row. */
  refs?: { [T in keyof Tables]?: { [C in Column<Row<T>>]?: Target } };
  /** Columns that refer to rows of their own table. These references must not form cycles. */
  ends?: { [T in keyof Tables]?: Column<Row<T>>[] };
  /**
   * Columns with the prizes that players see in advance, and the columns with the prizes that they can win. Each prize
   * that players see must be among those that they can win.
   */
  previews?: { [T in keyof Tables]?: { [C in Column<Row<T>>]?: Column<Row<T>>[] } };
  /** Messages that contain a comma-separated list, and the required number of words in the list. */
  words?: Record<string, number>;
  /**
   * Functions that return the growth paths of a table. Each path starts with the first step. A later step must never
   * make the player weaker.
   */
  growth?: { [T in keyof Tables]?: (rows: readonly Row<T>[]) => readonly (readonly GrowthStep[])[] };
  /**
   * Functions that check a row and return a description of each mistake. `has` returns whether a table contains a key.
   */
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

/** Row of a companion. `heroId` is the hero whose figure represents the companion in scenes. */
export interface Companion {
  id: number;
  heroId: number;
}

export interface ArmorGuiseData extends Companion {}

/** Attribute of fighting units. */
export interface AttData {
  id: number;
  name: string;
  /** Name under which players see the attribute. */
  cname: string;
  /** Kind of the attribute: 0 plain value, 1 formula, 2 combined from slots. */
  type: number;
  /** Step to which values are rounded up, 1 by default. Attributes with a step below 1 are shown as percentages. */
  accuracy?: number;
  /** Name of the attribute that is the upper limit of this one. */
  maxValue?: string;
  /**
   * Operation that combines the values of the slots, for `type` 2: sum, product, or 1 minus the product of 1 minus each
   * value.
   */
  combineType?: 'add' | 'multiply' | 'submultiply';
  /** Value of the attribute for units without it. */
  defaultValue?: number;
  /** True if the attribute is listed for the player, who also sees a message when the attribute changes. */
  display?: boolean;
  /** Names of the attributes that the formula reads. */
  depend?: string[];
}

export interface AvatarData extends Companion {}

export interface BuffDataNew {
  id: number;
  name: string;
  /** Description. Names in braces, such as "{$damageDependRate}", are replaced by the values for the buff's level. */
  desc?: string;
  /** Quality of the buff. */
  color?: number;
  /** ID of the buff's effect in BuffResData. */
  effect?: number;
  /** Duration of the buff in milliseconds, by level. */
  duration?: number[];
  /** Whether the buff reacts to the event in `trigger`. */
  isTriggerBuff?: boolean;
  trigger?: BuffTrigger;
  damage?: BuffDamage;
  added?: BuffAddition[];
}

/**
 * Conditions under which a buff triggers other buffs. The lists contain a value for each level. For levels without a
 * value, the last value is used.
 */
export interface BuffTrigger {
  /** Probability, by level. */
  rate?: number[];
  /** Maximum number of times that the buff can trigger, by level. -1 means no limit. */
  totalTimes?: number[];
  /** Seconds after which the buff can trigger again. */
  cd?: number;
  buffId?: number;
  buffId2?: number;
}

export interface BuffDamage {
  /** Attribute that determines the amount, for example the caster's attack. */
  dependAttr?: string;
  /** Factor for `dependAttr`. */
  dependRate?: number[];
  /** Attribute of the caster that limits the amount. */
  maxHurtDependAttr?: string;
  /** Factor for `maxHurtDependAttr`. */
  maxHurtDependRate?: number[];
  /** Additional probability of a critical hit. */
  criticalRate?: number[];
  /** Additional fraction of the defence that the damage ignores. */
  penetrationRate?: number[];
  /** Additional fraction of the damage that heals the caster. */
  hemophagiaRate?: number[];
  /** Amount that is added. */
  addedValues?: number[];
  /** Only used in descriptions. */
  hurtRate?: number;
  /** Factor for the caster's healing by damage. 0: the damage doesn't heal. */
  healthstealRate?: number;
  /** Factor for damage that the target reflects. 0: the target reflects nothing. */
  reflectRate?: number;
}

export interface BuffAddition {
  /** Attribute that the buff changes. */
  attribute?: string;
  /** Change of the attribute. */
  value?: number[];
  /** Attribute that determines a further change. */
  dependAttr?: string;
  /** Factor for `dependAttr`. */
  dependRate?: number[];
}

export interface BuffResData {
  id: number;
}

export interface BulletDataNew {
  id: number;
  /** Effects of the successive hits on the same target. */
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

/** Constants for fights, by level. */
export interface ConstantData {
  lv: number;
}

/**
 * Schedule of an activity. A period starts in each minute that all patterns match in the server's time zone, and lasts
 * `duration` seconds.
 */
export interface CycleData {
  id: number;
  crontab: Crontab;
  /** Duration of a period in seconds. */
  duration: number;
  desc: string;
}

/**
 * Patterns of a schedule. A pattern is "*", a number, a range such as "1-5" or "8-*", or a comma-separated list of
 * these.
 */
export interface Crontab {
  year: string;
  month: string;
  day: string;
  /** Day of the week. 1 is Sunday. */
  week: string;
  hour: string;
  minute: string;
  /** Number of days since the server was opened. The first day is 1. */
  openDays: string;
  /**
   * Number of days since the server was last combined with others. The first day is 1. 0 if the server was never
   * combined.
   */
  combineDays: string;
}

/**
 * Drop group, which contains the items of a reward. Players get all entries, and see the minimum amounts in advance.
 */
export interface DropGroupData {
  id: number;
  /** IDs in CycleData. If there are any, the drop group is only used during a period of one of these cycles. */
  dropCycle?: number[];
  data?: DropEntry[];
}

export interface DropEntry {
  /** Kind of the entry: 0 item, 1 currency, 2 another group. */
  dropType?: number;
  /** Item, for `dropType` 0. */
  item?: { id: number };
  /** Currency, for `dropType` 1. */
  money?: { type: number };
  /** Group, for `dropType` 2. */
  drop?: { id: number };
  /** Minimum amount of the item or currency. */
  min?: number;
}

export interface EquipRandomAttData {
  id: number;
  /**
   * Kind of the list `att`: 5 attributes, 4 attributes with random values, some of which can be missing. An item gets
   * one random entry of the lists 1 (attributes), 2 (skills) and 3 (buffs).
   */
  type: number;
  att: (RandomAtt | null)[];
}

export interface RandomAtt {
  /** Name in AttData. */
  att: string;
  /** Value of the attribute. For attributes with random values, the lowest one. */
  min: number;
  /** Highest random value. */
  max: number;
}

export interface EquipSuitData {
  id: number;
  /** IDs of the items in the suit. */
  unit: number[];
}

export interface ExteriorData extends Companion {}

export interface HeroData {
  id: number;
  name: string;
  /** Quality of the hero. */
  rarity: number;
  /** ID of the hero's figure in HeroResData. */
  guise: number;
  /** Skill IDs by slot. The first one is the ultimate skill, except for avatars and war spirits. */
  skillList?: number[];
}

export interface HeroResData {
  id: number;
  /** File name of the portrait. */
  bust?: string;
}

/** An item. Missing columns count as 0, empty or false. */
export interface ItemData {
  id: number;
  name: string;
  /** Type of the item: 1 goods, 3 equipment, 4 runes, 5 reward boxes, 6 jewellery. */
  type: number;
  /**
   * Kind of item within `type`. Determines where the item can be worn or used. Equipment: 3 normal, 4 golden, 5 for
   * gods, 6 rebirth, 7 talismans, 13 promotion, 47 limited, 50 red, 51 spirits, 64 soul seals. Jewellery: 61. Goods: 1
   * and 2 boxes, 8 titles, 10 pellets, 31 avatars, 32 soldiers, 34 pets, 35 peris, 53 used as soon as they arrive, 54
   * exteriors, 55 war spirits, 63 exteriors of soldiers.
   */
  subType: number;
  /** Quality of the item, from 1 to 7. */
  color: number;
  /** Rank among items of the same quality. */
  color1?: number;
  /** Level of the diamonds, for equipment with the `subType` 50. `color1` is their colour. */
  level?: number;
  icon: string;
  desc?: string;
  /** Page of the bag: 1 goods, 2 equipment. */
  listType?: 1 | 2;
  /** True if the bag shows the item. */
  displayInBag?: boolean;
  /** True if the bag reminds the player to use the item. */
  remindUse?: boolean;
  /** True if several items can be used in one request. */
  isBatch?: boolean;
  /**
   * Effect of using the item. The column `misc` contains the parameters of the effect. 0: none. 1: gives experience. 2
   * and 17: give drop groups. 3: gives VIP points. 5: gives tower power. 6: adds boss fights. 7: gives one of several
   * drop groups. 9: gives experience for a promotion system. 10: raises the level of a promotion system. 14 to 16:
   * effects that can't be undone, so the player has to confirm them. 21: opens a box. 22: gives guild contribution.
   */
  useEffect?: number;
  /** Parameters of `useEffect`. */
  misc?: number[];
  /** True for rare items. Their icons glow, and an animation is shown when the player gains them. */
  showItemEffect?: boolean;
  /** IDs in ResSourceData of the places where the item is gained. */
  gainSource?: number[];
  /**
   * Equipment slot in which the item can be worn: 1 to 8 for the hero and for talismans, from 11 for rebirth, from 31
   * for promotion, from 75 for spirits, from 81 for soul seals.
   */
  equipPart?: number;
  /** Grade of the equipment. */
  equipLv?: number;
  /** Level of the equipment. Better equipment has a higher one. */
  equipLevel?: number;
  /** Level that the player needs to use the item. */
  equipConditionLevel?: number;
  /** Rebirth grade that the player needs to use the item. */
  equipConditionGrade?: number;
  /** ID of the item's attributes in EquipRandomAttData. */
  equipAtt?: number;
  /** Place in which a rune fits, from 1 to 5. */
  runeType?: number;
  /** ID of the drop group that the player gets when the item is destroyed. */
  decomposeDropId?: number;
  /** The client doesn't use this column. */
  disappear?: boolean;
  /** Seconds after which the item expires, counted from the time at which the player gains it. */
  existSeconds?: number;
  /** Drop group that replaces the item when it has expired. */
  disappearDropId?: number;
}

export interface ItemUpgradeData {
  id: number;
  itemId: number;
}

/** Currency. The ID is the currency type. */
export interface MoneyListData {
  id: number;
  /** Name of the currency. */
  note: string;
  /** ID of the item that represents the currency in lists. */
  itemId: number;
  /** Picture of the currency. */
  res: string;
  /** Name of the player's property that contains the amount. */
  propName: string;
}

export interface MsgData {
  id: number;
  /** Name by which the client finds the message. */
  msgId: string;
  /** Text. {0}, {1} and so on are replaced by values. */
  msg: string;
  /** Feature to which the message belongs. The client doesn't use this column. */
  assort: string;
}

export interface OpenFunctionData {
  id: number;
  name: string;
  /** Names of the views that belong to the game feature, separated by ";". */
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
  /** Code of the red points that this row creates. */
  triggerType?: number;
}

/** Place where items can be gained. */
export interface ResSourceData {
  id: number;
  name: string;
  /** ID of the game feature to which the place belongs. */
  functionId?: number;
  linkType?: number;
  linkParam?: string;
}

export interface RoomData {
  /** Type of the scene. */
  id: number;
  /** Registered name of the scene's class. */
  roomName: string;
}

export interface SkillDataNew {
  id: number;
  name: string;
  /** States in which a unit can't use the skill, as in `addState` of BuffDataNew. */
  stateLimit?: number[];
  /**
   * Units at which the skill can be aimed: 0 the nearest boss or enemy, 1 the current target, 2 the player's avatar.
   */
  actType?: number[];
  /** States that protect a target from the skill: 1 for the state 101, 2 for the state 102. */
  unactType?: number[];
  levelList?: SkillLevel[];
}

export interface SkillLevel {
  /** Description of the skill. Names in braces are replaced by values of the level and its buffs. */
  desc?: string;
  /** Cooldown of the skill in milliseconds. */
  cd?: number;
  /** Cooldown at the beginning of a fight, in milliseconds. */
  beginCd?: number;
  /** Only used in descriptions. */
  expendMp?: number;
  moveRateX?: number;
  moveRateY?: number;
  /** ID of the skill's effects in SkillResData. */
  artNumber?: number;
}

export interface SkillResData {
  id: number;
  bullets?: BulletEntry[];
  endBullets?: number[];
  /** Range of the skill in pixels, as "x,y,z". */
  attackDistance?: `${number},${number},${number}`;
}

export interface SoldierData extends Companion {}

export interface SoldierExteriorData {
  id: number;
  /** Name of the animation in fights. */
  exteriorRes: string;
}

export interface SoulTreasureData extends Companion {}

export interface SpiritData extends Companion {}

export interface SynthesisLvData {
  id: number;
  itemId: number;
}

/**
 * Positions of figures in a window. The key is an item ID, or a kind of figure for all items without their own
 * position.
 */
export type Places<P> = Partial<Record<number | 'hero' | 'pet' | 'peri' | 'title' | 'exterior', P>>;

export interface FigurePlace {
  top?: number;
  bottom?: number;
  scale?: number;
}

/** Names of the parameters that contain a single number. */
type NumberParam =
  | 'CHARGE_ADJUST_DISTANCE'
  | 'COLLECT_AWARD'
  | 'FOCUS_AWARD'
  | 'GOLD_EQUIP_PATCH'
  | 'GUIDE_AWARD'
  | 'HERO_CHARGE_SPEED'
  | 'HERO_EQUIPS_UP'
  | 'INGOT_EXCHANGE_RATIO'
  | 'LEVEL_UP_EFFECT'
  | 'MOVE_TARGET_CHECK_RANGE'
  | 'ONE_CLICK_UP_TIMEOUT'
  | 'REINC_ATTSLOT_NUM'
  | 'REINC_BUY_CULTIVATE_MAX_TIMES'
  | 'REINC_CULTIVATION_CHANGE_COUNT'
  | 'START_GAME_AUTO_TIME'
  | 'THREE_RUN_SPEED'
  | 'VIP_POINT_ITEM_ID';

/** All system parameters, by name. */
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
  /** Names of the effects that are shown for titles, by title ID. */
  SPECIAL_TITLE: Record<number, string>;
  BOSS_HP_BAR_NUM: Record<number, { min: number; max: number; barNum: number }>;
  BOUNDARY_WIDTH: { master: number; hero: number; monster: number };
  HERO_MOVE_DATUM_LINE: { left: number };
  /** Number of free cells below which the player is warned, by page of the bag. */
  BAG_NUM_LIMIT_WARNING: Record<number, number>;
  /** Experience for worshipping the leader of a ranking. Displayed as it is written here. */
  RANK_WORSHIP_EXP: string;
  /** Gold for worshipping the leader of a ranking. Displayed as it is written here. */
  RANK_WORSHIP_GOLD: string;
}

export interface TaskDataNew {
  id: number;
  name: string;
  /** NPC who gives the task. */
  acceptNpcId?: number;
  /** NPC to whom the player reports. */
  reportNpcId?: number;
}

/**
 * Title of a window. `UIId` is the class name of the window. If the window has several titles, a colon and the index of
 * the title follow.
 */
export interface UIViewNameData {
  id: number;
  UIId: string;
  name: string;
}

export interface WarSpirit extends Companion {}
