import { recordRows, text } from '#ui/recordRows';

recordRows({
  OperationGuideRadioBtnItem: {
    skin: 'OperationGuideRadioBtnViewSkin',
    parts: { labelDisplay: text('label') },
  },
});
