import { calls } from '#platform/core/remote/calls';

const place = 'chapterId: int, stageId: int';
const member = {
  rid: 'int48',
  name: 'string',
  ability: 'int48',
  grade: 'int',
  level: 'int',
  vipLevel: 'int',
  icon: 'int',
} as const;

export const bloodyCalls = calls('Player', {
  structs: {
    BloodyBattleTeamPlayerInfo: member,
    BloodyBattleTeamInfo: {
      chapterId: 'int',
      stageId: 'int',
      leaderRid: 'int48',
      items: 'BloodyBattleTeamPlayerInfo[]',
    },
    /** `status` 0: locked, 1: not passed yet, 2: passed, 3: can be swept. */
    BloodyBattleItem: { stageId: 'int', status: 'int', boxOpenned: 'int', firstPass: 'int' },
    BloodyBattleInfo: { id: 'int', items: 'BloodyBattleItem[]' },
    /**
     * `timeCost` is the duration of the fight in seconds, `passTime` the end of the fight in server seconds.
     */
    BloodyBattleRecord: { teamName: 'string', timeCost: 'int', passTime: 'uint' },
  },
  hall: {
    reqBloodyBattleCreateTeam: place,
    reqBloodyBattleJoinTeam: `${place}, leaderRid: int48`,
    reqBloodyBattleLeaveTeam: '',
    reqBloodyBattleKickSomeoneOut: 'rid: int48',
    reqBloodyBattleStartDungeon: '',
    inviteBloodyBattlePlayer: 'rid: int48, text: string',
    sendBloodyBattleInviteMsg: 'channel: int, rid: int48, ability: int48, text: string',
    rejectBloodyBattleInvite: `${place}, leaderRid: int48, rid: int48`,
    getBloodyBattleStageDetail: place,
    getBloodyBattleChapterList: '',
    moppingBloodyBattle: place,
    moppingAllBloodyBattle: '',
    openBloodyBattleTreasureBox: place,
  },
  client: {
    onBloodyBattleList: 'items: BloodyBattleInfo[]',
    onBloodyBattleTeamList: 'teams: BloodyBattleTeamInfo[]',
    onBloodyBattleCreateTeam: `ret: int, ${place}`,
    onBloodyBattleJoinTeam: `ret: int, ${place}, leaderRid: int48, players: BloodyBattleTeamPlayerInfo[]`,
    onBloodyBattleLeaveTeam: 'ret: int',
    onBloodyBattleKickAnotherOut: 'ret: int, orid: int48',
    onBloodyBattleBeKickedOut: '',
    onBloodyBattleAnotherJoin: 'rid: int48, playerInfo: BloodyBattleTeamPlayerInfo',
    onBloodyBattleAnotherLeave: 'rid: int48',
    onBloodyBattleTeamDissolve: '',
    onBloodyBattleStartDungeon: 'ret: int',
    onBloodyBattleOver: `${place}, passed: bool, dropItems: ItemInfo[], helpItems: ItemInfo[], firstItems: ItemInfo[]`,
    onBloodyBattleStageDetail: `${place}, firstKillers: BloodyBattleRecord[], fastests: BloodyBattleRecord[]`,
    onOpenBloodyBattleTreasureBox: `${place}, ret: int, items: ItemInfo[]`,
    onBloodyBattleMopping: `${place}, errcode: int, items: ItemInfo[]`,
    onBloodyBattleMoppingAll: 'errcode: int, items: ItemInfo[]',
    onBloodyBattleInvitePlayer: 'ret: int',
    onBloodyBattleBeInvite: `${place}, leaderRid: int48, playerInfo: PlayerInfo, rid: int48`,
    onBeRejectBloodyBattleInvite: place,
  },
});
