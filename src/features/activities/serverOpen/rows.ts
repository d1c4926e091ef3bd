import { picture, recordRow } from '#ui/recordRow';
import type { OpenServerTab2ViewSkin } from './skins';

/** Code of the red point on the tab of an activity group. */
const GROUP_RED = 10_300;

recordRow<typeof OpenServerTab2ViewSkin, { openId: number; tabPic: string }>('ServerOpenTabBarRender', {
  skin: 'OpenServerTab2ViewSkin',
  parts: { dayTxt: picture('', 'tabPic') },
  red: [GROUP_RED, 'openId'],
});
