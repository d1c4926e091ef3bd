/*
 * Builds the tables of the promotion systems from one list: levels, skills, pellets, buffs,
 * equipment, awards, red points and texts. A system's `type` ties them together, because small
 * functions turn it into the IDs of items, drops, buffs and attributes, and `systemRows` joins the
 * results. These IDs lie in blocks of fixed size, so a further skill, equipment part or award must
 * still fit its block. Equipment slots and the attribute of a system's own buff depend on the
 * position in the list instead, so reordering the systems changes them.
 */
import type { DropEntry, UpgradeLevel } from '#data/tables';
import type { AwakeLevel } from '#features/advancement/promote/tables';
import { powerOf } from '../attributes';
import { coins, item } from '../drops';
import { type Gains, gives } from '../gains';
import { effects, type Good, goods } from '../goods';
import { lasting } from '../lasting';
import { powerFrom, powerSource, targets } from '../powerSources';
import { market } from '../shop/offers';
import { functions, group, itemIcon, messages, redPoints, table, titles } from '../table';

/** Market prices of the items for promotion systems, in bound ingots. */
const PRICES = { material: 5, pellet: 30, book: 20, stone: 25 };
const INGOT = 1;
const GOLD = 3;

/** `home`: code of the red point on the button that leads to the promotion page. `window`: window with this page. */
const ROLE = { home: 30_000, window: 'RoleView:2' };
const PETS = { home: 8, window: 'PetMainView' };
const PERIS = { home: 9, window: 'PeriMainView' };
const SOLDIERS = { home: 50_000, window: 'SoldierMainView' };
const STOICS = { home: 10, window: 'StoicMainView' };

interface System {
  /**
   * Basis of the computed IDs, so it must be unique. It can't be 0, because the shared awakening
   * attributes occupy the block `attsOf(0)`.
   */
  type: number;
  /**
   * Code of the red point for upgrading the promotion system. The codes of the system's other red points are computed
   * from this one.
   */
  red: number;
  /**
   * A system whose place has no `window` gets no welcome reward, and its opening has an empty
   * `isShowType`.
   */
  place: { home: number; window?: string };
  funcId: number;
  name: string;
  level: number;
  picture: string;
  description: string;
  material: string;
  pellet: string;
  /**
   * Attributes that each level adds. They must be multiples of ten, because the experience for a level gives them in
   * ten parts.
   */
  gains: Gains;
  /**
   * Names in the order of `SKILL_LEVELS`, which has the level that opens each one. A name is also
   * part of the path of the skill's icon, so renaming a skill needs a matching picture.
   */
  skills: readonly string[];
  /** Folders of the effects that the hero shows. Each one is used for several levels. */
  looks?: readonly string[];
  /** Whether each level shortens the peri's cooldown by 1%. */
  saves?: boolean;
}

/**
 * The lists of looks have five names because `levelsOf` moves to the next one every four levels:
 * 20 / 4 = 5. With more levels than that, `res` would become undefined.
 */
const circles = ['circle_wind', 'circle_ice', 'circle_light', 'circle_thunder', 'circle_fire'].map(
  name => `halo_${name}`,
);
const elements = ['wind', 'ice', 'light', 'thunder', 'fire'];
const wings = elements.map(name => `halo_wings_${name}`);
const flags = elements.map(name => `halo_flags_${name}`);

