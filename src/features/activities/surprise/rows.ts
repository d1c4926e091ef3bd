import { recordRow, text } from '#ui/recordRow';
import type { TabBarItemSkin } from '#ui/widgets/skins';

/** Code of the red point on the tab of an activity. */
const ACTIVITY_RED = 12_700;

recordRow<typeof TabBarItemSkin, { id: number; name: string }>('SurpriseTimeTabBtn', {
  defaultSkin: 'TabBarItemSkin',
  parts: { labelDisplay: text('name') },
  red: [ACTIVITY_RED, 'id'],
});
