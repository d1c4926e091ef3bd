import { recordRow, text } from '#ui/recordRow';
import type { TabBarItemSkin } from '#ui/widgets/skins';

recordRow<typeof TabBarItemSkin, { tabName: string }>('DynamicTabBtn', {
  look: 'TabBarItemSkin',
  parts: { labelDisplay: text('tabName') },
});
