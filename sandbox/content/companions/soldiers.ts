/*
 * Builds the config tables for soldiers and their exteriors. `soldiers` is the source for tokens,
 * stars and buffs, and `dresses` flattens the exteriors of all soldiers into one list with its own
 * positions. Positions in these two lists yield most IDs, so the order of entries matters. Unlike
 * stars, levels and grades are shared by all soldiers, and the grades raise the skills. Evaluating
 * `soldiers` already calls `fighter` for three of them, which adds their rows to the fight tables.
 */
import type { GradeStep, SoldierStarStep } from '#features/companions/soldiers/tables';
import type { ExteriorStep } from '#player/tables';
import { fellows } from '../combat';
import { item } from '../drops';
import { type Gains, gives } from '../gains';
import { goods } from '../goods';
import { lasting } from '../lasting';
import { HURL, type Move, NUDGE, SCATTER, SHOVE, TAP, TOSS } from '../moves';
import { companionSource } from '../powerSources';
import { market } from '../shop/offers';
import { functions, headOf, messages, redPoints, table, titles } from '../table';
import { fighter } from './fighters';
import { stars } from './growth';

const SOLDIERS = 10_060;
const OPEN_AT = 17;
/**
 * Grades are a function of their own, so that `opening` and the red point of the grade tab can
 * refer to them. They unlock at the same level as soldiers.
 */
const GRADES = 20_070;
const GOLD = 3;

/**
 * Tokens take 501 to 505 and must stay below 511, where those of pets start. The items for
 * exteriors take 581 to 590.
 */
const [FIRST_TOKEN, FIRST_DRESS] = [501, 581];
/** ID of the item that upgrades the level that all soldiers share. */
const RATIONS = 141;
/** ID of the item that upgrades the grade that all soldiers share. */
const MARROW = 142;
/** ID of the item that gives a soldier a star. */
const STAR_STONE = 143;
/** ID of the item that upgrades the exteriors of soldiers. */
const PEARL = 144;

/**
 * Creates a skill that shields instead of hurting: the only beat has a rate of 0, and the effect
 * comes from the buff in `brings`. Its cooldown of 15 means that it belongs at the end of a skill
 * list, because `fighter` expects the longest cooldown there.
 */
const shield = (name: string): Omit<Move, 'id'> => ({
  name,
  desc: '立起护盾，{$duration}秒内抵挡生命上限{$addedDependRate1}%的伤害',
  action: 'C_attack6',
  reach: [300, 200],
  cd: 15,
  beginCd: 5,
  blows: [
    {
      art: 'heal_gold',
      hasBack: true,
      width: 300,
      rangeY: 0,
      whom: 3,
      brings: fellows.shielded,
      beats: [[0]],
    },
  ],
});

interface Soldier {
  /**
   * Must be unique, because `soldierRows` finds the exteriors of a soldier by this name.
   */
  name: string;
  res: string;
  quality: number;
  score: number;
  /**
   * Ends up as a string in the column `tValue`.
   */
  potential: number;
  /**
   * Attributes for the first star. `stars` multiplies them for the later ones.
   */
  gains: Gains;
  /** Buff that the player gets by owning the soldier. */
  buff: { name: string; attribute: string; value: number };
  exteriors: readonly { name: string; res: string; quality: number }[];
  /**
   * The first two soldiers refer to the heroes 11 and 12, which aren't created here. The others
   * create their hero in place with `fighter`, which returns the ID.
   */
  heroId: number;
}

/**
 * Append new soldiers at the end, since tokens, stars and buffs are numbered by position. For
 * soldiers with their own fighter, name, animation and quality appear twice and must be kept the
 * same. Their skills are sorted by cooldown, and `fighter` reverses them for the AI: 赤甲 gets
 * 45012, 45011, 45010 with rates 0.7, 0.7 and 1. Setting `enter` to undefined removes the default
 * entrance of companions in front of the avatar.
 */
