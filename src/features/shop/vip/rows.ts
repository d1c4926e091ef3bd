import { recordRows, text } from '#ui/recordRows';

/** Rows that only show their record. */
recordRows({
  VipPrivilegeItemView: { skin: 'VipPrivilegeItemViewSkin', parts: { privilegeTxt: text() } },
});
