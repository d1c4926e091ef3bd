import { calls } from '#platform/core/remote/calls';

export const partyPerBossCalls = calls('Player', {
  structs: {
    /** Member who has passed a floor. `time` is in seconds. */
    PartyPerBosssPassRec: { rid: 'int48', name: 'string', icon: 'int', time: 'uint' },
    PartyPerBossPass: { bossId: 'int', passPlayer: 'PartyPerBosssPassRec[]' },
  },
  hall: { reqChallengePartyPerBoss: 'bossId: int', reqMopPartyPerBoss: 'bossId: int' },
  client: {
    /** Floors cleared by the player, floors passed by members, and the guild's highest floor. */
    onLoadPartyPerBoss: 'bossIds: array, passes: PartyPerBossPass[], maxBossId: int',
    addPartyPerBossPass: 'bossId: int, passRec: PartyPerBosssPassRec',
    onChallengePartyPerBoss: 'ret: int, bossId: int',
    onMopPartyPerBoss: 'ret: int, bossId: int, num: int',
  },
});