/** Promotion systems. Types 4 and 5 have no page in the client. */
const systems: System[] = [
  {
    type: 1,
    red: 31_100,
    place: ROLE,
    funcId: 10_061,
    name: '修行',
    level: 18,
    picture: 'meditation',
    description: '吐纳天地，一阶一重天。',
    material: '修行丹',
    pellet: '聚气丹',
    gains: { basePa: 20, baseHp: 200 },
    skills: ['吐纳', '凝神', '御气', '归元'],
    looks: circles,
  },
  {
    type: 2,
    red: 50_300,
    place: SOLDIERS,
    funcId: 10_062,
    name: '战阵',
    level: 32,
    picture: 'rally-the-troops',
    description: '列阵而战，以一当十。',
    material: '阵图残页',
    pellet: '壮士丹',
    gains: { basePa: 20, basePd: 10 },
    skills: ['锋矢', '鹤翼', '方圆', '长蛇'],
    looks: circles,
  },
  {
    type: 3,
    red: 50_400,
    place: SOLDIERS,
    funcId: 10_063,
    name: '战旗',
    level: 50,
    picture: 'flying-flag',
    description: '旌旗所指，所向披靡。',
    material: '锦缎',
    pellet: '血勇丹',
    gains: { basePa: 30, critical: 10 },
    skills: ['先登', '破阵', '陷营', '凯旋'],
    looks: flags,
  },
  {
    type: 6,
    red: 70_300,
    place: PETS,
    funcId: 10_021,
    name: '灵纹',
    level: 26,
    picture: 'rune-stone',
    description: '兽骨刻纹，唤醒灵宠血脉。',
    material: '灵纹石',
    pellet: '兽元丹',
    gains: { basePa: 20, hit: 10 },
    skills: ['虎啸', '鹰目', '狼行', '龙息'],
    looks: circles,
  },
  {
    type: 7,
    red: 70_400,
    place: PETS,
    funcId: 10_022,
    name: '仙翼',
    level: 46,
    picture: 'feathered-wing',
    description: '生出双翼，随你扶摇而上。',
    material: '流光羽',
    pellet: '凌云丹',
    gains: { baseHp: 300, parry: 10 },
    skills: ['乘风', '掠影', '凌云', '扶摇'],
    looks: wings,
  },
  {
    type: 8,
    red: 80_300,
    place: PERIS,
    funcId: 10_071,
    name: '法阵',
    level: 39,
    picture: 'pentacle',
    description: '仙侣布下法阵，助战更频。',
    material: '阵眼玉',
    pellet: '清心丹',
    gains: { baseHp: 200, basePd: 10 },
    skills: ['清心', '聚灵', '护法', '周天'],
    saves: true,
  },
  {
    type: 9,
    red: 80_400,
    place: PERIS,
    funcId: 10_073,
    name: '仙器',
    level: 56,
    picture: 'harp',
    description: '琴瑟钟磬，皆是仙侣手中利器。',
    material: '天蚕丝',
    pellet: '玉露丹',
    gains: { basePa: 20, resilience: 10 },
    skills: ['玉磬', '瑶琴', '金钟', '宝镜'],
    saves: true,
  },
  {
    type: 10,
    red: 90_300,
    place: STOICS,
    funcId: 10_081,
    name: '甲魂',
    level: 57,
    picture: 'chest-armor',
    description: '百战之甲，自有其魂。',
    material: '甲魂砂',
    pellet: '铁骨丹',
    gains: { baseHp: 300, basePd: 20 },
    skills: ['坚甲', '反震', '磐石', '不动'],
    looks: circles,
  },
  {
    type: 11,
    red: 90_400,
    place: STOICS,
    funcId: 10_082,
    name: '神印',
    level: 59,
    picture: 'wax-seal',
    description: '神印加身，水火不侵。',
    material: '朱砂',
    pellet: '辟邪丹',
    gains: { basePd: 20, penetration: 10 },
    skills: ['烈火', '玄冰', '惊雷', '厚土'],
    looks: circles,
  },
];

/**
 * Passes places from 0 to `make`; callers add 1 where levels start at 1.
 */
const each = <T>(count: number, make: (place: number) => T): T[] =>
  Array.from({ length: count }, (_, place) => make(place));

/**
 * The type is added to a fixed base, so type 11 uses the material 3911 and the pellet 441. A type
 * of 41 would collide with `BOOK`.
 */
