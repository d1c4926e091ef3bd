/*
 * Builds the game's data for talismans: the items and their buffs, the levels and souls of the
 * slots that hold them, a suit bonus, drops, prices and interface texts. Most of it derives from
 * `kinds` and `WORTH`: a position in one of these lists plus a base number gives the ID of an
 * item, a buff or a drop group. The tables refer to one another by these numbers, so reordering
 * either list changes what existing IDs mean. The tables are built once, when the module loads.
 */
import type { SuitGroupData } from '#player/suits/tables';
import { item } from '../drops';
import { type Gains, gives } from '../gains';
import { goods } from '../goods';
import { lasting } from '../lasting';
import { Link } from '../pages';
import { powerFrom, powerSource, targets } from '../powerSources';
import { market } from '../shop/offers';
import { functions, group, itemIcon, messages, redPoints, table, titles } from '../table';

const [TALISMANS, SOULS] = [30_010, 30_060];
const [OPEN_AT, SOULS_AT] = [31, 54];
const EQUIPMENT = 7;
/** ID of the item that upgrades the level of a talisman slot. */
const SAND = 7401;
/** ID of the item that upgrades the talisman soul of a slot. */
const STONE = 7402;
/** ID of the item with which players buy an ordinary random talisman. */
const SCROLL = 7403;
/** ID of the item with which players buy a better random talisman. */
const FINE_SCROLL = 7404;

/** Kinds of talismans. Players can only wear one of each kind. */
const kinds: readonly {
  name: string;
  /**
   * Base name of two sorts of pictures: the item icon adds the quality, as in `sack_3`, and the
   * picture of the part uses the name alone.
   */
  picture: string;
  desc: string;
  /**
   * Attributes at quality 1, where the factor in `WORTH` is 1. At quality 6, a `baseHp` of 120
   * stands for 120 × 24 = 2880.
   */
  gains: Gains;
  /**
   * The attribute needn't be unique. Two kinds raise `paRate` and two raise `pdRate`, each with a
   * buff ID of its own.
   */
  buff: readonly [name: string, attribute: string];
}[] = [
  {
    name: '乾坤袋',
    picture: 'sack',
    desc: '袋中自有一方天地。',
    gains: { baseHp: 120, basePd: 3 },
    buff: ['纳元', 'hpRate'],
  },
  {
    name: '紫金铃',
    picture: 'bell',
    desc: '一晃生火，二晃生烟。',
    gains: { basePa: 14, hit: 3 },
    buff: ['摄魂', 'paRate'],
  },
  {
    name: '混元珠',
    picture: 'pearl',
    desc: '混元一气，万法不侵。',
    gains: { basePd: 12, baseHp: 30 },
    buff: ['归元', 'pdRate'],
  },
  {
    name: '阴阳镜',
    picture: 'mirror',
    desc: '一面照生，一面照死。',
    gains: { basePa: 9, critical: 5 },
    buff: ['照影', 'damageIncreaseRate'],
  },
  {
    name: '长明灯',
    picture: 'lantern',
    desc: '灯不灭，人不倒。',
    gains: { baseHp: 80, resilience: 5 },
    buff: ['长明', 'damageDecreaseRate'],
  },
  {
    name: '缚仙索',
    picture: 'silk',
    desc: '仙人也挣不开的一根绳。',
    gains: { basePd: 8, parry: 5 },
    buff: ['缠丝', 'defCriticalDamageRate'],
  },
  {
    name: '芭蕉扇',
    picture: 'fan',
    desc: '一扇风起，再扇雨来。',
    gains: { basePa: 10, penetration: 4 },
    buff: ['罡风', 'paRate'],
  },
  {
    name: '玲珑塔',
    picture: 'tower',
    desc: '掌上七层，层层困妖。',
    gains: { baseHp: 60, basePd: 8 },
    buff: ['镇妖', 'pdRate'],
  },
];
/** Factors for the attributes of the six qualities. */
const WORTH = [1, 2, 4, 8, 14, 24];
/** Lowest quality of talismans that have a buff. */
const WITH_BUFF = 4;
/**
 * `kind` counts from 0 but `quality` from 1, so the second kind in quality 5 has the ID 3300 + 10
 * + 5 = 3315. Kinds are 10 IDs apart, so more than ten qualities would make them overlap.
 */
const idOf = (kind: number, quality: number) => 3300 + 10 * kind + quality;
/**
 * Goes through the qualities within each kind, which gives 8 × 6 = 48 results. `make` receives the
 * quality counted from 1, not the position in `WORTH`.
 */
