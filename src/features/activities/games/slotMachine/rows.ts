/*
 * Registers the row that shows a multiplier as a picture.
 */
import { picture, recordRow } from '#ui/recordRow';
import type { PictureRowSkin } from './skins';

recordRow<typeof PictureRowSkin, number>('SlotMachineBtnView', {
  defaultSkin: 'PictureRowSkin',
  parts: { timesImg: picture('slotMa_times_up_') },
});