const materialOf = (type: number) => 3900 + type;
const pelletOf = (type: number) => 430 + type;
const BOOK = 3941;
const STONE = 3942;
/** First ID of a promotion system's attribute rows. Each system has 1,000 IDs. */
const attsOf = (type: number) => 100_000 + 1000 * type;

export const materials = goods(
  99,
  [
    ...systems.map(
      ({ type, name, material }): Good => [
        ...([materialOf(type), material, material, 3, `提升${name}所需。`] as const),
        { gainSource: [1, 8] },
      ],
    ),
    [BOOK, '悟道残篇', 'book', 4, '参悟技能所需。'],
    [STONE, '觉醒石', 'crystal', 5, '觉醒所需。'],
  ],
  { gainSource: [1, 3] },
);
/**
 * `pelletPower` is declared further down and can be called here only because function declarations
 * are hoisted. As an arrow function in a `const` it would throw while the module loads. It reads
 * `systems`, which has to be defined above this table for the same reason.
 */
export const pelletRows = goods(
  10,
  systems.map(({ type, name, pellet }) => [
    pelletOf(type),
    pellet,
    `pill_${type}`,
    4,
    `服用后${name}永久增强。战力+${pelletPower(type)}`,
  ]),
  { gainSource: [1] },
);

/** Items that give experience for a promotion system. The system's page offers them. */
const boosters = { type: 1, subType: 12, listType: 1, displayInBag: true, isBatch: true } as const;
/**
 * The descriptions repeat numbers from `misc`: 200 points and level 5 for the first item, level 10
 * for the second. Change both together. The leading 1 in `misc` is the type of the system that the
 * descriptions name.
 */
export const boosterRows = table('ItemData', [
  {
    ...boosters,
    id: 3951,
    name: '醍醐丹',
    color: 4,
    icon: itemIcon('pill_sun'),
    desc: '修行五阶时服用，获得200点临时经验。',
    useEffect: effects.promotion,
    gainSource: [1],
    misc: [1, 200, 5],
  },
  {
    ...boosters,
    id: 3952,
    name: '登阶符',
    color: 5,
    icon: itemIcon('talisman_stairs'),
    desc: '修行九阶时使用，直升十阶；已过十阶则化为经验。',
    useEffect: effects.grade,
    gainSource: [1],
    misc: [1, 10],
  },
]);

export const offers = market([
  ...systems.flatMap(({ type }) => [
    { id: materialOf(type), price: PRICES.material },
    { id: pelletOf(type), price: PRICES.pellet },
  ]),
  { id: 3951, price: 60 },
  { id: 3952, price: 150 },
  { id: BOOK, price: PRICES.book },
  { id: STONE, price: PRICES.stone },
]);

const LEVELS = 20;
/**
 * Experience from one upgrade. The requirement of each level is a multiple of it, so whole
 * upgrades fill a level exactly: level 1 needs 10 * (2 + 2) = 40, or four upgrades, and level 20
 * needs 420.
 */
const STEP = 10;
/**
 * The lookup in `levelsOf` uses the position here as the skill's place. For type 1, level 7 is at
 * position 2 and opens skill 13.
 */
const SKILL_LEVELS = [2, 4, 7, 11];
/**
 * Starts at 1 within each type, giving 11 to 14 for type 1. Up to ten skills fit before the IDs
 * reach the next type.
 */
const skillId = (type: number, place: number) => 10 * type + place + 1;

/**
 * Computes the rows for levels 1 to 20 of one system. Systems with `looks` change their effect as
 * they rise, and those with `saves` shorten a cooldown instead, from a ratio of 0.99 at level 1 to
 * 0.8 at level 20.
 */
