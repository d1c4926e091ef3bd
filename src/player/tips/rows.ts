import { recordRows, rich, whole } from '#ui/recordRows';

/** Rows that only show their record, without any logic. */
recordRows({
  ItemBoxDropItem: { look: 'SingleItemRowSkin', parts: { singleItemView: whole } },
  Tips_ChooseItemWindowView: {
    skin: 'Tips_ChooseItemItemViewSKin',
    parts: { itemName: rich('itemTipsColorName'), goodsItem: whole },
  },
  PropComparePropItem: {
    skin: 'PropComparePropItemSkin',
    parts: {
      propTxt: (part, record) => {
        part.text = record ? `${record.slotName} : ${record.value}` : '';
      },
    },
  },
});
