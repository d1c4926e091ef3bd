/*
 * Builds the tables for diamond equipment and for the jewels that go with it. `levels` pairs each
 * set, counted from 0, with its levels, counted from 1. `pieceOf` turns a pair and a slot into an
 * item ID, and `rankOf` turns a pair into one scale of strength, so items, recipes and suits refer
 * to the same pieces. Jewels follow a similar plan: `jewelRows` feeds both the items and their
 * upgrades, and dust links breaking up one jewel to raising another.
 */
import type { Row } from '#data/tables';
import { item } from '../drops';
import { type Gains, gives } from '../gains';
import { goods } from '../goods';
import { Link } from '../pages';
import { market, shop } from '../shop/offers';
import { functions, group, itemIcon, messages, redPoints, table, titles } from '../table';
import { slots } from './worn';

const [DIAMONDS, COMPOSING, RESOLVING, INLAYING] = [10_140, 10_141, 10_142, 10_143];
const FAME = 4;

/** ID of the item source "recipes", which equipment tips show. */
const MADE = 61;
/**
 * The link opens tab 1 of `DiamondMainView`, which is the tab for combining. Each piece in
 * `equipment` names this source.
 */
export const source = table('ResSourceData', [
  {
    id: MADE,
    name: '套装合成',
    functionId: COMPOSING,
    linkType: Link.OPEN_PANEL,
    linkParam: 'DiamondMainView:1',
  },
]);

/**
 * Must equal the length of `words`: ranks and the step from one set to the next use this number,
 * while the lists of levels use `words`.
 */
const LEVELS = 3;
const [ORANGE, RED] = [5, 6];
/** Returns the item ID of a piece of equipment without diamonds. */
const plainOf = (set: number, slot: number) => 2001 + 10 * set + slot;
/**
 * Positions of two plain sets, counted from 0. The pieces of `FINE` belong to the orange suit, and
 * those of `FINEST` are the material for the first red level.
 */
const [FINE, FINEST] = [4, 5];

/** Sets of red equipment with diamonds. Each set has its own colour and three levels. */
const sets = [
  { name: '落霞', wakeLv: 3 },
  { name: '天罡', wakeLv: 5 },
  { name: '太初', wakeLv: 7 },
];
const words = ['一钻', '二钻', '三钻'];
/**
 * Set 1, level 2, slot 3 gives 2301 + 100 + 10 + 3 = 2414. A level has room for ten slots.
 */
const pieceOf = (set: number, level: number, slot: number) => 2301 + 100 * set + 10 * (level - 1) + slot;
/**
 * Ranks run from 1 to 9 without a gap: the last level of a set is followed by the first level of
 * the next one, so level 1 of set 2 has rank 7.
 */
const rankOf = (set: number, level: number) => LEVELS * set + level;
const brokenUp = 56;

const levels = sets.flatMap((_, set) => words.map((_, index) => [set, index + 1] as const));

/**
 * `forge.ts` counts these pieces as part of its last set.
 */
export const pieceIds = levels.flatMap(([set, level]) => slots.map((_, slot) => pieceOf(set, level, slot)));

/**
 * Attributes grow by 12% per rank, from a factor of 28 to about 69. `decomposeExp` doubles per
 * rank, from 40 to 10,240. As a recipe uses up two pieces of the previous rank, a combined piece
 * yields as much experience as the two that went into it.
 */
export const equipment = table(
  'ItemData',
  levels.flatMap(([set, level]) =>
    slots.map(([noun, picture, gains], slot) => {
      // `equipAtt` passes this ID to `gives`. `specialAtt` adds 132,000 to it, so the two don't
      // share a number.
      const id = pieceOf(set, level, slot);
      const { name, wakeLv } = sets[set];
      const title = `${name}${noun}·${words[level - 1]}`;
      const rank = rankOf(set, level);
      return {
        ...{ id, wakeLv, level },
        name: title,
        // The client shows the description of red equipment in place of its name.
        desc: title,
        type: 3,
        subType: 50,
        color: RED,
        color1: set + 1,
        icon: itemIcon(`${picture}_${6 + set}`),
        equipPart: slot + 1,
        equipLv: 6 + set,
        equipLevel: 50,
        equipConditionLevel: 50,
        equipAtt: gives(id, gains, 25 * 1.12 ** rank),
        specialAtt: gives(132_000 + id, { damageIncreaseRate: 0.001 }, rank),
        decomposeDropId: brokenUp,
        decomposeExp: 20 * 2 ** rank,
        listType: 2 as const,
        displayInBag: true,
        gainSource: [MADE],
      };
    }),
  ),
);

