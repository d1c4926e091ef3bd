import { calls } from '#platform/core/remote/calls';

export const posterCalls = calls('Player', {
  structs: { PosterSuit: { suitId: 'int', fragInfo: 'int[]' } },
  hall: { reqActiveFragment: 'suitId: int, fragId: int' },
  client: {
    onLoadPosterSuit: 'suits: PosterSuit[]',
    onActiveFragment: 'ret: int, suitId: int, fragId: int',
  },
});