function levelsOf({ type, gains, looks, saves }: System): UpgradeLevel[] {
  // In a system's block of attribute IDs, offset 0 holds the tenth of a level, 1 to 20 the levels,
  // 100 the pellet and 200 to 234 the skills. New rows must use other offsets.
  const first = attsOf(type);
  // Each tenth of the required experience gives a tenth of the next level's attributes.
  const baseAttId = gives(first, gains, 0.1);
  return each(LEVELS, place => {
    // Attributes are the gains times the level, so 20 `basePa` per level makes 400 at level 20.
    // `buffLv` rises every five levels, from 1 to 4, and so never exceeds the four values that
    // each buff has.
    const lv = place + 1;
    const exp = STEP * (2 + 2 * lv);
    // Is -1 at levels that open no skill, which becomes 0 in the row. No skill has the ID 0.
    const skill = SKILL_LEVELS.indexOf(lv);
    return {
      lv,
      exp,
      upgradeExp: STEP,
      consumeItem: materialOf(type),
      consumeNumber: 1 + Math.floor(lv / 5),
      itemMarketId: materialOf(type),
      base: exp / 10,
      baseAttId,
      upgradeAttId: gives(first + lv, gains, lv),
      temporaryExpRate: lv > 5 && lv < LEVELS ? 0.2 : 0,
      maxEquipLv: lv,
      openUpgradeSkillId: skill < 0 ? 0 : skillId(type, skill),
      res: looks?.[Math.floor(place / 4)],
      cdRatio: saves ? (100 - lv) / 100 : 1,
      buffLv: 1 + Math.floor(place / 5),
    };
  });
}

/**
 * Computes the power shown in a pellet's description. Half of each gain is used because `pellets`
 * gives the gains with the factor 0.5; if one changes, the other must follow. The `!` holds as
 * long as the type comes from `systems`.
 */
function pelletPower(type: number): number {
  const { gains } = systems.find(system => system.type === type)!;
  return powerOf(Object.entries(gains).map(([name, gain]) => ({ name, value: gain / 2 })));
}

export const pellets = table(
  'UpgradeMedicamenData',
  systems.map(({ type, pellet, gains }) => ({
    id: type,
    name: pellet,
    consumeItem: pelletOf(type),
    addAtt: gives(attsOf(type) + 100, gains, 0.5),
  })),
);

const BUFFS = [
  ['气血', 'hpRate'],
  ['锐意', 'paRate'],
  ['坚守', 'pdRate'],
  ['破势', 'damageIncreaseRate'],
] as const;

/**
 * Returns a buff ID that only this promotion system uses. If two buffs had the same ID, only the one with the higher
 * level would count.
 */
const buffIdOf = (type: number, place: number) => 5200 + 10 * type + place;
/**
 * Position of the buff that belongs to the promotion system itself. The buffs of the system's skills come before this
 * buff.
 */
const OWN_BUFF = BUFFS.length;
/**
 * Makes five buffs for each system: four for its skills and one of its own at `OWN_BUFF`. The
 * fifth repeats an attribute, chosen by the system's position: the first and fifth systems get
 * `hpRate`, the second `paRate`. Each buff has four levels, from 0.01 to 0.04.
 */
export const buffs = table(
  'BuffDataNew',
  systems.flatMap(({ type }, index) =>
    [...BUFFS, BUFFS[index % BUFFS.length]].map(([name, attribute], place) =>
      lasting({
        ...{ id: buffIdOf(type, place), name, color: 4, attribute },
        values: each(4, level => 0.01 * (level + 1)),
      }),
    ),
  ),
);

/**
 * Each skill has five levels, which cost 2, 4, 6, 8 and 10 books and give one to five times the
 * system's gains. Their buff levels are 1, 1, 2, 2 and 3, within the four that `buffs` defines.
 * `place` must mean the same here as in `levelsOf` and `buffs`, since all three compute IDs from
 * it.
 */
