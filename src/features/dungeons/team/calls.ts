import { calls } from '#platform/core/remote/calls';

const member = {
  rid: 'int48',
  name: 'string',
  robId: 'int',
  icon: 'int',
  level: 'int',
  grade: 'int',
  ability: 'int48',
} as const;

export const teamDungeonCalls = calls('Player', {
  structs: {
    /** Member of a team. A team has up to three members. `robId` is 0 for real players. */
    TeamDungeonMember: member,
    TeamDungeonTeam: { dungeonId: 'int', leaderRid: 'int48', players: 'TeamDungeonMember[]' },
  },
  hall: {
    reqTeamList: 'dungeonId: int',
    reqCreateTeam: 'dungeonId: int',
    reqJoinTeam: 'dungeonId: int, leaderRid: int48',
    reqLeaveTeam: '',
    reqKickSomeoneOut: 'rid: int48',
    /** Asks for a simulated member. The server adds one and sends `onAnotherJoin`. */
    reqRobotJoinTeam: '',
    /**
     * Starts the fight for all members. Each member fights in an own room, with the others as allies. The first victory
     * gives `firstDropId`. Each of the first `TEAM_DUNGEON_NUM` victories of a day gives `dropId` and `exp`, and raises
     * `teamDungeonNum`. Both are doubled during the `doubleType` schedules of `TEAM_DUNGEON_ACT_ID`. After a
     * victory or defeat, the clients remove the team themselves. Send `onTeamDissolve` to a member who gives up.
     */
    reqStartDungeon: '',
  },
  answers: {
    reqRobotJoinTeam: 'onAnotherJoin',
    reqKickSomeoneOut: 'onKickAnotherOut',
  },
  client: {
    /** `dungeonIds` contains the dungeons that the player has passed. */
    onTeamDungeonInfo: 'dungeonIds: array',
    /** Teams for the requested dungeon that have room for another member. */
    onTeamList: 'ret: int, teams: TeamDungeonTeam[]',
    onCreateTeam: 'ret: int, dungeonId: int',
    onJoinTeam: 'ret: int, dungeonId: int, leaderRid: int48, players: TeamDungeonMember[]',
    onLeaveTeam: 'ret: int',
    onKickAnotherOut: 'ret: int, rid: int48',
    onStartDungeon: 'ret: int',
    onAnotherJoin: 'rid: int48, name: string, robId: int, icon: int, level: int, grade: int, ability: int48',
    onAnotherLeave: 'rid: int48',
    /** Also sent to a player who leaves during the fight. */
    onTeamDissolve: '',
    onBeKickedOut: '',
  },
});
