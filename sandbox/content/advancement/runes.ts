/*
 * Generates eight grades of five kinds of runes, together with their combining chain, shop offers,
 * red points and recommended power. The helper each walks through the grades and, within a grade,
 * through the kinds, while idOf turns such a pair into an ID. Items and combining rows use the
 * same pairs and therefore the same IDs. First-grade runes are the base of it all: shops, gifts
 * and blanks supply them, and higher grades lead back to them through combining.
 */
import { item } from '../drops';
import { type Gains, gives } from '../gains';
import { effects, goods } from '../goods';
import { powerFrom, powerSource, targets } from '../powerSources';
import { market, shop } from '../shop/offers';
import { functions, group, itemIcon, messages, redPoints, table, titles } from '../table';

const RUNES = 30_070;
const OPEN_AT = 33;
const FIRST = 3701;
const GRADES = ['一', '二', '三', '四', '五', '六', '七', '八'];
/** Number of runes that are combined into one of the next grade. */
const COPIES = 2;
/**
 * Number of slots that hold runes. The red points count up to it, and the recommended power
 * multiplies by it.
 */
const SLOTS = 8;
const FAME = 4;

/**
 * The position of a kind sets its item IDs, its runeType and its picture, so add new kinds at the
 * end.
 */
const kinds: readonly (readonly [word: string, gains: Gains])[] = [
  ['天', { basePa: 24 }],
  ['地', { baseHp: 260 }],
  ['玄', { basePd: 16 }],
  ['黄', { critical: 8, hit: 4 }],
  ['宇', { resilience: 8, parry: 4 }],
];

/**
 * Kind 2 at grade 3 becomes 3701 + 30 + 2 = 3733. Both numbers count from 0, and a grade has room
 * for ten kinds.
 */
const idOf = (kind: number, grade: number) => FIRST + 10 * grade + kind;
/** Returns the factor for a rune's attributes. One rune is slightly better than the two from which it was made. */
const worth = (grade: number) => Math.round(10 * 2.1 ** grade) / 10;

/**
 * Passes zero-based numbers to make and returns the results in ascending order of ID.
 */
const each = <T>(make: (kind: number, grade: number) => T): T[] =>
  GRADES.flatMap((_, grade) => kinds.map((_, kind) => make(kind, grade)));

/**
 * The color rises about two steps for every three grades and stops at 6: the eight grades get 2,
 * 3, 3, 4, 5, 5, 6 and 6.
 */
export const items = table(
  'ItemData',
  each((kind, grade) => ({
    id: idOf(kind, grade),
    name: `${GRADES[grade]}阶${kinds[kind][0]}符`,
    type: 4,
    subType: 1,
    color: Math.min(6, 1 + Math.ceil((grade + 1) / 1.5)),
    icon: itemIcon(`rune_${kind}`),
    desc: `刻着“${kinds[kind][0]}”字${grade + 1 < GRADES.length ? '，两枚同阶可合为一枚' : ''}。`,
    runeType: kind + 1,
    equipLv: grade + 1,
    equipAtt: gives(idOf(kind, grade), kinds[kind][1], worth(grade)),
    listType: 1,
    displayInBag: true,
    // Only the first grade is for sale. Players combine runes to get the other grades.
    ...(!grade && { gainSource: [1, 3] }),
  })),
);

/**
 * The marketId is the first-grade rune of the same kind, since higher grades have no market offer.
 * A rune of the last grade has no nextItemId, which ends the chain. With two copies per step, it
 * takes 2 ** 7 = 128 first-grade runes to make one.
 */
export const rows = table(
  'RuneData',
  each((kind, grade) => {
    const id = idOf(kind, grade);
    const isLast = grade === GRADES.length - 1;
    return {
      id,
      itemId: id,
      costNumber: COPIES,
      marketId: idOf(kind, 0),
      ...(!isLast && { nextItemId: idOf(kind, grade + 1) }),
    };
  }),
);

const firsts = kinds.map((_, kind) => idOf(kind, 0));
/**
 * Serves as the item's ID, as its misc value and as the ID of the drop group below. Change all
 * three together.
 */
const BLANK = 110;
export const blanks = goods(
  1,
  [[BLANK, '玄铁符', 'rune', 4, '刻画之后，随机化作一枚一阶符文。', { misc: [BLANK], gainSource: [1, 3] }]],
  { useEffect: effects.drops, isBatch: true, remindUse: true },
);
export const blankDrops = table('DropGroupData', [{ id: BLANK, data: firsts.map(id => item(id)) }]);
export const offers = market(firsts.map(id => ({ id, price: 12 })));
export const fameShop = shop(
  2002,
  firsts.map(id => [id, 2, { money: [[FAME, 30]] }, { stock: 10 }] as const),
  61,
);

const welcome = 7273;
export const welcomeDrops = table('DropGroupData', [{ id: welcome, data: firsts.map(id => item(id, 3)) }]);
export const opening = functions([
  {
    id: RUNES,
    name: '符文',
    picture: 'triquetra',
    level: OPEN_AT,
    description: '五符入鞘，刀兵皆灵。',
    openReward: welcome,
  },
]);

/**
 * Covers all 40 runes, so getting a rune of any grade concerns these red points.
 */
const OF_RUNES = { funcIdList: [RUNES], itemIdList: each(idOf) };
export const points = redPoints([
  { code: 30_108, under: 30_000 },
  { code: 30_801, under: 30_108, numType: 2, numTypeParam: `1:${SLOTS}` },
  { code: 30_802, under: 30_801, ...OF_RUNES },
  { code: 30_803, under: 30_801, ...OF_RUNES },
]);

/** Recommended power. It assumes one more rune grade in all slots for every ten player levels. */
export const advice = table('StrengthenDatas', [
  powerSource({
    id: 112,
    functionId: RUNES,
    linkParam: 'RuneMainView',
    affectType: [650, 1020],
    data: targets(level =>
      powerFrom(
        kinds.map(([, gains]) => gains),
        SLOTS * worth(Math.max(0, Math.floor((level - OPEN_AT) / 10))),
      ),
    ),
  }),
]);

/**
 * Picture numbers start at 1, like runeType.
 */
export const pictures = group(
  'ui_runes',
  Object.fromEntries(
    kinds.map((_, kind) => [`rune_default_${kind + 1}`, `assets/res/ui/role/rune_default_${kind + 1}.png`]),
  ),
);
export const windowTitles = titles({
  RuneMainView: '符文',
  'RuneMainView:1': '符文熔炼',
});

/**
 * The introduction repeats the number of copies and of kinds in words.
 */
export const texts = messages('符文', {
  rune_no_better: '没有可以镶嵌的更好符文',
  rune_not_chosen: '请先选择要熔炼的符文',
  common_introduction_RuneMainStackViewSkin:
    '每个装备部位可镶嵌天、地、玄、黄、宇五枚符文。<br/>两枚同阶符文可合为高一阶的一枚。<br/>多余的高阶符文可熔炼，返还半数一阶符文。',
});
