import { picture, recordRows } from '#ui/recordRows';

recordRows({
  SlotMachineBtnView: { look: 'PictureRowSkin', parts: { timesImg: picture('slotMa_times_up_') } },
});
