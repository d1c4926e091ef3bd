import { calls } from '#platform/core/remote/calls';

export const resolveCalls = calls('Player', {
  hall: {
    /**
     * Resolves equipment of the bag. The player gets the drop groups `decomposeDropId`, and `decomposeExp` is added to
     * `decompExp`. `items` contains the gained items in the answer.
     */
    resolvedEquips: 'items: ItemInfo[]',
    /** Exchanges `num` activation items of a companion for `demolitionNum` items `activationItem2` each. */
    resolveActiveItem: 'id: int, num: int',
  },
  client: {
    onGetResolvedEquips: 'unused: int',
    onResolvedEquips: 'ret: int, items: ItemInfo[]',
    onResolveActiveItem: 'ret: int, id: int, num: int',
  },
});
