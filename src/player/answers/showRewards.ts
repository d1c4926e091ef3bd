import { ItemUtils } from '#data/ItemUtils';
import type { Struct } from '#platform/core/remote/calls';
import { UI } from '#ui/UI';

/** Opens a window that shows the items received from the server. */
export function showRewards(items: readonly Struct<'ItemInfo'>[]): void {
  UI.in.openUI('GetRewardView', { items: ItemUtils.decodeDropItems(items) });
}
