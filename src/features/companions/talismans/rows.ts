import { ColorUtils } from '#data/ColorUtils';
import { StringUtils } from '#platform/core/StringUtils';
import { recordRows } from '#ui/recordRows';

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
