import type { Prop } from '#data/PropUtils';
import type { EquipStarStep, PieceCount } from '#player/equipment/tables';
import { findIds } from '../finds';
import { goods } from '../goods';
import { functions, group, messages, redPoints, table, titles } from '../table';
import { pieceIds as diamondPieces } from './diamonds';
import { pieceIds as divinePieces } from './godArms';
import { pieceOf, powers, slots } from './worn';

// Forging. The client has no table for forging levels, so the server sends the ones that a player needs.

type Gains = Readonly<Record<string, number>>;

interface Forging {
  /** Attributes at forging level 1, by slot. */
  readonly gains: readonly Gains[];
  readonly levels: number;
  readonly material: number;
  /** Number of levels after which an upgrade costs one more item. */
  readonly each: number;
  readonly gold: number;
}

const ORE = 101;
const FINE_ORE = 102;
const STAR_ORE = 103;
const GEM = 115;
const GOLD = 3;

/** Kinds of forging, by ID. Order of the slots: weapon, helmet, coat, belt, leggings, boots, bracers and necklace. */
const forgings: Readonly<Record<number, Forging>> = {
  1: {
    gains: [
      { basePa: 8 },
      { baseHp: 40, basePd: 1 },
      { baseHp: 60, basePd: 2 },
      { baseHp: 50 },
      { basePd: 5 },
      { basePd: 4 },
      { basePa: 5 },
      { basePa: 6 },
    ],
    levels: 100,
    material: ORE,
    each: 5,
    gold: 60,
  },
  2: {
    gains: [
      { critical: 4 },
      { resilience: 4 },
      { resistPenetration: 3 },
      { resilience: 3 },
      { parry: 4 },
      { hit: 4 },
      { hit: 3 },
      { penetration: 3 },
    ],
    levels: 60,
    material: FINE_ORE,
    each: 6,
    gold: 400,
  },
  3: {
    gains: [
      { basePa: 20, addAtk: 4 },
      { baseHp: 160 },
      { baseHp: 200 },
      { baseHp: 160 },
      { basePd: 14 },
      { basePd: 14 },
      { basePa: 14 },
      { basePa: 16, defAtk: 4 },
    ],
    levels: 30,
    material: STAR_ORE,
    each: 10,
    gold: 3000,
  },
  4: {
    gains: [
      { basePa: 12, critical: 5, penetration: 4 },
      { baseHp: 90, resilience: 5, parry: 4 },
      { baseHp: 120, basePd: 6, resistPenetration: 4 },
      { baseHp: 90, resilience: 5, parry: 4 },
      { basePd: 9, parry: 5, resilience: 4 },
      { basePd: 9, hit: 5, parry: 4 },
      { basePa: 9, hit: 5, critical: 4 },
      { basePa: 10, penetration: 5, critical: 4 },
    ],
    levels: 20,
    material: GEM,
    each: 3,
    gold: 1000,
  },
};

/** Levels at which a jewel's first, second and third attribute becomes active. */
const WAKES = [1, 4, 8];

export const jewels = table(
  'GemData',
  forgings[4].gains.map((_, index) => ({ id: index + 1, propActiveLv: WAKES })),
);

/** Returns the attributes that a slot has at a forging level. Returns undefined if the level doesn't exist. */
export function forged(type: number, slotId: number, lv: number): Prop[] | undefined {
  const { gains, levels } = forgings[type];
  if (lv < 0 || lv > levels) return undefined;
  // Each level adds slightly more than the previous one.
  const growth = lv * (1 + lv / 40);
  return Object.entries(gains[slotId - 1]).map(([name, gain], place) => {
    const isAwake = type !== 4 || lv >= WAKES[place];
    return { name, value: isAwake ? Math.ceil(gain * growth) : 0 };
  });
}

/** Returns the cost of raising several slots by one level. */
export function forgingCost(type: number, lv: number, slots: number) {
  const { material, each, gold } = forgings[type];
  return {
    costId: material,
    num: slots * (1 + Math.floor(lv / each)),
    costMoneyType: GOLD,
    costMoneyNum: slots * gold * (lv + 1),
  };
}

export const gems = goods(99, [
  [GEM, '七彩原石', 'gem_rainbow', 4, '未经雕琢的宝石，可镶入装备之中。', { gainSource: [2, 3] }],
]);

// Stars

const FIRST_STAR = 8000;
const STARS = 5;
const SCALE = 111;

/**
 * Attributes that stars increase. The equipment must already have these attributes, because its tip adds both values.
 */
const starGains: readonly Gains[] = forgings[3].gains.map(({ addAtk, defAtk, ...gains }) => gains);

export const stars = table(
  'EquipStarData',
  starGains.map((_, index) => ({
    id: index + 1,
    data: Array.from({ length: STARS + 1 }, (_, star): EquipStarStep => {
      const row = FIRST_STAR + 10 * index;
      const rising = {
        exp: 10 * (star + 1),
        costItem: SCALE,
        singleUse: 1,
        upgradeExp: 2,
        baseAttId: row,
        base: 2,
      };
      return { star, ...(star ? { addAttId: row + star } : {}), ...(star < STARS ? rising : {}) };
    }),
  })),
);

/** Returns the factor for a star's attributes. A star gives more than the experience that led to it. */
const ofStar = (star: number) => (star ? 3 * star * (star + 1) : 1);
export const starAttributes = table(
  'EquipRandomAttData',
  starGains.flatMap((gains, index) =>
    Array.from({ length: STARS + 1 }, (_, star) => ({
      id: FIRST_STAR + 10 * index + star,
      type: 5,
      att: Object.entries(gains).map(([att, gain]) => ({ att, min: gain * ofStar(star), max: 0 })),
    })),
  ),
);

