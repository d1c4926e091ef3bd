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
    ScrambleItem: { id: 'int', num: 'int' },
  },
  hall: {
    reqScrambleBossList: '',
    reqScrambleBoss: 'bossId: int, option: int',
    reqScrambleBossItemBox: '',
  },
  client: {
    onScrambleBossList: 'list: ScrambleBoss[], items: ScrambleItem[]',
    onScrambleBoss: 'ret: int, bossId: int',
    onScrambleBossFail: 'ret: int',
    onScrambleBossIsScrambled:
      'bossId: int, ownerRid: int48, ownerIcon: int, ownerName: string, ability: int48, startTime: uint, time: int',
    onScrambleBossItemBox: 'items: ScrambleItem[]',
  },
});
