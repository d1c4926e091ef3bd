/*
 * Defines the content for training the avatar and for collecting weapons and robes. The 60 grades
 * are computed in a loop that refers to buffs by ID, while one list of exteriors feeds the
 * exterior rows, their items, shop offers and red points. Exteriors store no IDs of their own:
 * these follow from the position in the list, so its order is part of the data. Opening the
 * feature gives a drop group with training material and the item for the first weapon.
 */
import type { AvatarGradeData } from '#features/advancement/avatars/tables';
import type { ExteriorStep } from '#player/tables';
import { item } from '../drops';
import { type Gains, gives } from '../gains';
import { goods } from '../goods';
import { lasting } from '../lasting';
import { market } from '../shop/offers';
import { functions, messages, redPoints, table, titles } from '../table';

const TRAINING = 81_000;
const GOLD = 3;
/** ID of the item that upgrades the avatar's grade. */
const DEW = 171;

const GRADES = 60;
/**
 * Buff IDs count up from here in the order of `BUFFS`, from 5601 for grade 3 to 5604 for grade 45.
 * The buff rows and the grades both derive them from the position, so an inserted entry renumbers
 * the later buffs.
 */
const FIRST_BUFF = 5601;
const EACH_GRADE = { basePa: 9, baseHp: 90, basePd: 6 };
/** Buffs of the avatar. The first value is the grade that unlocks the buff. */
const BUFFS = [
  [3, '凝神', 'hitRate', 0.02],
  [10, '破妄', 'damageIncreaseRate', 0.02],
  [25, '金身', 'damageDecreaseRate', 0.02],
  [45, '化境', 'paRate', 0.05],
] as const;

export const buffs = table(
  'BuffDataNew',
  BUFFS.map(([, name, attribute, value], place) =>
    lasting({ id: FIRST_BUFF + place, name, color: 3 + place, attribute, values: [value] }),
  ),
);

/** Player level that unlocks each skill. The first skill is the ultimate one. */
export const unlocks = table('SystemParamData', { AVATAR_SKILL_UNLOCK: [1, 1, 1, 1, 5, 9] });
/**
 * Must equal the number of unlock levels above, so that each skill has both an unlock level and a
 * level in `skillLv`.
 */
const SKILLS = 6;

export const grades = table(
  'AvatarGradeData',
  Array.from({ length: GRADES }, (_, index): AvatarGradeData => {
    const grade = index + 1;
    // Number of ten-point gains that fill the grade. Grade 1 needs ceil(3.5) = 4, so `consumeNum`
    // is 40 and each gain is worth a quarter of the attributes; grade 60 needs 33. `addExp`,
    // `consumeNum` and the share `1 / steps` must change together.
    const steps = Math.ceil(3 + grade / 2);
    // Is -1 for grades without a buff, and the spread below then adds no `buffId`. The test has to
    // be `>= 0`, because the buff of grade 3 is at position 0.
    const buff = BUFFS.findIndex(([at]) => at === grade);
    // At grade 1 all six skills are at level 1. Grade 2 raises slot 0, as floor(6 / 6) = 1, grade
    // 7 raises slot 5, and grade 8 returns to slot 0. At grade 60 the last slot has level 10 and
    // the others 11.
    return {
      id: grade,
      propId: DEW,
      costNum: 1 + Math.floor(grade / 15),
      moneyType: GOLD,
      moneyNum: 100 * grade,
      itemMarketId: DEW,
      addExp: 10,
      consumeNum: 10 * steps,
      addAttId: gives(71_000 + grade, EACH_GRADE, grade),
      // Every 10 points of experience give a part of the next grade's attributes.
      baseAttId: gives(71_200 + grade, EACH_GRADE, 1 / steps),
      ...(buff >= 0 && { buffId: FIRST_BUFF + buff }),
      // Each grade raises the level of one skill, in turn.
      skillLv: Array.from(
        { length: SKILLS },
        (_, slot) => 1 + Math.floor((index + SKILLS - slot - 1) / SKILLS),
      ),
    };
  }),
);

const [WEAPON, FASHION] = [1, 2];
const LEVELS = 10;

interface Exterior {
  type: number;
  name: string;
  /**
   * Used for both `exteriorRes` and `dragonBones`. For weapons, the word after the first
   * underscore also names the item's picture: `weapon_sword_3` with item 563 gives `sword_563`.
   */
  res: string;
  quality: number;
  /**
   * Item that activates the exterior and also pays for its levels.
   */
  item: number;
  desc: string;
}

const exteriors: Exterior[] = [
  {
    type: WEAPON,
    name: '青霜',
    res: 'weapon_sword_3',
    quality: 3,
    item: 563,
    desc: '剑出如霜，三尺之内草木皆白。',
  },
  {
    type: WEAPON,
    name: '断岳',
    res: 'weapon_greatsword_4',
    quality: 4,
    item: 564,
    desc: '一剑断岳，山河为之让路。',
  },
  {
    type: WEAPON,
    name: '惊蛰',
    res: 'weapon_spear_7',
    quality: 5,
    item: 565,
    desc: '枪尖春雷，一响万物惊。',
  },
  {
    type: WEAPON,
    name: '照胆',
    res: 'weapon_sabre_8',
    quality: 6,
    item: 566,
    desc: '刀光照胆，心虚者不敢直视。',
  },
  {
    type: FASHION,
    name: '青衫磊落',
    res: 'avatar_fashion_11',
    quality: 4,
    item: 561,
    desc: '一袭青衫，磊落江湖。',
  },
  {
    type: FASHION,
    name: '月下白衣',
    res: 'avatar_fashion_14',
    quality: 3,
    item: 567,
    desc: '白衣胜雪，踏月而来。',
  },
  {
    type: FASHION,
    name: '紫电清霜',
    res: 'avatar_fashion_13',
    quality: 5,
    item: 568,
    desc: '紫电王将军之武库。',
  },
  {
    type: FASHION,
    name: '落霞孤鹜',
    res: 'avatar_fashion_17',
    quality: 6,
    item: 562,
    desc: '衣上流霞千里。',
  },
  {
    type: WEAPON,
    name: '落霞',
    res: 'weapon_sword_9',
    quality: 6,
    item: 1116,
    desc: '剑中沉睡着一抹晚霞，出鞘时天边为之一红。',
  },
];
/**
 * Counts positions in the whole list, not within a type: the first four weapons get 101 to 104,
 * the robes 205 to 208 and the last weapon 109. Add new entries at the end, or the IDs after them
 * shift.
 */
