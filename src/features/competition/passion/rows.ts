/*
 * Registers two tab renderers, which `skins.ts` refers to by name and which show the `label` of
 * each tab.
 */
import { recordRow, text } from '#ui/recordRow';
import type { Tab_btn_skin1, Tab_btn_skin5 } from '#ui/skins';

interface Tab {
  readonly label: string;
}

recordRow<typeof Tab_btn_skin5, Tab>('PassionSceneTab', {
  skin: 'Tab_btn_skin5',
  parts: { labelDisplay: text('label') },
});
recordRow<typeof Tab_btn_skin1, Tab>('PassionChatRewardTab', {
  skin: 'Tab_btn_skin1',
  parts: { labelDisplay: text('label') },
});
