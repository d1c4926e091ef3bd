import { item } from '../drops';
import { gives } from '../gains';
import { goods } from '../goods';
import { SCATTER, TAP } from '../moves';
import { companionSource } from '../powerSources';
import { market } from '../shop/offers';
import { functions, group, headOf, messages, redPoints, table, titles } from '../table';
import { fighter } from './fighters';

const STOIC = 10_080;
const OPEN_AT = 37;
const ENCHANTING = 20_090;
const GOLD = 3;
/** ID of the item that upgrades the stoic's level. */
const IRON = 151;
/** ID of the item that random enchantments cost. */
const SAND = 152;
/** ID of the item that strengthens enchantments. */
const CRYSTAL = 153;

const each = <T>(count: number, make: (level: number) => T): T[] =>
  Array.from({ length: count }, (_, place) => make(place + 1));

const lookAt = (level: number) => `stoic_man_${level}`;
const FIGURE = 'stoic_golem_1';
const heroId = fighter({
  id: 5501,
  name: '玄甲',
  res: FIGURE,
  quality: 5,
  intro: '古战场上拾来的残甲，夜里会自己擦剑。',
  size: [110, 110],
  resources: { enter: {} },
  skills: [
    {
      name: '玄甲镇岳',
      desc: '战甲之灵现身，巨剑裂地，造成攻击{$damageDependRate}%的伤害',
      action: 'C_skill3',
      reach: [260, 120],
      cd: 18,
      beginCd: 6,
      deadLimit: 2,
      mask: 0.35,
      blows: [
        {
          art: 'great_earth',
          ahead: 130,
          width: 220,
          rangeY: 120,
          beats: [
            [1.2, TAP],
            [2.4, SCATTER],
          ],
        },
      ],
    },
  ],
});
export const stoicRows = table('ArmorGuiseData', [
  { id: 1, name: '玄甲', score: 110, quality: 5, effectRes: lookAt(1), heroId },
]);

const LEVELS = 40;
const SLOTS = 8;
const EACH_LEVEL = { baseHp: 160, basePd: 12, basePa: 6 };
export const levels = table(
  'ArmorLvData',
  each(LEVELS, level => {
    const exp = 20 * (3 + level);
    return {
      id: level,
      exp,
      addExp: 10,
      consumeItem: IRON,
      consumeNumber: 1 + Math.floor(level / 10),
      itemMarketId: IRON,
      moneyType: GOLD,
      moneyNum: 200 * level,
      addAttId: gives(81_000 + level, EACH_LEVEL, level),
      // Every 10 points of experience give a part of the next level's attributes.
      base: 10,
      baseAttId: gives(81_200 + level, EACH_LEVEL, 10 / exp),
      skillLv: 1 + Math.floor((level - 1) / 4),
      effectRes: lookAt(level),
      effectLayer: true,
      actionName: 'idle',
      head: headOf(lookAt(level)),
      // Temporary experience starts at level 6. The last level has none, because there is no next level.
      temporaryExpRate: level > 5 && level < LEVELS ? 0.2 : 0,
      enchantmentCell: Math.min(SLOTS, Math.ceil(level / 4)),
    };
  }),
);

/** Names of the ranks of enchanting. Each rank has a picture, and consists of four levels. */
const ranks = ['凡', '灵', '玄', '地', '天', '圣'];
export const enchantLevels = table(
  'ArmorEnchantData',
  each(4 * ranks.length, level => {
    const star = Math.floor((level - 1) / 4);
    return {
      id: level,
      star,
      starName: ranks[star],
      exp: 40 + 20 * level,
      addExp: 10,
      consumeItem: SAND,
      consumeNumber: 1 + star,
      itemMarketId: SAND,
      openFunc: star ? 1 : 0,
    };
  }),
);

