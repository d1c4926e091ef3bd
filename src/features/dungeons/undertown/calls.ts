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
    /** The player must have passed the previous stage, which can be the last one of the previous chapter. */
    reqCreateUndertownTeam: place,
    reqJoinUndertownTeam: `${place}, leaderRid: int48`,
    reqLeaveUndertownTeam: '',
    reqKickSomeoneOutUndertown: 'rid: int48',
    reqStartUndertown: '',
    /** Sweeps a passed stage: the player gets today's reward without a fight. */
    reqMopUndertown: place,
    /**
     * Sweeps all passed stages whose reward the player hasn't received today. The player must have passed chapter 2.
     */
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
     * `pass` is the highest stage that the player has passed; 0 and 0 for none. `today` contains the stages whose
     * reward the player has received today. The client doesn't use `allPass`. Sent after the login and each day.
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
    /**
     * Result of a victory. The player gets `firstDropId` for the first victory of each day in an unlocked stage. Other
     * victories count as help: they give `passDropId`, and cost one of `giveHandUndertownTimes`. After each fight, the
     * client removes the team itself.
     */
    onUndertownBattleEnd: `${place}, leaderRid: int48, isPassed: bool, items: ItemInfo[]`,
    /** The items only reach the bag. The client doesn't use `times`. */
    onMopUndertown: `ret: int, ${place}, times: int`,
    onMopAllUndertown: 'places: UndertownPlace[], items: ItemInfo[]',
    onUndertownInvitePlayer: 'ret: int',
    /** The client returns `value` when the player declines. */
    onUndertownBeInvite: `${place}, leaderRid: int48, inviter: UndertownInviter, value: int48`,
    onBeRejectUndertownInvite: place,
  },
});

/** Opened by `reqStartUndertown`. Send `onUndertownBattleEnd` after a victory, and only `onFail` after a defeat. */
export const undertownRoom = calls('UndertownRoom', {
  base: 'RRoom',
  props: {
    /** Row of DungeonsData. */
    chaId: 'int',
    /** ID in `datas` of the row. */
    dunId: 'int',
    /** Role ID of the team's leader. */
    leaderRid: 'int48',
  },
  client: { onPass: 'items: ItemInfo[]', onFail: '' },
});
