/*
 * Turns one list of titles into token items, title rows and shop offers. A title is activated with
 * its token, and the position in the list connects the two: it determines the token's ID, the
 * title's ID and the attribute ID. Prices are kept with the titles, and soldIn picks out the ones
 * that belong to a given shop. The first title has no price, because its token is the opening
 * gift.
 */
import { item } from '../drops';
import { type Gains, gives } from '../gains';
import { shop } from '../shop/offers';
import { functions, itemIcon, messages, redPoints, table, titles } from '../table';

const TITLES = 20_060;
/**
 * Tokens take consecutive IDs from here, so the IDs after 551 have to stay free for new titles.
 */
const FIRST_ITEM = 551;
const OF_TITLES = 8;
/**
 * Currency IDs for the prices below.
 */
const [FAME, HONOUR] = [4, 12];
/**
 * Seven days in seconds.
 */
const WEEK = 7 * 86_400;

interface Title {
  readonly name: string;
  readonly color: number;
  readonly picture: string;
  readonly gains: Gains;
  readonly desc: string;
  /**
   * Duration in seconds. Titles without it get no timeLimit field in their row.
   */
  readonly timeLimit?: number;
  /** Price of the item that activates the title: shop ID, currency and amount. */
  readonly price?: readonly [shop: number, kind: number, amount: number];
}

/**
 * Add new titles at the end. Inserting one earlier would shift the IDs of the titles after it, and
 * a new first entry would become the opening gift.
 */
const rows: readonly Title[] = [
  {
    name: '初出茅庐',
    color: 2,
    picture: 'title',
    gains: { baseHp: 200, basePa: 20 },
    desc: '江湖路远，且从此处起步。',
  },
  {
    name: '剑倾天下',
    color: 6,
    picture: 'title_sword',
    gains: { basePa: 600, critical: 60 },
    desc: '一剑既出，天下侧目。',
    price: [13_001, HONOUR, 3000],
  },
  {
    name: '登塔客',
    color: 3,
    picture: 'title_tower',
    gains: { baseHp: 900, basePd: 40 },
    desc: '塔高千尺，步步登临。',
    price: [2002, FAME, 300],
  },
  {
    name: '伏妖人',
    color: 4,
    picture: 'title_demon',
    gains: { basePa: 160, pveDamageRate: 0.02 },
    desc: '妖踪所至，剑影相随。',
    price: [7001, FAME, 800],
  },
  {
    name: '百战不殆',
    color: 5,
    picture: 'title_battle',
    gains: { basePa: 300, resilience: 40 },
    desc: '身经百战，未尝一败。',
    price: [13_001, HONOUR, 1200],
  },
  {
    name: '落霞仙客',
    color: 5,
    picture: 'title_sunset',
    gains: { baseHp: 3000, hit: 50 },
    desc: '七日之内，与落霞同辉。',
    timeLimit: WEEK,
    price: [2002, FAME, 500],
  },
];

/**
 * The note about seven days is fixed text that appears for any timeLimit, so a title with another
 * duration needs another wording.
 */
export const tokens = table(
  'ItemData',
  rows.map(({ name, color, picture, desc, timeLimit }, index) => ({
    id: FIRST_ITEM + index,
    name: `称号·${name}`,
    type: 1,
    subType: OF_TITLES,
    color,
    icon: itemIcon(picture),
    desc: `${desc}<br/>持此信物，可在角色的「称号」中激活${timeLimit ? '，七日有效' : ''}。`,
    listType: 1,
    displayInBag: true,
    gainSource: [1],
  })),
);

/**
 * The third title, for example, gets ID 3, attributes 126_002 and token 553. The name is part of
 * res, so renaming a title also changes the name of its resource.
 */
export const honours = table(
  'TitleData',
  rows.map(({ name, gains, timeLimit }, index) => ({
    id: index + 1,
    name,
    res: `title_${name}_${index}`,
    attId: gives(126_000 + index, gains, 1),
    needItemId: FIRST_ITEM + index,
    ...(timeLimit && { timeLimit }),
  })),
);

/**
 * Collects the tokens with a price in the given shop. A title without a price yields undefined,
 * which equals no shop ID, so it is left out. For 2002, the result is tokens 553 and 556, each
 * with a stock of 1.
 */
const soldIn = (tag: number) =>
  shop(
    tag,
    rows.flatMap(({ price }, index) =>
      price?.[0] === tag
        ? [[FIRST_ITEM + index, 1, { money: [[price[1], price[2]]] }, { stock: 1 }] as const]
        : [],
    ),
    71,
  );
/**
 * One call per shop that occurs in the prices. A price for a further shop has no effect until a
 * call for it is added.
 */
export const towerOffers = soldIn(2002);
export const bossOffers = soldIn(7001);
export const honourOffers = soldIn(13_001);

/**
 * Drop group for the opening gift, which contains the token of the first title.
 */
const welcome = 7272;
export const welcomeDrops = table('DropGroupData', [{ id: welcome, data: [item(FIRST_ITEM)] }]);
export const opening = functions([
  {
    id: TITLES,
    name: '称号',
    picture: 'laurel-crown',
    level: 21,
    description: '江湖留名，人人得见。',
    openReward: welcome,
  },
]);

/**
 * The middle point is numbered by the rows of TitleData, and the point under it is tied to the
 * function.
 */
export const points = redPoints([
  { code: 30_199, under: 30_000 },
  { code: 30_200, under: 30_199, numType: 3, numTypeParam: 'TitleData' },
  { code: 30_201, under: 30_200, funcIdList: [TITLES] },
]);

export const windowTitles = titles({ TitleView: '称号', TitleInfoWindow: '称号总览' });

export const texts = messages('称号', {
  title_activated_item_not_enough: '尚未持有激活此称号的信物',
  title_active_num: '已激活{$0}个',
  title_inactivated_for_wear: '激活之后方可佩戴',
  title_total_ability: '总战力 {$0}',
});
