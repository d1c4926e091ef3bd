import { recordRows, text } from '#ui/recordRows';

/** Rows that only show their record. */
recordRows({
  OperationGuideRadioBtnItem: {
    skin: 'OperationGuideRadioBtnViewSkin',
    parts: { labelDisplay: text('label') },
  },
});
