import type { ItemLike } from '#data/items';
import { recordRow, text } from '#ui/recordRow';
import { ITEM_TIP } from '#ui/Tips';
import type { ShownPrize } from './DrawInfo';
import type { SeekAltarLuckyMarkSkin, StoreCellSkin } from './skins';

/** Shows an item of an altar's storage, or an empty cell. */
recordRow<typeof StoreCellSkin, ItemLike>('SeekAltarBagItem', {
  defaultSkin: 'StoreCellSkin',
  parts: {
    bg: (part, record) => {
      part.visible = !record;
    },
    item: (part, record) => {
      part.visible = !!record;
      part.data = record;
    },
  },
});

/** Mark on the bar with the player's luck. Shows the luck at which a prize is guaranteed. */
recordRow<typeof SeekAltarLuckyMarkSkin, ShownPrize>('SeekAltarLuckyMark', {
  skin: 'SeekAltarLuckyMarkSkin',
  parts: { luckyNumTxt: text('value') },
  more(row, record) {
    if (record?.item) row.attachTip(row, ITEM_TIP, record.item);
    else row.detachTip(row);
  },
});
