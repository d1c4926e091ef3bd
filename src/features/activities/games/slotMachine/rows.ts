import { picture, recordRows } from '#ui/recordRows';

/** Rows that only show their record. */
recordRows({
  SlotMachineBtnView: { look: 'PictureRowSkin', parts: { timesImg: picture('slotMa_times_up_') } },
});
