/*
 * Defines the row `FateStageBtnView`, which prints its number or text in `numTxt`.
 */
import { recordRow, text } from '#ui/recordRow';
import type { FateStageBtnViewSKin } from './skins';

recordRow<typeof FateStageBtnViewSKin, string | number>('FateStageBtnView', {
  skin: 'FateStageBtnViewSKin',
  parts: { numTxt: text() },
});