export const skills = table(
  'UpgradeSkillData',
  systems.flatMap(({ type, gains, skills }) =>
    skills.map((name, place) => ({
      id: skillId(type, place),
      name,
      icon: `resource/assets/res/icon/skill/skill_${name}.png`,
      buffId: buffIdOf(type, place),
      data: each(5, step => ({
        lv: step + 1,
        consumeItem: BOOK,
        consumeNumber: 2 * (step + 1),
        addAttId: gives(attsOf(type) + 200 + 10 * place + step, gains, step + 1),
        buffLevel: 1 + Math.floor(step / 2),
      })),
    })),
  ),
);

const STAGES = 3;
/** Number of levels in a stage: 0 to 10 stars. */
const STARS = 11;
/**
 * ID of the single awakening row, which every row in `systemRows` refers to.
 */
const AWAKENING = 1;

/** Awakening levels, which are the same for all systems. */
export const awakening = table('UpgradeAwakeningId', [
  {
    id: AWAKENING,
    condition: 8,
    data: each(STAGES * STARS, (place): AwakeLevel => {
      // Splits the running place into stage and star. Place 10 is stage 1 with 10 stars, and place
      // 11 is stage 2 with 0 stars, so a breakthrough has a row of its own.
      const stage = 1 + Math.floor(place / STARS);
      // Attributes grow across stages without a reset: the factor is 1 for the first row and 33
      // for the last, which gives 1,980 `baseHp`. `sysAttRate` depends on the stage alone and is
      // 0, 0.1 and then 0.2.
      return {
        star: place % STARS,
        stage,
        consumeItem: STONE,
        consumeNumber: stage,
        itemMarketId: STONE,
        attId: gives(attsOf(0) + place, { baseHp: 60, basePa: 5, basePd: 3 }, place + 1),
        sysAttRate: 0.1 * (stage - 1),
      };
    }),
  },
]);

const PARTS = [
  ['头冠', 'helmet', { baseHp: 240 }],
  ['战衣', 'armor', { baseHp: 160, basePd: 10 }],
  ['护手', 'glove', { basePa: 24 }],
  ['战靴', 'boots', { basePd: 18 }],
] as const;
/**
 * Equipment sets for promotion systems. `level` is the level of the promotion system that is required to wear the set.
 */
const SETS = [
  { name: '初成', level: 1, color: 3, power: 1 },
  { name: '大成', level: 10, color: 5, power: 4 },
];
/**
 * First equipment slot of a system, by its position in `systems` and not by its type: 31 to 34 for
 * the first, 35 to 38 for the second. Inserting a system in the middle moves the slots of the
 * later ones.
 */
const firstPart = (index: number) => 31 + PARTS.length * index;
/**
 * The 8 is the number of parts times the number of sets. Type 1 has 3401 to 3404 for the first set
 * and 3405 to 3408 for the second, and type 2 starts at 3409. A third set or a fifth part would
 * overlap with the next type unless this factor grows.
 */
const pieceOf = (type: number, set: number, part: number) => 3393 + 8 * type + PARTS.length * set + part;

export const equipment = table(
  'ItemData',
  systems.flatMap(({ type, name: system }, index) =>
    SETS.flatMap(({ name, level, color, power }, set) =>
      PARTS.map(([noun, picture, gains], part) => {
        // Serves as the ID of both the item and its attribute row. `power` scales the attributes,
        // so the helmet has 240 `baseHp` in the first set and 960 in the second.
        const id = pieceOf(type, set, part);
        const title = `${name}·${system}${noun}`;
        return {
          id,
          name: title,
          type: 3,
          subType: 13,
          color,
          icon: itemIcon(`${picture}_${type}`),
          equipPart: firstPart(index) + part,
          equipLv: level,
          equipLevel: 1,
          equipConditionLevel: 1,
          equipAtt: gives(id, gains, power),
          decomposeDropId: 53 + set,
          // The client shows the description of this equipment in place of its name.
          desc: title,
          gainSource: [1],
          listType: 2,
          displayInBag: true,
        };
      }),
    ),
  ),
);

/**
 * Offers the first set only. The second set is the award for level 10, which is also the level
 * that it requires.
 */
