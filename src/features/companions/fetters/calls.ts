import { calls } from '#platform/core/remote/calls';

/**
 * Calls for bonds. Except for `onChains`, the answers don't contain the new level. If `ret` is 0, the client calculates
 * the new level.
 */
export const fetterCalls = calls('Player', {
  structs: {
    ChainState: {
      id: 'int',
      /** 1 if the bond is active. */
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
    /**
     * Activates a bond, if the player owns all of its companions. The bond starts with the levels 1, and with
     * `initialStar` stars.
     */
    reqActiveChain: 'chainId: int',
    reqLvUpChain: 'chainId: int',
    /** Uses `count` items for the special level. Each item gives 1 point of experience. */
    reqGradeUpChain: 'chainId: int, count: int',
    /** Raises the breakthrough level. */
    reqBreakChain: 'chainId: int',
    /** Adds a star. All companions of the bond must have more stars than the bond. The request costs nothing. */
    reqStarUpChain: 'chainId: int',
  },
  client: {
    /** The active bonds. */
    onChains: 'chains: ChainState[]',
    onActiveChain: 'ret: int, chainId: int',
    onLvUpChain: 'ret: int, chainId: int',
    /** `exp` is the gained experience. The client raises the special level itself. */
    onGradeUpChain: 'ret: int, chainId: int, exp: int',
    onBreakChain: 'ret: int, chainId: int',
    onStarUpChain: 'ret: int, chainId: int',
  },
});
