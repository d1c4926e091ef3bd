import { calls } from '#platform/core/remote/calls';

const boss = 'chaId: int, bossId: int';

/**
 * Bosses for which several players fight in one room. `bossId` is the boss's position in `datas` of its chapter, from
 * 1. The player who owns the boss when it dies gets `monsterDrop`. The first attacker owns the boss. If the owner's
 * heroes die, the player who has killed them becomes the owner. Keep `bossOwnerRid` of the room up to date. The other
 * players get nothing. The server chooses when the boss respawns. The boss keeps its health when all players have left.
 * Each day, `SBossTowerCount` rises to `S_BOSS_TIMES`.
 */
export const outsideCalls = calls('Player', {
  structs: {
    /**
     * `bossTime` changes when the boss respawns. `bossRefreshTime` is the time when a dead boss respawns, in
     * server seconds. It is 0 while the boss is alive.
     */
    SBossRecord: {
      chaId: 'int',
      bossId: 'int',
      bossTime: 'uint',
      bossRefreshTime: 'uint',
      hp: 'double',
      maxHp: 'double',
    },
    /**
     * Boss that the player has already fought. `bossTime` is the value from SBossRecord. Until it changes, further
     * fights are free.
     */
    SBossVisit: { chaId: 'int', bossId: 'int', bossTime: 'uint' },
  },
  hall: {
    /** If the boss ID is 0, the server sends all bosses of the chapter. */
    getSBossInfo: boss,
    /**
     * The first fight since the boss has respawned costs one of `SBossTowerCount`. Send the current `bossTime` with
     * `onGetSBossTowerInfo` before the answer, because the client stores it.
     */
    challengeSBoss: boss,
    /**
     * Starts a fight against a boss with `noob`, in a room for this player alone. Only a victory costs one of
     * `SBossTowerCount`. The client counts a boss as defeated when the fight begins, in its value
     * `enterOutSidePersonal`. If the player doesn't win, correct this value with `onPlayerExtraData`.
     */
    challengePersonalSBoss: boss,
    /** Pays for reviving the player's heroes during a fight. Also send `onHeroRelive` of the room. */
    reqSBossRelive: '',
    /**
     * Calls the members of the guild for help during a fight. Send them a message of the guild's chat with a row of
     * MsgData that contains the link `{linkText:EXEC_FUNCTION:reqOutSideBossHelp:CHAPTER,BOSS,RID}text{/linkText}`.
     */
    reqHelpFromSBoss: boss,
    /**
     * Joins the fight of the player `rid`, who has called for help. This costs one of `SBossGiveHandCount`. Set
     * `aidTRid` of the helper's agent to `rid`.
     */
    reqEnterHelpFromSBoss: 'chaId: int, bossId: int, rid: int48',
    /** Buys a buff. `kind` 1: more damage, 2: healing. Also send `onSBossBuff` of the room. */
    reqSBossBuff: 'kind: int',
  },
  answers: { getSBossInfo: 'onGetSBossTowerInfo' },
  client: {
    onGetSBossTowerInfo: 'list: SBossRecord[]',
    onLoadSBossTower: 'list: SBossVisit[]',
    onChallengeSBoss: 'ret: int, chaId: int, bossId: int',
    onChallengePersonalSBoss: 'ret: int, chaId: int, bossId: int',
    onSBossRelive: 'ret: int',
    /** Sent to all players when a boss dies or respawns. `refreshTime` is the same as `bossRefreshTime`. */
    onUpdateSBossState: 'chaId: int, bossId: int, isLive: bool, refreshTime: uint',
    /** `num` players are fighting the boss now. */
    onUpdateSBossPlayerNum: 'chaId: int, bossId: int, num: int',
    onSBossBuff: 'ret: int, kind: int',
    onEnterHelpFromSBoss: 'ret: int, chaId: int, bossId: int',
  },
});
