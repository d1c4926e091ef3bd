import { calls } from '#platform/core/remote/calls';

/**
 * Calls for the chat. `type` is the channel: 2 world, 3 guild, 6 private, 7 system, 8 notice at the top of the screen,
 * 9 friends, 11 activity. The server also sends each message back to its sender. `info` and `extra` are JSON, and can
 * be empty. `info` is the sender: `{ name, icon, sex, vipLevel }`. If the server sends a message of type 6 or 9 back to
 * its sender, `name` is the receiver instead. `extra` is an invitation to a team: `{ type, ability, num, msg }`, with
 * the ID of the activity, the required power, the number of members and the leader's text. It also contains `{
 * leaderRid, chapterId, stageId }` for bloody battles, `{ leaderRid, chaId, dunId }` for the undertown, or `{ teamId,
 * tokenId, bossId }` for wanted orders.
 */
export const chatCalls = calls('Player', {
  hall: {
    /**
     * `side` is the player's camp in the city of the three camps, otherwise 0. `camp` in the answer has the same
     * meaning.
     */
    sendActivityMsg: 'activityId: int, text: lstring, side: int',
    /** Private message to a friend. If the friend is offline, the sample sends it after the friend's next login. */
    sendFriendMsg: 'name: string, text: lstring',
    sendMsg: 'type: int, text: lstring',
    /** The client never sends this call. */
    sendPriviteMsg: 'name: string, text: lstring',
  },
  answers: {
    sendFriendMsg: 'onSendMsg',
    sendPriviteMsg: 'onSendMsg',
    sendActivityMsg: 'onSendMsg',
  },
  client: {
    onSendMsg:
      'type: int, srcName: string, msg: lstring, info: lstring, activityId: int, camp: int, extra: lstring',
    /** `key` is the ID of a message in the message table. `params` are the values for its placeholders. */
    onSendMsgId:
      'type: int, srcName: string, key: string, params: array, info: lstring, activityId: int, extra: lstring',
  },
});
