import { recordRows, rich } from '#ui/recordRows';

/** Item renderers without a class of their own. They only show values of their record. */
recordRows({
  OverLordRecordItemView: { skin: 'KingFightRecordItemSkin', parts: { descTxt: rich('str') } },
});