const each = <T>(make: (kind: number, quality: number) => T): T[] =>
  kinds.flatMap((_, kind) => WORTH.map((_worth, place) => make(kind, place + 1)));
/** Returns the item IDs of all talismans of a quality. */
export const talismansOf = (quality: number): number[] => kinds.map((_, kind) => idOf(kind, quality));

const FIRST_BUFF = 5921;
const LEVELS = 50;
/**
 * Must match the step of `buffLv` in `levels`, which rises every five slot levels. Slot level 50
 * gives 1 + floor(49 / 5) = 10, exactly the last value that the buffs have.
 */
const BUFF_LEVELS = LEVELS / 5;
/**
 * The values run from 0.005 to 0.05. The talisman's quality has no influence on them, because all
 * qualities of a kind that have a buff share the same one.
 */
export const buffs = table(
  'BuffDataNew',
  kinds.map(({ buff: [name, attribute] }, place) =>
    lasting({
      ...{ id: FIRST_BUFF + place, name, color: 5, attribute },
      values: Array.from({ length: BUFF_LEVELS }, (_, level) => 0.005 * (level + 1)),
    }),
  ),
);

const IDENTIFIED = 64;
export const source = table('ResSourceData', [
  {
    id: IDENTIFIED,
    name: '法宝鉴定',
    functionId: TALISMANS,
    linkType: Link.OPEN_PANEL,
    linkParam: 'TalismanMainView:1',
  },
]);

const FIRST_DROPS = 7421;
/**
 * What a talisman of each quality leaves when it is decomposed. The amount of sand equals the
 * factor in `WORTH`, and soul stones start at quality 4: that quality gives 8 sand and 1 stone,
 * quality 6 gives 24 sand and 3 stones.
 */
export const remains = table(
  'DropGroupData',
  WORTH.map((worth, place) => ({
    id: FIRST_DROPS + place,
    data: [item(SAND, worth), ...(place > 2 ? [item(STONE, place - 2)] : [])],
  })),
);

export const materials = goods(
  99,
  [
    [SAND, '炼器砂', 'ore', 3, '淬火而不化的细砂。升级法宝槽位所需。'],
    [STONE, '器魂石', 'soul_gem', 4, '石中有一点灵识。法宝注魂所需。'],
    [SCROLL, '鉴宝符', 'rune_scroll', 3, '朱砂写就，可辨凡物中的法宝。'],
    [FINE_SCROLL, '天眼符', 'rune_eye', 5, '符中有眼，仙器神器无所遁形。'],
  ],
  { gainSource: [1, 3] },
);
/**
 * The item ID doubles as the ID of the attributes passed to `gives`. Below quality 4 the spread of
 * `false` adds nothing, so those rows have no `useBuff` key. The level condition rises by 6 per
 * quality, from 31 to 61.
 */
export const pieces = table('ItemData', [
  ...each((kind, quality) => {
    const { name, picture, desc, gains } = kinds[kind];
    const id = idOf(kind, quality);
    return {
      ...{ id, name, type: 3, subType: EQUIPMENT, color: quality, desc, equipPart: kind + 1 },
      icon: itemIcon(`${picture}_${quality}`),
      ...{ equipLv: quality, equipLevel: 1, equipConditionLevel: OPEN_AT + 6 * (quality - 1) },
      equipAtt: gives(id, gains, WORTH[quality - 1]),
      ...(quality >= WITH_BUFF && { useBuff: FIRST_BUFF + kind }),
      decomposeDropId: FIRST_DROPS + quality - 1,
      ...{ listType: 2 as const, displayInBag: true, gainSource: [IDENTIFIED] },
    };
  }),
]);
export const offers = market([
  { id: SAND, price: 4 },
  { id: STONE, price: 10 },
  { id: SCROLL, price: 20 },
  { id: FINE_SCROLL, price: 60 },
]);

/**
 * Bonus of a slot level as a fraction: 0 at level 1 and 0.04 more for each further level, up to
 * 1.96 at level 50. `levels` and the recommended power both use it, so they can't drift apart.
 */
const rateAt = (level: number) => Math.round(4 * (level - 1)) / 100;
/**
 * `index` counts from 0, so the cost starts at 2 sand and rises by one every second level, to 26
 * at level 50.
 */
