import { recordRow, text } from '#ui/recordRow';
import type { TabBarItemSkin } from '#ui/widgets/skins';

recordRow<typeof TabBarItemSkin, { id: number; name: string }>('SurpriseTimeTabBtn', {
  defaultSkin: 'TabBarItemSkin',
  parts: { labelDisplay: text('name') },
  red: [12700, 'id'],
});
