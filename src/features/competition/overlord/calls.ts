import { calls } from '#platform/core/remote/calls';

export const overlordCalls = calls('Player', {
  structs: {
    /** Holder or challenger of a seat. */
    OverlordInfo: {
      /** Seat from 1 to 3; 0 for none. */
      rank: 'int',
      rid: 'int48',
      name: 'string',
      icon: 'int',
      vipLevel: 'int',
      avatarId: 'int',
      weaponId: 'int',
      fashionId: 'int',
    },
    /** Challenge, with the seats before it. */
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