export const levels = table(
  'MagicWeaponLvData',
  Array.from({ length: LEVELS }, (_, index) => ({
    id: index + 1,
    name: `${index + 1}级`,
    attRate: rateAt(index + 1),
    consumeItem: SAND,
    consumeNumber: 2 + Math.floor(index / 2),
    itemMarketId: SAND,
    buffLv: 1 + Math.floor(index / 5),
  })),
);

const SOUL_LEVELS = 20;
const soulGains: Gains = { basePa: 10, baseHp: 100, basePd: 6 };
/** Attributes for the experience of a whole soul level. Players get them in proportion to their experience. */
const growing: Gains = { basePa: 5, baseHp: 50 };
/**
 * Soul level `index + 1` needs slot level `1 + 2 * index`, so the last one needs 39 of the 50 slot
 * levels. The first row has no `attId`, because spreading 0 adds nothing; fixed attributes begin
 * with the second soul level.
 */
export const souls = table(
  'MagicWeaponSoulData',
  Array.from({ length: SOUL_LEVELS }, (_, index) => {
    // Serves as both `exp` and `base`, so that the attributes in 266_100 belong to one full level
    // whatever its length, from 40 for the first level to 230 for the last.
    const exp = 40 + 10 * index;
    return {
      id: index + 1,
      baseLv: 1 + 2 * index,
      ...(index && { attId: gives(266_000 + index, soulGains, index) }),
      ...{ baseAttId: 266_100, base: exp, exp },
      ...{ consumeItem: STONE, consumeNumber: 1 + Math.floor(index / 4), itemMarketId: STONE },
    };
  }),
);
// Called for its effect alone. The rows of `souls` refer to 266_100 by number, and all of them
// share this one set of attributes.
gives(266_100, growing, 1);

const SUIT = 9;
/**
 * Types of the suit's conditions. The same numbers stand in the placeholders `{Cur1}`, `{Tar1}`
 * and `{Tar6}` of the text `suit_talismans`, so change them together.
 */
const [COUNT, QUALITY] = [1, 6];
/**
 * Pairs of a number of talismans and their lowest quality, from the easiest to the hardest.
 */
const SUIT_LEVELS = [
  [3, 2],
  [5, 2],
  [5, 3],
  [5, 4],
  [5, 5],
  [5, 6],
];
/**
 * The factor is the square of the suit level, 1, 4, 9, 16, 25 and 36, so the last level stands for
 * 15 × 36 = 540 `basePa`.
 */
export const suit = table('SuitGroupData', [
  {
    id: SUIT,
    type: SUIT,
    name: '五宝同辉',
    des: 'suit_talismans',
    data: SUIT_LEVELS.map(([count, quality], index) => ({
      para: [
        { type: COUNT, value: count },
        { type: QUALITY, value: quality },
      ],
      attId: gives(266_200 + index, { basePa: 15, baseHp: 150 }, (index + 1) ** 2),
    })),
  } satisfies SuitGroupData,
]);

/**
 * Follows directly after the last group in `remains`, 7426. A seventh entry in `WORTH` would take
 * this ID as well.
 */
const WELCOME = 7427;
/**
 * Takes three different kinds, because players can't wear two of the same: items 3301, 3311 and
 * 3321.
 */
export const welcome = table('DropGroupData', [
  {
    id: WELCOME,
    data: [...[0, 1, 2].map(kind => item(idOf(kind, 1))), item(SAND, 20)],
  },
]);
export const opening = functions([
  {
    id: TALISMANS,
    name: '法宝',
    picture: 'dragon-orb',
    level: OPEN_AT,
    description: '五件法宝护身，各有神通。',
    openReward: WELCOME,
  },
  {
    id: SOULS,
    name: '器魂',
    picture: 'djinn',
    level: SOULS_AT,
    description: '法宝养得久了，自会生出灵识。',
  },
]);

const eachSlot = { numType: 2, numTypeParam: '1:5' };
const [ENTRY, WEARING, IDENTIFYING, LEVELING] = [30_300, 30_301, 30_309, 30_314];
/** Code of the red point on the button that opens the talisman souls from the page with the worn talismans. */
const FROM_WEARING = 30_303;
/** Code of the red point on the button that opens the talisman souls from the page with the talisman levels. */
const FROM_LEVELING = 30_305;
/** Code of the red point for talisman souls. */
const SOUL = 30_307;
/**
 * `SOUL` hangs below two parents, because the talisman souls can be opened from two pages. Both of
 * these buttons are tied to `SOULS`, which opens at a later level than the talismans.
 */
