/*
 * Builds the game's data for war spirits, the figures into which the hero transforms: their
 * fighters and skills, buffs, exteriors, shared levels, items, prices and interface texts. The
 * list `spirits` feeds the fighters, the buffs and the rows of `spiritRows`, which ties them
 * together by IDs computed from the position in the list. The first spirit is special, because its
 * row alone carries the level data and the exteriors. The list `exteriors` likewise gives each
 * exterior a row, an item and a price, again matched by position.
 */
import type { WarSpiritLevel } from '#features/companions/warSpirits/tables';
import type { ExteriorStep } from '#player/tables';
import { fellows } from '../combat';
import { item } from '../drops';
import { gives } from '../gains';
import { goods } from '../goods';
import { HURL, type Move, NUDGE, SCATTER, SHOVE, TAP, TOSS } from '../moves';
import { market } from '../shop/offers';
import { functions, messages, redPoints, table, titles } from '../table';
import { fighter } from './fighters';

const SPIRITS = 10_130;
/** ID of the item that unlocks war spirits. */
const TOKEN = 7301;
/** ID of the item that upgrades war spirits. */
const FLAME = 7302;

/**
 * A strike close to the hero. `rate` and `push` form its single beat, and the push is the light
 * `TAP` unless the caller asks for another.
 */
const blow = (art: string, rate: number, push = TAP): Move['blows'][number] => ({
  art,
  ahead: 20,
  lead: 90,
  width: 125,
  height: 240,
  beats: [[rate, push]],
});
/**
 * A strike over a larger area further ahead, used for the last skill. The push has no default
 * here, so each call has to choose one.
 */
const burst = (art: string, rate: number, push: typeof TAP): Move['blows'][number] => ({
  art,
  ahead: 170,
  width: 230,
  height: 290,
  rangeY: 130,
  beats: [[rate, push]],
});
/**
 * Ending shared by all skill descriptions. The placeholder stays in the text as it is, because
 * this is a plain string and not a template.
 */
const HIT = '，造成攻击{$damageDependRate}%的伤害';

interface Spirit {
  name: string;
  /**
   * Name of the figure. The fighter and `dragonBones` in `spiritRows` both use it.
   */
  res: string;
  /**
   * Also the color of the spirit's buffs.
   */
  quality: number;
  /**
   * Ending of the names of the skills' art, such as `slash_fire` or `great_burst_ice`. Each
   * element therefore needs art for `slash`, `wave`, `burst` and `great_burst`.
   */
  element: string;
  title: string;
  intro: string;
  /**
   * Names of the skills. The first one is the normal attack. The others are unlocked at certain levels of the war
   * spirits.
   */
  skills: readonly [string, string, string, string];
  /**
   * Descriptions of the skills, in the same order as `skills`. `HIT` is appended to each, so they
   * end without punctuation.
   */
  words: readonly [string, string, string, string];
  /**
   * Each spirit must have exactly two, since `buffIdOf` reserves two IDs and `spiritRows` refers
   * to both. `value` is the gain for each buff level; from 1 upwards it counts as a flat number
   * and its description gets no percent sign.
   */
  buffs: readonly (readonly [name: string, attribute: string, value: number])[];
  /** Level of the soul seals' suit that unlocks the war spirit. */
  needs: number;
}

/**
 * The order matters: the position determines the IDs of spirits, fighters and buffs, and the first
 * entry owns the shared levels and the exteriors. Add new spirits at the end.
 */
