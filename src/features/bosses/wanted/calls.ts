import { calls } from '#platform/core/remote/calls';

/**
 * Wanted orders, with which a team hunts a boss. The kinds are rows of RewardTokenData. Each member gets the boss's
 * `dropId`, doubled during `OFFER_DROP_DOUBLE_CYCLE`, and uses up one of `playNum`. After a victory, the leader loses
 * the order (`onDelRewardToken`), and the team ends. After a defeat, the team can try again. Players who have used up
 * `playNum` can't join. The server chooses how long an order lasts, and how long players must wait for the next free
 * order and for the next fight (`offerRewardCD`): in the sample 2 days, 2 hours and 30 seconds. Needs the game feature
 * 90090.
 */
export const wantedCalls = calls('Player', {
  structs: {
    /**
     * Wanted order that the shop offers. `id` is a row of RewardTokenShopData, and `itemId` that of the order's kind.
     * `buyNum` is the number of today's purchases. `endTime` is the time at which a free order is available again. The
     * server chooses the kind.
     */
    TokenShopInfo: { id: 'int', itemId: 'int', buyNum: 'int', endTime: 'uint' },
    /**
     * Wanted order that the player owns. `idx` is the number of this order, `id` its kind, `expiry` the time when it
     * ends. `bossId` is one of the bosses in `items` of this kind.
     */
    TokenInfo: { id: 'int', idx: 'int', bossId: 'int', expiry: 'uint' },
    /** Number of uses of a kind of order since its last reset, see `resetType`. */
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
    /** Publishes the order `idx` and creates a team for it. The server also sends `onOfferRewardCreateTeam`. */
    useRewardToken: 'idx: int',
    /** Sent when an order has expired. */
    delRewardToken: 'idx: int',
    /** Has the same effect as `useRewardToken`. The client never sends this call. */
    reqRewardTokenCreateTeam: 'idx: int',
    /** `isInvited` is true if the player accepts an invitation. */
    reqRewardTokenJoinTeam: 'teamId: int, isInvited: bool',
    reqRewardTokenLeaveTeam: '',
    reqRewardTokenKickSomeoneOut: 'rid: int48',
    /** `status` is 1 if the member is ready. Send `onOfferRewardSetReadyStatus` to all members. */
    setRewardTokenReadyStatus: 'status: int',
    /** Only possible if all other members are ready, and the team has at least `personMin` members. */
    reqRewardTokenStartDungeon: '',
    /** Asks for members in the chat `channel`. `ability` is the power that they need. */
    sendRewardTokenInviteMsg: 'channel: int, rid: int48, ability: int48, text: string',
    /** Invites a player into the own team. `text` is always empty. */
    rewardTokenInvitePlayer: 'rid: int48, text: string',
    /** `rid` is the ID of the player who declines. */
    rewardTokenRejectInvite: 'teamId: int, rid: int48',
  },
  answers: {
    reqRewardTokenKickSomeoneOut: 'onOfferRewardKickAnotherOut',
    setRewardTokenReadyStatus: 'onOfferRewardSetReadyStatus',
    reqRewardTokenCreateTeam: 'onOfferRewardCreateTeam',
    reqRewardTokenJoinTeam: 'onOfferRewardJoinTeam',
    reqRewardTokenLeaveTeam: 'onOfferRewardLeaveTeam',
    reqRewardTokenStartDungeon: 'onOfferRewardStartDungeon',
    rewardTokenInvitePlayer: 'onOfferRewardInvitePlayer',
  },
  client: {
    onSyncTokenShopList: 'list: TokenShopInfo[]',
    /** All orders that the player owns. */
    onSyncRewardTokenList: 'list: TokenInfo[]',
    onSyncRewardTokenUseTimes: 'list: TokenUse[]',
    /**
     * `endTime` is the time at which the free order in the shop is available again. The order itself follows with
     * `onAddRewardToken`.
     */
    onBuyRewardToken: 'ret: int, id: int, endTime: uint',
    onAddRewardToken: 'idx: int, info: TokenInfo',
    onDelRewardToken: 'idx: int',
    onUseRewardToken: 'idx: int, ret: int',
    /** `teams` contains the new team. */
    onOfferRewardCreateTeam: 'ret: int, idx: int, teams: RewardTokenTeamInfo[]',
    /** `teams` contains the player's team. */
    onOfferRewardJoinTeam: 'ret: int, teams: RewardTokenTeamInfo[]',
    onOfferRewardAnotherJoin: 'teamId: int, member: RewardTokenMember',
    onOfferRewardLeaveTeam: 'ret: int',
    onOfferRewardAnotherLeave: 'teamId: int, rid: int48',
    onOfferRewardKickAnotherOut: 'unused: int, rid: int48, teamId: int',
    onOfferRewardBeKickedOut: 'teamId: int',
    onOfferRewardTeamDissolve: 'teamId: int',
    onOfferRewardSetReadyStatus: 'teamId: int, rid: int48, status: int',
    onOfferRewardStartDungeon: 'ret: int',
    onOfferRewardInvitePlayer: 'ret: int',
    onOfferRewardBeInvite: 'teamId: int, tokenId: int, bossId: int, inviter: PlayerInfo',
    /** The invited player has declined. */
    onOfferRewardBeRejectInvite: '',
    /** `rewards` contains the items of each member. */
    onOfferRewardBattleOver:
      'teamId: int, tokenId: int, bossId: int, isPassed: bool, rewards: RewardTokenPrize[]',
  },
});
