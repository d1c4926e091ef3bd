import { recordRows, text } from '#ui/recordRows';

recordRows({
  FateStageBtnView: { skin: 'FateStageBtnViewSKin', parts: { numTxt: text() } },
});
