/*
 * Defines the tab for a daily reward, with its label and a red dot found by row ID and tier index.
 */
import { recordRow, text } from '#ui/recordRow';
import type { TabBarItemSkin } from '#ui/widgets/skins';
import { RED } from './DailyChargeCon';

recordRow<typeof TabBarItemSkin, { id: number; index: number; button: string }>('DailyRechargeTabBtn', {
  defaultSkin: 'TabBarItemSkin',
  parts: { labelDisplay: text('button') },
  red: [RED, 'id', 'index'],
});
