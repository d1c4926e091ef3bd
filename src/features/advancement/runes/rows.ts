/*
 * Registers the row RuneResolveItemView, which passes its whole record to goodsItem and shows
 * itemColorName in nameTxt.
 */
import type { ItemLike } from '#data/items';
import { recordRow, rich, whole } from '#ui/recordRow';
import type { NamedItemRowSkin } from './skins';

recordRow<typeof NamedItemRowSkin, ItemLike>('RuneResolveItemView', {
  defaultSkin: 'NamedItemRowSkin',
  parts: { goodsItem: whole, nameTxt: rich('itemColorName') },
});
