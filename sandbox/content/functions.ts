import type { OpenFunctionData } from '../../src/data/tables';
import { messages, table } from './table';

const icon = (name: string) => `resource/assets/res/icon/func/func_${name}.png`;
const title = (name: string) => `resource/assets/res/text/wz_${name}.png`;

const HIDDEN = 1;
const GREY = 2;
/** The lists that announce a function: the next one, and those of each day. */
const NEXT = 1;
const OF_DAY = 3;

/** Open from the first moment, without any words. */
const basics: readonly (readonly [id: number, name: string, picture?: string])[] = [
  [10009, '穿戴装备', 'armor'],
  [10010, '提升等级', 'exp'],
  [10026, '功能预告'],
  [50010, '背包'],
  [63010, '自动技能'],
  [100100, '新功能'],
];

type Opening = [
  id: number,
  name: string,
  picture: string,
  level: number,
  day: number,
  description: string,
  more?: Partial<OpenFunctionData>,
];

/** In the order in which players meet them. */
const openings: Opening[] = [
  [50011, '装备分解', 'hammer', 5, 1, '用不上的装备，拆了还能换回好料。'],
  [40010, '装备强化', 'anvil', 8, 1, '千锤百炼，兵器自会认得主人。', { openReward: 12 }],
  [80000, '佣兵', 'soldier', 10, 1, '重金之下必有勇夫，招一位佣兵同行。', { openReward: 12 }],
  [10060, '灵宠', 'pet', 14, 1, '灵狐玄龟，随你仗剑天涯。', { openReward: 21 }],
  [61020, '江湖榜', 'arena', 16, 1, '榜上有名者，人人可来讨教。'],
  [62040, '试炼塔', 'tower', 18, 2, '一层一重天，且看你能登多高。'],
  [10040, '仙侣', 'peri', 22, 2, '红尘有伴，仙侣为你抚琴疗伤。', { openReward: 21 }],
  [40020, '装备精炼', 'gem', 18, 2, '以灵石入器，锋芒更胜从前。'],
  [40060, '宝石镶嵌', 'diamond', 27, 2, '七彩原石入槽，光华自生。'],
  [20060, '称号', 'title', 28, 3, '一个响亮的名头，抵得上半身功夫。'],
  [60030, '世界首领', 'boss', 30, 3, '巨妖现世，天下英雄同往。'],
  [40030, '装备铸魂', 'flame', 32, 3, '以魂铸兵，人剑合一。'],
  [30070, '符文', 'rune', 35, 4, '天地玄黄，四方符文护体。', { unOpenShowType: HIDDEN }],
  [10011, '阴阳', 'yinyang', 40, 5, '阴阳相济，内力生生不息。', { unOpenShowType: HIDDEN }],
  [10050, '轮回', 'rebirth', 50, 7, '看破生死，方得新生。', { unOpenShowType: HIDDEN }],
];

/** Only what has a window by now is announced and celebrated. */
const ANNOUNCED = [40010, 40020, 40030, 40060];

/** The server reads them too: it opens what the player has reached. */
export const functionRows: OpenFunctionData[] = [
  ...basics.map(([id, name, picture]) => ({
    id,
    name,
    ...(picture && { icon: icon(picture), titleRes: title(name) }),
  })),
  ...openings.map(([id, name, picture, openLevel, dayNum, description, more], index) => ({
    id,
    name,
    icon: icon(picture),
    titleRes: title(name),
    description: more?.openReward ? `${description}<br/>开启赠礼：{$0}` : description,
    unOpenShowType: GREY,
    unOpenShowDes: `${openLevel}级开启`,
    openLevel,
    openShow: ANNOUNCED.includes(id),
    flyTo: 'BB-BBAN',
    isShowType: ANNOUNCED.includes(id) ? [NEXT, OF_DAY] : [],
    forecastList: index + 1,
    dayNum,
    ...more,
  })),
];

export const functions = table('OpenFunctionData', functionRows);

export const texts = messages('功能', {
  common_day_form_0: '第{$0}天',
  hero_get_item_to_activate: '获得{$0}，即刻便可激活',
  fighter_math_bookmake_orid_err: '没有这位少侠',
  offer_reward_token_reseted: '悬赏令的使用次数已重置',
  bubble_point_addexp: '泡点获得{$0}经验',
  bubble_point_add_money: '泡点获得{$0}金币',
});
