import { ColorUtils } from '#data/ColorUtils';
import { StringUtils } from '#platform/core/StringUtils';
import { recordRow } from '#ui/recordRow';
import type { QualityRowSkin } from './skins';

recordRow<typeof QualityRowSkin, { quality: number }>('TalismanQualityItemView', {
  defaultSkin: 'QualityRowSkin',
  parts: {
    label: (part, record) => {
      part.runs = StringUtils.textToRichText(record ? ColorUtils.getQualityChineseDesc(record.quality) : '');
    },
  },
});
