import { recordRows, text } from '#ui/recordRows';

recordRows({
  SurpriseTimeTabBtn: { look: 'TabBarItemSkin', parts: { labelDisplay: text('name') }, red: [12700, 'id'] },
});
