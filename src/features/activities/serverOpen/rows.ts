import { picture, recordRows } from '#ui/recordRows';

recordRows({
  ServerOpenTabBarRender: {
    skin: 'OpenServerTab2ViewSkin',
    parts: { dayTxt: picture('', 'tabPic') },
    red: [10300, 'openId'],
  },
});
