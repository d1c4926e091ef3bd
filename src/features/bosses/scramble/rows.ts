import { Msg } from '#framework/messages/Msg';
import { recordRows } from '#ui/recordRows';

const HOUR = 3600;

/** Item renderers without a class of their own. They only show values of their record. */
recordRows({
  ScrambleBossCostItem: {
    skin: 'Common_check_box_skin3',
    parts: {
      labelDisplay: (part, record) => {
        part.text = record ? Msg.getPHE('common_hour', Math.round(record.time / HOUR)) : '';
      },
    },
  },
});