const soldiers: Soldier[] = [
  {
    name: '青岚',
    res: 'soldier_1',
    quality: 3,
    score: 78,
    potential: 120,
    gains: { basePa: 18, baseHp: 150 },
    buff: { name: '风语', attribute: 'damageIncreaseRate', value: 0.01 },
    exteriors: [
      { name: '竹影', res: 'soldier_staff_35', quality: 3 },
      { name: '鹤归', res: 'soldier_staff_83', quality: 5 },
    ],
    heroId: 11,
  },
  {
    name: '铁卫',
    res: 'soldier_axe_1',
    quality: 3,
    score: 80,
    potential: 125,
    gains: { basePd: 18, baseHp: 220 },
    buff: { name: '铁壁', attribute: 'damageDecreaseRate', value: 0.01 },
    exteriors: [
      { name: '银鳞', res: 'soldier_axe_73', quality: 4 },
      { name: '玄龟', res: 'soldier_axe_49', quality: 5 },
    ],
    heroId: 12,
  },
  {
    name: '赤甲',
    res: 'soldier_spear_3',
    quality: 4,
    score: 92,
    potential: 168,
    gains: { basePa: 30, baseHp: 260, hit: 4 },
    buff: { name: '燎原', attribute: 'paRate', value: 0.01 },
    exteriors: [
      { name: '朱雀', res: 'soldier_spear_75', quality: 4 },
      { name: '孤城', res: 'soldier_spear_51', quality: 6 },
    ],
    heroId: fighter({
      id: 4501,
      name: '赤甲',
      res: 'soldier_spear_3',
      quality: 4,
      intro: '边关三百骑只回来他一个，枪上的红缨至今没有换过。',
      size: [66, 152],
      hero: { ...fellows.hero, element: 1 },
      resources: { enter: undefined },
      skills: [
        {
          name: '突枪',
          desc: '挺枪直刺，造成攻击{$damageDependRate}%的伤害',
          action: 'C_attack3',
          reach: [185, 50],
          blows: [{ art: 'stab_fire', ahead: 30, lead: 80, width: 115, beats: [[1.1, TAP]] }],
        },
        {
          name: '燎原',
          desc: '枪尖划出火圈，造成攻击{$damageDependRate}%的伤害',
          action: 'C_attack4',
          reach: [185, 60],
          cd: 6,
          blows: [
            { art: 'slash_fire', ahead: 15, lead: 80, width: 120, height: 220, beats: [[1, NUDGE]] },
            { art: 'slash_fire', ahead: 15, lead: 80, width: 120, height: 220, beats: [[1.4, HURL]] },
          ],
        },
        shield('死守'),
      ],
    }),
  },
  {
    name: '听雪',
    res: 'soldier_sword_4',
    quality: 5,
    score: 106,
    potential: 224,
    gains: { basePa: 48, critical: 8, baseHp: 300 },
    buff: { name: '寒心', attribute: 'addCriticalDamageRate', value: 0.01 },
    exteriors: [
      { name: '寒梅', res: 'soldier_sword_20', quality: 4 },
      { name: '霜华', res: 'soldier_sword_76', quality: 6 },
    ],
    heroId: fighter({
      id: 4502,
      name: '听雪',
      res: 'soldier_sword_4',
      quality: 5,
      intro: '她说雪落下来是有声音的，听见的人都没能再开口。',
      size: [62, 150],
      hero: { ...fellows.hero, element: 2 },
      resources: { enter: undefined },
      skills: [
        {
          name: '拂雪',
          desc: '一剑拂过，造成攻击{$damageDependRate}%的伤害',
          action: 'C_attack1',
          reach: [165, 50],
          blows: [{ art: 'slash_ice', ahead: 15, lead: 80, width: 105, height: 220, beats: [[1.15, TAP]] }],
        },
        {
          name: '飞霜',
          desc: '剑气贯穿前方，造成攻击{$damageDependRate}%的伤害',
          action: 'C_skill1',
          reach: [300, 50],
          cd: 7,
          blows: [0.8, 1.2].map(rate => ({
            art: 'wave_ice',
            ahead: 30,
            width: 160,
            beats: [
              [rate, NUDGE],
              [rate, SHOVE],
            ] as const,
          })),
        },
        {
          name: '万籁寂',
          desc: '冰封身前的敌人',
          action: 'C_skill4',
          reach: [260, 80],
          cd: 14,
          beginCd: 6,
          falls: 2,
          blows: [{ art: 'ice', hasBack: true, width: 120, rangeY: 0, brings: fellows.frozen, beats: [[0]] }],
        },
      ],
    }),
  },
  {
    name: '破军',
    res: 'soldier_greatsword_5',
    quality: 6,
    score: 124,
    potential: 286,
    gains: { basePa: 70, baseHp: 620, penetration: 10 },
    buff: { name: '贪狼', attribute: 'paRate', value: 0.02 },
    exteriors: [
      { name: '天策', res: 'soldier_greatsword_17', quality: 5 },
      { name: '荧惑', res: 'soldier_greatsword_53', quality: 6 },
    ],
    heroId: fighter({
      id: 4503,
      name: '破军',
      res: 'soldier_greatsword_5',
      quality: 6,
      intro: '星宿下凡，不问来路。他只在败局里出现，然后败局便不见了。',
      size: [72, 160],
      hero: { ...fellows.hero, element: 1 },
      resources: { enter: undefined },
      skills: [
        {
          name: '开山',
          desc: '巨剑劈落，造成攻击{$damageDependRate}%的伤害',
          action: 'C_attack1',
          reach: [175, 50],
          blows: [{ art: 'slash_light', ahead: 15, lead: 80, width: 115, height: 230, beats: [[1.3, TAP]] }],
        },
        {
          name: '陷阵',
          desc: '踏碎大地，造成攻击{$damageDependRate}%的伤害',
          action: 'C_skill3',
          reach: [200, 70],
          cd: 8,
          steps: 1,
          blows: [
            {
              art: 'earth',
              ahead: 110,
              width: 160,
              rangeY: 90,
              beats: [
                [1, TAP],
                [1.8, TOSS],
              ],
            },
          ],
        },
        {
          name: '星坠',
          desc: '引星而落，造成攻击{$damageDependRate}%的伤害',
          action: 'C_skill5',
          reach: [280, 90],
          cd: 14,
          beginCd: 6,
          blows: [
            {
              art: 'great_burst_light',
              ahead: 160,
              width: 220,
              height: 280,
              rangeY: 120,
              beats: [[3, SCATTER]],
            },
          ],
        },
      ],
    }),
  },
];

