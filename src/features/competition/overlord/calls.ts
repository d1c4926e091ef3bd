import { calls } from '#platform/core/remote/calls';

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
    /** Challenge. `rank` is the seat that each player had before the fight. */
    OverlordRec: { player: 'OverlordInfo', oplayer: 'OverlordInfo', time: 'int48', isWin: 'bool' },
  },
  hall: {
    /** Challenges the holder of the seat `rank`. */
    reqChallenegOverlord: 'rank: int',
  },
  client: {
    onOverlordInfos: 'holders: OverlordInfo[], records: OverlordRec[]',
    onChallenegOverlord: 'ret: int, rank: int',
    /** Refuses a fight, because the seat has another holder now. */
    onOverlordHasChanged: '',
    addOverlordRec: 'player: OverlordInfo, oplayer: OverlordInfo, time: int48, isWin: bool',
    /** Announces that the holder of the first seat has logged in. */
    onOverlordUpLine: 'holder: OverlordInfo',
  },
});
