import { recordRows, text } from '#ui/recordRows';

/** Rows that only show their record. */
recordRows({
  SurpriseTimeTabBtn: { look: 'TabBarItemSkin', parts: { labelDisplay: text('name') }, red: [12700, 'id'] },
});
