/*
 * Builds the sandbox's rows for soul seals, from slots and wearable seals to recipes, suit
 * bonuses, buffs, shop offers, red points and texts. The position of an entry in the slots array,
 * counted from zero, yields the IDs of its row, buff, equipment part and seals, so the item,
 * recipe, shop and drop tables agree on them. Attribute bonuses go through gives, either in loops
 * that drop its result or inline, where the result becomes an attribute reference in a row. All of
 * this runs when the module is loaded.
 */
import type { SoulSealData } from '#features/companions/soulSeals/tables';
import type { SuitGroupData } from '#player/suits/tables';
import { item } from '../drops';
import { type Gains, gives } from '../gains';
import { goods } from '../goods';
import { lasting } from '../lasting';
import { market } from '../shop/offers';
import { functions, group, itemIcon, messages, redPoints, table } from '../table';

const [SEALS, COMPOSING] = [10_144, 10_145];
/** ID of the item that upgrades the level `lv` of a soul seal slot. */
const INK = 7303;
/** ID of the item that upgrades the level `raise` of a soul seal slot. */
const ESSENCE = 7304;
const GOLD = 3;
const EQUIPMENT = 64;
const FIRST_PART = 81;

/** Kinds of soul seal slots. Each kind increases a different attribute, and has its own formula. */
const KINDS: readonly { base: number; formula: number; gains: Gains }[] = [
  { base: 261_000, formula: 1022, gains: { soulBasePa: 9 } },
  { base: 262_000, formula: 1023, gains: { soulBaseHp: 90 } },
  { base: 263_000, formula: 1024, gains: { soulBasePd: 7 } },
];
/**
 * The order is part of the data: place p leads to slot row p + 1, buff 5911 + p, equipment part 81
 * + p and seals from 7311 + 10p. Inserting or swapping entries would shift those IDs, so a new
 * slot belongs at the end. The kind is an index into KINDS, and buff holds a name followed by an
 * attribute.
 */
const slots: {
  name: string;
  picture: string;
  kind: number;
  special: Gains;
  buff: readonly [string, string];
}[] = [
  {
    name: '青龙',
    picture: 'dragon',
    kind: 0,
    special: { soulPaRate: 0.005 },
    buff: ['龙吟', 'damageIncreaseRate'],
  },
  { name: '白虎', picture: 'tiger', kind: 0, special: { soulPaRate: 0.005 }, buff: ['虎啸', 'paRate'] },
  { name: '朱雀', picture: 'phoenix', kind: 1, special: { soulHpRate: 0.005 }, buff: ['涅槃', 'hpRate'] },
  {
    name: '玄武',
    picture: 'turtle',
    kind: 2,
    special: { soulPdRate: 0.005 },
    buff: ['玄甲', 'damageDecreaseRate'],
  },
  { name: '麒麟', picture: 'qilin', kind: 1, special: { soulHpRate: 0.005 }, buff: ['瑞气', 'pdRate'] },
  {
    name: '腾蛇',
    picture: 'snake',
    kind: 2,
    special: { soulPdRate: 0.005 },
    buff: ['雾隐', 'defCriticalDamageRate'],
  },
];

const GRADES = 8;
const LEVELS = 30;
const RAISES = 24;
/**
 * Needs one character per grade, because pieces reads it by index. With more grades than
 * characters, the names would contain the word "undefined".
 */
const CHINESE = '一二三四五六七八';
/**
 * The place starts at 0 but the grade at 1, so the first slot has 7311 to 7318 and the sixth 7361
 * to 7368.
 */
const sealOf = (place: number, grade: number) => 7310 + 10 * place + grade;
/** Returns the player level that is required to wear a soul seal of this grade. */
const levelOf = (grade: number) => 24 + 5 * grade;

// Within a kind, a grade takes 40 IDs, more than the 30 levels, so no two combinations collide;
// more than 40 levels would run into the next grade. For the first kind, grade 4 at level 10 uses
// ID 261170 and the factor 10 * (1 + 1) = 20. The same level is therefore worth more on a better
// seal.
for (const { base, gains } of KINDS)
  for (let grade = 1; grade <= GRADES; grade++)
    for (let level = 1; level <= LEVELS; level++)
      gives(base + 40 * grade + level, gains, level * (1 + grade / 4));
// Raise levels ignore the kind and the grade of the seal. Their IDs end at 264024, below those of
// the suit, which start at 264100.
for (let level = 1; level <= RAISES; level++) {
  gives(264_000 + level, { soulBasePa: 8, soulBaseHp: 80 }, level);
}

const FIRST_BUFF = 5911;
/**
 * There is one value for every two raise levels: 12 values, from 0.005 to 0.06.
 */
