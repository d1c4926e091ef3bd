import { ColorUtils } from '#data/ColorUtils';
import { StringUtils } from '#platform/core/StringUtils';
import { recordRows } from '#ui/recordRows';

/** Rows that only show their record. */
recordRows({
  TalismanQualityItemView: {
    look: 'QualityRowSkin',
    parts: {
      label: (part, record) => {
        part.runs = StringUtils.textToRichText(
          record ? ColorUtils.getQualityChineseDesc(record.quality) : '',
        );
      },
    },
  },
});
