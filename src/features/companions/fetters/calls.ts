import { calls } from '#platform/core/remote/calls';

/**
 * Calls for bonds. Except for `onChains`, the answers don't contain the new level. If `ret` is 0, the client calculates
 * the new level.
 */
export const fetterCalls = calls('Player', {
  structs: {
    ChainState: {
      id: 'int',
      actived: 'int',
      level: 'int',
      /** Special level of the bond. `gradeExp` is the experience for this level. */
      grade: 'int',
      gradeExp: 'int',
      star: 'int',
      breakLv: 'int',
    },
  },
  hall: {
    reqActiveChain: 'chainId: int',
    reqLvUpChain: 'chainId: int',
    reqGradeUpChain: 'chainId: int, count: int',
    reqBreakChain: 'chainId: int',
    reqStarUpChain: 'chainId: int',
  },
  client: {
    onChains: 'chains: ChainState[]',
    onActiveChain: 'ret: int, chainId: int',
    onLvUpChain: 'ret: int, chainId: int',
    onGradeUpChain: 'ret: int, chainId: int, exp: int',
    onBreakChain: 'ret: int, chainId: int',
    onStarUpChain: 'ret: int, chainId: int',
  },
});