export const buffs = table(
  'BuffDataNew',
  slots.map(({ buff: [name, attribute] }, place) =>
    lasting({
      ...{ id: FIRST_BUFF + place, name, color: 5, attribute },
      values: Array.from({ length: RAISES / 2 }, (_, level) => 0.005 * (level + 1)),
    }),
  ),
);

/**
 * The attId of s is the formula number of the slot's kind, not a result of gives. The buffId has
 * to match the row that buffs creates for the same place.
 */
export const slotRows = table(
  'SoulSealData',
  slots.map(
    ({ kind }, place): SoulSealData => ({
      id: place + 1,
      s: {
        maxLv: LEVELS,
        attId: KINDS[kind].formula,
        money: [{ moneyType: GOLD, num: 1026 }],
        item: [{ id: INK, num: 302 }],
      },
      r: {
        maxLv: 1153,
        attId: 1025,
        buff: 1121,
        buffId: FIRST_BUFF + place,
        money: [{ moneyType: GOLD, num: 1026 }],
        item: [{ id: ESSENCE, num: 302 }],
      },
    }),
  ),
);

/**
 * A seal is combined from three of the grade below: 7323 takes three of 7322. Grade 1 has nothing
 * below it, so its ingredient and cost are both 0.
 */
export const grades = table(
  'SoulSealCpsData',
  slots.map(({ name }, place) => ({
    id: place + 1,
    name: `${name}印`,
    propName: `${name}之力`,
    datas: Array.from({ length: GRADES }, (_, index) => ({
      level: index + 1,
      finalItem: sealOf(place, index + 1),
      synthesizingItem: index ? sealOf(place, index) : 0,
      costNum: index ? 3 : 0,
    })),
  })),
);

const SUIT = 18;
/**
 * These condition types reappear in the placeholders of suit_seals: Cur1 and Tar1 for the count,
 * Tar4 for the grade, Tar18 for the raise level. A change here needs the same change in that text.
 */
const [COUNT, GRADE, RAISE] = [1, 4, 18];
/**
 * Each row holds a number of seals, their grade and their raise level, in the order in which suit
 * destructures them. The count of 6 equals the number of slots but is not derived from it, and the
 * raise level has to stay within RAISES to be reachable.
 */
const SUIT_LEVELS = [
  [3, 1, 0],
  [6, 1, 0],
  [6, 2, 1],
  [6, 3, 3],
  [6, 4, 5],
  [6, 5, 8],
  [6, 6, 12],
  [6, 7, 16],
];
export const suit = table('SuitGroupData', [
  {
    id: SUIT,
    type: SUIT,
    name: '魂印共鸣',
    des: 'suit_seals',
    data: SUIT_LEVELS.map(([count, grade, raise], index) => ({
      para: [
        { type: COUNT, value: count },
        { type: GRADE, value: grade },
        { type: RAISE, value: raise },
      ],
      attId: gives(264_100 + index, { soulBasePa: 60, soulBaseHp: 600 }, index + 1),
    })),
  } satisfies SuitGroupData,
]);

/** Levels of the suit of soul seals, from 0. Each level has its own emblem. */
const signs = Array.from({ length: SUIT_LEVELS.length + 1 }, (_, level) => level);
const sign = (level: number) => `assets/res/icon/func/func_seal_${level}.png`;
/**
 * Both names of a level lead to the same emblem. The levels run from 0 to 8, one more than
 * SUIT_LEVELS has rows.
 */
export const pictures = group('ui_seals', {
  ...Object.fromEntries(signs.map(level => [`battleSoul_${level}`, sign(level)])),
  ...Object.fromEntries(signs.map(level => [`battleSoule_icon${level}`, sign(level)])),
  ...Object.fromEntries(
    slots.map((_, place) => [
      `battleSoul_t${place + 1}`,
      `assets/res/ui/common/battleSoul_t${place + 1}.png`,
    ]),
  ),
});

export const materials = goods(
  99,
  [
    [INK, '魂墨', 'ink', 3, '以残魂研成的墨。强化魂印所需。'],
    [ESSENCE, '神魄', 'soul_light', 4, '神兽离去时留下的一口气。神化魂印所需。'],
  ],
  { gainSource: [1, 3] },
);
export const pieces = table('ItemData', [
  ...slots.flatMap(({ name, picture, kind, special }, place) =>
    Array.from({ length: GRADES }, (_, index) => {
      // The factor of equipAtt rises from 12 at grade 1 to 432 at grade 8, while that of
      // specialAtt is just the grade. Their ID blocks start 100 apart and use offsets up to 58, so
      // they stay separate. The colour reaches its cap of 6 at grade 5.
      const grade = index + 1;
      const id = sealOf(place, grade);
      return {
        id,
        name: `${CHINESE[index]}阶${name}印`,
        type: 3,
        subType: EQUIPMENT,
        color: Math.min(6, grade + 1),
        icon: itemIcon(`${picture}_seal_${grade}`),
        desc: `${name}一缕残魂所化${grade < GRADES ? '，三枚同阶可合成更高一阶' : ''}。`,
        listType: 2 as const,
        displayInBag: true,
        gainSource: [1],
        equipPart: FIRST_PART + place,
        equipLv: grade,
        equipLevel: levelOf(grade),
        equipConditionLevel: levelOf(grade),
        equipAtt: gives(265_000 + 10 * place + grade, KINDS[kind].gains, 6 * grade * (grade + 1)),
        specialAtt: gives(265_100 + 10 * place + grade, special, grade),
      };
    }),
  ),
]);

