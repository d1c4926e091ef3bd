/*
 * Defines the four yin-yang forces with levels 0 to 30 and the two stones that pay for raising
 * them. Every step costs equal numbers of both stones, which come from the market, a shop and the
 * opening gift. The list forces feeds the level table, the recommended power and the pictures, so
 * a new force reaches all three but also needs a picture file. Red points and texts complete the
 * page.
 */
import { item } from '../drops';
import { type Gains, gives } from '../gains';
import { goods } from '../goods';
import { powerFrom, powerSource, targets } from '../powerSources';
import { market, shop } from '../shop/offers';
import { functions, group, messages, redPoints, table, titles } from '../table';

const YIN_YANG = 10_011;
const OPEN_AT = 40;
const [SUN, MOON] = [4101, 4102];
const LEVELS = 30;
/**
 * ID of the currency that the stone shop takes.
 */
const FRIENDS = 5;

/**
 * Gains for one level. The level serves as the factor, so level 10 has ten times these values.
 */
const forces: readonly (readonly [name: string, gains: Gains])[] = [
  ['太阳', { basePa: 12, critical: 3 }],
  ['太阴', { baseHp: 130, resilience: 3 }],
  ['少阳', { basePa: 9, penetration: 3 }],
  ['少阴', { basePd: 9, parry: 3 }],
];

export const stones = goods(
  99,
  [
    [SUN, '纯阳石', 'fire_stone', 3, '日中之精所凝，握之温热。提升阴阳所需。'],
    [MOON, '玄阴石', 'moon_stone', 3, '月下寒潭所生，触手生凉。提升阴阳所需。'],
  ],
  { gainSource: [1, 3] },
);
/**
 * The level costs name these stones by itemMarketId, so both need an offer.
 */
export const stoneOffers = market([
  { id: SUN, price: 4 },
  { id: MOON, price: 4 },
]);
export const stoneShop = shop(
  3003,
  [SUN, MOON].map(id => [id, 10, { money: [[FRIENDS, 20]] }, { stock: 5 }] as const),
  61,
);

/**
 * An entry holds the total attributes at its level and the cost of the next. The price rises by
 * one stone of each kind every two levels: 2 at levels 0 and 1, 3 at level 2, and 16 at level 29.
 * One force needs 270 of each stone in total. Attribute IDs advance by 100 per force, which leaves
 * room for up to 99 levels.
 */
export const levels = table(
  'YinYangData',
  forces.map(([name, gains], index) => ({
    id: index + 1,
    name,
    datas: Array.from({ length: LEVELS + 1 }, (_, lv) => ({
      lv,
      ...(lv && { attId: gives(121_000 + 100 * index + lv, gains, lv) }),
      ...(lv < LEVELS && {
        cost: { item: [SUN, MOON].map(id => ({ id, num: 2 + Math.floor(lv / 2), itemMarketId: id })) },
      }),
    })),
  })),
);

/**
 * The 20 stones of each kind raise one force to level 6 for 18 and leave 2 over.
 */
const welcome = 7270;
export const welcomeDrops = table('DropGroupData', [
  { id: welcome, data: [SUN, MOON].map(id => item(id, 20)) },
]);
export const opening = functions([
  {
    id: YIN_YANG,
    name: '阴阳',
    picture: 'yin-yang',
    level: OPEN_AT,
    description: '一阴一阳之谓道，四象调和，百脉俱通。',
    openReward: welcome,
  },
]);

/**
 * The middle point is numbered by the rows of YinYangData, and the point under it depends on the
 * stones.
 */
export const points = redPoints([
  { code: 30_109, under: 30_000 },
  { code: 30_900, under: 30_109, numType: 3, numTypeParam: 'YinYangData' },
  { code: 30_901, under: 30_900, funcIdList: [YIN_YANG], itemIdList: [SUN, MOON] },
]);

/** Recommended power. It assumes one yin-yang level for every two player levels after yin-yang was unlocked. */
export const advice = table('StrengthenDatas', [
  powerSource({
    id: 111,
    functionId: YIN_YANG,
    linkParam: 'YinYangMainView',
    affectType: [660],
    data: targets(level =>
      powerFrom(
        forces.map(([, gains]) => gains),
        Math.max(1, Math.ceil((level - OPEN_AT) / 2)),
      ),
    ),
  }),
]);

/**
 * The word pictures are numbered from 1, like the row IDs of the forces.
 */
export const pictures = group('ui_yinYang', {
  yinYang_figure: 'assets/res/ui/role/yinYang_figure.png',
  ...Object.fromEntries(
    forces.map((_, index) => [
      `yinYang_word_${index + 1}`,
      `assets/res/ui/common/yinYang_word_${index + 1}.png`,
    ]),
  ),
});
export const windowTitles = titles({ YinYangMainView: '阴阳' });

export const texts = messages('阴阳', {
  common_introduction_YinYangMainStackViewSkin:
    '太阳、太阴、少阳、少阴，四象各有属性。<br/>消耗纯阳石与玄阴石可逐级提升。<br/>一键提升会连续进行，材料不足时自动停下。',
});
