/*
 * Builds the config tables for peris, companions with one skill each. Almost everything comes from
 * the list `peris`: the position of a peri in it yields the IDs of its hero, token, boundary row,
 * star row and buff, so the tables agree without any lookup. Building `periRows` also calls
 * `fighter`, which adds the rows that fights need as a side effect. Levels use one table with
 * fixed attributes, while boundaries and stars scale the peri's own `gains` through `stars`.
 */
import type { BoundaryStep } from '#features/companions/peris/tables';
import { item } from '../drops';
import { type Gains, gives } from '../gains';
import { goods } from '../goods';
import { lasting } from '../lasting';
import { NUDGE, SCATTER, TAP, TOSS } from '../moves';
import { companionSource } from '../powerSources';
import { market } from '../shop/offers';
import { functions, group, headOf, messages, redPoints, table, titles } from '../table';
import { fighter } from './fighters';
import { stars } from './growth';

const PERIS = 10_070;
/**
 * Both functions in `opening`, `metAt` in `advice` and `levelOfPeris` read this level.
 * `preShowLevel` is a separate number in `opening` and has to stay below it.
 */
const OPEN_AT = 27;
/** Returns the player level that unlocks peris. */
export const levelOfPeris = () => OPEN_AT;
const BOUNDARIES = 20_100;
const FEATHER = 107;
const LOTUS = 108;
const INSIGHT = 131;
const GOLD = 3;

/**
 * Peris become heroes 5001 to 5004. `fighter` multiplies the hero ID by ten for the skill IDs,
 * here 50010 to 50040. The range must stay apart from pets (from 4001) and soldiers (from 4501),
 * since all of them share the same fight tables.
 */
const FIRST_HERO = 5001;
const FIRST_TOKEN = 521;

interface Peri {
  name: string;
  score: number;
  intro: string;
  /** Quality of the item that unlocks the peri. */
  color: number;
  /**
   * Attributes for the first star and for the first boundary. `stars` multiplies them by the
   * number of the step, so step 3 gives three times as much.
   */
  gains: Gains;
  /**
   * `periRows` picks the action from the number of blows and has a default for the reach. That is
   * why the action is left out here and the reach is optional.
   */
  skill: Omit<Parameters<typeof fighter>[0]['skills'][number], 'action' | 'reach'> & {
    reach?: readonly [number, number];
  };
  /** Buff that the peri gives to the hero. */
  buff: { name: string; attribute: string; value: number };
}

/**
 * Append new peris at the end. A peri inserted earlier would shift the IDs of all peris after it.
 */
const peris: Peri[] = [
  {
    name: '霓裳',
    score: 88,
    color: 3,
    intro: '月宫舞姬，一曲未终便下了凡，袖中还藏着半阕霓裳。',
    gains: { baseHp: 220, basePd: 14 },
    skill: {
      name: '霓裳舞',
      desc: '羽衣回旋，为全队恢复攻击{$damageDependRate}%的生命',
      cd: 14,
      blows: [{ art: 'heal', hasBack: true, width: 480, height: 400, rangeY: 0, whom: 2, beats: [[1.2]] }],
    },
    buff: { name: '羽衣', attribute: 'hpRate', value: 0.01 },
  },
  {
    name: '洛神',
    score: 120,
    color: 6,
    intro: '翩若惊鸿，婉若游龙。洛水千年，只等一人渡河。',
    gains: { basePa: 46, baseHp: 420 },
    skill: {
      name: '凌波',
      desc: '踏浪而来，怒涛造成攻击{$damageDependRate}%的伤害',
      cd: 11,
      reach: [180, 70],
      blows: [
        {
          art: 'wave_water',
          ahead: 10,
          width: 160,
          height: 220,
          beats: [
            [0.8, NUDGE],
            [1.2, TOSS],
          ],
        },
      ],
    },
    buff: { name: '惊鸿', attribute: 'paRate', value: 0.012 },
  },
  {
    name: '青鸾',
    score: 96,
    color: 4,
    intro: '西王母的信使，三青鸟里最爱迷路的那一个。',
    gains: { basePa: 28, hit: 6 },
    skill: {
      name: '青羽',
      desc: '青羽如雨，造成攻击{$damageDependRate}%的伤害',
      cd: 9,
      blows: [0.6, 0.6, 0.6].map(rate => ({
        art: 'ball_wind',
        ahead: 40,
        width: 50,
        flies: true,
        beats: [[rate, TAP]],
      })),
    },
    buff: { name: '青羽', attribute: 'damageIncreaseRate', value: 0.01 },
  },
  {
    name: '素月',
    score: 104,
    color: 5,
    intro: '广寒宫里捣药的侍女，走时顺走了一枚不死药。',
    gains: { basePd: 34, baseHp: 360 },
    skill: {
      name: '寒月',
      desc: '月轮坠地，造成攻击{$damageDependRate}%的伤害',
      cd: 12,
      mask: 0.4,
      blows: [{ art: 'great_burst_ice', ahead: 160, width: 220, height: 260, beats: [[2.2, SCATTER]] }],
    },
    buff: { name: '月魄', attribute: 'damageDecreaseRate', value: 0.01 },
  },
];