export const equipmentOffers = market(
  systems.flatMap(({ type }) => PARTS.map((_, part) => ({ id: pieceOf(type, 0, part), price: 60 }))),
);

/**
 * One piece for each part of a set, as drop entries.
 */
const pieces = (type: number, set: number) => PARTS.map((_, part) => item(pieceOf(type, set, part), 1));

/** Rewards for levels of a promotion system. Players who pay `costNum` ingots get the reward twice. */
const AWARDS: readonly { lv: number; costNum?: number; goods: (type: number) => DropEntry[] }[] = [
  { lv: 3, goods: type => pieces(type, 0) },
  { lv: 5, costNum: 50, goods: type => [item(pelletOf(type), 3)] },
  { lv: 8, goods: () => [item(BOOK, 10), coins(GOLD, 20_000)] },
  { lv: 10, goods: type => pieces(type, 1) },
  { lv: 12, costNum: 100, goods: () => [item(STONE, 20)] },
  { lv: 16, goods: type => [item(pelletOf(type), 10), item(BOOK, 20)] },
  { lv: 20, costNum: 200, goods: () => [item(STONE, 60)] },
];
/**
 * Drop groups of the awards, 7310 to 7316 for type 1. There is room for ten awards per type; an
 * eleventh would take the next type's first ID.
 */
const dropOf = (type: number, place: number) => 7300 + 10 * type + place;

export const awardDrops = table(
  'DropGroupData',
  systems.flatMap(({ type }) =>
    AWARDS.map(({ goods }, place) => ({ id: dropOf(type, place), data: goods(type) })),
  ),
);

/**
 * `place` has to run over `AWARDS` just as in `awardDrops`, so that `awardId` finds its drop
 * group. Awards without a price get 0 for both `costNum` and `costType`, because `costNum &&
 * INGOT` stops at the 0.
 */
export const awards = table(
  'UpgradeAwardData',
  systems.map(({ type }) => ({
    id: type,
    data: AWARDS.map(({ lv, costNum = 0 }, place) => ({
      lv,
      awardId: dropOf(type, place),
      costType: costNum && INGOT,
      costNum,
    })),
  })),
);

/** ID of the ranking activity for the promotion system with the type 1. `activities/ranks.ts` uses this ID, too. */
export const ranking = { id: 3 };
/**
 * Joins the tables above. Pellets and awards use the system's type as their row ID, so
 * `medicamentId` and `upgradeAwardId` are simply the type. `emptyEquipArr` lists the first set's
 * pieces in the same order of parts as the slots in `equipType`.
 */
export const systemRows = table(
  'UpgradeData',
  systems.map((system, index) => ({
    id: system.type,
    name: system.name,
    type: system.type,
    funcId: system.funcId,
    buffId: buffIdOf(system.type, OWN_BUFF),
    medicamentId: system.type,
    upgradeAwakeningId: AWAKENING,
    upgradeAwardId: system.type,
    ...(system.type === 1 && { rankActivityId: ranking.id }),
    equipType: PARTS.map((_, part) => firstPart(index) + part),
    emptyEquipArr: PARTS.map((_, part) => pieceOf(system.type, 0, part)),
    data: levelsOf(system),
  })),
);

/** Returns the ID of the drop group that players get when a promotion system is unlocked. */
const welcomeOf = (type: number) => 7250 + type;
/**
 * These groups have the IDs 7251 to 7261, below those of the awards. `openings` refers to them in
 * `openReward`.
 */
export const welcomes = table(
  'DropGroupData',
  systems.map(({ type }) => ({
    id: welcomeOf(type),
    data: [item(materialOf(type), 30), item(pelletOf(type), 1)],
  })),
);

