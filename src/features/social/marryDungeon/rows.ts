import { recordRows, text } from '#ui/recordRows';

/** Rows that only show their record. */
recordRows({
  FateStageBtnView: { skin: 'FateStageBtnViewSKin', parts: { numTxt: text() } },
});