const tokenOf = (place: number) => FIRST_TOKEN + place;

/**
 * The ID combines the soldier and the place among the soldier's exteriors: 银鳞, the first one of
 * the second soldier, is 21. A soldier can have at most ten before IDs collide. Items, buffs and
 * attributes use the position in this flat list instead, which is 2 for 银鳞. An additional exterior
 * for an early soldier would therefore shift those IDs for all later ones.
 */
const dresses = soldiers.flatMap((soldier, place) =>
  soldier.exteriors.map((dress, at) => ({ ...dress, of: soldier.name, id: 10 * (place + 1) + at + 1 })),
);
const DRESS_LEVELS = 5;
/**
 * Must be even, because each exterior's buff has `GRADE_LIMIT / 2` values. With 20 grades these
 * are ten values, from 0.005 to 0.05.
 */
const GRADE_LIMIT = 20;
const FIRST_DRESS_BUFF = 5851;

/**
 * The same item activates an exterior and is listed for its levels, at a cost of 1 to 5 per level.
 * Level attributes have ten IDs reserved for each exterior, starting at 64,000, and grades have
 * two each from 64,500. More than ten levels or 50 exteriors would make these ranges overlap.
 * Despite its name, `buffName` holds the ID of a buff.
 */
export const exteriors = table(
  'SoldierExteriorData',
  dresses.map(({ id, name, quality, res }, place) => ({
    id,
    name,
    quality,
    dragonBones: res,
    exteriorRes: res,
    activationItem: FIRST_DRESS + place,
    costNum: 1,
    datas: Array.from({ length: DRESS_LEVELS }, (_, index): ExteriorStep => {
      const level = index + 1;
      // Gains for one level, by quality. 竹影 has quality 3, so a level is worth 36 `basePa` and 390
      // `baseHp`, and level 5 gives 180 and 1950.
      const gains = { basePa: 12 * quality, baseHp: 130 * quality };
      return { level, costNum: level, attId: gives(64_000 + 10 * place + index, gains, level) };
    }),
    gradeLimit: GRADE_LIMIT,
    consumeItem: PEARL,
    gradeExp: 1151,
    buffLevel: 1121,
    buffName: FIRST_DRESS_BUFF + place,
    curGradeProp: gives(64_500 + 2 * place, { basePa: 4 * quality, basePd: 4 * quality }, 1),
    modulus: Array.from({ length: GRADE_LIMIT }, (_, index) => index),
    addGradeProp: gives(64_501 + 2 * place, { basePa: quality }, 1),
  })),
);

