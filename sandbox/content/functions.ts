import { functions, messages, standIns, table } from './table';

/** Open from the first moment, without any words. */
export const basics = table(
  'OpenFunctionData',
  (
    [
      [10009, '穿戴装备', 'armor'],
      [10010, '提升等级', 'exp'],
      [10026, '功能预告'],
      [50010, '背包'],
      [63010, '自动技能'],
      [100100, '新功能'],
    ] as const
  ).map(([id, name, picture]) => ({
    id,
    name,
    openLevel: 0,
    ...(picture && {
      icon: `resource/assets/res/icon/func/func_${picture}.png`,
      titleRes: `resource/assets/res/text/wz_${name}.png`,
    }),
  })),
);

export const bag = functions([
  {
    id: 50011,
    name: '装备分解',
    picture: 'hammer',
    level: 5,
    description: '用不上的装备，拆了还能换回好料。',
    openShow: false,
    isShowType: [],
  },
]);

/** Where nothing stands yet: their windows and controls stay away. */
const LATER = { condition: true, preShowLevel: 999, unOpenShowType: 2 };
const HIDDEN = { unOpenShowType: 1 };
export const closed = standIns('OpenFunctionData', [
  { id: 10021, name: '灵纹', ...HIDDEN },
  { id: 10022, name: '仙翼', ...HIDDEN },
  { id: 10071, name: '法阵', ...HIDDEN },
  { id: 10073, name: '仙器', ...HIDDEN },
  { id: 10040, name: '法相', ...HIDDEN },
  { id: 10062, name: '战阵', ...HIDDEN },
  { id: 10063, name: '战旗', ...HIDDEN },
  { id: 10061, name: '修行', ...HIDDEN },
  { id: 60030, name: '世界首领', ...HIDDEN },
  { id: 60020, name: '个人首领', ...HIDDEN },
  { id: 62060, name: '太虚幻境', ...HIDDEN },
  { id: 80000, name: '侠客', ...HIDDEN },
  { id: 81000, name: '化身', ...HIDDEN },
  { id: 10020, name: '灵宠', unOpenShowDes: '灵宠尚在山中修行', ...LATER },
  { id: 10070, name: '仙侣', unOpenShowDes: '仙侣尚未下山', ...LATER },
  { id: 1002, name: '奖励宝箱' },
  { id: 10023, name: '成长目标' },
  { id: 10024, name: '目标预告' },
  { id: 63020, name: '自动挑战' },
  { id: 10004, name: '限时活动', ...HIDDEN },
  { id: 70012, name: '跨服大厅', unOpenShowDes: '各服使者尚未到来' },
  { id: 70013, name: '科举' },
  { id: 72020, name: '帮会', unOpenShowDes: '城中尚无帮会' },
  { id: 90090, name: '悬赏', unOpenShowDes: '悬赏榜尚未张贴' },
  { id: 70055, name: '冲榜兑换' },
  { id: 90081, name: '计划' },
  { id: 90100, name: '灵装' },
  { id: 999999, name: '助战' },
]);

export const texts = messages('功能', {
  common_day_form_0: '第{$0}天',
  hero_get_item_to_activate: '获得{$0}，即刻便可激活',
  fighter_math_bookmake_orid_err: '没有这位少侠',
  offer_reward_token_reseted: '悬赏令的使用次数已重置',
});
