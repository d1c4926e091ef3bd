import { recordRows, text } from '#ui/recordRows';

recordRows({
  DailyRechargeTabBtn: {
    look: 'TabBarItemSkin',
    parts: { labelDisplay: text('button') },
    red: [10801, 'id', 'index'],
  },
});
