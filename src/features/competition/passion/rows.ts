import { recordRows, text } from '#ui/recordRows';

/** Item renderers without a class of their own. They only show values of their record. */
recordRows({
  PassionSceneTab: { skin: 'Tab_btn_skin5', parts: { labelDisplay: text('label') } },
  PassionChatRewardTab: { skin: 'Tab_btn_skin1', parts: { labelDisplay: text('label') } },
});
