import { calls } from '#platform/core/remote/calls';

/**
 * The guild's tower, which each member climbs alone during one of its two schedules. When a schedule starts, all floors
 * are open again. The first member who clears a floor also gets its `firstReward`. Each member can clear a floor once
 * during a schedule and gets its `passReward`.
 */
export const partyPerBossCalls = calls('Player', {
  structs: {
    /** A member who has cleared a floor. `time` is in seconds. */
    PartyPerBosssPassRec: { rid: 'int48', name: 'string', icon: 'int', time: 'uint' },
    PartyPerBossPass: { bossId: 'int', passPlayer: 'PartyPerBosssPassRec[]' },
  },
  hall: {
    reqChallengePartyPerBoss: 'bossId: int',
    /**
     * Clears the next floor without a fight. This is possible up to half of `partyPerBossMaxId`. The player gets the
     * same rewards as after a fight.
     */
    reqMopPartyPerBoss: 'bossId: int',
  },
  client: {
    /**
     * `bossIds` are the floors that the player has cleared since the start of the schedule, and `passes` the members
     * who have cleared each floor. `maxBossId` is the highest floor that the guild has ever cleared. Sent after the
     * login, when the player joins a guild, and when a schedule starts.
     */
    onLoadPartyPerBoss: 'bossIds: array, passes: PartyPerBossPass[], maxBossId: int',
    /** Sent to all members when one of them has cleared a floor. */
    addPartyPerBossPass: 'bossId: int, passRec: PartyPerBosssPassRec',
    onChallengePartyPerBoss: 'ret: int, bossId: int',
    /** The client doesn't use `num`. */
    onMopPartyPerBoss: 'ret: int, bossId: int, num: int',
  },
});
