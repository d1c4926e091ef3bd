/*
 * Registers the row that shows the name of a quality, or an empty label while it has no record.
 */
import { ColorUtils } from '#data/ColorUtils';
import { recordRow } from '#ui/recordRow';
import type { QualityRowSkin } from './skins';

recordRow<typeof QualityRowSkin, { quality: number }>('TalismanQualityItemView', {
  defaultSkin: 'QualityRowSkin',
  parts: {
    label: (part, record) => {
      part.markup = record ? ColorUtils.getQualityChineseDesc(record.quality) : '';
    },
  },
});
