import { group, messages, redPoints, table } from '../table';

/** Backgrounds for the level numbers on portraits. */
export const pictures = group(
  'ui_common',
  Object.fromEntries([1, 2, 3, 4, 5, 6, 7].map(n => [`qc_${n}`, `assets/res/ui/common/qc_${n}.png`])),
);

/** ID of the menu entry that contains all companions. */
const MENU = 999_999;
export const menu = table('OpenFunctionData', [{ id: MENU, name: '助战', openLevel: 0 }]);
export const menuPoint = redPoints([{ code: 5, under: 1 }]);

export const texts = messages('伙伴', {
  auto_buy_item_with_ingot: '材料不足时自动购买，先用绑定元宝，再用元宝',
  common_open_after_active: '激活后开启',
  common_prop_group_title_1: '属性',
  hero_buff_unlock_condition_desc: '{$0}{$1}星解锁',
  hero_buff_unlock_condition_desc_2: '{$0}开启进阶后解锁',
  hero_skill_unlock_condition_desc: '{$0}星提升',
});
