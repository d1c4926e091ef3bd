/*
 * Builds the game-table rows for god equipment: the pieces, their upgrades and break-up drops,
 * slot grades, random attributes, shop offers, red points and texts. Most of it derives from
 * `sets` crossed with the `slots` of normal equipment, and small ID helpers let rows in different
 * tables point to each other. A piece rises from set to set through `upgrades`, while `grades`
 * describes a slot, which rises by giving up pieces. Both paths meet in iron, which broken-up
 * pieces and failed grade attempts return. Everything is computed once, when the module loads, so
 * constants must stand above the tables that use them.
 */
import type { Row } from '#data/tables';
import { item } from '../drops';
import { type Gains, gives } from '../gains';
import { goods } from '../goods';
import { Link } from '../pages';
import { powerFrom, powerSource, targets } from '../powerSources';
import { market, shop, soldIn } from '../shop/offers';
import { functions, itemIcon, messages, redPoints, table, titles } from '../table';
import { slots } from './worn';

const [GOD_ARMS, GOD_DIAMONDS] = [10_120, 10_124];
/**
 * Player level for both the unlocking of the function and the armoury offers. Keeping one constant
 * stops the shop from asking for a different level than the feature itself.
 */
const OPEN_AT = 48;
const [GOLD, PATCH] = [3, 112];
/** ID of the item that upgrades god equipment. */
const IRON = 4141;
/** ID of the item that replaces the random attributes of god equipment by new ones. */
const DEW = 4142;
/** ID of the item that increases the random attributes of god equipment. */
const SAND = 4143;
/** ID of the market among the item sources. */
const MARKET_SOURCE = 1;
/**
 * Item subtype shared by the pieces and the red point for grades, which watches items of this
 * subtype. Both must change together.
 */
const OF_GODS = 5;
const ARMOURY = 2005;

/** ID of the item source "upgrade", which equipment tips show. */
const RAISED = 62;
export const source = table('ResSourceData', [
  {
    id: RAISED,
    name: '神兵升级',
    functionId: GOD_ARMS,
    linkType: Link.OPEN_PANEL,
    linkParam: 'GodArmsView:0',
  },
]);
const FIRST = 3001;

/** Equipment sets. Players make each set by upgrading the previous one. */
const sets = [
  { name: '轩辕', level: 45, desc: '首山之铜所铸，人道至尊。' },
  { name: '昆仑', level: 55, desc: '西王母所赐，积雪不化。' },
  { name: '太虚', level: 65, desc: '虚空之中凝成，不染一尘。' },
  { name: '鸿蒙', level: 75, desc: '天地未分时，已有此物。' },
];
/** Highest grade of normal equipment. God equipment has higher grades. */
const PLAIN_GRADES = 10;
/**
 * Continues the grades of normal equipment without a gap: set 0 has grade 11 and set 3 has grade
 * 14. `drawn` has one row for each grade up to the last of these, so a new set extends that table
 * too.
 */
const gradeOf = (set: number) => PLAIN_GRADES + set + 1;
/**
 * Each set reserves ten IDs, so set 2, slot 3 is 3001 + 20 + 3 = 3024. With more than ten slots,
 * the IDs of neighbouring sets would overlap.
 */
const pieceOf = (set: number, slot: number) => FIRST + 10 * set + slot;
/**
 * Index pairs ordered by set, then by slot. The first eight entries of `pieceIds` are therefore
 * the whole first set in slot order, which the growth test relies on.
 */
const pieces = sets.flatMap((_, set) => slots.map((_, slot) => [set, slot] as const));
export const pieceIds = pieces.map(([set, slot]) => pieceOf(set, slot));
/**
 * Drop IDs 7920 to 7923. They must stay clear of the ones from `returned`, which start at 7931,
 * because both end up in `DropGroupData`.
 */
const brokenUp = (set: number) => 7920 + set;

/**
 * The factor for attributes starts at 28, above the 25 of the best normal set, and grows by 1.6
 * for each set: 28, 44.8, 71.68 and so on. The first set names source 1 as its origin; later sets
 * name the upgrade, which links to the window where they are made.
 */
export const equipment = table(
  'ItemData',
  pieces.map(([set, slot]) => {
    const [noun, picture, gains] = slots[slot];
    const { name, level, desc } = sets[set];
    const id = pieceOf(set, slot);
    return {
      id,
      name: name + noun,
      type: 3,
      subType: OF_GODS,
      color: 7,
      icon: itemIcon(`${picture}_god_${set + 1}`),
      desc,
      equipPart: slot + 1,
      equipLv: gradeOf(set),
      equipLevel: level,
      equipConditionLevel: level,
      equipAtt: gives(id, gains, 28 * 1.6 ** set),
      decomposeDropId: brokenUp(set),
      decomposeExp: 50 * (set + 1),
      listType: 2,
      displayInBag: true,
      gainSource: [set ? RAISED : 1],
    };
  }),
);
/**
 * Gives 10, 30, 90 or 270 iron. Each amount equals the drop of the previous set plus the iron
 * spent on the upgrade, for example 30 + 60 = 90, so breaking up an upgraded piece returns all its
 * iron, though not the gold. Change this formula and the cost in `upgrades` together.
 */