/** Recipes. Each one combines two pieces of the previous level. */
export const recipes = table(
  'EquipSynthData',
  sets.flatMap((_, set) =>
    slots.map((_, slot) => ({
      id: 10 * (set + 1) + slot + 1,
      color: RED,
      grade: 6 + set,
      color1: set + 1,
      part: slot + 1,
      items: words.map((_, index) => ({
        level: index + 1,
        itemId: pieceOf(set, index + 1, slot),
        material: index
          ? pieceOf(set, index, slot)
          : set
            ? pieceOf(set - 1, LEVELS, slot)
            : plainOf(FINEST, slot),
        num: 2,
      })),
    })),
  ),
);

/**
 * Numbers of worn pieces that reach a bonus. The bonuses have 1, 2, 3 and 4 times the worth of the
 * suit.
 */
const STEPS = [2, 4, 6, 8];
const suitGains: Gains = { basePa: 40, baseHp: 320, basePd: 20 };
const stepsOf = (suit: number, worth: number) =>
  STEPS.map((num, index) => ({
    num,
    propId: gives(135_000 + 10 * suit + index, suitGains, worth * (index + 1)),
  }));

/**
 * The orange suit comes first and has ID 1. It consists of plain pieces and has no `colorSlotId`,
 * unlike the red suits.
 */
const suitRows: Row<'DiamondEquipOutfit'>[] = [
  {
    id: 1,
    name: '凌虚',
    color: ORANGE,
    grade: 5,
    items: stepsOf(1, 1),
    redSlotId: 101,
    showRewardItem: slots.map((_, slot) => plainOf(FINE, slot)),
  },
  ...levels.map(([set, level]): Row<'DiamondEquipOutfit'> => {
    // Adding 1 to the rank leaves ID 1 to the orange suit. The red suits get 2 to 10, and their
    // worth rises by 30% each time, from 1.95 to about 15.9.
    const id = 1 + rankOf(set, level);
    return {
      id,
      name: sets[set].name,
      color: RED,
      grade: 6 + set,
      color1: set + 1,
      num: level,
      items: stepsOf(id, 1.5 * 1.3 ** (id - 1)),
      redSlotId: 100 + id,
      colorSlotId: 200 + id,
      showRewardItem: slots.map((_, slot) => pieceOf(set, level, slot)),
    };
  }),
];
export const suits = table('DiamondEquipOutfit', suitRows);

const MOST = 15;
const needed = (level: number) => 200 * level;
/**
 * `exp` is the total of all earlier steps, and `upexp` is the next step. Level 4 starts at 200 × 3
 * × 4 / 2 = 1200, which is 200 + 400 + 600, and its next step is 800. Level 1 has no attributes.
 */
export const resolveLevels = table(
  'EquipDecomposeLevelData',
  Array.from({ length: MOST }, (_, index) => {
    const id = index + 1;
    return {
      id,
      exp: (needed(1) * index * id) / 2,
      upexp: needed(id),
      items: index
        ? [
            { property: 'basePa', num: 25 * index },
            { property: 'baseHp', num: 200 * index },
          ]
        : [],
    };
  }),
);

const DUST = 4151;
const STAGES = ['', '·精', '·华', '·魄', '·神'];
/**
 * The first IDs are ten apart, which leaves room for ten stages of each kind.
 */
const kinds = [
  { first: 3801, name: '赤霞珠', color: 6, picture: 'gem_red', worth: 0.004, desc: '可镶于红饰槽中。' },
  { first: 3811, name: '七彩珠', color: 7, picture: 'gem_rainbow', worth: 0.008, desc: '可镶于彩饰槽中。' },
];
const jewelRows = kinds.flatMap(kind =>
  STAGES.map((stage, index) => ({ ...kind, id: kind.first + index, stage, index })),
);
/**
 * Both kinds share these groups, so a red jewel and a rainbow jewel of the same stage yield the
 * same dust.
 */
const dustOf = (index: number) => 7950 + index;

/**
 * The bonus grows evenly with the stage: the fifth red jewel has 0.004 × 5 = 0.02.
 */
export const jewellery = table(
  'ItemData',
  jewelRows.map(({ id, name, stage, color, picture, worth, desc, index }) => ({
    ...{ id, color, desc },
    name: name + stage,
    type: 6,
    subType: 61,
    icon: itemIcon(`${picture}_${index}`),
    equipLevel: index + 1,
    equipAtt: gives(id, { damageIncreaseRate: worth }, index + 1),
    decomposeDropId: dustOf(index),
    listType: 2,
    displayInBag: true,
    gainSource: [1],
  })),
);
/**
 * Each jewel leads to the next ID, for 10, 20, 40 and then 80 dust. For the last stage the
 * condition is false, and spreading false adds no fields, so the chain ends there.
 */
