import { picture, recordRow } from '#ui/recordRow';
import type { OpenServerTab2ViewSkin } from './skins';

recordRow<typeof OpenServerTab2ViewSkin, { openId: number; tabPic: string }>('ServerOpenTabBarRender', {
  skin: 'OpenServerTab2ViewSkin',
  parts: { dayTxt: picture('', 'tabPic') },
  red: [10300, 'openId'],
});
