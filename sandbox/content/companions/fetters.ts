import type {
  ChainBreakStep,
  ChainStarStep,
  ChainUpgradeStep,
  HighChainStep,
} from '#features/companions/fetters/tables';
import { item } from '../drops';
import { gives } from '../gains';
import { goods } from '../goods';
import { market, shop } from '../shop/offers';
import { functions, group, messages, redPoints, table, titles } from '../table';

const FETTERS = 1993;
const GOLD = 3;
/** ID of the item that upgrades the normal levels of companion bonds. */
const KNOT = 156;
/** ID of the item that upgrades the special levels of companion bonds. */
const LETTER = 157;
/** ID of the item that players pay for breakthroughs of companion bonds. */
const SILK = 158;

const each = <T>(count: number, make: (level: number) => T): T[] =>
  Array.from({ length: count }, (_, place) => make(place + 1));

const soldier = (para1: number) => ({ activityType: 3, para1 });
const pet = (para1: number) => ({ activityType: 5, para1 });
const peri = (para1: number) => ({ activityType: 6, para1 });

/** Companion bonds. Players own both companions of the first bond when pets and soldiers are unlocked. */
const chains = [
  { name: '灵狐孤枪', picture: 'fox', color: 2, datas: [pet(1), soldier(3)] },
  { name: '山河同袍', picture: 'mountain', color: 3, datas: [soldier(1), soldier(2)] },
  { name: '踏雪寻梅', picture: 'snow', color: 3, datas: [pet(2), soldier(4)] },
  { name: '云中锦书', picture: 'bird', color: 4, datas: [pet(3), peri(3)] },
  { name: '瑶台月下', picture: 'moon', color: 5, datas: [peri(1), peri(4)] },
  { name: '燎原之势', picture: 'fire', color: 5, datas: [pet(4), soldier(3), pet(1)] },
  { name: '星垂平野', picture: 'star', color: 6, datas: [soldier(5), pet(5)] },
  { name: '洛水惊鸿', picture: 'wave', color: 7, datas: [peri(2), soldier(4), pet(5)] },
];
const BREAKABLE = 5;
const iconOf = (place: number) => `fetter_icon_${place + 1}`;

const ACTIVATION = gives(91_000, { basePa: 40, baseHp: 500, basePd: 30 }, 1);
export const chainRows = table(
  'ChainData',
  chains.map(({ name, color, datas }, place) => ({
    id: place + 1,
    name,
    icon: iconOf(place),
    color,
    value: color - 1,
    initialStar: 1,
    activationId: ACTIVATION,
    upgradeId: 1,
    highUpgradeId: 1,
    starId: 1,
    breakId: color >= BREAKABLE ? 1 : 0,
    datas,
  })),
);

const EACH_STAR = 5;
const STARS = 20;
const BREAKS = 5;
/** Levels of companion bonds. A level costs the same for all bonds. */
export const levels = table('ChainUpgradeData', [
  {
    id: 1,
    datas: each(
      EACH_STAR * STARS,
      (level): ChainUpgradeStep => ({
        cost: {
          item: [{ id: KNOT, num: 1 + Math.floor(level / 10), marketId: KNOT }],
          money: [{ moneyType: GOLD, num: 300 * level }],
        },
        attId: gives(91_100 + level, { basePa: 4, baseHp: 50 }, level),
        rolelv: Math.min(100, 17 + level),
        star: Math.ceil(level / EACH_STAR),
      }),
    ),
  },
]);

/**
 * Attributes for each item `LETTER` that a player has used. Each level costs more of these items than the previous one.
 */
const EACH_LETTER = { baseHp: 2 };
const EACH_RESONANCE = { baseHp: 10, basePd: 1 };
export const specialLevels = table('HighChainUpgradeData', [
  {
    id: 1,
    datas: each(
      30,
      (level): HighChainStep => ({
        consumeItem: LETTER,
        consumeNumber: 5 * (1 + level),
        attId: gives(91_300 + level, EACH_RESONANCE, (level * (level + 3)) / 2),
      }),
    ),
  },
]);
export const fed = table('SystemParamData', { CHAIN_ADDATT: gives(91_001, EACH_LETTER, 1) });

export const starRows = table('ChainStarData', [
  {
    id: 1,
    datas: each(
      STARS + BREAKS,
      (star): ChainStarStep => ({
        attId: gives(91_400 + star, { basePa: 12, basePd: 8 }, star),
        isBasic: star <= STARS,
      }),
    ),
  },
]);

export const breaks = table('ChainBreakData', [
  {
    id: 1,
    datas: each(
      1 + BREAKS,
      (level): ChainBreakStep => ({
        lv: level - 1,
        consumeItem: SILK,
        consumeNumber: 5 * level,
        // Level 1 is the state before the first breakthrough.
        attId: level > 1 ? gives(91_500 + level, { baseHp: 300, basePa: 30 }, level - 1) : 0,
      }),
    ),
  },
]);

