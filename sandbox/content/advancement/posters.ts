/*
 * Defines posters that players complete from fragments, with attributes for single fragments and
 * for sets of two and four. The list of posters produces both the table rows and the picture
 * group, which meet through picture names built from `look` and the fragment's position. Attribute
 * IDs are computed from positions too. The scrap item, its offer, the feature's opening and the
 * red points refer to each other through the constants at the top.
 */
import type { SuitFragment } from '#features/advancement/posters/tables';
import { type Gains, gives } from '../gains';
import { goods } from '../goods';
import { powerSource } from '../powerSources';
import { market } from '../shop/offers';
import { functions, group, itemIcon, messages, redPoints, table, titles } from '../table';

const POSTERS = 10_012;
const WAY = 30_401;
const SCRAP = 4211;
/**
 * Each poster has ten attribute IDs. The first one uses 8700 and 8701 for its set bonuses and 8702
 * to 8705 for its fragments; the second starts at 8710. Bonuses and fragments of a poster may not
 * exceed ten together.
 */
const FIRST_ATT = 8700;
/**
 * Kinds of activation condition. The numbers are also the endings of the
 * `poster_suit_active_type_` messages below, so a new kind needs a message as well.
 */
const [ITEM, SOLDIER, PET, PERI] = [1, 2, 5, 6];

/**
 * For `ITEM`, `id` is the item and `num` the amount. The other kinds leave `num` out, and their
 * rows then have no `para2`.
 */
type Fragment = readonly [name: string, icon: string, kind: number, id: number, num?: number];
interface Poster {
  readonly name: string;
  /**
   * Part of the picture names, so it must be unique among posters; otherwise two posters would
   * share their pictures.
   */
  readonly look: string;
  readonly gains: Gains;
  readonly fragments: readonly Fragment[];
}

const posters: readonly Poster[] = [
  {
    name: '落霞孤鹜',
    look: 'sunset',
    gains: { basePa: 30, baseHp: 200 },
    fragments: [
      ['残霞', 'scroll_1', ITEM, SCRAP, 3],
      ['秋水', 'scroll_2', ITEM, SCRAP, 5],
      ['孤鹜', 'feather', PET, 1],
      ['长天', 'fairy', PERI, 1],
    ],
  },
  {
    name: '塞上长风',
    look: 'desert',
    gains: { basePd: 24, baseHp: 320 },
    fragments: [
      ['烽火', 'flame', ITEM, SCRAP, 6],
      ['铁衣', 'armor_2', SOLDIER, 1],
      ['冷月', 'scroll_3', ITEM, SCRAP, 8],
      ['归骑', 'claw', PET, 2],
    ],
  },
  {
    name: '蓬莱仙踪',
    look: 'lake',
    gains: { basePa: 70, critical: 12 },
    fragments: [
      ['云海', 'pearl', ITEM, SCRAP, 10],
      ['仙山', 'jade', ITEM, SCRAP, 12],
      ['琼花', 'flower', PERI, 2],
      ['鹤影', 'feather_2', PET, 3],
    ],
  },
];

export const items = goods(99, [
  [SCRAP, '残卷', 'scroll_3', 4, '名画残片，集齐可补全江湖图卷。', { gainSource: [1, 3] }],
]);
export const offers = market([{ id: SCRAP, price: 15 }]);

/**
 * Fragment counts that give a set bonus, with the gains multiplied by 2 and 4. The first poster
 * has 60 `basePa` for two fragments and 120 for four, while each fragment's own row has 30.
 */
const PARTS = [2, 4];
export const rows = table(
  'SuitData',
  posters.map(({ name, look, gains, fragments }, index) => ({
    id: index + 1,
    name,
    icon: String(index + 1),
    part: PARTS.map((num, place) => ({
      num,
      attId: gives(FIRST_ATT + 10 * index + place, gains, 2 * (place + 1)),
    })),
    datas: fragments.map(
      ([name, icon, activityType, para1, para2], place): SuitFragment => ({
        name,
        icon: itemIcon(icon),
        picture: `poster_${look}_${place + 1}`,
        activityType,
        para1,
        ...(para2 && { para2 }),
        attId: gives(FIRST_ATT + 10 * index + PARTS.length + place, gains, 1),
      }),
    ),
  })),
);

export const opening = functions([
  {
    id: POSTERS,
    name: '图卷',
    picture: 'scroll-unfurled',
    level: 49,
    description: '一卷山河，半生江湖。',
    at: 'cityFoot',
    opens: 'SuitMainView',
    red: WAY,
  },
]);

/**
 * `WAY` is also the `red` of the opening above, so the points below it belong to that entry.
 */
export const points = redPoints([
  { code: WAY, under: 2 },
  { code: 30_400, under: WAY, numType: 3, numTypeParam: 'SuitData' },
  {
    code: 30_403,
    under: 30_400,
    numType: 5,
    numTypeParam: 'SuitData.datas.1',
    funcIdList: [POSTERS],
    itemIdList: [SCRAP],
  },
]);

/** Entry for posters in the list of ways to get stronger. */
export const advice = table('StrengthenDatas', [
  powerSource({ id: 118, functionId: POSTERS, linkParam: 'SuitMainView', maxStar: 3, minStar: 3 }),
]);

export const pictures = group(
  'ui_posters',
  Object.fromEntries(
    posters.flatMap(({ look, fragments }, index) => [
      ...fragments.map((_, place) => {
        // Must be built like `picture` in `rows`, for example `poster_sunset_1`, or the row names
        // a picture that this group lacks.
        const picture = `poster_${look}_${place + 1}`;
        return [picture, `assets/res/ui/role/${picture}.png`];
      }),
      [`suit_${index + 1}`, `assets/res/icon/item/scroll_${index + 1}.png`],
    ]),
  ),
);
export const windowTitles = titles({ SuitMainView: '江湖图卷' });

export const texts = messages('图卷', {
  poster_suit_active_no_item: '所需物品不足',
  poster_suit_active_no_condition: '尚未满足激活条件',
  poster_suit_id_err: '没有这幅图卷',
  poster_suit_frag_id_err: '没有这块残片',
  poster_suit_active_type_1: '需要{$0}',
  poster_suit_active_type_2: '需激活佣兵{$0}',
  poster_suit_active_type_3: '需激活佣兵{$0}',
  poster_suit_active_type_5: '需激活灵宠{$0}',
  poster_suit_active_type_6: '需激活仙侣{$0}',
  poster_suit_num_msg: '集齐{$0}块',
  common_introduction_SuitMainViewSkin:
    '每幅图卷由四块残片拼成，激活残片即可获得属性。<br/>集齐两块与四块时，另有整卷属性。',
});
