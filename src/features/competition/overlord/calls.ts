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
  hall: { reqChallenegOverlord: 'rank: int' },
  client: {
    onOverlordInfos: 'holders: OverlordInfo[], records: OverlordRec[]',
    onChallenegOverlord: 'ret: int, rank: int',
    onOverlordHasChanged: '',
    addOverlordRec: 'player: OverlordInfo, oplayer: OverlordInfo, time: int48, isWin: bool',
    onOverlordUpLine: 'holder: OverlordInfo',
  },
});