/**
 * Buffs have three separate ranges: 5801 to 5805 for owning a soldier, 5831 to 5833 for stars, and
 * 5851 to 5860 for exteriors. They all land in one table, so the ranges must not meet.
 */
const FIRST_BUFF = 5801;
/**
 * One buff for star 7, 14 and 21 each, in this order. `starRows` computes the ID from the star, so
 * a higher number of stars needs more entries here.
 */
const STAR_BUFFS = [
  ['磨砺', 'hpRate', 0.03],
  ['百战', 'paRate', 0.04],
  ['不败', 'damageIncreaseRate', 0.05],
] as const;
const FIRST_STAR_BUFF = 5831;

/** Buffs for owning a soldier, for every seventh star, and for each exterior. */
export const buffs = table('BuffDataNew', [
  ...soldiers.map(({ buff: { name, attribute, value }, quality }, place) =>
    lasting({ id: FIRST_BUFF + place, name, color: quality, attribute, values: [value] }),
  ),
  ...STAR_BUFFS.map(([name, attribute, value], place) =>
    lasting({ id: FIRST_STAR_BUFF + place, name, color: 4 + place, attribute, values: [value] }),
  ),
  ...dresses.map(({ name, quality }, place) =>
    lasting({
      id: FIRST_DRESS_BUFF + place,
      name,
      color: quality,
      attribute: 'hpRate',
      values: Array.from({ length: GRADE_LIMIT / 2 }, (_, level) => 0.005 * (level + 1)),
    }),
  ),
]);

/**
 * `buffId` and `starId` follow the position and match the rows built from the same list.
 * `exteriorId` collects the IDs of the soldier's exteriors, for example 11 and 12 for 青岚.
 */
export const soldierRows = table(
  'SoldierData',
  soldiers.map(({ name, res, quality, score, potential, heroId }, place) => ({
    id: place + 1,
    isStorage: 1,
    sortId: place + 1,
    name,
    score,
    quality,
    tValue: String(potential),
    effectRes: res,
    head: headOf(res),
    heroId,
    activationItem: tokenOf(place),
    activationItem2: STAR_STONE,
    demolitionNum: 5 * quality,
    costNum2: 20 * quality,
    starId: place + 1,
    buffId: FIRST_BUFF + place,
    exteriorId: dresses.filter(dress => dress.of === name).map(({ id }) => id),
  })),
);

const LEVELS = 100;
/**
 * Gains for a single level, also used by `advice`.
 */
const EACH_LEVEL = { baseHp: 80, basePa: 5, basePd: 4 };
/** Returns the cost and the experience of an upgrade step. The level and the grade of all soldiers use it. */
const stepAt = (level: number, itemId: number, gold: number) => ({
  exp: 10 * Math.ceil(2 + level / 2),
  consumeItem: itemId,
  consumeNumber: 1 + Math.floor(level / 20),
  itemMarketId: itemId,
  moneyType: GOLD,
  moneyNum: gold * level,
  // Every 10 points of experience give a part of the attributes of the next level or grade.
  base: 10,
});

