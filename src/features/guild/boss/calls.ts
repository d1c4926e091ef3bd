import { calls } from '#platform/core/remote/calls';

export const partyPerBossCalls = calls('Player', {
  structs: {
    /** A member who has cleared a floor. `time` is in seconds. */
    PartyPerBosssPassRec: { rid: 'int48', name: 'string', icon: 'int', time: 'uint' },
    PartyPerBossPass: { bossId: 'int', passPlayer: 'PartyPerBosssPassRec[]' },
  },
  hall: { reqChallengePartyPerBoss: 'bossId: int', reqMopPartyPerBoss: 'bossId: int' },
  client: {
    /**
     * `bossIds` are the floors that the player has cleared. `passes` are the members who have cleared each floor.
     * `maxBossId` is the highest floor that the guild has cleared.
     */
    onLoadPartyPerBoss: 'bossIds: array, passes: PartyPerBossPass[], maxBossId: int',
    addPartyPerBossPass: 'bossId: int, passRec: PartyPerBosssPassRec',
    onChallengePartyPerBoss: 'ret: int, bossId: int',
    /** The client doesn't use `num`. */
    onMopPartyPerBoss: 'ret: int, bossId: int, num: int',
  },
});
