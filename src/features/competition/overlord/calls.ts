import { calls } from '#platform/core/remote/calls';

/**
 * Fights for three seats, at the times in `OVERLORD_CYCLE_ID`. A player who defeats the holder of a better seat swaps
 * seats with the holder. An empty seat needs no fight. At the end, the holders get the reward `dropId` of
 * OverlordCompeteDate by mail. The server decides who holds the seats when the fights begin. The game features 70020
 * and 70023 are two icons for the same window. The sample shows the second one, with the remaining time, during
 * `BEF_OVERLORD_CYCLE_ID`, and the first one at all other times.
 */
export const overlordCalls = calls('Player', {
  structs: {
    /** Player who holds or challenges a seat. */
    OverlordInfo: {
      /** Number of the player's seat, from 1 to 3. 0 for none. */
      rank: 'int',
      rid: 'int48',
      name: 'string',
      icon: 'int',
      vipLevel: 'int',
      avatarId: 'int',
      weaponId: 'int',
      fashionId: 'int',
    },
    /**
     * Challenge. `rank` is the seat that each player had before the fight. If the seat was empty, `oplayer` contains the
     * `rank` of the seat and the `rid` 0.
     */
    OverlordRec: { player: 'OverlordInfo', oplayer: 'OverlordInfo', time: 'int48', isWin: 'bool' },
  },
  hall: {
    /**
     * Challenges the holder of the seat `rank`, or takes the seat if it is empty. The server opens an OverlordRoom for the
     * fight.
     */
    reqChallenegOverlord: 'rank: int',
  },
  client: {
    /** Contains all three seats. For an empty seat, `rid` is 0. Also sent to all players when the fights begin. */
    onOverlordInfos: 'holders: OverlordInfo[], records: OverlordRec[]',
    onChallenegOverlord: 'ret: int, rank: int',
    /** Sent after a fight that doesn't count, because the seat has got another holder in the meantime. */
    onOverlordHasChanged: '',
    /** Sent to all players after each challenge. The client then updates the seats itself. */
    addOverlordRec: 'player: OverlordInfo, oplayer: OverlordInfo, time: int48, isWin: bool',
    /** Announces that the holder of the first seat has logged in. */
    onOverlordUpLine: 'holder: OverlordInfo',
  },
});
