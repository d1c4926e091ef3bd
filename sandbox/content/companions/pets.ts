/*
 * Builds the config tables for pets from the list `pets`. As with peris, the position in the list
 * yields the IDs of hero, token and star row, but a pet can set its own row ID. Building `petRows`
 * calls `fighter`, which adds the hero, its skill and its AI to the fight tables. Levels give
 * every pet the same attributes, whereas stars scale the pet's own `gains`. Activities can ask
 * `greatPrize` for the columns that describe a pet as a prize.
 */
import { item } from '../drops';
import { type Gains, gives } from '../gains';
import { goods } from '../goods';
import { NUDGE, SCATTER, SHOVE, TAP, TOSS } from '../moves';
import { companionSource, powerFrom } from '../powerSources';
import { market } from '../shop/offers';
import { functions, headOf, messages, redPoints, table, titles } from '../table';
import { fighter } from './fighters';
import { stars } from './growth';

const PETS = 10_020;
const OPEN_AT = 14;
const PILL = 104;
const HERB = 105;
const GOLD = 3;

/**
 * Pets become heroes 4001 to 4006 with skill IDs 40010 to 40060. Soldiers follow from 4501 in the
 * same tables.
 */
const FIRST_HERO = 4001;
/**
 * Tokens take the IDs 511 to 516. Those of peris start at 521, so there is room for ten pets.
 */
const FIRST_TOKEN = 511;

/**
 * Returns a blow with two beats that both carry the full rate: `beam('wave_wind', 0.7)` has 0.7
 * twice, not 0.35 twice. It still counts as one blow when `petRows` picks the animation. Without
 * `as const`, the type of the beats would widen from pairs to arrays of mixed elements.
 */
const beam = (art: string, rate: number) => ({
  art,
  ahead: 20,
  width: 150,
  beats: [
    [rate, NUDGE],
    [rate, TAP],
  ] as const,
});

interface Pet {
  /** ID of the pet. By default, its position in the list, starting at 1. */
  id?: number;
  name: string;
  res: string;
  quality: number;
  score: number;
  intro: string;
  /**
   * Name of the picture for the item that unlocks the pet.
   */
  token: string;
  /**
   * Attributes for the first star. Star 5 gives five times as much.
   */
  gains: Gains;
  /**
   * `petRows` supplies the action and a default reach. A pet that needs another reach can still
   * set its own.
   */
  skill: Omit<Parameters<typeof fighter>[0]['skills'][number], 'action' | 'reach'> & {
    reach?: readonly [number, number];
  };
}

/** Pets. Players get the first one when pets are unlocked. */
const pets: Pet[] = [
  {
    name: '九尾灵狐',
    res: 'pet_fox_1',
    quality: 2,
    score: 65,
    intro: '青丘之狐，九尾而慧。你救它于猎网，它便随你下山。',
    token: 'fox',
    gains: { basePa: 24, baseHp: 160, critical: 4 },
    skill: {
      name: '狐火',
      desc: '三朵狐火飞向敌人，造成攻击{$damageDependRate}%的伤害',
      cd: 8,
      blows: [0.5, 0.5, 0.6].map(rate => ({
        art: 'ball_fire',
        ahead: 40,
        width: 50,
        flies: true,
        beats: [[rate, TAP]],
      })),
    },
  },
  {
    name: '踏雪狼',
    res: 'pet_wolf_1',
    quality: 3,
    score: 82,
    intro: '雪原狼王之子，足下生霜，从不落单。',
    token: 'wolf',
    gains: { basePa: 16, basePd: 12, hit: 4 },
    skill: {
      name: '霜牙',
      desc: '扑咬身前的敌人，造成攻击{$damageDependRate}%的伤害',
      cd: 6,
      blows: [{ art: 'claw_ice', ahead: 140, width: 180, beats: [[1.1, SHOVE]] }],
    },
  },
  {
    name: '风翎鹤',
    res: 'pet_crane_1',
    quality: 4,
    score: 94,
    intro: '振翅有松风，落地无尘埃。仙人骑过它，它不肯说是谁。',
    token: 'crane',
    gains: { baseHp: 340, basePd: 24, parry: 6 },
    skill: {
      name: '松风',
      desc: '振翅卷起长风，造成攻击{$damageDependRate}%的伤害',
      cd: 9,
      blows: [beam('wave_wind', 0.7)],
    },
  },
  {
    name: '赤焰虎',
    res: 'pet_tiger_1',
    quality: 5,
    score: 108,
    intro: '火山里走出的虎，额上的王字是烧红的。',
    token: 'tiger',
    gains: { basePa: 56, baseHp: 420, penetration: 8 },
    skill: {
      name: '焚山',
      desc: '烈焰自爪下迸出，造成攻击{$damageDependRate}%的伤害',
      cd: 10,
      blows: [
        {
          art: 'great_fire',
          hasBack: true,
          ahead: 160,
          width: 120,
          beats: [
            [0.8, TAP],
            [1.2, TOSS],
          ],
        },
      ],
    },
  },
  {
    name: '碧水麒麟',
    res: 'pet_qilin_1',
    quality: 6,
    score: 126,
    intro: '不踏生草，不履生虫。它来之处，必有圣人。',
    token: 'qilin',
    gains: { basePa: 72, baseHp: 680, basePd: 46, damageIncreaseRate: 0.004 },
    skill: {
      name: '瑞光',
      desc: '祥瑞之光普照，造成攻击{$damageDependRate}%的伤害',
      cd: 12,
      mask: 0.4,
      blows: [
        {
          art: 'great_burst_light',
          ahead: 170,
          width: 260,
          height: 280,
          rangeY: 130,
          beats: [[2.4, SCATTER]],
        },
      ],
    },
  },
  {
    // `FirstRechargeInfo` refers to this pet by its ID.
    id: 200,
    name: '霓裳蝶',
    res: 'pet_butterfly_1',
    quality: 5,
    score: 112,
    intro: '庄生梦里飞出的蝶，翅上载着半城霞光。',
    token: 'butterfly',
    gains: { basePa: 60, baseHp: 460, critical: 9 },
    skill: {
      name: '蝶梦',
      desc: '流光自双翅洒落，造成攻击{$damageDependRate}%的伤害',
      cd: 9,
      blows: [beam('wave_light', 1.5)],
    },
  },
];

