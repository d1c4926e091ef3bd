import { calls } from '#platform/core/remote/calls';

export const wantedCalls = calls('Player', {
  structs: {
    /** Wanted order that the shop offers. `buyNum` is the number of the player's purchases. */
    TokenShopInfo: { id: 'int', itemId: 'int', buyNum: 'int', endTime: 'uint' },
    /** Wanted order that the player owns. */
    TokenInfo: { id: 'int', idx: 'int', bossId: 'int', expiry: 'uint' },
    TokenUse: { id: 'int', num: 'int' },
    /** `status` is 1 if the member is ready. */
    RewardTokenMember: { info: 'PlayerInfo', status: 'int' },
    /** Team for a wanted order. The client doesn't use `status` and `svrId`. */
    RewardTokenTeamInfo: {
      teamId: 'int',
      tokenId: 'int',
      idx: 'int',
      bossId: 'int',
      leaderRid: 'int48',
      status: 'int',
      svrId: 'int',
      members: 'RewardTokenMember[]',
    },
    RewardTokenPrize: { rid: 'int48', items: 'ItemInfo[]' },
  },
  hall: {
    buyRewardToken: 'id: int',
    useRewardToken: 'idx: int',
    delRewardToken: 'idx: int',
    reqRewardTokenCreateTeam: 'idx: int',
    reqRewardTokenJoinTeam: 'teamId: int, isInvited: bool',
    reqRewardTokenLeaveTeam: '',
    reqRewardTokenKickSomeoneOut: 'rid: int48',
    setRewardTokenReadyStatus: 'status: int',
    reqRewardTokenStartDungeon: '',
    sendRewardTokenInviteMsg: 'channel: int, rid: int48, ability: int48, text: string',
    rewardTokenInvitePlayer: 'rid: int48, text: string',
    rewardTokenRejectInvite: 'teamId: int, rid: int48',
  },
  client: {
    onSyncTokenShopList: 'list: TokenShopInfo[]',
    onSyncRewardTokenList: 'list: TokenInfo[]',
    onSyncRewardTokenUseTimes: 'list: TokenUse[]',
    onBuyRewardToken: 'ret: int, id: int, endTime: uint',
    onAddRewardToken: 'idx: int, info: TokenInfo',
    onDelRewardToken: 'idx: int',
    onUseRewardToken: 'idx: int, ret: int',
    onOfferRewardCreateTeam: 'ret: int, idx: int, teams: RewardTokenTeamInfo[]',
    onOfferRewardJoinTeam: 'ret: int, teams: RewardTokenTeamInfo[]',
    onOfferRewardAnotherJoin: 'teamId: int, member: RewardTokenMember',
    onOfferRewardLeaveTeam: 'ret: int',
    onOfferRewardAnotherLeave: 'teamId: int, rid: int48',
    onOfferRewardKickAnotherOut: 'value: int, rid: int48, teamId: int',
    onOfferRewardBeKickedOut: 'teamId: int',
    onOfferRewardTeamDissolve: 'teamId: int',
    onOfferRewardSetReadyStatus: 'teamId: int, rid: int48, status: int',
    onOfferRewardStartDungeon: 'ret: int',
    onOfferRewardInvitePlayer: 'ret: int',
    onOfferRewardBeInvite: 'teamId: int, tokenId: int, bossId: int, inviter: PlayerInfo',
    onOfferRewardBeRejectInvite: '',
    onOfferRewardBattleOver:
      'teamId: int, tokenId: int, bossId: int, isPassed: bool, rewards: RewardTokenPrize[]',
  },
});
