import { calls } from '#platform/core/remote/calls';

const place = 'chaId: int, dunId: int';
const member = {
  rid: 'int48',
  name: 'string',
  icon: 'int',
  level: 'int',
  grade: 'int',
  ability: 'int48',
} as const;

export const undertownCalls = calls('Player', {
  structs: {
    UndertownPlace: { chaId: 'int', dunId: 'int' },
    UndertownMember: member,
    UndertownInviter: { rid: 'int48', name: 'string' },
  },
  hall: {
    reqCreateUndertownTeam: place,
    reqJoinUndertownTeam: `${place}, leaderRid: int48`,
    reqLeaveUndertownTeam: '',
    reqKickSomeoneOutUndertown: 'rid: int48',
    reqStartUndertown: '',
    reqMopUndertown: place,
    reqMopAllUndertown: '',
    inviteUndertownPlayer: 'rid: int48, text: string',
    rejectUndertownInvite: `${place}, leaderRid: int48, value: int48`,
    sendUndertownInviteMsg: 'channel: int, rid: int48, ability: int48, text: string',
  },
  client: {
    onLoadUndertown: 'pass: UndertownPlace, allPass: UndertownPlace[], today: UndertownPlace[]',
    onCreateUndertownTeam: `ret: int, ${place}`,
    onJoinUndertownTeam: `ret: int, ${place}, leaderRid: int48, players: UndertownMember[]`,
    onLeaveUndertownTeam: 'ret: int',
    onUndertownTeamDissolve: '',
    onAnotherJoinUndertown: 'rid: int48, name: string, icon: int, level: int, grade: int, ability: int48',
    onAnotherLeaveUndertown: 'rid: int48',
    onKickAnotherOutUndertown: 'ret: int, rid: int48',
    onBeKickedOutUndertown: '',
    onStartUndertown: 'ret: int',
    enterUndertownRoom: '',
    onUndertownBattleEnd: `${place}, leaderRid: int48, isPassed: bool, items: ItemInfo[]`,
    onMopUndertown: `ret: int, ${place}, times: int`,
    onMopAllUndertown: 'places: UndertownPlace[], items: ItemInfo[]',
    onUndertownInvitePlayer: 'ret: int',
    onUndertownBeInvite: `${place}, leaderRid: int48, inviter: UndertownInviter, value: int48`,
    onBeRejectUndertownInvite: place,
  },
});

export const undertownRoom = calls('UndertownRoom', {
  base: 'RRoom',
  props: { chaId: 'int', dunId: 'int', leaderRid: 'int48' },
  client: { onPass: 'items: ItemInfo[]', onFail: '' },
});
