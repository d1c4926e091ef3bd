import { picture, recordRows } from '#ui/recordRows';

/** Rows that only show their record. */
recordRows({
  ServerOpenTabBarRender: {
    skin: 'OpenServerTab2ViewSkin',
    parts: { dayTxt: picture('', 'tabPic') },
    red: [10300, 'openId'],
  },
});
