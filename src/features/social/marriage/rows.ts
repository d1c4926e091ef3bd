import { recordRows, text } from '#ui/recordRows';

recordRows({
  FateHouseExpItem: { skin: 'FateHouseExpItemSkin', parts: { expNumTxt: text() } },
});