const tokenOf = (place: number) => FIRST_TOKEN + place;
/**
 * Positions start at 0 but the folders at 1, so the first peri uses `peri_1`.
 */
const resOf = (place: number) => `peri_${place + 1}`;

/**
 * Pictures alternate by position: the first and third token use `peri`, the second and fourth
 * `fairy`. Only quality 6 passes the check for the item effect.
 */
export const tokens = goods(
  35,
  peris.map(({ name, color }, place) => [
    tokenOf(place),
    `${name}信物`,
    place % 2 ? 'fairy' : 'peri',
    color,
    `激活仙侣${name}。`,
    { showItemEffect: color > 5 },
  ]),
  { gainSource: [1] },
);
export const materials = goods(99, [
  [INSIGHT, '悟道丹', 'pill_insight', 4, '仙侣突破境界所需，一粒一悟。', { gainSource: [1, 3] }],
]);

/**
 * `fighter` adds rows each time it is called, so it must run just once for each peri. The peri's
 * own skill is spread last to replace the defaults: 洛神 keeps her reach of [180, 70] instead of
 * [270, 70], and 素月 her mask of 0.4.
 */
export const periRows = table(
  'SpiritData',
  peris.map(({ name, score, intro, color, skill }, place) => ({
    id: place + 1,
    isStorage: 1,
    sortId: place + 1,
    name,
    score,
    effectRes: resOf(place),
    head: headOf(resOf(place)),
    heroId: fighter({
      id: FIRST_HERO + place,
      name,
      res: resOf(place),
      quality: color,
      intro,
      size: [60, 150],
      skills: [
        {
          // The animation `C_skill2` contains events for three hits, `C_skill4` for a single hit.
          action: skill.blows.length > 1 ? 'C_skill2' : 'C_skill4',
          reach: [270, 70],
          beginCd: 5,
          deadLimit: 2,
          mask: 0.35,
          ...skill,
        },
      ],
    }),
    activationItem: tokenOf(place),
    activationItem2: LOTUS,
    demolitionNum: 5 * color,
    spiritGradationId: place + 1,
    starId: place + 1,
  })),
);

/** The price of the item that unlocks a peri depends on the peri's quality. */
export const offers = market([
  ...peris.map(({ color }, place) => ({ id: tokenOf(place), price: 50 * color ** 2, moneyType: 1 })),
  { id: INSIGHT, price: 25 },
]);

const LEVELS = 100;
const EACH_LEVEL = { baseHp: 70, basePa: 4, basePd: 4 };
/**
 * Rows hold totals, not increments: level 10 gives 700 `baseHp`. The totals use attribute IDs from
 * 51,001 and the parts IDs from 51,201, so more than 200 levels would make the two ranges overlap.
 */