// Suits: bonuses for several pieces of a set

const FIRST_BONUS = 8200;
/**
 * Bonuses for two, four, six and eight pieces of a set. A player who replaces one piece can lose a bonus. So each bonus
 * is worth less than what the new piece adds.
 */
const bonuses: Readonly<Partial<Record<PieceCount, Gains>>> = {
  2: { baseHp: 180, basePd: 12 },
  4: { basePa: 20, critical: 10 },
  6: { baseHp: 180, resilience: 12 },
  8: { basePa: 30 },
};
const worth = (set: number) => (powers[set + 1] ? (powers[set + 1] - powers[set]) / 1.5 : powers[set]);
const bonusId = (set: number, count: string) => FIRST_BONUS + 10 * set + Number(count);
const sets = powers.map((_, set) => set);
/** Equipment that is better than all sets. It counts as part of the last set. */
const finer = [...diamondPieces, ...divinePieces];
const besides: Readonly<Record<number, readonly number[]>> = { 2: findIds, [powers.length - 1]: finer };

export const suits = table(
  'EquipSuitData',
  sets.map(set => ({
    id: set + 1,
    unit: [...slots.map((_, slot) => pieceOf(set, slot)), ...(besides[set] ?? [])],
    ...Object.fromEntries(Object.keys(bonuses).map(count => [`parts${count}`, bonusId(set, count)])),
  })),
);

export const suitAttributes = table(
  'EquipRandomAttData',
  sets.flatMap(set =>
    Object.entries(bonuses).map(([count, gains]) => ({
      id: bonusId(set, count),
      type: 5,
      att: Object.entries(gains).map(([att, gain]) => ({ att, min: Math.floor(gain * worth(set)), max: 0 })),
    })),
  ),
);

// Game features

export const openings = functions([
  {
    id: 40010,
    name: '装备强化',
    picture: 'anvil',
    level: 8,
    description: '千锤百炼，兵器自会认得主人。',
    openReward: 12,
    openShow: true,
  },
  {
    id: 40020,
    name: '装备精炼',
    picture: 'blacksmith',
    level: 18,
    description: '以灵石入器，锋芒更胜从前。',
  },
  {
    id: 40060,
    name: '宝石镶嵌',
    picture: 'gems',
    level: 30,
    description: '七彩原石入槽，光华自生。',
  },
  { id: 40030, name: '装备铸魂', picture: 'fire-gem', level: 41, description: '以魂铸兵，人剑合一。' },
  {
    id: 80011,
    name: '装备升星',
    picture: 'round-star',
    level: 53,
    description: '神兵引星辉入体，一星更胜一重天。',
  },
]);

// Red points

const EQUIPMENT_KINDS = [3, 4, 5, 47, 50];
const OF_SPIRITS = 51;
const REWARD_BOXES = [4201, 4202];
const EACH_SLOT = { numType: 2, numTypeParam: '1:8' };
const forging = (code: number, funcId: number, material: number) => ({
  code,
  under: 40_000,
  funcIdList: [funcId],
  itemIdList: [material],
  currencyList: [GOLD],
});

export const points = redPoints([
  { code: 30_000, under: 1 },
  { code: 30_100, under: 30_000, funcIdList: [10_010], playerPropList: ['exp', 'level', 'grade'] },
  {
    code: 30_101,
    under: 30_000,
    funcIdList: [10_010],
    subTypeList: [...EQUIPMENT_KINDS, OF_SPIRITS],
    itemIdList: REWARD_BOXES,
    playerPropList: ['level'],
  },
  { code: 30_110, under: 30_000, funcIdList: [10_010], ...EACH_SLOT },
  { code: 30_111, under: 30_110, funcIdList: [80_011], itemIdList: [SCALE] },
  { code: 30_112, under: 30_110, subTypeList: EQUIPMENT_KINDS, playerPropList: ['level'] },

  { code: 40_000, under: 1 },
  forging(40_100, 40_010, ORE),
  forging(40_200, 40_020, FINE_ORE),
  forging(40_300, 40_030, STAR_ORE),
  forging(40_400, 40_060, GEM),
]);

// Pictures and texts

/** Pictures of the empty slots. */
export const emptySlots = group(
  'ui_equipment',
  Object.fromEntries(
    forgings[1].gains.map((_, index) => [`eq_${index + 1}`, `assets/res/ui/common/eq_${index}.png`]),
  ),
);

export const windowTitles = titles({
  'ForgeView:0': '装备强化',
  'ForgeView:1': '装备精炼',
  'ForgeView:2': '装备铸魂',
  'ForgeView:3': '宝石镶嵌',
  RoleAttView: '角色属性',
  HeroSkillShowView: '化身',
});

export const texts = messages('装备', {
  common_combine_txt_2: '{$0}{$1}',
  common_item_un_enough: '{$0}不足',
  common_material_num_not_enough: '材料不足',
  common_not_activated: '{$0}（未激活）',
  equip_cameo_active_level: ' {$0}级激活',
  equip_casting_lv_max: '该部位铸魂已达上限',
  equip_gem_desc: '{$0}',
  equip_gem_lv_max: '该部位已达最高等级',
  equip_grade_txt: '{$0}转',
  equip_intensify_lv_max: '该部位强化已达上限',
  equip_level_txt: '{$0}级',
  equip_no_equip_wear: '没有更好的装备可以穿戴',
  equip_no_wear_equip: '该部位尚未穿戴，背包中若有合适的，点“一键穿戴”即可',
  equip_wear_label: '穿戴({$0})',
  forge_slot_name: '{$0} · 八处同升',
  hero_starlvfull: '该部位已满星',
  please_let_player_level_up: '等级不足，请先提升等级',
  strengthen_plus_txt: '+{$0}',
});