const HARDNESS = ['凝铁', '淬钢', '融霜', '燃焰', '镇岳'];
const EACH_HARDENING = { baseHp: 120, resilience: 4 };
export const strengthening = table(
  'ArmorEnhancementData',
  each(30, level => {
    const exp = 20 * (2 + level);
    return {
      id: level,
      name: HARDNESS[Math.floor((level - 1) / 6)],
      exp,
      upgradeExp: 10,
      consumeItem: CRYSTAL,
      consumeNumber: 1 + Math.floor(level / 10),
      itemMarketId: CRYSTAL,
      upgradeAttId: gives(81_400 + level, EACH_HARDENING, level),
      base: 10,
      baseAttId: gives(81_500 + level, EACH_HARDENING, 10 / exp),
    };
  }),
);

/** Kinds of enchantments. Each kind exists in seven qualities. */
const kinds = [
  ['烈锋', 'paRate', 0.02],
  ['坚壁', 'pdRate', 0.02],
  ['长生', 'healthstealRate', 0.002],
  ['破军', 'damageIncreaseRate', 0.01],
  ['磐石', 'damageDecreaseRate', 0.01],
  ['会心', 'addCriticalDamageRate', 0.025],
] as const;
/** Value of `addType` for buffs that start when the stoic appears. */
const WITH_STOIC = 2;
const FIRST_BUFF = 5401;
const COLORS = 7;

/** Buffs of the enchantments. The level of a buff is the number of slots with this enchantment. */
export const enchantments = table(
  'BuffDataNew',
  kinds.flatMap(([name, attribute, value], kind) =>
    each(COLORS, color => ({
      id: FIRST_BUFF + 10 * kind + color - 1,
      name,
      icon: `resource/assets/res/icon/buff/buff_${name}.png`,
      color,
      desc: '灵甲现身时，{$addedAttribute1}提高{$addedValue1}%',
      buffType: 2,
      addType: WITH_STOIC,
      duration: [10_000],
      added: [{ attribute, value: each(SLOTS, slots => Math.round(value * color * slots * 1000) / 1000) }],
    })),
  ),
);

/**
 * Returns the buff ID of a random enchantment. Better enchantments are less likely. A higher `star` improves the
 * chances.
 */
export function rollEnchantment(chance: () => number, star: number): number {
  const kind = Math.floor(chance() * kinds.length);
  const color = 1 + Math.floor(chance() ** (2 - star / 4) * COLORS);
  return FIRST_BUFF + 10 * kind + color - 1;
}

export const materials = goods(
  99,
  [
    [IRON, '玄甲片', 'armor_piece', 3, '上古战甲的残片，片片有灵。灵甲升阶所需。'],
    [SAND, '附灵砂', 'sand_star', 4, '混入星屑的细砂，可将灵纹附于甲上。'],
    [CRYSTAL, '淬魂晶', 'crystal_soul', 4, '以魂火淬炼，甲坚如山。灵甲强化所需。'],
  ],
  { gainSource: [1, 3] },
);

export const offers = market([
  { id: IRON, price: 6 },
  { id: SAND, price: 10 },
  { id: CRYSTAL, price: 12 },
]);

/** ID of the drop group that players get when the stoic is unlocked. */
const WELCOME = 74;
export const welcome = table('DropGroupData', [
  {
    id: WELCOME,
    data: [item(IRON, 20), item(SAND, 10)],
  },
]);

export const opening = functions([
  {
    id: STOIC,
    name: '灵甲',
    picture: 'samurai-helmet',
    level: OPEN_AT,
    description: '甲胄有灵，立于你身后。',
    openReward: WELCOME,
    openShow: true,
    // Reserves the place of the stoic's skill button before the stoic is unlocked.
    condition: true,
    preShowLevel: 26,
  },
  {
    id: ENCHANTING,
    name: '灵甲附灵',
    picture: 'armor-upgrade',
    // No further condition: enchanting is available as soon as the player has the stoic.
    level: 1,
    isShowType: [],
  },
]);

