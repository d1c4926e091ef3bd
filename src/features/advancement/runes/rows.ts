import { recordRows, rich, whole } from '#ui/recordRows';

/** Rows that only show their record. */
recordRows({
  RuneResolveItemView: {
    look: 'NamedItemRowSkin',
    parts: { goodsItem: whole, nameTxt: rich('itemColorName') },
  },
});
