/*
 * Registers the house experience row, whose record is displayed directly as text.
 */
import { recordRow, text } from '#ui/recordRow';
import type { FateHouseExpItemSkin } from './skins';

recordRow<typeof FateHouseExpItemSkin, string | number>('FateHouseExpItem', {
  skin: 'FateHouseExpItemSkin',
  parts: { expNumTxt: text() },
});
