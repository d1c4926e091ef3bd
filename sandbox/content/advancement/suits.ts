/*
 * Describes the equipment suits and turns them into rows of conditions and attributes. The numeric
 * condition types connect everything: they are the keys in a suit's levels, the types in the rows
 * and the numbers inside the text placeholders. A suit's des names one of the messages at the end,
 * and that message has to show a condition that the suit's levels contain. The helpers each, sums
 * and pieces cover the recurring shapes of levels.
 */
import type { SuitGroupData } from '#player/suits/tables';
import { type Gains, gives } from '../gains';
import { messages, table } from '../table';

// Types of the conditions for a suit's levels
const [COUNT, WEAR_LEVEL, QUALITY, RUNE_GRADES, ITEM_LEVEL] = [1, 2, 6, 15, 16];
/**
 * Type of the condition on the grade of the slots, as opposed to the items in them.
 */
const SLOT_GRADE = 11;
/**
 * Types that compare a total, so their levels come from sums and carry no COUNT.
 */
const [INTENSIFY, GEM, CASTING, CAMEO] = [7, 8, 9, 10];

/**
 * Maps condition types to target values. As a record, it can hold a type just once per level.
 */
type Level = Readonly<Record<number, number>>;

interface Suit {
  readonly name: string;
  readonly des: string;
  /** Attributes that the first level of the suit gives. */
  readonly gains: Gains;
  /** Conditions for each level of the suit. The key of a condition is its type. */
  readonly levels: readonly Level[];
}

/**
 * Attribute IDs start here, with ten reserved for each suit.
 */
const FIRST_ATT = 8400;
const ALL = 8;

/**
 * Requires a number of pieces that each reach the target. For QUALITY and the targets 3 and 4,
 * this gives { 1: 8, 6: 3 } and { 1: 8, 6: 4 }.
 */
const each = (condition: number, targets: readonly number[], count = ALL): Level[] =>
  targets.map(target => ({ [COUNT]: count, [condition]: target }));
const sums = (condition: number, targets: readonly number[]): Level[] =>
  targets.map(target => ({ [condition]: target }));

/**
 * The four suits made here share one message; its count and item level come from the conditions.
 */
const pieces = (count: number, gains: Gains): Suit => ({
  name: `${count}件套`,
  des: 'suit_pieces',
  gains,
  // Only red equipment and god equipment reach the second item level, 45.
  levels: each(ITEM_LEVEL, [40, 45], count),
});

/**
 * The keys become row IDs and set the range of attribute IDs, so renumbering a suit moves both.
 * Most suits raise the target from level to level, but suit 10 keeps quality 7 and raises the
 * number of pieces from 2 to 8.
 */
const suits: Readonly<Record<number, Suit>> = {
  1: {
    name: '披甲',
    des: 'suit_worn',
    gains: { baseHp: 200, basePd: 10 },
    levels: each(WEAR_LEVEL, [1, 10, 20, 30, 40, 45]),
  },
  3: {
    name: '前尘',
    des: 'suit_rebirth',
    gains: { basePa: 120, baseHp: 900 },
    levels: each(QUALITY, [3, 4, 5, 6]),
  },
  4: {
    name: '千锤',
    des: 'suit_intensify',
    gains: { basePa: 25, baseHp: 160 },
    levels: sums(INTENSIFY, [8, 80, 160, 320, 480, 640, 800]),
  },
  5: {
    name: '灵石',
    des: 'suit_gem',
    gains: { critical: 12, hit: 12 },
    levels: sums(GEM, [24, 80, 160, 320, 480]),
  },
  6: {
    name: '铸魂',
    des: 'suit_casting',
    gains: { basePa: 60, basePd: 40 },
    levels: sums(CASTING, [16, 40, 80, 160, 240]),
  },
  7: {
    name: '七彩',
    des: 'suit_cameo',
    gains: { resilience: 16, parry: 16 },
    levels: sums(CAMEO, [16, 32, 64, 112, 160]),
  },
  8: {
    name: '五符',
    des: 'suit_runes',
    gains: { basePa: 50, penetration: 10 },
    levels: sums(RUNE_GRADES, [20, 40, 80, 160, 240, 320]),
  },
  10: {
    name: '神临',
    des: 'suit_gods',
    gains: { basePa: 200, baseHp: 1600 },
    levels: [2, 4, 6, 8].flatMap(count => each(QUALITY, [7], count)),
  },
  11: {
    name: '神威',
    des: 'suit_god_grade',
    gains: { basePa: 300, basePd: 150 },
    levels: each(ITEM_LEVEL, [55, 65, 75]),
  },
  12: {
    name: '神阶',
    des: 'suit_god_slot',
    gains: { baseHp: 2400, critical: 40 },
    levels: each(SLOT_GRADE, [2, 3, 4, 5, 6]),
  },
  14: pieces(2, { basePa: 90 }),
  15: pieces(4, { baseHp: 1200, basePd: 60 }),
  16: pieces(6, { critical: 60, resilience: 60 }),
  17: pieces(8, { basePa: 400, baseHp: 3000 }),
};

/**
 * Integer keys are listed in ascending order, so COUNT, being type 1, comes first in para.
 * Attributes get IDs such as 8400 + 40 + 6 = 8446 for the seventh level of suit 4; an eleventh
 * level would run into the next suit's range. The factor grows by 1.8 per level, rounded to one
 * decimal: 1, 1.8, 3.2, 5.8 and so on.
 */
export const rows = table(
  'SuitGroupData',
  Object.entries(suits).map(([key, { name, des, gains, levels }]): SuitGroupData => {
    const type = Number(key);
    return {
      id: type,
      type,
      name,
      des,
      data: levels.map((level, index) => ({
        para: Object.entries(level).map(([condition, value]) => ({ type: Number(condition), value })),
        attId: gives(FIRST_ATT + 10 * type + index, gains, Math.round(10 * 1.8 ** index) / 10),
      })),
    };
  }),
);

/**
 * Builds the progress part of a message. For condition 1, it contains {Clr1}, {Cur1} and {Tar1},
 * which stay in the text as placeholders.
 */
const counted = (what: string, condition: number) =>
  `${what}<font color="{Clr${condition}}">{Cur${condition}}/{Tar${condition}}</font>`;

/**
 * Suits with a number of pieces show progress for COUNT and mention the other target in the
 * sentence. Suits with totals show progress for their own condition.
 */
export const texts = messages('套装', {
  suit_worn: counted('身着{Tar2}级以上装备', COUNT),
  suit_rebirth: counted('佩戴{Tar6}以上前世装备', COUNT),
  suit_intensify: counted('强化总等级', INTENSIFY),
  suit_gem: counted('精炼总等级', GEM),
  suit_casting: counted('铸魂总等级', CASTING),
  suit_cameo: counted('宝石总等级', CAMEO),
  suit_runes: counted('符文总品阶', RUNE_GRADES),
  suit_gods: counted('身着神装', COUNT),
  suit_god_grade: counted('身着{Tar16}级以上神装', COUNT),
  suit_god_slot: counted('部位升至{Tar11}阶以上', COUNT),
  suit_pieces: counted('身着{Tar16}级以上珍装', COUNT),
});
