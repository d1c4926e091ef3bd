import { recordRows, text } from '#ui/recordRows';

/** Rows that only show their record. */
recordRows({
  DailyRechargeTabBtn: {
    look: 'TabBarItemSkin',
    parts: { labelDisplay: text('button') },
    red: [10801, 'id', 'index'],
  },
});
