import { ItemUtils } from '#data/ItemUtils';
import { use } from '#platform/core/classes';
import type { Struct } from '#platform/core/remote/calls';

/** Shows items that the server has given in a window. */
export function showRewards(items: readonly Struct<'ItemInfo'>[]): void {
  use('UI')?.openUI('GetRewardView', { items: ItemUtils.decodeDropItems(items) });
}
