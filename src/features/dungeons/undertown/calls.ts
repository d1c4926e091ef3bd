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
    /** Claims the reward of a stage without a fight. */
    reqMopUndertown: place,
    reqMopAllUndertown: '',
    /** Invites a player into the own team. `text` is always empty. */
    inviteUndertownPlayer: 'rid: int48, text: string',
    rejectUndertownInvite: `${place}, leaderRid: int48, value: int48`,
    /** Asks for members in the chat `channel`. `ability` is the power that they need. `rid` is always 0. */
    sendUndertownInviteMsg: 'channel: int, rid: int48, ability: int48, text: string',
  },
  answers: {
    reqKickSomeoneOutUndertown: 'onKickAnotherOutUndertown',
    inviteUndertownPlayer: 'onUndertownInvitePlayer',
  },
  client: {
    /**
     * `pass` is the highest stage that the player has passed, `allPass` contains all passed stages, `today` those whose
     * reward the player has received today.
     */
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
    /** Closes the team's window, because the fight begins. */
    enterUndertownRoom: '',
    onUndertownBattleEnd: `${place}, leaderRid: int48, isPassed: bool, items: ItemInfo[]`,
    onMopUndertown: `ret: int, ${place}, times: int`,
    onMopAllUndertown: 'places: UndertownPlace[], items: ItemInfo[]',
    onUndertownInvitePlayer: 'ret: int',
    /** The client returns `value` when the player declines. */
    onUndertownBeInvite: `${place}, leaderRid: int48, inviter: UndertownInviter, value: int48`,
    onBeRejectUndertownInvite: place,
  },
});

/** Opened by `reqStartUndertown`. The result follows with `onUndertownBattleEnd`. */
export const undertownRoom = calls('UndertownRoom', {
  base: 'RRoom',
  props: { chaId: 'int', dunId: 'int', leaderRid: 'int48' },
  client: { onPass: 'items: ItemInfo[]', onFail: '' },
});
