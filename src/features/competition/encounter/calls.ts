import { calls } from '#platform/core/remote/calls';

export const ladderCalls = calls('Player', {
  structs: {
    EncounterInfo: {
      rid: 'int48',
      id: 'int',
      rank: 'int',
      name: 'string',
      icon: 'int',
      grade: 'int',
      level: 'int',
      ability: 'int48',
    },
    EncounterLog: { time: 'uint', name: 'string', result: 'int', rank: 'int' },
  },
  hall: {
    challengeEncounter: 'id: int',
    encounterBuyCount: 'num: int',
    getEncounterAward: '',
    getEncounterList: '',
    reqEncounterAward: '',
    reqMopEncounter: 'times: int',
  },
  client: {
    onAddEncounterLog: 'log: EncounterLog',
    onChallengeEncounter: 'ret: int',
    onEncounterBuyCount: 'ret: int',
    /** `result` is 1 if the player won, 2 if not. */
    onEncounterEnd: 'rid: int48, id: int, result: int, oldRank: int, rank: int, items: ItemInfo[]',
    onGetEncounterAward: 'ret: int, award: int, items: ItemInfo[]',
    onGetEncounterList: 'rank: int, rivals: EncounterInfo[]',
    onGetEncounterLog: 'logs: EncounterLog[]',
    onMopEncounter: 'ret: int, times: int, items: ItemInfo[]',
    onReqEncounterAward: 'rank: int, award: int, isGot: bool',
  },
});
