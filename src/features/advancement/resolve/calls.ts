/*
 * Declares the signatures of the dismantling calls: `hall` holds the requests and `client` the
 * answers to them.
 */
import { calls } from '#platform/core/remote/calls';

export const resolveCalls = calls('Player', {
  hall: {
    resolvedEquips: 'items: ItemInfo[]',
    resolveActiveItem: 'id: int, num: int',
  },
  client: {
    onGetResolvedEquips: 'value: int',
    onResolvedEquips: 'ret: int, items: ItemInfo[]',
    onResolveActiveItem: 'ret: int, id: int, num: int',
  },
});
