import { calls } from '#platform/core/remote/calls';

export const partyPerBossCalls = calls('Player', {
  structs: {
    /** Who has passed a floor; the time is in seconds. */
    PartyPerBosssPassRec: { rid: 'int48', name: 'string', icon: 'int', time: 'uint' },
    PartyPerBossPass: { bossId: 'int', passPlayer: 'PartyPerBosssPassRec[]' },
  },
  hall: { reqChallengePartyPerBoss: 'bossId: int', reqMopPartyPerBoss: 'bossId: int' },
  client: {
    /** The floors that the player has cleared, those whom members have passed, and the guild's highest. */
    onLoadPartyPerBoss: 'bossIds: array, passes: PartyPerBossPass[], maxBossId: int',
    addPartyPerBossPass: 'bossId: int, passRec: PartyPerBosssPassRec',
    onChallengePartyPerBoss: 'ret: int, bossId: int',
    onMopPartyPerBoss: 'ret: int, bossId: int, num: int',
  },
});
