import { calls } from '#platform/core/remote/calls';

/**
 * Fights for ranks, from 1. A player who beats a player with a better rank swaps ranks with that player. New players
 * get the last rank. At times that the server chooses, each rank gets a reward from row 2 of RankAwardData, which the
 * player can claim until the next settlement. `encounterCount` begins with `ENCOUNTER_CHALLENGE_FREE_COUNT` and isn't
 * refilled at midnight: the server raises it by 1 after each `ENCOUNT_COUNT_TIME`, up to this number. Needs the game
 * feature 61020.
 */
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
    /** Costs one of `encounterCount`. */
    challengeEncounter: 'id: int',
    /**
     * `num` is always 1. The server raises `encounterCount` and `encounterPurchase`. Refuse the purchase if
     * `encounterCount` has reached `ENCOUNTER_CHALLENGE_FREE_COUNT`.
     */
    encounterBuyCount: 'num: int',
    getEncounterAward: '',
    getEncounterList: '',
    reqEncounterAward: '',
    /**
     * Claims the rewards for `times` victories without a fight, which cost as many of `encounterCount`. `times` above 1
     * require a VIP level with `encounterMop`.
     */
    reqMopEncounter: 'times: int',
  },
  client: {
    onAddEncounterLog: 'log: EncounterLog',
    onChallengeEncounter: 'ret: int',
    onEncounterBuyCount: 'ret: int',
    /**
     * Result of a fight. `result` is 1 if the player won, 2 if not. The client doesn't use `rid` and `id`. The server
     * chooses the items for a victory and for a defeat.
     */
    onEncounterEnd: 'rid: int48, id: int, result: int, oldRank: int, rank: int, items: ItemInfo[]',
    /** The client doesn't use `award`. */
    onGetEncounterAward: 'ret: int, award: int, items: ItemInfo[]',
    /**
     * `rank` is the player's own rank, `rivals` the opponents whom the player can challenge. The sample offers six
     * players with similar ranks.
     */
    onGetEncounterList: 'rank: int, rivals: EncounterInfo[]',
    onGetEncounterLog: 'logs: EncounterLog[]',
    onMopEncounter: 'ret: int, times: int, items: ItemInfo[]',
    /**
     * `rank` is the rank at the last settlement; 0 for none. `award` is greater than 0 if there is a reward for it.
     * `isGot` is true if the reward was claimed.
     */
    onReqEncounterAward: 'rank: int, award: int, isGot: bool',
  },
});
