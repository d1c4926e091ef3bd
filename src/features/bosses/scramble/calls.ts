import { calls } from '#platform/core/remote/calls';

export const scrambleCalls = calls('Player', {
  structs: {
    /** Boss with its holder. `startTime` is in server seconds, `time` is the holding time in seconds. */
    ScrambleBoss: {
      bossId: 'int',
      ownerRid: 'int48',
      ownerIcon: 'int',
      ownerName: 'string',
      startTime: 'uint',
      time: 'int',
      ability: 'int48',
    },
    /** Item that the player has gained by holding a boss, and can claim. */
    ScrambleItem: { id: 'int', num: 'int' },
  },
  hall: {
    reqScrambleBossList: '',
    /** `option` is the selected price, as a position in `cost` from 1. */
    reqScrambleBoss: 'bossId: int, option: int',
    /** Claims all gained items. */
    reqScrambleBossItemBox: '',
  },
  client: {
    onScrambleBossList: 'list: ScrambleBoss[], items: ScrambleItem[]',
    onScrambleBoss: 'ret: int, bossId: int',
    onScrambleBossFail: 'ret: int',
    /** The boss has a new holder. */
    onScrambleBossIsScrambled:
      'bossId: int, ownerRid: int48, ownerIcon: int, ownerName: string, ability: int48, startTime: uint, time: int',
    onScrambleBossItemBox: 'items: ScrambleItem[]',
  },
});
