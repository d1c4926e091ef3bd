import { calls } from '#platform/core/remote/calls';
import { profileStructs } from '#player/calls';

const summary = profileStructs.spec.structs.PlayerInfo;

/**
 * Players are friends if they follow each other. Followers can send gifts, which the followed player must accept. The
 * server chooses the contents.
 */
export const friendCalls = calls('Player', {
  structs: {
    /** A followed player. `giftStatus` is 1 if today's gift was sent to this player. */
    Follow: { ...summary, giftStatus: 'int?' },
    /**
     * A follower. `gift` is 1 if the follower has sent a gift, `receiveStatus` is 1 if the player has accepted the
     * gift. A gift stays until the player accepts it. With the next gift, `receiveStatus` is 0 again.
     */
    FollowerInfo: { ...summary, gift: 'int?', receiveStatus: 'int?' },
  },
  hall: {
    acceptGift: 'rid: int48',
    acceptGiftAll: '',
    /**
     * Blocks the player `name`, so that neither of them follows the other any more. Send `onBeBlockList` to that
     * player.
     */
    addBlockList: 'name: string',
    delBlockList: 'rid: int48',
    /** Follows the player `name`. The server sends `followResult` if this isn't possible, otherwise `onFollow`. */
    following: 'name: string',
    /** Asks for players whom the player could follow. The server chooses them. */
    getRecommendList: '',
    /** Sends a gift to a followed player, once a day. Raise `sendGiftNum`, and send `onReceiveGift` to that player. */
    sendGift: 'rid: int48',
    /** Sends a gift to all followed players who haven't got one today, as far as `FOLLOW_SEND_GIFT_NUM` allows. */
    sendGiftAll: '',
    /** Also send `onBeUnfollow` to that player. Players can't stop following their husband or wife. */
    unfollow: 'rid: int48',
  },
  answers: {
    following: 'followResult',
  },
  client: {
    /** Refuses `following`. */
    followResult: 'errcode: int',
    onAcceptGift: 'rid: int48, errcode: int',
    /** Followers whose gifts were accepted. */
    onAcceptGiftAll: 'rids: int48[]',
    onAddBlockList: 'rid: int48, info: PlayerInfo',
    /** The player `rid` has blocked the player. Neither of them follows the other any more. */
    onBeBlockList: 'rid: int48',
    /** The player has a new follower. */
    onBeFollow: 'rid: int48, followerInfo: FollowerInfo',
    onBeUnfollow: 'rid: int48',
    onDelBlockList: 'rid: int48',
    onFollow: 'rid: int48, followInfo: Follow',
    onGetRecommendList: 'players: PlayerInfo[]',
    /** The follower `rid` has sent a gift. */
    onReceiveGift: 'rid: int48',
    onSendGift: 'rid: int48, errcode: int',
    /** Players to whom the gifts were sent. */
    onSendGiftAll: 'rids: int48[]',
    onSyncFollowInfo: 'follows: Follow[], followers: FollowerInfo[], blocks: PlayerInfo[]',
    onUnfollow: 'rid: int48',
  },
});

/**
 * Send changes of a player with `onNotifyAbility` and similar calls to all players who see this player in a list: as
 * friend, follower, member or applicant of the guild, mentor or apprentice.
 */
export const noticeCalls = calls('Player', {
  client: {
    onNotifyAbility: 'rid: int48, ability: int48',
    onNotifyIcon: 'rid: int48, icon: int',
    onNotifyLevel: 'rid: int48, level: int',
    onNotifyName: 'rid: int48, name: string',
    onNotifyOnline: 'rid: int48, isOnline: bool',
    onNotifySex: 'rid: int48, sex: int',
  },
});
