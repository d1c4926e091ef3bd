import { recordRows, rich, whole } from '#ui/recordRows';

/** Renderers that only show their record. */
recordRows({
  RuneResolveItemView: {
    look: 'NamedItemRowSkin',
    parts: { goodsItem: whole, nameTxt: rich('itemColorName') },
  },
});
