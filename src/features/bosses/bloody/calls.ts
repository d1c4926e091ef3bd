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
    /**
     * State of a stage. `status` 0: locked until the player has passed the previous stage, 1: not passed yet, 2: passed
     * today, 3: passed on an earlier day, so that the player can sweep it. `firstPass` is 1 if the player has received
     * the reward for the first victory, `boxOpenned` is 1 if the player has opened today's box.
     */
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
    /** Invites a player into the own team. `text` is always empty. */
    inviteBloodyBattlePlayer: 'rid: int48, text: string',
    /** Asks for members in the chat `channel`. `ability` is the power that they need. `rid` is always 0. */
    sendBloodyBattleInviteMsg: 'channel: int, rid: int48, ability: int48, text: string',
    /** `rid` is the value from `onBloodyBattleBeInvite`. */
    rejectBloodyBattleInvite: `${place}, leaderRid: int48, rid: int48`,
    getBloodyBattleStageDetail: place,
    getBloodyBattleChapterList: '',
    /** Sweeps a stage: the player gets `passDropId` without a fight. */
    moppingBloodyBattle: place,
    /** Sweeps all stages with the `status` 3. The player must have passed the third chapter. */
    moppingAllBloodyBattle: '',
    /** Buys the items of `boxDropId`, once a day for each stage that the player has ever passed. */
    openBloodyBattleTreasureBox: place,
  },
  answers: {
    reqBloodyBattleKickSomeoneOut: 'onBloodyBattleKickAnotherOut',
    inviteBloodyBattlePlayer: 'onBloodyBattleInvitePlayer',
    getBloodyBattleChapterList: 'onBloodyBattleList',
    getBloodyBattleStageDetail: 'onBloodyBattleStageDetail',
    moppingBloodyBattle: 'onBloodyBattleMopping',
    moppingAllBloodyBattle: 'onBloodyBattleMoppingAll',
  },
  client: {
    onBloodyBattleList: 'items: BloodyBattleInfo[]',
    /** The server doesn't have to send this list. */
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
    /**
     * Result of a fight. `firstItems` is the reward for the first victory, `dropItems` the usual one. Players who have
     * already passed the stage today, or haven't unlocked it, only get `helpItems`, up to `BLOODY_BATTLE_HELP_NUM`
     * times a day. The server dissolves the team after a victory, but not after a defeat.
     */
    onBloodyBattleOver: `${place}, passed: bool, dropItems: ItemInfo[], helpItems: ItemInfo[], firstItems: ItemInfo[]`,
    /**
     * Records of the team that was first, and of the fastest team. The client only uses the first entry of each list.
     */
    onBloodyBattleStageDetail: `${place}, firstKillers: BloodyBattleRecord[], fastests: BloodyBattleRecord[]`,
    onOpenBloodyBattleTreasureBox: `${place}, ret: int, items: ItemInfo[]`,
    onBloodyBattleMopping: `${place}, errcode: int, items: ItemInfo[]`,
    onBloodyBattleMoppingAll: 'errcode: int, items: ItemInfo[]',
    onBloodyBattleInvitePlayer: 'ret: int',
    /** `playerInfo` is the player who invites. The client returns `rid` when the player declines. */
    onBloodyBattleBeInvite: `${place}, leaderRid: int48, playerInfo: PlayerInfo, rid: int48`,
    onBeRejectBloodyBattleInvite: place,
  },
});
