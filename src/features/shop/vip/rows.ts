import { recordRows, text } from '#ui/recordRows';

recordRows({
  VipPrivilegeItemView: { skin: 'VipPrivilegeItemViewSkin', parts: { privilegeTxt: text() } },
});
