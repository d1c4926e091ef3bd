import { recordRows, text } from '#ui/recordRows';

recordRows({
  SoulSuitTipItem: {
    skin: 'SoulSuitTipItemSkin',
    parts: {
      titleAndPropTxt: text('title'),
      attrTF: (part, record) => {
        part.text = record?.des ?? '';
        part.textColor = record?.gray ? 0x9b9b9b : 0x31d935;
      },
    },
  },
  ItemSoulTipItem: {},
});