const idOf = ({ type }: Exterior, place: number) => 100 * type + place + 1;

export const exteriorRows = table(
  'ExteriorData',
  exteriors.map((exterior, place) => {
    const { type, name, res, quality, item } = exterior;
    const gains: Gains =
      type === WEAPON
        ? { basePa: 14 * quality, hit: quality }
        : { baseHp: 160 * quality, basePd: 6 * quality };
    return {
      id: idOf(exterior, place),
      heroId: 0,
      name,
      type,
      quality,
      exteriorRes: res,
      dragonBones: res,
      activationItem: item,
      costNum: 1,
      datas: Array.from({ length: LEVELS }, (_, index): ExteriorStep => {
        // Each exterior has room for 20 attribute IDs and uses ten: 72001 to 72010 for the first,
        // 72021 to 72030 for the second. The cost goes from 1 item to 2 at level 4 and to 3 at
        // level 8.
        const level = index + 1;
        return {
          level,
          costItem: item,
          costNum: 1 + Math.floor(level / 4),
          attId: gives(72_000 + 20 * place + level, gains, level),
        };
      }),
    };
  }),
);

const sources = { gainSource: [1] };
export const materials = goods(99, [[DEW, '淬灵露', 'dew', 3, '日出前凝在剑锋上的露水。修炼化身所需。']], {
  gainSource: [1, 3],
});
export const clothes = goods(
  54,
  exteriors.map(({ type, name, res, quality, item, desc }) => [
    item,
    `${type === WEAPON ? '兵器' : '时装'}·${name}`,
    // Picture of the item: a weapon or a robe.
    type === WEAPON ? `${res.split('_')[1]}_${item}` : `robe_${item}`,
    quality,
    `${desc}可激活外观，亦可用以强化。`,
    { showItemEffect: quality > 5 },
  ]),
  sources,
);

/**
 * Exterior prices grow with the square of the quality, from 225 at quality 3 to 900 at quality 6.
 */
export const offers = market([
  { id: DEW, price: 6 },
  ...exteriors.map(({ item: id, quality }) => ({ id, price: 25 * quality ** 2, moneyType: 1 })),
]);

const WELCOME = 81;
export const welcome = table('DropGroupData', [
  {
    id: WELCOME,
    data: [item(DEW, 15), item(563)],
  },
]);

export const opening = functions([
  {
    id: TRAINING,
    name: '化身',
    picture: 'drama-masks',
    level: 13,
    description: '以露淬灵，剑随心动。',
    openReward: WELCOME,
    // Hides the tab in `RoleView` while the feature is locked.
    unOpenShowType: 1,
  },
]);

const ROLE = 30_000;
const [ALL, WEAPONS, FASHIONS] = [31_400, 31_402, 31_403];
/** Red points of the tabs for weapons and fashions. */
const [WEAPON_TAB, FASHION_TAB] = [31_421, 31_422];
/**
 * Joins the IDs of one type, such as `205,206,207,208` for robes. `flatMap` drops the other type
 * while keeping the original positions that `idOf` needs; filtering first would produce wrong IDs.
 */
const each = (type: number) => ({
  numType: 6,
  numTypeParam: exteriors
    .flatMap((exterior, place) => (exterior.type === type ? [idOf(exterior, place)] : []))
    .join(','),
});
const itemsOf = (type: number) =>
  exteriors.flatMap(exterior => (exterior.type === type ? [exterior.item] : []));
export const points = redPoints([
  { code: 31_200, under: ROLE, funcIdList: [TRAINING], itemIdList: [DEW], currencyList: [GOLD] },
  { code: ALL, under: ROLE, funcIdList: [TRAINING] },
  { code: WEAPON_TAB, under: ALL },
  { code: WEAPONS, under: WEAPON_TAB, ...each(WEAPON) },
  { code: 31_404, under: WEAPONS, itemIdList: itemsOf(WEAPON) },
  { code: 31_405, under: WEAPONS, itemIdList: itemsOf(WEAPON) },
  { code: FASHION_TAB, under: ALL },
  { code: FASHIONS, under: FASHION_TAB, ...each(FASHION) },
  { code: 31_406, under: FASHIONS, itemIdList: itemsOf(FASHION) },
  { code: 31_407, under: FASHIONS, itemIdList: itemsOf(FASHION) },
]);

export const windowTitles = titles({ 'RoleView:1': '化身', ExteriorMainView: '外观' });

export const texts = messages('化身', {
  hero_up_level_all: '用于修炼化身',
  common_grade_max: '已满阶',
  avatar_exterior_total_prop: '外观总属性',
});