/**
 * Attributes are totals: level 10 gives 800 `baseHp`. The totals take the IDs 61,001 to 61,100 and
 * the parts 61,201 to 61,300. Grades follow from 61,501, so the number of levels can't grow
 * freely.
 */
export const levels = table(
  'GeneralLvData',
  Array.from({ length: LEVELS }, (_, index) => {
    const level = index + 1;
    // Kept in a constant because the partial attributes below depend on its experience. Level 1
    // needs 30 points, so each 10 points give a third of `EACH_LEVEL`.
    const step = stepAt(level, RATIONS, 110);
    return {
      id: level,
      ...step,
      addExp: 10,
      addAttId: gives(61_000 + level, EACH_LEVEL, level),
      baseAttId: gives(61_200 + level, EACH_LEVEL, 10 / step.exp),
    };
  }),
);

/**
 * Equals the number of skills that the soldiers with their own fighter have. Together with the
 * skill levels it determines the number of grades: 3 * 10 = 30.
 */
const SKILLS = 3;
/**
 * Matches the number of levels that `fighter` creates for a skill by default. A higher number here
 * would lead to skill levels without a row in `levelList`.
 */
const SKILL_LEVELS = 10;
const EACH_GRADE = { basePa: 10, critical: 3, resilience: 3 };
/** Grades that all soldiers share. They raise the levels of the three skills in turn. */
export const grades = table('GeneralAptitudeData', [
  {
    id: 1,
    name: '根骨',
    data: Array.from({ length: SKILLS * SKILL_LEVELS }, (_, index): GradeStep => {
      const grade = index + 1;
      // Grades climb the cost curve twice as fast as levels. Grade 1 costs as much experience as
      // level 2, which is 30 points. Grade 30 counts as level 60: 320 points, 4 MARROW and 9000
      // gold for a step.
      const step = stepAt(2 * grade, MARROW, 150);
      // Grades 1, 2 and 3 bring the three skills to level 1, one after the other. Grade 4 returns
      // to the first skill and raises it to level 2, and grade 30 brings the third skill to level
      // 10.
      return {
        ...step,
        upgradeExp: 10,
        attId: gives(61_500 + grade, EACH_GRADE, grade),
        baseAttId: gives(61_600 + grade, EACH_GRADE, 10 / step.exp),
        skillId: 1 + (index % SKILLS),
        skillLv: 1 + Math.floor(index / SKILLS),
      };
    }),
  },
]);

/**
 * Must be a multiple of 7 to end with a star that has a buff, and 21 matches the three entries of
 * `STAR_BUFFS`.
 */
const STARS = 21;
/**
 * Skill levels stay at 1 here because grades raise them. Only every seventh star gets a `buffId`:
 * star 7 has index 6, which gives 5831 + 7 / 7 - 1 = 5831, and star 21 gives 5833. For other
 * stars, false is spread, which adds no column at all.
 */
export const starRows = table(
  'SoldierStarData',
  soldiers.map(({ name, gains }, place) => ({
    id: place + 1,
    name,
    data: stars({ firstId: 62_000 + 100 * place, itemId: STAR_STONE, gains, steps: STARS }).map(
      (step, index): SoldierStarStep => ({
        ...step,
        skillLv: 1,
        ...((index + 1) % 7 === 0 && { buffId: FIRST_STAR_BUFF + (index + 1) / 7 - 1 }),
      }),
    ),
  })),
);

/**
 * Shared by tokens and exteriors. Upgrade materials have an additional source.
 */
