import type { ItemView } from '#ui/ItemView';
import { recordRows, text } from '#ui/recordRows';
import { ITEM_TIP } from '#ui/Tips';

/** Shows an item of an altar's storage, or an empty cell. */
const showCell = (row: ItemView, record: unknown) => {
  const { bg, item } = row as ItemView & Record<'bg' | 'item', any>;
  if (bg) bg.visible = !record;
  if (item) Object.assign(item, { visible: !!record, data: record });
};

recordRows({
  SeekAltarBagItem: { look: 'StoreCellSkin', more: showCell },
  SeekAltarLuckyMark: {
    skin: 'SeekAltarLuckyMarkSkin',
    parts: { luckyNumTxt: text('value') },
    more(row, record) {
      if (record?.item) row.attachTip(row, ITEM_TIP, record.item);
      else row.detachTip(row);
    },
  },
});
