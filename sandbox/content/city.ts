import { functions, group, messages, redPoints } from './table';

const FUNCTION = 64_010;
const WAY_TO_CITY = 2;

export const opening = functions([
  {
    id: FUNCTION,
    name: '主城',
    picture: 'city',
    level: 2,
    description: '城中有人相候，也有市集书信。',
    openShow: true,
  },
]);

/** Red points: one for the city button in the menu, and one for the arrow that hides the city's upper icons. */
export const points = redPoints([
  { code: WAY_TO_CITY, under: 1, funcIdList: [FUNCTION] },
  { code: 10_044, under: 1, childNodeList: [10_045] },
  { code: 10_045, funcIdList: [FUNCTION] },
]);

const picture = (name: string) => `assets/res/ui/homeCity/${name}`;
const word = (name: string) => `assets/res/text/wz_${name}.png`;

/** Pictures that stay loaded, because players often return to the city. */
export const pictures = group('ui_homeCity', {
  'ui_homeCity_json.bg': picture('city.jpg'),
  'ui_homeCity_json.dashijie': picture('dashijie.png'),
  ...Object.fromEntries(
    ['xuanshang', 'kuafu', 'gonghui', 'huodong', 'richang', 'juexing'].map(name => [
      `ui_homeCity_json.wz_${name}`,
      word(name),
    ]),
  ),
  ...Object.fromEntries(
    ['xs', 'kf', 'gh', 'hd', 'rc', 'jx'].map(name => [
      `city_people_${name}`,
      `assets/res/effect/homeCity/zc_npc_${name}/`,
    ]),
  ),
});

export const map = group('common', { home_map: 'assets/res/icon/func/func_map.png' });

export const texts = messages('主城', {
  common_time_unit_second: '剩余{$0}秒',
});
