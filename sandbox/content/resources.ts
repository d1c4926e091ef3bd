import { group } from './table';

// The groups that every start asks for.
export const preload = group('preload', {});
export const sound = group('sound', { sound_button_press_mp3: 'assets/sound/button_press.mp3' });
export const loadbg = group('loadbg', { preload_bg_2_jpg: 'assets/res/preload/bg_2.jpg' });
export const createroleanimator = group('createroleanimator', {});
export const common = group('common', {});