export const openings = functions([
  ...systems.map(({ type, place, funcId, name, level, picture, description }) => ({
    id: funcId,
    name,
    picture,
    level,
    description,
    // Promotion systems without a page aren't announced to players.
    ...(place.window ? { openReward: welcomeOf(type) } : { isShowType: [] }),
  })),
  {
    id: 10_051,
    name: '觉醒',
    picture: 'third-eye',
    level: 51,
    description: '沉睡的力量，一星一星点亮。',
    unOpenShowType: 1,
  },
]);

/**
 * Awakening opens for all systems at once through this function, so its red points list this ID
 * and not the system's own `funcId`.
 */
const AWAKENED = [10_051];
/**
 * Matches the `subType` of the items in `equipment`.
 */
const OF_PROMOTION = { subTypeList: [13] };

export const points = redPoints(
  systems.flatMap(({ type, red, place, funcId }) => {
    // A system uses the codes from `red - 1`, its tab, to `red + 11`. Keep this range free when
    // choosing `red` for a new system.
    const tab = red - 1;
    // Type 1 has the codes for the equipment slots and the awards in the opposite order to the
    // other systems: 31_103 for slots and 31_104 for awards, but 50_304 and 50_303 for type 2.
    const [slots, entry] = type === 1 ? [red + 3, red + 4] : [red + 4, red + 3];
    const funcIdList = [funcId];
    // Each parent comes before its children. The ranges in `numTypeParam` are built from array
    // lengths, for example `1:4` for the parts and `1:7` for the awards, so they follow when an
    // entry is added.
    return [
      { code: tab, under: place.home, funcIdList },
      { code: red, under: tab, funcIdList, itemIdList: [materialOf(type)] },
      { code: red + 1, under: tab },
      { code: red + 5, under: red + 1, funcIdList, itemIdList: [pelletOf(type)] },
      { code: red + 2, under: tab },
      { code: red + 6, under: red + 2, funcIdList: AWAKENED, itemIdList: [STONE] },
      { code: slots, under: tab, numType: 2, numTypeParam: `1:${PARTS.length}`, ...OF_PROMOTION },
      { code: red + 7, under: tab, funcIdList, ...OF_PROMOTION },
      { code: red + 8, under: tab, numType: 2, numTypeParam: `1:${SKILL_LEVELS.length}` },
      { code: red + 9, under: red + 8, itemIdList: [BOOK] },
      { code: entry, under: tab },
      { code: red + 10, under: entry },
      { code: red + 11, under: red + 10, numType: 2, numTypeParam: `1:${AWARDS.length}` },
    ];
  }),
);

/** Recommended power of the first promotion system, by player level. */
export const advice = table('StrengthenDatas', [
  powerSource({
    id: 101,
    functionId: 10_061,
    linkParam: ROLE.window,
    affectType: [10, 20, 30, 40, 50],
    data: targets(level =>
      powerFrom([systems[0].gains], Math.min(LEVELS, Math.max(1, Math.ceil((level - 16) / 3)))),
    ),
  }),
]);

/**
 * Ten signs for the figures 1 to 10, as many as the stars in an awakening stage.
 */
const SIGNS = ['金', '木', '水', '火', '土', '风', '雷', '冰', '光', '月'];
/**
 * The slot numbers 1, 2, 6 and 5 follow the order of `PARTS`, so the gloves show `eq_6.png` and
 * the boots `eq_5.png`. Reordering the parts means reordering these numbers.
 */
export const pictures = group('ui_common', {
  ...Object.fromEntries(
    // The empty slots show the same pictures as the hero's equipment slots.
    [1, 2, 6, 5].map((slot, part) => [`promote_def_bg_${part}`, `assets/res/ui/common/eq_${slot}.png`]),
  ),
  ...Object.fromEntries(
    SIGNS.map((sign, place) => [`promote_figure_${place + 1}`, `assets/res/icon/buff/buff_${sign}.png`]),
  ),
  successPromote_text_gh: 'assets/res/ui/common/successPromote_text_gh.png',
  tab_mark_rank: 'assets/res/ui/common/word_冲榜.png',
});

