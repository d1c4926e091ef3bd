/*
 * Builds the rows that decide when players get a game feature: from the start, at a certain level,
 * or not through levels at all. The messages at the end belong to various features.
 */
import { functions, messages, table } from './table';

/** Game features that players have from the start. */
export const basics = table(
  'OpenFunctionData',
  (
    [
      [10009, '穿戴装备', 'breastplate', '更好的装备，随时换上。'],
      [10010, '提升等级', 'upgrade', '每升一级，便强一分。'],
      [10024, '目标预告'],
      [10099, '主线关卡', 'path-distance'],
      [50010, '背包'],
      [50012, '一键分解'],
      [63010, '自动技能'],
      [63020, '自动挑战'],
      [100100, '新功能'],
    ] as const
  ).map(([id, name, picture, description]) => ({
    id,
    name,
    description,
    openLevel: 0,
    ...(picture && {
      icon: `resource/assets/res/icon/func/func_${picture}.png`,
      titleRes: `resource/assets/res/text/wz_${name}.png`,
    }),
  })),
);

export const preview = functions([
  {
    id: 10026,
    name: '功能预告',
    picture: 'calendar',
    level: 0,
    at: 'cityTop',
    order: 20,
    opens: 'FUNC_PRE_VIEW',
    isShowType: [],
  },
]);

/**
 * The 5 in `unOpenShowDes` repeats `level`, so both have to change together.
 */
export const bag = functions([
  {
    id: 50011,
    name: '装备分解',
    picture: 'hammer-break',
    level: 5,
    description: '用不上的装备，拆了还能换回好料。',
    unOpenShowDes: '装备分解将于5级开启',
    isShowType: [],
  },
]);

/**
 * Three of the four rows below share this column. Row 10023 goes without it, so a change here
 * doesn't reach that row.
 */
const HIDDEN = { unOpenShowType: 1 };
/** Game features that aren't unlocked at any level. */
export const closed = table('OpenFunctionData', [
  { id: 10040, name: '法相', ...HIDDEN },
  { id: 80000, name: '侠客', ...HIDDEN },
  { id: 10023, name: '成长目标' },
  { id: 10004, name: '限时活动', ...HIDDEN },
]);

export const texts = messages('功能', {
  common_day_form_0: '第{$0}天',
  hero_get_item_to_activate: '获得{$0}，即刻便可激活',
  fighter_math_bookmake_orid_err: '没有这位少侠',
  offer_reward_token_reseted: '悬赏令的使用次数已重置',
});