export const periLevels = table(
  'SpiritLvData',
  Array.from({ length: LEVELS }, (_, index) => {
    const level = index + 1;
    // Rounded up to a multiple of `addExp`, so a level always fills up exactly. Level 1 needs 10 *
    // ceil(2.5) = 30 points, level 3 needs 40, level 100 needs 520. At level 1, each 10 points
    // therefore give a third of `EACH_LEVEL`.
    const exp = 10 * Math.ceil(2 + level / 2);
    return {
      id: level,
      exp,
      addExp: 10,
      consumeItem: FEATHER,
      consumeNumber: 1 + Math.floor(level / 20),
      itemMarketId: FEATHER,
      moneyType: GOLD,
      moneyNum: 120 * level,
      addAttId: gives(51_000 + level, EACH_LEVEL, level),
      // Every 10 points of experience give a part of the next level's attributes.
      base: 10,
      baseAttId: gives(51_200 + level, EACH_LEVEL, 10 / exp),
    };
  }),
);

/** Names of the levels that a peri can reach in `PeriBoundaryStackView`. Each name has a picture. */
const boundaries = ['凡尘', '初悟', '通灵', '明心', '化境', '归真', '飞升'];

/**
 * The seven steps cost 3, 6, 9 and so on up to 21 items, 84 in total. They take 14 attribute IDs
 * out of the 100 that are reserved for each peri. The number of steps follows the list of names.
 */
export const periBoundaries = table(
  'SpiritGradationData',
  peris.map(({ gains }, place) => ({
    id: place + 1,
    data: stars({
      firstId: 52_000 + 100 * place,
      itemId: INSIGHT,
      gains,
      steps: boundaries.length,
      need: 3,
    }).map(
      (step, index): BoundaryStep => ({
        ...step,
        skillLv: index + 1,
        nameStr: boundaries[index],
        color: index + 1,
        titleRes: boundaries[index],
      }),
    ),
  })),
);

/**
 * Must be a multiple of 3, because `periBuffs` creates `STARS / 3` values. It must also stay at 50
 * or below, since each star takes two of the peri's 100 attribute IDs.
 */
const STARS = 21;
const FIRST_BUFF = 5101;
/**
 * The buff starts at level 1 with the first star and rises with stars 4, 7, 10 and so on. Stars 19
 * to 21 give level 7, which is the last value in `periBuffs`.
 */
export const periStars = table(
  'SpiritStarData',
  peris.map(({ gains }, place) => ({
    id: place + 1,
    buffId: FIRST_BUFF + place,
    data: stars({ firstId: 53_000 + 100 * place, itemId: LOTUS, gains, steps: STARS }).map((step, index) => ({
      ...step,
      buffLv: 1 + Math.floor(index / 3),
    })),
  })),
);

/**
 * One value for each buff level, growing evenly: 洛神 starts at 0.012 and ends at 0.084.
 */
export const periBuffs = table(
  'BuffDataNew',
  peris.map(({ buff: { name, attribute, value } }, place) =>
    lasting({
      id: FIRST_BUFF + place,
      name,
      color: 4,
      attribute,
      values: Array.from({ length: STARS / 3 }, (_, level) => value * (level + 1)),
    }),
  ),
);

/** ID of the drop group that players get when peris are unlocked. */
const WELCOME = 72;
/**
 * Contains the token of the first peri in the list. The three INSIGHT items are exactly what the
 * first boundary costs.
 */
export const welcome = table('DropGroupData', [
  {
    id: WELCOME,
    data: [item(tokenOf(0)), item(FEATHER, 20), item(INSIGHT, 3)],
  },
]);

