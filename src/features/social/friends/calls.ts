import { calls } from '#platform/core/remote/calls';
import { profileStructs } from '#player/calls';

const summary = profileStructs.spec.structs.PlayerInfo;

export const friendCalls = calls('Player', {
  structs: {
    /** A followed player. `giftStatus` is 1 if today's gift was sent to this player. */
    Follow: { ...summary, giftStatus: 'int?' },
    /**
     * A follower. `gift` is 1 if the follower has sent a gift, `receiveStatus` is 1 if the player has accepted the
     * gift.
     */
    FollowerInfo: { ...summary, gift: 'int?', receiveStatus: 'int?' },
  },
  hall: {
    acceptGift: 'rid: int48',
    acceptGiftAll: '',
    /** Blocks the player `name`. */
    addBlockList: 'name: string',
    delBlockList: 'rid: int48',
    /** Follows the player `name`. The server sends `followResult` if this isn't possible, otherwise `onFollow`. */
    following: 'name: string',
    getRecommendList: '',
    sendGift: 'rid: int48',
    sendGiftAll: '',
    unfollow: 'rid: int48',
  },
  answers: {
    following: 'followResult',
  },
  client: {
    /** Refuses `following`. */
    followResult: 'errcode: int',
    onAcceptGift: 'rid: int48, errcode: int',
    onAcceptGiftAll: 'rids: int48[]',
    onAddBlockList: 'rid: int48, info: PlayerInfo',
    onBeBlockList: 'rid: int48',
    onBeFollow: 'rid: int48, followerInfo: FollowerInfo',
    onBeUnfollow: 'rid: int48',
    onDelBlockList: 'rid: int48',
    onFollow: 'rid: int48, followInfo: Follow',
    onGetRecommendList: 'players: PlayerInfo[]',
    onReceiveGift: 'rid: int48',
    onSendGift: 'rid: int48, errcode: int',
    onSendGiftAll: 'rids: int48[]',
    onSyncFollowInfo: 'follows: Follow[], followers: FollowerInfo[], blocks: PlayerInfo[]',
    onUnfollow: 'rid: int48',
  },
});

/** Calls about changes of players in the lists of `FriendCon`. */
export const noticeCalls = calls('Player', {
  client: {
    onNotifyAbility: 'rid: int48, ability: int48',
    onNotifyIcon: 'rid: int48, icon: int',
    onNotifyLevel: 'rid: int48, level: int',
    onNotifyName: 'rid: int48, name: string',
    /** Sent to all players who see the player in a list, for example as friend. */
    onNotifyOnline: 'rid: int48, isOnline: bool',
    onNotifySex: 'rid: int48, sex: int',
  },
});
