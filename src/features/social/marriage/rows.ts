import { recordRows, text } from '#ui/recordRows';

/** Rows that only show their record. */
recordRows({
  FateHouseExpItem: { skin: 'FateHouseExpItemSkin', parts: { expNumTxt: text() } },
});