/**
 * Each word serves as the window's general title and as the ending of its titles for single
 * systems.
 */
const windows = {
  PromotePropWindow: '属性',
  PromoteSkillWindowView: '技能',
  PromotePelletWindow: '丹药',
  PromoteAwakeWindow: '觉醒',
  PromoteRewardView: '奖励',
};
/**
 * Adds a title for each pair of window and type, so `PromoteSkillWindowView:1` becomes 修行技能, next
 * to the plain title without a type.
 */
export const windowTitles = titles({
  ...Object.fromEntries(
    Object.entries(windows).flatMap(([view, word]) => [
      [view, word],
      ...systems.map(({ type, name }) => [
        `${view}:${type}`,
        // This window shows all systems.
        view === 'PromoteRewardView' ? word : `${name}${word}`,
      ]),
    ]),
  ),
  SuccessPromoteWindow: '领取奖励',
});

export const firstPass = table('SystemParamData', { TOWER_FIRST_COST_TYPE: INGOT, TOWER_FIRST_COST_NUM: 50 });

/**
 * Placeholders are numbered, so a text may use them in any order; the one about missing pellets
 * has `{$1}` before `{$0}`. Keep the numbers when rewording.
 */
export const texts = messages('晋阶', {
  common_have_get: '奖励已经领取',
  common_have_num: '{color:$2}{$0}/{$1}{/color}',
  common_num_unit: '{$0}颗',
  get_more_halo_dungeon: '首通再赏一份。花费{$0}{$1}，可得双倍',
  get_more_halo_dungeon2: '花费{$0}{$1}，可得双倍首通奖励',
  promote_awake: '觉醒',
  promote_awake_break: '突破',
  promote_awake_effect_value_form: '觉醒属性 +{$0}%',
  promote_awake_not_open: '尚未开启觉醒',
  promote_awake_unlock_conditon: '达到{$0}阶后方可解锁',
  promote_cur_awake_effect: '觉醒{$0}重',
  promote_equip_title: '{$0}装备',
  promote_get_more_award_desc: '{$0}已达{color:#1d8a4c}{$1}阶{/color}，特此嘉奖',
  promote_level_unenough: '阶数不足',
  promote_next_awake_effect: '觉醒{$0}重',
  promote_pellet_num_not_enough: '{$1}不足，背包中只有{$0}颗',
  promote_pellet_source_msg: '获取：{$0}',
  promote_peri_cd_desc: '助战冷却缩短{color:#9df0b2}{$0}%{/color}',
  promote_prop_group_title_awake: '觉醒',
  promote_prop_group_title_equip: '装备',
  promote_prop_group_title_level: '阶数',
  promote_prop_group_title_pellet: '丹药',
  promote_prop_group_title_skill: '技能',
  promote_reward_get_conditon: '{$0}达到{$1}阶',
  promote_reward_no_get: '尚未达到领取条件',
  promote_skill_buff_unlock_desc: '技能{$0}级生效',
  promote_skill_title: '{$0}技能',
  promote_skill_unlock_desc: '{$0}阶',
  promote_temp_exp_clear: '临时经验将于零点清空',
  promote_temp_exp_get: '升阶可得{$0}%临时经验',
  promote_up_battle_cd_desc: '出战冷却缩短{color:#9df0b2}{$0}%{/color}',
  promote_up_grade: '用于升阶',
  promote_use_num: '已服用{$1}颗',
  stoic_unlock_condition: '达到{$0}阶解锁',
  common_introduction_PromoteStackViewSkin:
    '消耗材料积累经验，经验满后升阶。<br/>升阶会带来新的形象或更短的冷却，领悟新的技能，也能穿戴更好的装备。<br/>丹药可永久提升属性，各阶另有奖励。',
  common_introduction_PromoteAwakeWindowSkin:
    '觉醒石可逐一点亮十枚印记。<br/>印记全亮后便可突破，觉醒属性随重数提升。',
});