export const advice = table('StrengthenDatas', [
  companionSource({
    id: 124,
    functionId: STOIC,
    linkParam: 'StoicMainView',
    affectType: [870, 880],
    metAt: OPEN_AT,
    eachLevel: EACH_LEVEL,
  }),
]);

const HOME = 10;
const [LEVEL_TAB, ENCHANT_TAB] = [90_001, 90_002];
/** Hides the red point for up to half an hour after the player has opened `StoicEnchantWindowView`. */
const seen = { isOpenClose: [1800] };
export const points = redPoints([
  { code: HOME, under: 5, funcIdList: [STOIC] },
  { code: LEVEL_TAB, under: HOME },
  { code: ENCHANT_TAB, under: HOME, funcIdList: [ENCHANTING] },
  { code: 90_100, under: LEVEL_TAB, itemIdList: [IRON], currencyList: [GOLD] },
  { code: 90_200, under: ENCHANT_TAB },
  // One red point for each enchantment slot.
  { code: 90_201, under: 90_200, numType: 2, numTypeParam: `1:${SLOTS}` },
  { code: 90_202, under: 90_201, itemIdList: [SAND], ...seen },
  { code: 90_203, under: 90_201, itemIdList: [SAND], ...seen },
  { code: 90_204, under: ENCHANT_TAB },
  { code: 90_205, under: 90_204, itemIdList: [CRYSTAL] },
]);

/** Pictures of the skill button, one for each skill level. */
export const skillPictures = group(
  'battle_heads',
  Object.fromEntries(each(10, lv => [`${FIGURE}${lv}`, `assets/res/icon/skill/skill_${FIGURE}.png`])),
);

export const pictures = group(
  'ui_common',
  Object.fromEntries(
    ranks.map(name => [`stoic_word_${name}`, `assets/res/ui/common/stoic_word_${name}.png`]),
  ),
);

export const windowTitles = titles({
  StoicMainView: '灵甲',
  'StoicMainView:0': '灵甲',
  'StoicMainView:1': '灵甲附灵',
  'StoicMainView:2': '甲魂',
  'StoicMainView:3': '神印',
  StoicMainPropInfoWindow: '灵甲属性',
  StoicEnchantWindowView: '灵甲附灵',
  StoicStrengthenWindow: '灵甲强化',
});

export const texts = messages('灵甲', {
  stoic_up_level_desc: '用于灵甲升阶',
  stoic_up_strenthen_level_desc: '用于强化灵甲',
  stoic_level_unenough: '灵甲等阶不足',
  stoic_strenthen_btn: '强化',
  stoic_enchant_lock: '此处灵纹尚未解锁',
  stoic_enchant_slot_not_open: '此处灵纹尚未解锁',
  stoic_enchant_slot_unlock_condition: '{$0}阶',
  stoic_enchant_strenthen_not_open: '附灵达到{$0}星后方可强化',
  stoic_enchant_better_quality: '附灵结果中有更好的灵纹尚未替换，确定继续附灵吗？',
  stoic_enchant_quality_over_red: '附灵结果中有极品灵纹尚未替换，确定继续附灵吗？',
  stoic_add_exp_per_num: '每耗{$0}附灵砂，附灵经验+{$1}',
  common_introduction_StoicUpLevelStackViewSkin:
    '以玄甲片助灵甲升阶，每一阶都有新的样貌。<br/>左右翻看，选一副最中意的展示。<br/>升阶所得的临时经验于零点清空，趁早用掉。',
  common_introduction_StoicEnchantingStackViewSkin:
    '附灵可为灵甲刻上灵纹，灵纹越多越强。<br/>附灵的星级越高，越易得到高级灵纹。<br/>附灵达到一星后，可用淬魂晶强化灵甲。',
  common_introduction_StoicEnchantWindowViewSkin:
    '选中一处灵纹，附灵后可得新的灵纹。<br/>选中想要的，再点替换，其余的随即消失。',
});
