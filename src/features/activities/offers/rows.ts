/*
 * Registers `DynamicTabBtn`, a row whose `labelDisplay` shows the `tabName` of its data.
 */
import { recordRow, text } from '#ui/recordRow';
import type { TabBarItemSkin } from '#ui/widgets/skins';

recordRow<typeof TabBarItemSkin, { tabName: string }>('DynamicTabBtn', {
  defaultSkin: 'TabBarItemSkin',
  parts: { labelDisplay: text('tabName') },
});
