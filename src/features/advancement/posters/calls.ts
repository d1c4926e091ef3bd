import { calls } from '#platform/core/remote/calls';

export const posterCalls = calls('Player', {
  structs: {
    /** Poster of SuitData. `fragInfo` contains the positions of its active fragments in `datas`, from 1. */
    PosterSuit: { suitId: 'int', fragInfo: 'int[]' },
  },
  hall: {
    /** Activates a fragment. `fragId` is its position in `datas`, from 1. */
    reqActiveFragment: 'suitId: int, fragId: int',
  },
  client: {
    onLoadPosterSuit: 'suits: PosterSuit[]',
    onActiveFragment: 'ret: int, suitId: int, fragId: int',
  },
});
