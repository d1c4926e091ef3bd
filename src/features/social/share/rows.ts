/*
 * Registers the row for a page's dot, which shows the entry's `label` as text.
 */
import { recordRow, text } from '#ui/recordRow';
import type { OperationGuideRadioBtnViewSkin } from './skins';

recordRow<typeof OperationGuideRadioBtnViewSkin, { label: string }>('OperationGuideRadioBtnItem', {
  skin: 'OperationGuideRadioBtnViewSkin',
  parts: { labelDisplay: text('label') },
});