export const points = redPoints([
  { code: ENTRY, under: 30_000, funcIdList: [TALISMANS] },
  { code: WEARING, under: ENTRY },
  { code: 30_302, under: WEARING, subTypeList: [EQUIPMENT], ...eachSlot },
  { code: FROM_WEARING, under: WEARING, funcIdList: [SOULS] },
  { code: IDENTIFYING, under: ENTRY },
  ...[30_310, 30_311].map(code => ({ code, under: IDENTIFYING, itemIdList: [SCROLL] })),
  ...[30_312, 30_313].map(code => ({ code, under: IDENTIFYING, itemIdList: [FINE_SCROLL] })),
  { code: LEVELING, under: ENTRY },
  { code: 30_304, under: LEVELING, ...eachSlot },
  { code: 30_306, under: 30_304, itemIdList: [SAND] },
  { code: FROM_LEVELING, under: LEVELING, funcIdList: [SOULS] },
  { code: SOUL, under: [FROM_WEARING, FROM_LEVELING], ...eachSlot },
  { code: 30_308, under: SOUL, itemIdList: [STONE] },
]);

/** Recommended power. It assumes five talismans of a usual quality and level for the player's level. */
export const advice = table('StrengthenDatas', [
  powerSource({
    id: 133,
    functionId: TALISMANS,
    linkParam: 'TalismanMainView',
    affectType: [580, 590, 600, 1010],
    data: targets(level => {
      // Levels since talismans were unlocked. Without the lower limit, a level below 31 would give
      // a negative position in `WORTH`.
      const grown = Math.max(0, level - OPEN_AT);
      // Assumes a better quality every 8 player levels and one more slot level every 2. At level
      // 47, `grown` is 16, which gives the factor 4 and slot level 9, so the result is 4 × 1.32 =
      // 5.28. The quality stays at the best one from level 71.
      const worth = WORTH[Math.min(5, Math.floor(grown / 8))] * (1 + rateAt(1 + Math.floor(grown / 2)));
      // The first five kinds stand for a full set, one talisman for each slot.
      const five = kinds.slice(0, 5).map(({ gains }) => gains);
      return powerFrom(five, worth);
    }),
  }),
]);

/**
 * Part pictures are numbered by kind from 1, like `equipPart` in `pieces`. The default pictures
 * are numbered by slot instead, so there are only five.
 */
export const pictures = group('ui_talismans', {
  talisman_light: 'assets/res/ui/common/talisman_light.png',
  ...Object.fromEntries(
    kinds.map(({ picture }, kind) => [`talisman_part_${kind + 1}`, `assets/res/ui/talisman/${picture}.png`]),
  ),
  ...Object.fromEntries(
    [1, 2, 3, 4, 5].map(slot => [
      `talisman_default_${slot}`,
      `assets/res/ui/common/talisman_default_${slot}.png`,
    ]),
  ),
});
export const windowTitles = titles({
  TalismanMainView: '法宝',
  'TalismanMainView:1': '法宝鉴定',
  'TalismanMainView:2': '法宝升级',
  'TalismanMainView:3': '法宝分解',
  TalismanSoulView: '器魂',
});

const counted = (what: string) => `${what}<font color="{Clr1}">{Cur1}/{Tar1}</font>`;
export const texts = messages('法宝', {
  suit_talismans: counted('佩戴{Tar6}以上法宝'),
  talisman_buffer_rate: '加成 +{$0}%',
  talisman_soul_condition: '槽位达到{$0}级后可注魂',
  talisman_equip_unique: '同类法宝只能佩戴一件',
  talisman_soul_low: '槽位等级不足，器魂无法提升',
  talisman_none_resolved: '没有选中可以分解的法宝',
  pet_auto_up_level_desc: '用于注魂一次，每份材料{$0}',
  common_introduction_TalismanMainStackViewSkin:
    '可佩戴五件法宝，同类只能佩戴一件。<br/>先选槽位，再点背包中的法宝佩戴。<br/>更换法宝不影响槽位的等级与器魂。',
  common_introduction_TalismanUpgradeStackViewSkin:
    '消耗炼器砂升级槽位，所佩法宝的属性按比例提高。<br/>每五级，法宝的神通也提升一级。',
  common_introduction_TalismanResolveStackViewSkin:
    '分解选中品质的法宝，得到炼器砂，上品另得器魂石。<br/>锁定的法宝不会被分解。',
  common_introduction_TalismanSpiritWindowViewSkin:
    '消耗器魂石为槽位注魂，魂力积满后升阶。<br/>槽位等级决定器魂可达的阶数。',
});