const spirits: Spirit[] = [
  {
    name: '炎魔',
    res: 'trans_fire_1',
    quality: 4,
    element: 'fire',
    title: '焚尽八荒',
    intro: '地心烧了三千年的一团怒火，认了主，便不再问来路。',
    skills: ['炎斩', '焚风', '地火', '焚天'],
    words: ['巨刃带火，横扫身前', '热浪贯穿前方的敌人', '地火喷涌，掀翻敌人', '天火坠地，焚尽周围'],
    buffs: [
      ['炎心', 'paRate', 0.02],
      ['不灭', 'damageDecreaseRate', 0.02],
    ],
    needs: 0,
  },
  {
    name: '霜华',
    res: 'trans_ice_fan_2',
    quality: 5,
    element: 'ice',
    title: '千里冰封',
    intro: '她睡在雪线以上。魂印亮起的那一夜，整座山都听见了冰裂。',
    skills: ['霜舞', '寒潮', '冰牢', '雪葬'],
    words: ['冰扇一展，霜花四溅', '寒潮贯穿前方的敌人', '冰棱破土，困住敌人', '大雪封山，葬尽来敌'],
    buffs: [
      ['霜骨', 'damageDecreaseRate', 0.03],
      ['凝华', 'critical', 40],
    ],
    needs: 2,
  },
  {
    name: '雷君',
    res: 'trans_thunder_greatsword_3',
    quality: 6,
    element: 'thunder',
    title: '九霄雷动',
    intro: '雷从不劈他，雷是他的仆从。',
    skills: ['雷斩', '惊雷', '雷池', '天罚'],
    words: ['雷刃劈落，电光一闪', '惊雷贯穿前方的敌人', '雷池涌起，震飞敌人', '九霄雷落，无处可逃'],
    buffs: [
      ['雷体', 'damageIncreaseRate', 0.03],
      ['天威', 'paRate', 0.04],
    ],
    needs: 5,
  },
];

const FIRST_HERO = 4701;
/**
 * All spirits fight alike and differ only in art, texts and quality. The rates of the four skills
 * add up to 2, 6.2, 6.2 and 8.4 if every beat hits; the second skill, for example, has two waves
 * with two beats each, 2 × 1.4 + 2 × 1.7. The final `map` adds names and descriptions by position,
 * so the order of the skills here must match `skills` and `words`.
 */
const heroIds = spirits.map(({ name, res, quality, element, intro, skills, words }, place) =>
  fighter({
    id: FIRST_HERO + place,
    name,
    res,
    quality,
    intro,
    size: [84, 180],
    hero: { ...fellows.hero, bati: true },
    resources: { enter: undefined },
    skills: [
      {
        action: 'C_attack1',
        reach: [190, 60] as const,
        blows: [blow(`slash_${element}`, 2)],
      },
      {
        action: 'C_skill1',
        reach: [300, 60] as const,
        cd: 5,
        blows: [1.4, 1.7].map(rate => ({
          art: `wave_${element}`,
          ahead: 30,
          width: 160,
          beats: [
            [rate, NUDGE],
            [rate, SHOVE],
          ] as const,
        })),
      },
      {
        action: 'C_attack4',
        reach: [220, 80] as const,
        cd: 7,
        steps: 1,
        blows: [blow(`burst_${element}`, 3.8, TOSS), blow(`slash_${element}`, 2.4, HURL)],
      },
      {
        action: 'C_skill5',
        reach: [300, 110] as const,
        cd: 11,
        blows: [burst(`great_burst_${element}`, 2.8, TAP), burst(`great_burst_${element}`, 5.6, SCATTER)],
      },
    ].map((skill, at) => ({ ...skill, name: skills[at], desc: `${words[at]}${HIT}` })),
  }),
);

/** Value of `addType` for buffs that only last while the hero is transformed. */
const WHILE_TRANSFORMED = 4;
const FIRST_BUFF = 5901;
/**
 * Limits the skill levels too, because `reached` uses it for both.
 */
const BUFF_LEVELS = 10;
/**
 * `at` is 0 or 1, so the second buff of the third spirit is 5901 + 4 + 1 = 5906.
 */
const buffIdOf = (place: number, at: number) => FIRST_BUFF + 2 * place + at;
/**
 * Values are rounded to hundredths, which removes floating-point noise but would also distort
 * gains finer than 0.01 per level. A value of 0.03 grows to 0.3 at level 10, and 40 grows to 400.
 */
export const buffs = table(
  'BuffDataNew',
  spirits.flatMap(({ buffs: own, quality }, place) =>
    own.map(([name, attribute, value], at) => ({
      id: buffIdOf(place, at),
      name,
      icon: `resource/assets/res/icon/buff/buff_${name}.png`,
      color: quality,
      desc: `变身时，{$addedAttribute1}提高{$addedValue1}${value < 1 ? '%' : ''}`,
      buffType: 2,
      addType: WHILE_TRANSFORMED,
      duration: [-1],
      added: [
        {
          attribute,
          value: Array.from(
            { length: BUFF_LEVELS },
            (_, level) => Math.round(100 * value * (level + 1)) / 100,
          ),
        },
      ],
    })),
  ),
);

