import { recordRows, rich } from '#ui/recordRows';

/** Rows that only show their record. */
recordRows({
  OverLordRecordItemView: { skin: 'KingFightRecordItemSkin', parts: { descTxt: rich('str') } },
});
