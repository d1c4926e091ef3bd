/*
 * Defines four types of talents with eight talents each, and expands every talent into a row with
 * levels 0 to 10. A talent gives attributes, idle gold or idle experience, and its place within
 * its type decides its ID and quality. Quality in turn multiplies the price in books, so later
 * talents cost more. The other exports supply the books, the opening gift, the red points and the
 * texts.
 */
import type { AvatarGiftLevel } from '#features/advancement/talents/tables';
import { item } from '../drops';
import { type Gains, gives } from '../gains';
import { goods } from '../goods';
import { market } from '../shop/offers';
import { functions, messages, redPoints, table } from '../table';

const TALENTS = 1001;
const BOOK = 4111;
/**
 * Highest level. A talent has one entry more, because level 0 is the state before activation.
 */
const LEVELS = 10;

interface Talent {
  readonly name: string;
  readonly picture: string;
  /** Attributes that each level of the talent adds. */
  readonly gains?: Gains;
  /**
   * Rates that one level adds to idle income, as fractions: 0.02 reaches 0.2 at level 10.
   */
  readonly gold?: number;
  readonly exp?: number;
  /**
   * Description with positional placeholders: {0} stands for the gold rate, {1} for the experience
   * rate, and {2} and {3} for the attributes in the order of gains.
   */
  readonly info: string;
}

/**
 * Shorthand for talents that give attributes and no idle income.
 */
const gift = (name: string, picture: string, info: string, gains: Gains): Talent => ({
  ...{ name, picture, gains, info },
});

/** Talents, grouped by type. Each type has eight. */
const types: readonly (readonly Talent[])[] = [
  [
    gift('剑骨', 'sword', '攻击 +{2}', { basePa: 12 }),
    gift('锋芒', 'slash', '暴击 +{2}', { critical: 4 }),
    gift('破妄', 'arrow', '破甲 +{2}', { penetration: 4 }),
    gift('凝神', 'eye', '命中 +{2}', { hit: 4 }),
    gift('剑意', 'sword_wind', '攻击 +{2}，命中 +{3}', { basePa: 8, hit: 2 }),
    gift('疾风', 'wind', '攻击 +{2}，暴击 +{3}', { basePa: 8, critical: 2 }),
    gift('惊雷', 'thunder', '暴击伤害 +{2}', { addCriticalDamageRate: 0.002 }),
    gift('万剑归宗', 'sword_light', '攻击 +{2}', { basePa: 70 }),
  ],
  [
    gift('铜皮', 'armor', '防御 +{2}', { basePd: 8 }),
    gift('铁骨', 'shield', '生命 +{2}', { baseHp: 120 }),
    gift('不动', 'mountain', '格挡 +{2}', { parry: 4 }),
    gift('坚韧', 'wood', '韧性 +{2}', { resilience: 4 }),
    gift('长生', 'life', '生命 +{2}，防御 +{3}', { baseHp: 90, basePd: 4 }),
    gift('护体', 'light', '护体 +{2}', { resistPenetration: 4 }),
    gift('回春', 'heal', '治疗加成 +{2}', { healRate: 0.005 }),
    gift('金刚不坏', 'gold', '生命 +{2}', { baseHp: 700 }),
  ],
  [
    gift('通灵', 'soul', '攻击 +{2}，生命 +{3}', { basePa: 6, baseHp: 60 }),
    gift('御火', 'fire', '攻击 +{2}，破甲 +{3}', { basePa: 6, penetration: 2 }),
    gift('御水', 'water', '生命 +{2}，韧性 +{3}', { baseHp: 70, resilience: 2 }),
    gift('御冰', 'ice', '防御 +{2}，格挡 +{3}', { basePd: 5, parry: 2 }),
    gift('降妖', 'demon', '降妖增伤 +{2}', { pveDamageRate: 0.005 }),
    gift('化劲', 'seal', '斗法减伤 +{2}', { pvpDecreaseRate: 0.003 }),
    gift('斗法', 'duel', '斗法增伤 +{2}', { pvpDamageRate: 0.005 }),
    gift('天人合一', 'star', '防御 +{2}', { basePd: 70 }),
  ],
  [
    { name: '聚财', picture: 'coin', gold: 0.02, info: '挂机金币 +{0}' },
    { name: '悟道', picture: 'book', exp: 0.02, info: '挂机经验 +{1}' },
    gift('福星', 'moon', '暴击 +{2}，命中 +{3}', { critical: 2, hit: 2 }),
    gift('吉人', 'heart', '生命 +{2}', { baseHp: 100 }),
    { name: '点金', picture: 'gold_hand', gold: 0.03, info: '挂机金币 +{0}' },
    { name: '顿悟', picture: 'light_book', exp: 0.03, info: '挂机经验 +{1}' },
    gift('逢凶化吉', 'shield_moon', '伤害减免 +{2}', { damageDecreaseRate: 0.002 }),
    gift('洪福齐天', 'star_gold', '伤害加成 +{2}', { damageIncreaseRate: 0.003 }),
  ],
];

