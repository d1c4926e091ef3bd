import { calls } from '#platform/core/remote/calls';

export const resolveCalls = calls('Player', {
  hall: {
    /** Resolves equipment of the bag. `items` contains the gained items in the answer. */
    resolvedEquips: 'items: ItemInfo[]',
    /** Resolves `num` items with the ID `id`. */
    resolveActiveItem: 'id: int, num: int',
  },
  client: {
    onGetResolvedEquips: 'unused: int',
    onResolvedEquips: 'ret: int, items: ItemInfo[]',
    onResolveActiveItem: 'ret: int, id: int, num: int',
  },
});
