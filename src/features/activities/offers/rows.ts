import { recordRows, text } from '#ui/recordRows';

/** Rows that only show their record. */
recordRows({
  DynamicTabBtn: { look: 'TabBarItemSkin', parts: { labelDisplay: text('tabName') } },
});