const sources = { gainSource: [1] };
export const tokens = goods(
  32,
  soldiers.map(({ name, res, quality }, place) => [
    tokenOf(place),
    `${name}兵符`,
    `token_${res}`,
    quality,
    `激活佣兵${name}。`,
    { showItemEffect: quality > 5 },
  ]),
  sources,
);
/**
 * Item and picture are numbered by the position in `dresses`, so the pictures run from `armor_1`
 * to `armor_10`. The item IDs must match `activationItem` in `exteriors`.
 */
export const armour = goods(
  63,
  dresses.map(({ name, of, quality }, place) => [
    FIRST_DRESS + place,
    `战甲·${name}`,
    `armor_${place + 1}`,
    quality,
    `激活佣兵${of}的外观“${name}”，亦可用以强化。`,
  ]),
  sources,
);
export const materials = goods(
  99,
  [
    [RATIONS, '兵粮', 'bread', 2, '兵马未动，粮草先行。佣兵修炼所需。'],
    [MARROW, '淬骨丹', 'pill_bone', 3, '服后筋骨齐鸣。淬炼佣兵根骨所需。'],
    [STAR_STONE, '将星石', 'star_stone', 4, '将星陨落时留下的石头。佣兵升星所需。'],
    [PEARL, '灵蕴珠', 'pearl', 4, '凝着一缕灵气。提升佣兵外观灵蕴所需。'],
  ],
  { gainSource: [1, 3] },
);

/** The price of the item that unlocks a soldier depends on the soldier's quality. */
export const offers = market([
  ...soldiers.map(({ quality }, place) => ({ id: tokenOf(place), price: 45 * quality ** 2, moneyType: 1 })),
  ...dresses.map(({ quality }, place) => ({
    id: FIRST_DRESS + place,
    price: 20 * quality ** 2,
    moneyType: 1,
  })),
  { id: RATIONS, price: 5 },
  { id: MARROW, price: 8 },
  { id: STAR_STONE, price: 20 },
  { id: PEARL, price: 20 },
]);

/** ID of the drop group that players get when soldiers are unlocked. */
const WELCOME = 73;
/**
 * Position 2 is 赤甲, the first soldier in the list with a fighter of its own. The five star stones
 * pay for the first star.
 */
export const welcome = table('DropGroupData', [
  {
    id: WELCOME,
    data: [item(tokenOf(2)), item(RATIONS, 20), item(MARROW, 10), item(STAR_STONE, 5)],
  },
]);

export const opening = functions([
  {
    id: SOLDIERS,
    name: '佣兵',
    picture: 'spartan-helmet',
    level: OPEN_AT,
    description: '一诺千金，并肩而战。',
    openReward: WELCOME,
    openShow: true,
  },
  {
    id: GRADES,
    name: '佣兵根骨',
    picture: 'muscular-torso',
    level: OPEN_AT,
    isShowType: [],
  },
]);

export const advice = table('StrengthenDatas', [
  companionSource({
    id: 123,
    functionId: SOLDIERS,
    linkParam: 'SoldierMainView',
    affectType: [740, 750, 760],
    metAt: OPEN_AT,
    eachLevel: EACH_LEVEL,
  }),
]);

const each = { numType: 3, numTypeParam: 'SoldierData', offset: '-14,12' };
/**
 * Points to the column that `soldierRows` fills with the exteriors of each soldier. Red points for
 * single exteriors use it in place of `each`.
 */
const dress = { numType: 4, numTypeParam: 'SoldierData.exteriorId.$v', offset: '-14,12' };
const [HOME, LEVEL_TAB, GRADE_TAB] = [50_000, 50_001, 50_002];
/**
 * IDs of the items that activate exteriors, in the order of `dresses`.
 */
const dressIds = dresses.map((_, place) => FIRST_DRESS + place);
/**
 * The star stone appears twice: next to the tokens because it is the second activation item, and
 * in `50_104` for the stars. Rations sit directly under the level tab in `50_102`, not under the
 * red point of a single soldier, because the level is shared. Pearls and exterior items are
 * separate since each has its own tab in the window.
 */