/** Exteriors of the first war spirit. */
const exteriors = [
  { name: '玄煞', res: 'trans_dark_4', quality: 3, desc: '黑焰无光，所过之处影子先死。' },
  { name: '青罡', res: 'trans_wind_spear_5', quality: 4, desc: '乘风而来，风停人亡。' },
  { name: '金乌', res: 'trans_light_sabre_7', quality: 5, desc: '日中有三足乌，落地为将。' },
  { name: '血戮', res: 'trans_blood_axe_9', quality: 6, desc: '沙场上最后一个站着的，是它。' },
];
/**
 * Exteriors have the IDs 501 to 504 and their items 7305 to 7308. `exteriorRows`, `masks`,
 * `offers` and the red points all add the same position to these numbers.
 */
const [FIRST_EXTERIOR, FIRST_EXTERIOR_ITEM, OWN_FIGURE] = [501, 7305, 4];
const EXTERIOR_LEVELS = 8;
export const exteriorRows = table(
  'ExteriorData',
  exteriors.map(({ name, res, quality }, place) => {
    // The same item activates the exterior and pays for its upgrades, so players keep needing more
    // copies of it.
    const mask = FIRST_EXTERIOR_ITEM + place;
    // Attributes for one level. An exterior of quality 3 has 36 `basePa` for each level, one of
    // quality 6 has 72.
    const gains = { basePa: 12 * quality, baseHp: 120 * quality };
    return {
      ...{ id: FIRST_EXTERIOR + place, heroId: 0, name, type: OWN_FIGURE, quality },
      ...{ exteriorRes: res, dragonBones: res, activationItem: mask, costNum: 1 },
      datas: Array.from({ length: EXTERIOR_LEVELS }, (_, index): ExteriorStep => {
        const level = index + 1;
        // Each exterior has a block of 20 IDs, of which its eight levels use the first ones:
        // 260_501 to 260_508, then 260_521 to 260_528. More than 20 levels would run into the next
        // block.
        const attId = gives(260_500 + 20 * place + level, gains, level);
        // Levels 1 and 2 cost one item, levels 3 to 5 two, and levels 6 to 8 three.
        return { level, costItem: mask, costNum: 1 + Math.floor(level / 3), attId };
      }),
    };
  }),
);

/** Maximum of the level that all war spirits share. Players need the best soul seals to reach it. */
const LEVELS = 90;
const EACH_LEVEL = { basePa: 14, basePd: 8, baseHp: 140 };
/** For each skill: the level that unlocks it, and the number of levels between two upgrades. */
const SKILL_STEPS = [
  [1, 9],
  [5, 9],
  [12, 8],
] as const;
/**
 * The same pairs for the two buffs of a spirit, in the order of its `buffs`.
 */
const BUFF_STEPS = [
  [8, 8],
  [16, 8],
] as const;
/**
 * Returns 0 while the skill or buff is locked, and 1 at the level that unlocks it. For `[8, 8]`,
 * level 7 gives 0, level 8 gives 1, and level 80 gives 1 + 9 = 10. Level 88 would give 11, so the
 * upper limit keeps the result within the values that the buffs have.
 */
const reached = (level: number, [from, every]: readonly [number, number]) =>
  level < from ? 0 : Math.min(BUFF_LEVELS, 1 + Math.floor((level - from) / every));

/**
 * Only the first row has entries in `datas` and `fashionId`, since all spirits share one level.
 * Later spirits wait longer between transformations but also stay longer: 45, 50 and 55 seconds
 * against 12, 14 and 16.
 */
export const spiritRows = table(
  'WarSpirit',
  spirits.map(({ name, res, quality, title, intro, needs }, place) => ({
    ...{ id: place + 1, heroId: heroIds[place], name, quality, dragonBones: res },
    ...{ descTitle: title, descContent: intro, needSuitLv: needs },
    ...{ cd: 45_000 + 5000 * place, beginCd: 15_000, continuedTime: 12_000 + 2000 * place },
    ...{ activeItem: TOKEN, costNum: 1, maxLv: 1021 },
    buffId: [buffIdOf(place, 0), buffIdOf(place, 1)],
    fashionId: place ? [] : exteriors.map((_, at) => FIRST_EXTERIOR + at),
    datas: place
      ? []
      : Array.from({ length: LEVELS }, (_, index): WarSpiritLevel => {
          const level = index + 1;
          return {
            level,
            costItem: FLAME,
            costNum: 1 + Math.floor(level / 6),
            attId: gives(260_000 + level, EACH_LEVEL, level),
            skillLv: SKILL_STEPS.map(step => reached(level, step)),
            buffLv: BUFF_STEPS.map(step => reached(level, step)),
          };
        }),
  })),
);

