import { ItemUtils } from '#data/ItemUtils';
import { use } from '#platform/core/classes';
import type { Struct } from '#platform/core/remote/calls';

/** Opens a window that shows the items received from the server. */
export function showRewards(items: readonly Struct<'ItemInfo'>[]): void {
  use('UI')?.openUI('GetRewardView', { items: ItemUtils.decodeDropItems(items) });
}