export const points = redPoints([
  { code: HOME, under: 1, funcIdList: [SOLDIERS] },
  { code: LEVEL_TAB, under: HOME, funcIdList: [SOLDIERS] },
  { code: GRADE_TAB, under: HOME, funcIdList: [GRADES] },
  // One red point for each soldier. The red points below it in the tree belong to the upgrades of the soldier.
  { code: 50_100, under: LEVEL_TAB, ...each },
  { code: 50_101, under: 50_100, itemIdList: [...soldiers.map((_, place) => tokenOf(place)), STAR_STONE] },
  { code: 50_105, under: 50_100 },
  { code: 50_103, under: 50_100 },
  { code: 50_104, under: 50_103, itemIdList: [STAR_STONE] },
  // Exteriors. Their window has two tabs, with one red point for each exterior.
  { code: 50_106, under: 50_100 },
  { code: 50_107, under: 50_106 },
  { code: 50_108, under: 50_106 },
  { code: 50_109, under: 50_107, itemIdList: dressIds, ...dress },
  { code: 50_110, under: 50_108, itemIdList: [PEARL], ...dress },
  // Red point for the level and the grade that all soldiers share.
  { code: 50_102, under: LEVEL_TAB, itemIdList: [RATIONS], currencyList: [GOLD] },
  { code: 50_200, under: GRADE_TAB, ...each },
  { code: 50_201, under: 50_200, itemIdList: [MARROW], currencyList: [GOLD] },
]);

export const windowTitles = titles({
  SoldierMainView: '佣兵',
  'SoldierMainView:0': '佣兵修炼',
  'SoldierMainView:1': '佣兵根骨',
  'SoldierMainView:2': '战阵',
  'SoldierMainView:3': '战旗',
  SoldierMainPropInfoWindow: '佣兵属性',
  SoldierUpStarWindowView: '佣兵升星',
  SoldierSkillWindowView: '佣兵技能',
  SoldierExteriorView: '佣兵外观',
  'SoldierExteriorView:0': '佣兵外观',
  'SoldierExteriorView:1': '外观灵蕴',
});

/**
 * `{$0}` marks the place for a value. The introductions describe shared levels and grades but
 * separate stars, so they must change along with `levels`, `grades` and `starRows`.
 */
export const texts = messages('佣兵', {
  soldier_no_active: '尚未激活佣兵',
  soldier_gg_full_level: '根骨已满',
  soldier_max_star: '星级已满',
  soldier_up_level_desc: '用于佣兵修炼',
  soldier_up_fl_level_desc: '用于淬炼根骨',
  soldier_gg_up_level_desc: '用于一键淬炼根骨',
  soldier_skill_unlock_condition_1: '激活后解锁',
  soldier_skill_unlock_condition_2: '根骨{$0}级',
  soldier_prop_winow_desc: '佣兵根骨{$0}级',
  soldier_prop_winow_desc_2: '佣兵等级{$0}级',
  soldier_full_level_unlock: '佣兵满星后方可提升灵蕴',
  soldier_exterior_level_att_title: '外观属性',
  soldier_exterior_grade_att_title: '灵蕴属性',
  soldier_exterior_next_level_buff: '灵蕴{$0}阶提升',
  war_spirit_exterior_already_active: '已激活该外观',
  war_spirit_exterior_not_active: '尚未激活该外观',
  war_spirit_exterior_full_level: '该外观已满级',
  war_spirit_exterior_already_battle: '已穿戴该外观',
  avatar_exterior_part_name: '整套',
  common_grade_desc_const: '等级：',
  common_introduction_SoldierUpLevelStackViewSkin:
    '得到兵符，便可激活佣兵。<br/>所有佣兵共享等级，以兵粮修炼即可提升。<br/>每位佣兵各有星级，升星可得增益；出战的佣兵会随你一同战斗。',
  common_introduction_SoldierBoneStackViewSkin:
    '淬骨丹可淬炼佣兵根骨，所有佣兵共享。<br/>根骨越高，佣兵的技能越多、越强。',
});