export const chains = table(
  'SynthesisLvData',
  jewelRows.map(({ id, index }) => ({
    id,
    itemId: id,
    ...(index + 1 < STAGES.length && { nextItemId: id + 1, costItemId: DUST, costNumber: 10 * 2 ** index }),
  })),
);
export const dust = goods(99, [
  [DUST, '珠粉', 'powder_pearl', 5, '珠玉碾作细粉，可养他珠。', { gainSource: [1] }],
]);
/**
 * A jewel yields 5, 10, 20, 40 or 80 dust. From the third stage on, this is less than its upgrades
 * cost: the fifth stage took 150 and returns 80.
 */
export const dustDrops = table(
  'DropGroupData',
  STAGES.map((_, index) => ({ id: dustOf(index), data: [item(DUST, 5 * 2 ** index)] })),
);
export const dustOffer = market([{ id: DUST, price: 10 }]);
/**
 * The price follows from the colour: 200 for the red jewel (colour 6) and 400 for the rainbow one
 * (colour 7).
 */
export const jeweller = shop(
  7001,
  kinds.map(({ first, color }) => [first, 1, { money: [[FAME, 200 * (color - 5)]] }, { stock: 2 }] as const),
  61,
);

const welcome = 7960;
/**
 * Two pieces of the orange suit are enough for its first bonus, which needs two.
 */
export const welcomeDrops = table('DropGroupData', [
  { id: welcome, data: [item(plainOf(FINE, 0), 1), item(plainOf(FINE, 1), 1), item(3801, 1)] },
]);
/**
 * Combining opens at level 53, later than the other three. Only the main entry has a description
 * and a reward.
 */
export const openings = functions([
  {
    id: DIAMONDS,
    name: '钻石套装',
    picture: 'cut-diamond',
    level: 45,
    description: '八件齐聚，钻光相映。',
    openReward: welcome,
  },
  { id: COMPOSING, name: '套装合成', picture: 'anvil-impact', level: 53, isShowType: [] },
  { id: RESOLVING, name: '钻装分解', picture: 'hammer-drop', level: 45, isShowType: [] },
  { id: INLAYING, name: '首饰镶嵌', picture: 'gem-necklace', level: 45, isShowType: [] },
]);
/** Codes of red points that the windows themselves switch on and off. */
const OF_SCREENS = [
  42_001, 42_002, 42_003, 42_010, 42_011, 42_012, 42_020, 42_021, 42_022, 42_023, 42_024, 42_030,
];
/**
 * The sub-types 50 and 61 are those of the diamond pieces and the jewels above.
 */
export const points = redPoints([
  ...OF_SCREENS.map(code => ({ code })),
  {
    code: 30_118,
    under: 1,
    ...{ funcIdList: [DIAMONDS], subTypeList: [50, 61], playerPropList: ['planId'] },
  },
]);

export const pictures = group('ui_diamond', { bg_1_jpg: 'assets/res/ui/diamond/bg_1.jpg' });
/**
 * The tab numbers are also used in links, as in `source`, so reordering the tabs means changing
 * both.
 */
export const windowTitles = titles({
  DiamondMainView: '套装激活',
  'DiamondMainView:1': '套装合成',
  'DiamondMainView:2': '钻装分解',
  'DiamondMainView:3': '首饰镶嵌',
  'DiamondMainView:4': '首饰分解',
  DiamondInlayChooseWindow: '选择首饰',
  JewelleryUpgradeWindow: '首饰升级',
});

/**
 * The names in `common_quality_desc` are in the order of the colour numbers, starting at 1: the
 * fifth is orange, the sixth red and the seventh rainbow, as in `ORANGE`, `RED` and `kinds`.
 */
export const texts = messages('钻石', {
  common_quality_desc: '白,绿,蓝,紫,橙,红,彩',
  diamond_active: '已激活',
  diamond_add_exp: '+{$0}',
  diamond_all: '全部',
  diamond_can_not_active: '穿戴的套装件数不足',
  diamond_inlay_condition_not_enough: '尚不能镶入该首饰',
  diamond_lock: '饰槽尚未开启',
  diamond_not_active: '激 活',
  diamond_pre_suit_first: '请先激活前一阶',
  diamond_suit_is_active: '该阶已激活',
  diamond_suit_title: '{$0}件套（{$1}/{$2}）',
  jewellery_des: '消耗{$0}份{$1}可升级',
  jewellery_resolve_rule: '二级以上的首饰可以分解为珠粉。<br/>珠粉用于提升其他首饰。',
});