export const remains = table(
  'DropGroupData',
  sets.map((_, set) => ({ id: brokenUp(set), data: [item(IRON, 10 * 3 ** set)] })),
);
/**
 * The last set keeps a row, but without `nextItemId` and `cost`, because spreading `false` adds
 * nothing. The upgrade keeps the slot and moves to the next set.
 */
export const upgrades = table(
  'ItemUpgradeData',
  pieces.map(([set, slot]) => {
    const id = pieceOf(set, slot);
    return {
      id,
      itemId: id,
      ...(set + 1 < sets.length && {
        nextItemId: pieceOf(set + 1, slot),
        cost: { item: { id: IRON, number: 20 * 3 ** set }, money: { id: GOLD, number: 50_000 * (set + 1) } },
      }),
    };
  }),
);

export const materials = goods(
  99,
  [
    [IRON, '神铁', 'ore_god', 5, '神兵碎后所余，可助他器升级。'],
    [DEW, '洗神露', 'dew_god', 4, '洗去旧纹，神兵自生新意。'],
    [SAND, '淬神砂', 'sand_gold', 4, '以砂淬之，锋芒日盛。'],
  ],
  { gainSource: [1, 3] },
);
export const offers = market([
  { id: IRON, price: 12 },
  { id: DEW, price: 15 },
  { id: SAND, price: 15 },
]);
/**
 * Sells just the first set, one offer for each slot; the higher sets come from upgrades.
 */
export const armoury = shop(
  ARMOURY,
  slots.map(
    (_, slot) =>
      [
        pieceOf(0, slot),
        1,
        { item: [[PATCH, 15]], money: [[GOLD, 80_000]] },
        { stock: 3, condition: { minLv: OPEN_AT } },
      ] as const,
  ),
  61,
);

const GRADES = 6;
const gradeGains: Gains = { basePa: 60, baseHp: 500, basePd: 30 };
const returned = (grade: number) => 7930 + grade;

/**
 * Each row holds what it takes to leave that grade, so grade 6 has no success rate, pieces or
 * drop. The chance falls from 0.7 at grade 1 to 0.3 at grade 5, while the pieces needed go 1, 1,
 * 2, 2, 3. Grade 1 has no attributes, as its index 0 spreads to nothing.
 */
export const grades = table(
  'TopEquipUpgradeData',
  Array.from({ length: GRADES }, (_, index): Row<'TopEquipUpgradeData'> => {
    const id = index + 1;
    return {
      id,
      ...(index && { attId: gives(131_000 + id, gradeGains, index) }),
      // Number of random attributes that a slot gains at this grade.
      randomAttNumber: id === 3 || id === 5 ? 1 : 0,
      consumeItem: SAND,
      consumeNumber: id,
      itemMarketId: SAND,
      typeRefreshItemId: DEW,
      typeRefreshItemNum: id,
      ...(id < GRADES && {
        successRate: (7 - index) / 10,
        addRate: 0.1,
        itemList: pieceIds,
        number: 1 + Math.floor(index / 2),
        dropId: returned(id),
      }),
    };
  }),
);
/**
 * Iron for a failed attempt: 5 for each piece that `grades` asks for, so 5, 5, 10, 10, 15. There
 * is one row fewer than grades, matching the rows that have a `dropId`.
 */
export const consolation = table(
  'DropGroupData',
  Array.from({ length: GRADES - 1 }, (_, index) => ({
    id: returned(index + 1),
    data: [item(IRON, 5 * (1 + Math.floor(index / 2)))],
  })),
);

/** Random attributes by equipment grade. Normal equipment gets the same values as the first set of god equipment. */
export const drawn = table(
  'TopEquipAttData',
  Array.from({ length: gradeOf(sets.length - 1) }, (_, index) => ({
    id: index + 1,
    data: Object.entries({
      basePa: 240,
      baseHp: 2400,
      basePd: 120,
      critical: 60,
      hit: 60,
      parry: 60,
      resilience: 60,
      penetration: 60,
    }).map(([attName, most]) => ({ attName, maxValue: most * Math.max(1, index + 1 - PLAIN_GRADES) })),
  })),
);

export const parameters = table('SystemParamData', {
  GOD_EQUIP_CLEAR: { initMult: 0.3, addMult: 0.05 },
  GOD_EQUIP_GET_WAY_LIST: [MARKET_SOURCE, soldIn(ARMOURY)],
});

const welcome = 7940;
/**
 * Contains the first piece of the first set and 20 iron, exactly the iron that its first upgrade
 * costs. The gold for it isn't included.
 */
export const welcomeDrops = table('DropGroupData', [
  { id: welcome, data: [item(FIRST, 1), item(IRON, 20), item(DEW, 5), item(SAND, 10)] },
]);
export const openings = functions([
  {
    id: GOD_ARMS,
    name: '神兵',
    picture: 'winged-sword',
    level: OPEN_AT,
    description: '凡铁止于此，神兵自此始。',
    openReward: welcome,
    openShow: true,
  },
  {
    id: GOD_DIAMONDS,
    name: '神兵镶钻',
    picture: 'diamond-hilt',
    level: 55,
    description: '以钻饰神兵，华光更盛。',
  },
]);

