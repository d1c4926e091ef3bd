/*
 * Labels each selectable holding time with its length in hours, so 7200 seconds are shown as 2.
 */
import { Msg } from '#framework/messages/Msg';
import { HOUR_SECONDS } from '#platform/core/DateUtils';
import { recordRow } from '#ui/recordRow';
import type { Common_check_box_skin3 } from './skins';

recordRow<typeof Common_check_box_skin3, { time: number }>('ScrambleBossCostItem', {
  skin: 'Common_check_box_skin3',
  parts: {
    labelDisplay: (part, record) => {
      // Rounds to whole hours; without a record, the text is empty.
      part.text = record ? Msg.getPHE('common_hour', Math.round(record.time / HOUR_SECONDS)) : '';
    },
  },
});
