import { recordRows, rich, whole } from '#ui/recordRows';

/** Item renderers without a class of their own. They only show values of their record. */
recordRows({
  RuneResolveItemView: {
    look: 'NamedItemRowSkin',
    parts: { goodsItem: whole, nameTxt: rich('itemColorName') },
  },
});
