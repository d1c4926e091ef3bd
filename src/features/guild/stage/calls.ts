import { calls } from '#platform/core/remote/calls';

/** Fights of up to three members of the same guild. The guild needs the `levelLimit` of the stage. */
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
    /** Requests the teams of the player's guild for this stage. */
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
     * Result of a fight. `first` contains `firstDropId` after the first victory, `second` the usual `dropId`. Players
     * who have used up `PARTY_DUNGEON_NUM` get `third` instead of `second`, for helping; the server chooses these
     * items. The server then dissolves the team. `exp` belongs to `second`; send 0 without it.
     */
    onPartyDungeonOver:
      'stageId: int, isPassed: bool, first: ItemInfo[], second: ItemInfo[], third: ItemInfo[], exp: int48',
  },
});