export const opening = functions([
  {
    id: PERIS,
    name: '仙侣',
    picture: 'fairy',
    level: OPEN_AT,
    description: '红尘有伴，仙侣为你抚琴疗伤。',
    openReward: WELCOME,
    openShow: true,
    // Reserves the place of the peri's skill button before peris are unlocked.
    condition: true,
    preShowLevel: 22,
  },
  {
    id: BOUNDARIES,
    name: '仙侣境界',
    picture: 'cloud-ring',
    level: OPEN_AT,
    isShowType: [],
  },
]);

export const advice = table('StrengthenDatas', [
  companionSource({
    id: 122,
    functionId: PERIS,
    linkParam: 'PeriMainView',
    affectType: [850, 860],
    metAt: OPEN_AT,
    eachLevel: EACH_LEVEL,
  }),
]);

const each = { numType: 3, numTypeParam: 'SpiritData', offset: '-14,12' };
const [HOME, LEVEL_TAB, BOUNDARY_TAB] = [9, 80_001, 80_002];
/**
 * `under` names the parent, so `80_105` reaches the level tab through `80_104` and `80_100`. Item
 * IDs must match those consumed by the tables above: tokens for the activation, FEATHER and GOLD
 * for levels, LOTUS for stars, INSIGHT for boundaries.
 */
export const points = redPoints([
  { code: HOME, under: 5, funcIdList: [PERIS] },
  { code: LEVEL_TAB, under: HOME },
  { code: BOUNDARY_TAB, under: HOME, funcIdList: [BOUNDARIES] },
  // One red point for each peri. The red points below it in the tree belong to the upgrades of the peri.
  { code: 80_100, under: LEVEL_TAB, ...each },
  { code: 80_200, under: BOUNDARY_TAB, ...each },
  { code: 80_101, under: 80_100, itemIdList: peris.map((_, place) => tokenOf(place)) },
  { code: 80_102, under: 80_100, itemIdList: [FEATHER], currencyList: [GOLD] },
  { code: 80_103, under: 80_100 },
  { code: 80_104, under: 80_100 },
  { code: 80_105, under: 80_104, itemIdList: [LOTUS] },
  { code: 80_201, under: 80_200, itemIdList: [INSIGHT] },
]);

/**
 * Keys and paths contain the boundary name itself. Renaming a boundary therefore requires renamed
 * picture files, too.
 */
export const pictures = group(
  'ui_common',
  Object.fromEntries(
    boundaries.flatMap(name => [
      [`peri_boundary_icon_${name}`, `assets/res/icon/buff/buff_${name}.png`],
      [`peri_boundary_word_${name}`, `assets/res/ui/common/peri_boundary_word_${name}.png`],
    ]),
  ),
);

export const windowTitles = titles({
  PeriMainView: '仙侣',
  'PeriMainView:0': '仙侣修行',
  'PeriMainView:1': '仙侣境界',
  'PeriMainView:2': '法阵',
  'PeriMainView:3': '仙器',
  PeriMainPropInfoWindow: '仙侣属性',
  PeriUpStarWindowView: '仙侣升星',
});

export const texts = messages('仙侣', {
  common_star_desc_1: '{$0}星',
  peri_no_active: '这位仙侣尚未激活',
  peri_up_level_desc: '用于仙侣修行',
  peri_star_open_condition: '境界圆满后方可升星',
  peri_skill_unlock_condition_desc: '突破至{$0}提升',
  peri_skill_lock: '尚未突破',
  peri_skill_name_msg: '{$0} {$1}级',
  peri_skillLv_up_msg2: '绝技提升至{$0}级',
  peri_skillLv_up_msg3: '品质提升为{$0}',
  common_introduction_PeriUpLevelStackViewSkin:
    '得到信物，便可与仙侣结缘。<br/>以仙羽助其修行，等级越高，全队属性越强。<br/>境界圆满之后，可用瑶池莲子升星。',
  common_introduction_PeriBoundaryStackViewSkin:
    '悟道丹可助仙侣突破境界。<br/>每突破一重，品质与绝技皆有提升。<br/>轻触四周的境界，可看它带来什么。',
});
