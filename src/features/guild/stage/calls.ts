import { calls } from '#platform/core/remote/calls';

export const partyDungeonCalls = calls('Player', {
  structs: {
    /** State of a stage. `status` is 1 if the player has cleared it. */
    PartyDungeonState: { id: 'int', status: 'int' },
    PartyDungeonMember: {
      rid: 'int48',
      name: 'string',
      ability: 'int48',
      grade: 'int',
      level: 'int',
      vipLevel: 'int',
      icon: 'int',
    },
    PartyDungeonTeam: { dungeonId: 'int', leaderRid: 'int48', items: 'PartyDungeonMember[]' },
  },
  hall: {
    getPartyDungeonList: '',
    reqPartyDungeonTeamList: 'stageId: int',
    reqPartyDungeonCreateTeam: 'stageId: int',
    reqPartyDungeonJoinTeam: 'stageId: int, leaderRid: int48',
    reqPartyDungeonLeaveTeam: '',
    reqPartyDungeonKickSomeoneOut: 'rid: int48',
    reqPartyDungeonStartDungeon: '',
  },
  answers: {
    getPartyDungeonList: 'onPartyDungeonList',
    reqPartyDungeonKickSomeoneOut: 'onPartyDungeonKickAnotherOut',
  },
  client: {
    onPartyDungeonList: 'stages: PartyDungeonState[]',
    onPartyDungeonTeamList: 'teams: PartyDungeonTeam[]',
    onPartyDungeonCreateTeam: 'ret: int, stageId: int',
    onPartyDungeonJoinTeam: 'ret: int, stageId: int, leaderRid: int48, members: PartyDungeonMember[]',
    onPartyDungeonLeaveTeam: 'ret: int',
    onPartyDungeonKickAnotherOut: 'ret: int, rid: int48',
    onPartyDungeonBeKickedOut: '',
    onPartyDungeonAnotherJoin: 'rid: int48, member: PartyDungeonMember',
    onPartyDungeonAnotherLeave: 'rid: int48',
    onPartyDungeonTeamDissolve: '',
    onPartyDungeonStartDungeon: 'ret: int',
    /**
     * `first` is the reward for the first victory, `second` the usual one, `third` the one for players who only help.
     */
    onPartyDungeonOver:
      'stageId: int, isPassed: bool, first: ItemInfo[], second: ItemInfo[], third: ItemInfo[], exp: int48',
  },
});
