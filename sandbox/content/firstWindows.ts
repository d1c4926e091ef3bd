import { group } from './table';

const each = (folder: string, names: string, ending = '.png') =>
  names.split(' ').map(name => `assets/res/${folder}/${name}${ending}`);

/** What a newcomer opens and is shown in his first minutes: it comes while he looks at his first fight. */
const paths = [
  ...each('animator', 'avatar_1 weapon_sword avatar_2 weapon_fan', '/'),
  ...each('ui/effect', 'djts yindao_shou xiaoshouzhi02 effect_ability/zlts/zlts vorndoulitisheng', '/'),
  ...each('ui/yingdao', 'npc_nv_5'),
  ...each('bg', 'start_bg'),
  ...each('ui/common', 'qt_1 qt_2 qt_3 qt_4 eq_0 eq_1 eq_2 eq_3 eq_4 eq_5 eq_6 eq_7 eq_10'),
  ...each('icon/item', 'sword_1 helmet_1 armor_1 belt_1 boots_1 chest_1 potion gift ore jade lotus chest_3'),
  ...each('ui/role', 'role_equip_bg'),
  ...each('icon/func', 'func_winged-sword func_dragon-orb func_vitruvian-man func_laurel-crown'),
  ...each('ui/homeCity', 'city', '.jpg'),
  ...each('ui/homeCity', 'dashijie'),
  ...each('ui/continuousLogin/banner', 'login_2', '.jpg'),
  ...each('effect/homeCity', 'zc_npc_xs zc_npc_kf zc_npc_gh zc_npc_hd zc_npc_rc zc_npc_jx', '/'),
  ...each('text', 'wz_xuanshang wz_kuafu wz_gonghui wz_huodong wz_richang wz_juexing'),
  ...each('ui/effect', 'common/shouyitisheng sweep task/renwuwancheng', '/'),
];
export const firstWindows = group('first_windows', Object.fromEntries(paths.map(path => [path, path])));
