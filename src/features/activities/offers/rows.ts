import { recordRows, text } from '#ui/recordRows';

recordRows({
  DynamicTabBtn: { look: 'TabBarItemSkin', parts: { labelDisplay: text('tabName') } },
});
