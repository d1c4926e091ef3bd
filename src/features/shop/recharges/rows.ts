import { recordRow, text } from '#ui/recordRow';
import type { TabBarItemSkin } from '#ui/widgets/skins';

recordRow<typeof TabBarItemSkin, { id: number; index: number; button: string }>('DailyRechargeTabBtn', {
  defaultSkin: 'TabBarItemSkin',
  parts: { labelDisplay: text('button') },
  red: [10801, 'id', 'index'],
});
