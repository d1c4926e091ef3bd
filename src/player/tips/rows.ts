/*
 * Registers the list rows that the tips use. Each call gives a row its name, its skin and the way
 * its parts are filled from a record. Lists in `skins.ts` refer to the first two rows by name in
 * `itemRenderer`, so a name must change in both places.
 */
import type { ItemLike } from '#data/items';
import { recordRow, rich, whole } from '#ui/recordRow';
import type { SingleItemRowSkin } from '#ui/skins';
import { ITEM_TIP } from '#ui/Tips';
import type { PropComparePropItemSkin, Tips_ChooseItemItemViewSKin } from './skins';

recordRow<typeof SingleItemRowSkin, ItemLike>('ItemBoxDropItem', {
  defaultSkin: 'SingleItemRowSkin',
  parts: { singleItemView: whole },
});
recordRow<typeof Tips_ChooseItemItemViewSKin, ItemLike>('Tips_ChooseItemWindowView', {
  skin: 'Tips_ChooseItemItemViewSKin',
  parts: { itemName: rich('itemTipsColorName'), goodsItem: whole },
  more: (row, item) => {
    // The press that opens the tip also selects the item.
    row.attachTip(row.goodsItem, ITEM_TIP, item);
  },
});
/** An attribute with its name. */
interface NamedProp {
  readonly slotName: string;
  readonly value: number | string;
}

recordRow<typeof PropComparePropItemSkin, NamedProp>('PropComparePropItem', {
  skin: 'PropComparePropItemSkin',
  parts: {
    // A row without a record gets an empty text, so no earlier attribute stays visible.
    propTxt: (part, record) => {
      part.text = record ? `${record.slotName} : ${record.value}` : '';
    },
  },
});