/**
 * Each price is three times the previous one, from 18 at grade 1 to 13122 at grade 7, so buying a
 * seal costs as much as buying its three ingredients. The highest grade is left out and has to be
 * combined.
 */
export const offers = market([
  { id: INK, price: 5 },
  { id: ESSENCE, price: 10 },
  ...slots.flatMap((_, place) =>
    Array.from({ length: GRADES - 1 }, (_each, index) => ({
      id: sealOf(place, index + 1),
      price: 18 * 3 ** index,
    })),
  ),
]);

const WELCOME = 7302;
/**
 * Three seals of grade 1 for different slots are what the first row of SUIT_LEVELS asks for.
 */
export const welcome = table('DropGroupData', [
  {
    id: WELCOME,
    data: [...[0, 1, 2].map(place => item(sealOf(place, 1))), item(INK, 12), item(ESSENCE, 4)],
  },
]);

export const opening = functions([
  {
    id: SEALS,
    name: '魂印',
    picture: 'skull-signet',
    level: 52,
    description: '神兽虽去，残魂犹在。',
    openReward: WELCOME,
  },
  { id: COMPOSING, name: '魂印合成', picture: 'magic-swirl', level: 52, isShowType: [] },
]);

const eachSlot = { numType: 2, numTypeParam: `1:${slots.length}` };
const [HOME, TAB, COMPOSE] = [120_000, 120_003, 120_400];
/**
 * The points form a tree: each under value is HOME or a code that appears earlier in the list.
 */
export const points = redPoints([
  { code: TAB, under: HOME, funcIdList: [SEALS] },
  {
    code: 120_300,
    under: TAB,
    subTypeList: [EQUIPMENT],
    playerPropList: ['level'],
    numType: 2,
    numTypeParam: '1:1',
  },
  { code: 120_303, under: TAB, ...eachSlot },
  { code: 120_301, under: 120_303, itemIdList: [INK], currencyList: [GOLD] },
  { code: 120_302, under: 120_303, itemIdList: [ESSENCE], currencyList: [GOLD] },
  { code: COMPOSE, under: HOME, funcIdList: [COMPOSING] },
  { code: 120_401, under: COMPOSE, numType: 2, numTypeParam: `2:${GRADES}` },
  { code: 120_402, under: 120_401, subTypeList: [EQUIPMENT], ...eachSlot },
]);

/**
 * Only the argument is interpolated. The placeholders in braces have no dollar sign before them,
 * so they stay in the text as they are.
 */
const counted = (what: string) => `${what}<font color="{Clr1}">{Cur1}/{Tar1}</font>`;
export const texts = messages('魂印', {
  suit_seals: counted('佩戴{Tar4}阶、神化{Tar18}级以上魂印'),
  soul_suit_soulBasePa: '魂印攻击 +{$0}',
  soul_suit_soulBaseHp: '魂印生命 +{$0}',
});
/** Texts that the client requests by message number. */
const numbered: Readonly<Record<number, string>> = {
  5046: '魂印',
  8110: '{$0}级',
  9026: '{$0}阶共鸣',
  28000: '{$0}级',
  66610: '暂无属性',
  118005: '魂印共鸣{$0}阶后方可出战',
  118009: '强化',
  118010: '神化',
  118011: '魂印',
  118017: '请先装备魂印',
  118018: '神{$0}·强{$1}',
  118019: '{$0}阶',
  118020: '神化属性',
  118021: '{$0}阶特性',
  118022: '魂印共鸣·{$0}阶',
  118023: '{$0}阶共鸣',
  118024: '尚未装备魂印',
  118029: '{$0}共计',
  118030: '神化属性（未激活）',
  118031: '神化{$0}级提升',
  118033: '{$0}阶共鸣条件',
  118034: '魂印共鸣{$0}阶后解锁下一战灵',
  1180002: '已达最高等级',
};
/**
 * Object.entries turns the numeric keys into strings, so they are converted back for the id.
 */
export const numberedTexts = table(
  'MsgData',
  Object.entries(numbered).map(([id, msg]) => ({
    id: Number(id),
    msgId: `soul_seal_${id}`,
    msg,
    assort: '魂印',
  })),
);
