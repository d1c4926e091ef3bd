/*
 * Registers the cell that the record list names as its renderer.
 */
import { recordRow, rich } from '#ui/recordRow';
import type { KingFightRecordItemSkin } from './skins';

recordRow<typeof KingFightRecordItemSkin, { str: string }>('OverLordRecordItemView', {
  skin: 'KingFightRecordItemSkin',
  parts: { descTxt: rich('str') },
});
