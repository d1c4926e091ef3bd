import { calls } from '#platform/core/remote/calls';

const member = {
  rid: 'int48',
  name: 'string',
  ability: 'int48',
  grade: 'int',
  level: 'int',
  vipLevel: 'int',
  icon: 'int',
  partyId: 'int48',
  partyName: 'string',
} as const;

/**
 * Dungeon for teams of two married players. The leader selects one of six masks. The right one makes the fight easier,
 * and only the other member sees it. The client of this member chooses the right mask at random, so the server doesn't
 * know it before `sendDungeonPrompt`. The first `MARRY_DUNGEON_NUM` victories of a day give `MARRY_DUNGEON_DROP_ID`,
 * and raise `marryDungeonNum`. The team stays together after a fight. Needs the game feature 64035.
 */
export const marryDungeonCalls = calls('Player', {
  structs: {
    MarryDungeonMember: member,
    MarryDungeonTeam: { leaderRid: 'int48', items: 'MarryDungeonMember[]' },
  },
  hall: {
    reqMarryDungeonTeamList: '',
    reqMarryDungeonCreateTeam: '',
    reqMarryDungeonJoinTeam: 'leaderRid: int48',
    reqMarryDungeonLeaveTeam: '',
    reqMarryDungeonKickSomeoneOut: 'rid: int48',
    /** Only sent by the leader. `option` is the selected mask, from 1 to 6. */
    reqMarryDungeonStartDungeon: 'option: int',
    /**
     * Sent by the other member, whose window shows the right mask `systemFlag`. Suggests the mask `option` to the
     * leader.
     */
    sendDungeonPrompt: 'option: int, systemFlag: int',
    /** Invites the husband or wife. */
    inviteMarryDungeon: '',
  },
  answers: {
    reqMarryDungeonKickSomeoneOut: 'onMarryDungeonKickAnotherOut',
    inviteMarryDungeon: 'onMarryDungeonInvite',
  },
  client: {
    onMarryDungeonTeamList: 'teams: MarryDungeonTeam[]',
    onMarryDungeonCreateTeam: 'ret: int',
    onMarryDungeonJoinTeam: 'ret: int, leaderRid: int48, items: MarryDungeonMember[]',
    onMarryDungeonLeaveTeam: 'ret: int',
    onMarryDungeonKickAnotherOut: 'ret: int, rid: int48',
    onMarryDungeonBeKickedOut: '',
    onMarryDungeonAnotherJoin: 'rid: int48, member: MarryDungeonMember',
    onMarryDungeonAnotherLeave: 'rid: int48',
    onMarryDungeonTeamDissolve: '',
    onMarryDungeonStartDungeon: 'ret: int',
    /** `option` is the right mask. The client doesn't use it. */
    onMarryDungeonOver: 'isPassed: bool, items: ItemInfo[], option: int',
    /** Shows the leader which mask the other member suggests; 0 for none. */
    onShowDungeonPrompt: 'option: int',
    onMarryDungeonInvite: 'ret: int',
    onBeMarryDungeonInvite: 'leaderRid: int48, name: string',
  },
});