/**
 * Takes the position in the list, not the pet's ID: the pet with ID 200 is at position 5 and has
 * token 516.
 */
const tokenOf = (place: number) => FIRST_TOKEN + place;

/**
 * Returns the columns for a pet that is the main prize of an activity: the ID of the item that unlocks it, its
 * animation and its power.
 */
export function greatPrize(name: string) {
  // The name must match an entry of `pets` exactly. For an unknown name, the index is -1 and the
  // next line throws. The function also reads `EACH_LEVEL`, which is declared further down, so it
  // can't be called before this module has been evaluated that far.
  const place = pets.findIndex(pet => pet.name === name);
  const { res, gains } = pets[place];
  // Counts the gains of the first star and of the first level once each.
  return { token: tokenOf(place), picId: res, patchAbility: powerFrom([gains, EACH_LEVEL]) };
}

export const tokens = goods(
  34,
  pets.map(({ name, token, quality }, place) => [
    tokenOf(place),
    `${name}契约`,
    token,
    quality,
    `激活灵宠${name}。`,
  ]),
  { gainSource: [1] },
);

/**
 * `id` can differ from the position, but `sortId`, `starId`, hero and token always follow the
 * position. The pet with ID 200 thus has star row 6, which matches the IDs in `petStars`. Values
 * in the pet's skill replace the defaults above them, such as the mask of 0.4 for 碧水麒麟. Three
 * blows select `C_skill2`, a single one `C_attack6`.
 */
export const petRows = table(
  'PetData',
  pets.map(({ id, name, res, quality, score, intro, skill }, place) => ({
    id: id ?? place + 1,
    isStorage: 1,
    sortId: place + 1,
    name,
    score,
    quality,
    effectRes: res,
    head: headOf(res),
    heroId: fighter({
      id: FIRST_HERO + place,
      name,
      res,
      quality,
      intro,
      hero: { isShowHalo: true, isShowTitle: true },
      skills: [
        {
          // The animation `C_skill2` contains events for three hits, `C_attack6` for a single hit.
          action: skill.blows.length > 1 ? 'C_skill2' : 'C_attack6',
          reach: [270, 70],
          beginCd: 4,
          deadLimit: 2,
          mask: 0.35,
          ...skill,
        },
      ],
    }),
    activationItem: tokenOf(place),
    activationItem2: HERB,
    demolitionNum: 5 * quality,
    starId: place + 1,
  })),
);

/** The price of the item that unlocks a pet depends on the pet's quality. */
export const offers = market(
  pets.map(({ quality }, place) => ({ id: tokenOf(place), price: 40 * quality ** 2, moneyType: 1 })),
);

const LEVELS = 100;
/**
 * Gains for a single level. `petLevels`, `greatPrize` and `advice` share them, so a change affects
 * all three.
 */
