import { recordRows, text } from '#ui/recordRows';

/** Rows that only show their record. */
recordRows({
  PassionSceneTab: { skin: 'Tab_btn_skin5', parts: { labelDisplay: text('label') } },
  PassionChatRewardTab: { skin: 'Tab_btn_skin1', parts: { labelDisplay: text('label') } },
});
