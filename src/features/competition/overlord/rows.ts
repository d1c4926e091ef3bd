import { recordRows, rich } from '#ui/recordRows';

/** Definition of a row class that only shows data. */
recordRows({
  OverLordRecordItemView: { skin: 'KingFightRecordItemSkin', parts: { descTxt: rich('str') } },
});
