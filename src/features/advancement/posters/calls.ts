import { calls } from '#platform/core/remote/calls';

export const posterCalls = calls('Player', {
  structs: {
    /** `fragInfo` contains the IDs of the active fragments of the poster. */
    PosterSuit: { suitId: 'int', fragInfo: 'int[]' },
  },
  hall: { reqActiveFragment: 'suitId: int, fragId: int' },
  client: {
    onLoadPosterSuit: 'suits: PosterSuit[]',
    onActiveFragment: 'ret: int, suitId: int, fragId: int',
  },
});
