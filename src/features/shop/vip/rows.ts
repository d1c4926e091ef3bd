/*
 * Shows each right in the `privilegeList` of `VipWindowView` as a text row.
 */
import { recordRow, text } from '#ui/recordRow';
import type { VipPrivilegeItemViewSkin } from './skins';

recordRow<typeof VipPrivilegeItemViewSkin, string>('VipPrivilegeItemView', {
  skin: 'VipPrivilegeItemViewSkin',
  parts: { privilegeTxt: text() },
});