/**
 * Covers the slot numbers 1 to 8, the same numbering as `equipPart`, which also starts at 1.
 */
const EACH_SLOT = { numType: 2, numTypeParam: `1:${slots.length}` };
/** Red points of the link to `GodArmsView`, and of its tabs. */
const [GODS, RISE, REFINE, GRADE, JEWELS] = [30_620, 30_621, 30_622, 30_623, 30_624];
const OF_SLOT = { subTypeList: [OF_GODS] };
/**
 * A tree: the link, its four tabs, a node for each slot, and leaves that name what to watch. The
 * leaf for upgrades lists iron, gold and the player's level, since each of them can decide whether
 * an upgrade is possible.
 */
export const points = redPoints([
  { code: GODS, under: 30_000 },
  ...[RISE, REFINE, GRADE, JEWELS].map(code => ({ code, under: GODS })),
  { code: 30_603, under: RISE, ...EACH_SLOT },
  {
    code: 30_606,
    under: 30_603,
    ...{ funcIdList: [GOD_ARMS], itemIdList: [IRON], currencyList: [GOLD], playerPropList: ['level'] },
  },
  { code: 30_604, under: REFINE, ...EACH_SLOT },
  { code: 30_607, under: 30_604, funcIdList: [GOD_ARMS], itemIdList: [DEW] },
  { code: 30_608, under: 30_604, funcIdList: [GOD_ARMS], itemIdList: [SAND] },
  { code: 30_605, under: GRADE, ...EACH_SLOT },
  { code: 30_609, under: 30_605, funcIdList: [GOD_ARMS], ...OF_SLOT },
  { code: 30_611, under: JEWELS, ...EACH_SLOT },
  { code: 30_610, under: 30_611, funcIdList: [GOD_DIAMONDS], subTypeList: [50], playerPropList: ['planId'] },
]);

/** Recommended power: that of the best set for the player's level. */
export const advice = table('StrengthenDatas', [
  powerSource({
    id: 132,
    functionId: GOD_ARMS,
    linkParam: 'GodArmsView:0',
    affectType: [620],
    data: targets(level => {
      // Below level 45 no set fits and the search returns -1, so the first set serves as the
      // target. At level 60 the result is 1, the set for level 55.
      const set = Math.max(
        0,
        sets.findLastIndex(each => each.level <= level),
      );
      const gains = slots.map(([, , each]) => each);
      // Repeats the factor from `equipment`. If the two differ, the recommendation no longer
      // matches the real pieces. Slot grades and random attributes don't count here.
      return powerFrom(gains, 28 * 1.6 ** set);
    }, 80),
  }),
]);

export const windowTitles = titles({
  GodArmsView: '神兵',
  'GodArmsView:1': '神兵洗练',
  'GodArmsView:2': '神兵升阶',
  'GodArmsView:3': '神兵镶钻',
  GodArmsChooseWindow: '选择神装',
  GodArmsChooseWindow2: '选择钻装',
  GodArmsResolveWindow: '分解神装',
  GodArmsSuitView: '神装套装',
});

/**
 * Some of these hints restate rules from the tables, such as the extra attributes at grades three
 * and five and the iron returned after a failure. Adjust them when `grades` or `consolation`
 * changes.
 */
export const texts = messages('神兵', {
  common_introduction_GodArmsUpLevelStackViewSkin:
    '穿戴神装后，该部位便成为神兵部位。<br/>消耗神铁可将神装升为更高一级。<br/>勾选连续升级，则一直升到材料或等级不足为止。',
  common_introduction_GodArmsPerfectionStackViewSkin:
    '重洗：消耗洗神露，随机换上新的属性，淬炼的进度保留。<br/>淬炼：消耗淬神砂，随机提升两次属性。',
  common_introduction_GodArmsUpGradeStackViewSkin:
    '献上同部位的神装，可将部位升阶。<br/>失败会返还神铁，并提高下次的成功率。<br/>升至三阶与五阶时，各添一条洗练属性。',
  common_introduction_GodArmsUpDiamondStackViewSkin:
    '带钻的红装可镶入同部位的神兵，属性一并生效。<br/>只能换上更好的钻，换下的会退回背包。',
  diamomd_god_up_diamond_choose: '已选 {$0}',
  diamond_god_equip_cost: '镶嵌所需钻装 {$0}',
  diamond_need_plan_lv: '需达到第{$0}阶计划',
  god_grade_risen: '升阶成功',
  god_grade_failed: '升阶失败，返还神铁，下次成功率提高',
  equip_clear_lv_max: '该部位的属性均已圆满',
  equip_god_level_not_enough: '需达到{$0}级',
  equip_god_no_material_selected: '请先选择装备',
  god_grade_att: '升阶后战力 +{$0}',
});
