import { calls } from '#platform/core/remote/calls';

export const ladderCalls = calls('Player', {
  structs: {
    /** Player on the ladder. A challenge sends the `id` of the opponent. */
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
    /** Fight on the ladder. The client doesn't show it. */
    EncounterLog: { time: 'uint', name: 'string', result: 'int', rank: 'int' },
  },
  hall: {
    challengeEncounter: 'id: int',
    /** `num` is always 1. */
    encounterBuyCount: 'num: int',
    getEncounterAward: '',
    getEncounterList: '',
    reqEncounterAward: '',
    /** Claims the rewards for `times` victories without a fight. */
    reqMopEncounter: 'times: int',
  },
  client: {
    onAddEncounterLog: 'log: EncounterLog',
    onChallengeEncounter: 'ret: int',
    onEncounterBuyCount: 'ret: int',
    /** Result of a fight. `result` is 1 if the player won, 2 if not. `id` is the opponent. */
    onEncounterEnd: 'rid: int48, id: int, result: int, oldRank: int, rank: int, items: ItemInfo[]',
    onGetEncounterAward: 'ret: int, award: int, items: ItemInfo[]',
    /** `rank` is the player's own rank, `rivals` the opponents whom the player can challenge. */
    onGetEncounterList: 'rank: int, rivals: EncounterInfo[]',
    onGetEncounterLog: 'logs: EncounterLog[]',
    onMopEncounter: 'ret: int, times: int, items: ItemInfo[]',
    /**
     * `rank` is the rank at the last settlement. `award` is greater than 0 if there is a reward for it. `isGot` is true
     * if the reward was claimed.
     */
    onReqEncounterAward: 'rank: int, award: int, isGot: bool',
  },
});