/**
 * Rounds to three decimals, so that floating-point remainders stay out of the table. A rate of
 * 0.03 at level 7 gives 0.21. Rates finer than 0.001 would lose digits here.
 */
const part = (rate: number, level: number) => Math.round(rate * level * 1000) / 1000;

/**
 * An entry holds the total effect at its level and the price of the next one. At quality 3, level
 * 0 asks for 3 books and level 9 for 30; level 10 has no price. Level 0 has no effects, and a
 * missing gain or rate leaves its field out. Attribute IDs advance by 20 per talent, which exceeds
 * the ten levels in use, so talents don't overlap: talent 11 uses 122_221 to 122_230.
 */
const levelsOf = (id: number, quality: number, { gains, gold = 0, exp = 0 }: Talent): AvatarGiftLevel[] =>
  Array.from({ length: LEVELS + 1 }, (_, level) => ({
    ...(level < LEVELS && { costId: BOOK, costNum: (level + 1) * quality }),
    ...(level && gains && { propId: gives(122_000 + 20 * id + level, gains, level) }),
    ...(level && gold && { glodRate: part(gold, level) }),
    ...(level && exp && { expRate: part(exp, level) }),
  }));

export const talents = table(
  'AvatarGiftData',
  types.flatMap((talents, type) =>
    talents.map((talent, place) => {
      // IDs run from 11 to 18 for the first type and from 41 to 48 for the last. Moving a talent
      // within the lists therefore gives it another ID, and its attributes and price change too.
      const id = 10 * (type + 1) + place + 1;
      // Two neighboring talents share a quality: 2, 2, 3, 3, 4, 4, 5, 5.
      const quality = 2 + Math.floor(place / 2);
      return {
        id,
        name: talent.name,
        type: type + 1,
        quality,
        icon: `resource/assets/res/icon/skill/skill_${talent.picture}.png`,
        info: talent.info,
        datas: levelsOf(id, quality, talent),
      };
    }),
  ),
);

/**
 * The books are what every level costs. The item source, the market offer and both red points
 * below depend on the same ID.
 */
export const books = goods(99, [
  [BOOK, '天赋残卷', 'scroll_star', 4, '残卷所载，皆是前人悟道之言。', { gainSource: [1, 3] }],
]);
export const bookOffer = market([{ id: BOOK, price: 10 }]);

/**
 * The gift of 20 books is exactly enough to bring one talent of quality 2 to level 4, because 2 +
 * 4 + 6 + 8 = 20.
 */
const welcome = 7271;
export const welcomeDrops = table('DropGroupData', [{ id: welcome, data: [item(BOOK, 20)] }]);
export const opening = functions([
  {
    id: TALENTS,
    name: '天赋',
    picture: 'skills',
    level: 42,
    description: '天生我材，各有所长。',
    openReward: welcome,
  },
]);

/**
 * One point is numbered by talent type, from 1 to 4, and the other by the rows of AvatarGiftData.
 * They are siblings under 31_299, and both depend on the books.
 */
export const points = redPoints([
  { code: 31_299, under: 30_000 },
  {
    code: 31_300,
    under: 31_299,
    numType: 2,
    numTypeParam: `1:${types.length}`,
    funcIdList: [TALENTS],
    itemIdList: [BOOK],
  },
  {
    code: 31_301,
    under: 31_299,
    numType: 3,
    numTypeParam: 'AvatarGiftData',
    funcIdList: [TALENTS],
    itemIdList: [BOOK],
  },
]);

export const texts = messages('天赋', {
  talent_ability_desc: '战力 +{$0}',
  talent_exp_rate_name: '挂机经验',
  talent_gold_rate_name: '挂机金币',
  common_introduction_TalentStackViewSkin:
    '点选天赋，消耗天赋残卷即可激活与提升。<br/>天赋对所有上阵角色生效。<br/>机缘一脉还能让挂机所得更丰。',
});