export const materials = goods(
  99,
  [
    [KNOT, '同心结', 'love_knot', 3, '一线牵二人，愈拉愈紧。提升羁绊等级所需。'],
    [LETTER, '金兰帖', 'scroll_bond', 4, '义结金兰，生死与共。羁绊共鸣所需。'],
    [SILK, '破茧丝', 'silk', 5, '破茧而出，方见天地。突破羁绊所需。'],
  ],
  { gainSource: [1, 3] },
);

export const offers = market([
  { id: KNOT, price: 6 },
  { id: LETTER, price: 10 },
  { id: SILK, price: 30 },
]);

/** ID of the shop that sells items for companion bonds. */
const SHOP = 5001;
/** Number of the first offer for companion bonds. The shop's daily offers have smaller numbers. */
const FIRST = 11;
export const ownShop = shop(
  SHOP,
  [
    [KNOT, 10, { money: [[GOLD, 20_000]] }],
    [LETTER, 5, { money: [[GOLD, 25_000]] }],
    [SILK, 1, { money: [[GOLD, 25_000]] }, { stock: 5 }],
  ],
  FIRST,
);

/** ID of the drop group that players get when companion bonds are unlocked. */
const WELCOME = 75;
export const welcome = table('DropGroupData', [
  {
    id: WELCOME,
    data: [item(KNOT, 10), item(LETTER, 10)],
  },
]);

export const opening = functions([
  {
    id: FETTERS,
    name: '羁绊',
    picture: 'linked-rings',
    level: 23,
    description: '相识即是缘分，同行便是羁绊。',
    openReward: WELCOME,
    at: 'cityFoot',
  },
]);

/** Code of the red point on the city's icon for companion bonds. */
const ICON = 10_042;
/** Code of the red point for all companion bonds. */
const ALL = 14_200;
/** Code of the red point for the companion bonds of one quality. */
const QUALITY = 14_201;
/** Code of the red point for a single companion bond. */
const CHAIN = 14_202;
export const points = redPoints([
  { code: ICON, under: 2, funcIdList: [FETTERS] },
  { code: ALL, under: ICON },
  { code: QUALITY, under: ALL, numType: 3, numTypeParam: 'ChainData.color' },
  {
    code: CHAIN,
    under: QUALITY,
    funcIdList: [FETTERS],
    numType: 3,
    numTypeParam: 'ChainData',
    childCondition: ['color', '_index'],
  },
  { code: 14_203, under: CHAIN, itemIdList: [KNOT], currencyList: [GOLD], playerPropList: ['level'] },
  { code: 14_204, under: CHAIN, itemIdList: [LETTER] },
  { code: 14_205, under: CHAIN, itemIdList: [SILK] },
  { code: 14_206, under: CHAIN },
  { code: 14_207, under: CHAIN },
]);

export const pictures = group(
  'ui_common',
  Object.fromEntries([
    ...chains.flatMap(({ name, picture }, place) => [
      [iconOf(place), `assets/res/icon/buff/buff_${picture}.png`],
      [`${iconOf(place)}_t`, `assets/res/ui/common/fetter_name_${name}.png`],
    ]),
    ...each(7, n => [`fetter_quality_${n}`, `assets/res/ui/common/fetter_quality_${n}.png`]),
    ...each(8, n => [
      `fetter_icon_quality_${n - 1}`,
      `assets/res/ui/common/fetter_icon_quality_${n - 1}.png`,
    ]),
  ]),
);

export const windowTitles = titles({
  FetterMainView: '羁绊',
  FetterUpgradeWindow: '羁绊',
  FetterUpstarWindow: '羁绊升星',
  FetterBreakWindow: '羁绊突破',
  FetterInfoTips: '羁绊属性',
});

/** Texts about companion bonds. Some of them are also used as titles, or inside questions. */
export const texts = messages('羁绊', {
  fetter_all: '全部',
  fetter_sys_name: '',
  fetter_actived: '已激活',
  fetter_not_actived: '未激活',
  fetter_active_atts: '激活属性',
  fetter_normal: '羁绊等级',
  fetter_special: '羁绊共鸣',
  fetter_star_atts: '星级属性',
  fetter_break_atts: '突破属性',
  fetter_break: '羁绊突破',
  common_ability_desc: '战力{$0}',
  fetter_extra_star: '+{$0}星',
  fetter_activate_ability: '激活可得战力+{$0}',
  fetter_condition_desc: '集齐{$1}，即可激活{$0}',
  fetter_can_not_activate: '尚有伙伴未激活',
  fetter_normal_limit_1: '角色达到{$0}级后可继续提升',
  fetter_normal_limit_2: '{$0}达到{$1}星后可继续提升',
  fetter_need_up_star: '需所有伙伴达到{$0}星',
  fetter_star_condition: '所有伙伴达到{$0}星后可升星',
  fetter_break_to_star: '星级已满，可通过突破获得额外星级',
  fetter_star_ability: '升星战力+{$0}',
  fetter_break_ability: '突破战力+{$0}',
  common_introduction_FetterMainViewSkin:
    '集齐羁绊中的所有伙伴，便可将其激活。<br/>羁绊的星级不会超过其中星级最低的伙伴。<br/>突破可获得额外星级，让羁绊更进一步。',
});
