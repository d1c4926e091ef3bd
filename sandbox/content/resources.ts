import { group } from './table';

/** Returns resources whose names are the same as the names of their files. */
const pictures = (folder: string, names: readonly string[]) =>
  Object.fromEntries(names.map(name => [name, `assets/res/${folder}/${name}.png`]));

/** Pictures that the client loads at each start. */
export const preload = group('preload', {
  ...pictures('preload', ['preload_word', 'preload_bar_bg', 'preload_bar_thumb', 'preload_login_bar_light']),
  ...pictures(
    'preload',
    Array.from({ length: 12 }, (_, frame) => `preload_small_loading${frame}`),
  ),
  ...pictures('login', ['serverlist_state_idle', 'serverlist_state_crowded', 'serverlist_state_busy']),
  login_bg: 'assets/res/bg/login_bg.png',
});
export const sound = group('sound', { sound_button_press_mp3: 'assets/sound/button_press.mp3' });
export const loadbg = group('loadbg', { preload_bg_2_jpg: 'assets/res/preload/bg_2.jpg' });
/** Resources for creating a character. They are loaded during the login. */
export const createroleanimator = group('createroleanimator', {
  // Portraits of the two avatars that new players can choose.
  create_head_1: 'assets/res/icon/head/avatar_1.png',
  create_head_2: 'assets/res/icon/head/avatar_2.png',
  ...pictures('login', [
    'create_sex_1',
    'create_sex_2',
    'create_dice_btn',
    'create_role_story_1',
    'create_role_name_1',
    'create_role_name_2',
  ]),
  create_role_bg_jpg: 'assets/res/login/create_role_bg.jpg',
  zj_cj_nan: 'assets/res/animator/zj_cj_nan/',
  zj_cj_nv: 'assets/res/animator/zj_cj_nv/',
});
