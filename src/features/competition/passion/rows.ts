import { recordRows, text } from '#ui/recordRows';

/** Definitions of tab classes that only show a label. */
recordRows({
  PassionSceneTab: { skin: 'Tab_btn_skin5', parts: { labelDisplay: text('label') } },
  PassionChatRewardTab: { skin: 'Tab_btn_skin1', parts: { labelDisplay: text('label') } },
});