export const tokens = goods(55, [
  [TOKEN, '战灵符', 'talisman_fire', 5, '符中封着一声怒吼。唤醒战灵所需。', { showItemEffect: true }],
]);
export const materials = goods(
  99,
  [[FLAME, '战魂火', 'flame_soul', 4, '古战场上不肯熄灭的火。提升战灵等级所需。']],
  { gainSource: [1, 3] },
);
/**
 * The position must match `exteriorRows`, which expects the item of each exterior under the same
 * number. Only the exterior of quality 6 gets the item effect.
 */
export const masks = goods(
  54,
  exteriors.map(({ name, quality, desc }, place) => [
    FIRST_EXTERIOR_ITEM + place,
    `战相·${name}`,
    `mask_${place + 5}`,
    quality,
    `${desc}可激活炎魔的外观，亦可用以强化。`,
    { showItemEffect: quality > 5 },
  ]),
  { gainSource: [1] },
);

/**
 * The item that unlocks war spirits isn't for sale. Players only need one, and get it when war spirits are unlocked.
 */
export const offers = market([
  { id: FLAME, price: 10 },
  ...exteriors.map(({ quality }, place) => ({
    id: FIRST_EXTERIOR_ITEM + place,
    price: 25 * quality ** 2,
    moneyType: 1,
  })),
]);

/**
 * ID of a drop group. It has the same number as the item `TOKEN`, but the two belong to different
 * tables and can change separately.
 */
const WELCOME = 7301;
export const welcome = table('DropGroupData', [
  {
    id: WELCOME,
    data: [item(TOKEN), item(FLAME, 12)],
  },
]);

export const opening = functions([
  {
    id: SPIRITS,
    name: '战灵',
    picture: 'spiked-dragon-head',
    level: 35,
    description: '怒极则变，一怒惊天。',
    openReward: WELCOME,
    openShow: true,
  },
]);

const one = { numType: 2, numTypeParam: '1:1' };
const [HOME, TAB] = [120_000, 120_001];
const exteriorItems = exteriors.map((_, place) => FIRST_EXTERIOR_ITEM + place);
/**
 * The exteriors have a branch of their own below `HOME`, next to the one for the spirits. The
 * parameter of 120_200 lists the exterior IDs, `501,502,503,504`, while the two points below it
 * watch the items.
 */
export const points = redPoints([
  { code: HOME, under: 1, funcIdList: [SPIRITS] },
  { code: TAB, under: HOME, funcIdList: [SPIRITS] },
  { code: 120_100, under: TAB, itemIdList: [TOKEN], ...one },
  { code: 120_101, under: TAB, itemIdList: [FLAME], ...one },
  { code: 120_102, under: TAB },
  { code: 120_103, under: TAB, ...one },
  { code: 120_104, under: TAB, ...one },
  // One red point for each exterior. The red points below it in the tree belong to its upgrades.
  { code: 120_002, under: HOME, funcIdList: [SPIRITS], ...one },
  {
    code: 120_200,
    under: 120_002,
    numType: 6,
    numTypeParam: exteriors.map((_, place) => FIRST_EXTERIOR + place).join(','),
  },
  { code: 120_201, under: 120_200, itemIdList: exteriorItems },
  { code: 120_202, under: 120_200, itemIdList: exteriorItems },
]);

export const windowTitles = titles({
  WarSpiritMainView: '战灵',
  'WarSpiritMainView:0': '战灵',
  'WarSpiritMainView:1': '炎魔外观',
  'WarSpiritMainView:2': '魂印',
  'WarSpiritMainView:3': '魂印合成',
});

export const texts = messages('战灵', {
  war_spirit_already_active: '战灵已激活',
  war_spirit_not_active: '尚未激活战灵',
  war_spirit_full_level: '战灵已达最高等级',
  war_spirit_already_battle: '该战灵已出战',
  war_spirit_istran_cant_batlle: '变身时不可更换战灵',
  war_spirit_istran_cant_battle_exterior: '变身时不可更换外观',
  war_spirit_soul_locked: '魂印共鸣不足，尚不能出战',
  war_spirit_exterior_prop_title: '战灵外观总属性',
  war_spirit_skill_level_up: '战灵{$0}级提升',
  war_spirit_skill_active: '战灵{$0}级解锁',
});