const EACH_LEVEL = { baseHp: 60, basePa: 5, basePd: 3 };
/**
 * Attributes are totals for the level: level 10 gives 600 `baseHp`. The pills per step rise by one
 * at every 20th level, from 1 at level 1 to 6 at level 100.
 */
export const petLevels = table(
  'PetLvData',
  Array.from({ length: LEVELS }, (_, index) => {
    const level = index + 1;
    return {
      id: level,
      exp: 10 * Math.ceil(2 + level / 2),
      addExp: 10,
      consumeItem: PILL,
      consumeNumber: 1 + Math.floor(level / 20),
      itemMarketId: PILL,
      moneyType: GOLD,
      moneyNum: 100 * level,
      addAttId: gives(41_000 + level, EACH_LEVEL, level),
    };
  }),
);

/**
 * Divisible by 3 for the skill levels and by 7 for the tiers that the introduction in `texts`
 * describes. Skill levels start at 1 and rise with star 3, 6 and so on, so star 21 reaches level
 * 8. That stays within the 10 levels that `fighter` creates by default.
 */
const STARS = 21;
/** Upgrades of a pet's stars. Every third star raises the level of its skill. */
export const petStars = table(
  'PetStarData',
  pets.map(({ gains }, place) => ({
    id: place + 1,
    data: stars({ firstId: 42_000 + 100 * place, itemId: HERB, gains, steps: STARS }).map((step, index) => ({
      ...step,
      skillLv: 1 + Math.floor((index + 1) / 3),
    })),
  })),
);

/** ID of the drop group that players get when pets are unlocked. */
const WELCOME = 71;
/**
 * Contains the token of the first pet and five HERB items, exactly the cost of its first star.
 */
export const welcome = table('DropGroupData', [
  {
    id: WELCOME,
    data: [item(tokenOf(0)), item(PILL, 20), item(HERB, 5)],
  },
]);

export const opening = functions([
  {
    id: PETS,
    name: '灵宠',
    picture: 'fox-head',
    level: OPEN_AT,
    description: '灵狐仙鹤，随你仗剑天涯。',
    openReward: WELCOME,
    openShow: true,
  },
]);

/**
 * Uses the constants of the unlock and of the level table, so this entry follows when either of
 * them changes.
 */
export const advice = table('StrengthenDatas', [
  companionSource({
    id: 121,
    functionId: PETS,
    linkParam: 'PetMainView',
    affectType: [820, 830],
    metAt: OPEN_AT,
    eachLevel: EACH_LEVEL,
  }),
]);

const each = { numType: 3, numTypeParam: 'PetData', offset: '-14,12' };
const [HOME, LEVEL_TAB, STAR_TAB] = [8, 70_001, 70_002];
/**
 * `70_101` and `70_103` have two parents and thus count for both tabs: the token of a pet matters
 * in the level tab as well as in the star tab. Pills and gold belong to the level tab alone, HERB
 * to the star tab.
 */
export const points = redPoints([
  { code: HOME, under: 5, funcIdList: [PETS] },
  { code: LEVEL_TAB, under: HOME },
  { code: STAR_TAB, under: HOME },
  // One red point for each pet. The red points below it in the tree belong to the upgrades of the pet.
  { code: 70_100, under: LEVEL_TAB, ...each },
  { code: 70_200, under: STAR_TAB, ...each },
  { code: 70_101, under: [70_100, 70_200], itemIdList: pets.map((_, place) => tokenOf(place)) },
  { code: 70_102, under: 70_100, itemIdList: [PILL], currencyList: [GOLD] },
  { code: 70_103, under: [70_100, 70_200] },
  { code: 70_201, under: 70_200, itemIdList: [HERB] },
]);

export const windowTitles = titles({
  PetMainView: '灵宠',
  'PetMainView:0': '灵宠喂养',
  'PetMainView:1': '灵宠升星',
  'PetMainView:2': '灵纹',
  'PetMainView:3': '仙翼',
  PetMainPropInfoWindow: '灵宠属性',
});

/**
 * The introduction states rules that are numbers elsewhere: a skill level for every three stars
 * comes from `petStars`. Change both together.
 */
export const texts = messages('灵宠', {
  pet_no_active: '这只灵宠尚未激活',
  pet_full_star: '星级已满',
  pet_up_level_desc: '用于提升等级',
  common_introduction_PetUpLevelStackViewSkin:
    '得到灵宠契约，便可激活灵宠。<br/>喂食灵宠丹增加经验，经验满后升级。<br/>出战的灵宠会随你一同战斗，未出战的也会为全队增加属性。',
  common_introduction_PetUpStarStackViewSkin:
    '化形草可提升星级，每三星绝技提升一级。<br/>七星为一阶，满阶后星光换色。',
});
