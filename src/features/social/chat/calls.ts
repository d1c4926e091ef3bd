import { calls } from '#platform/core/remote/calls';

/**
 * `info` describes the sender, `{ name, icon, sex, vipLevel }`, and `extra` a team to join,
 * `{ type, ability, num, msg, leaderRid, chapterId, stageId }`, both as JSON; either may be empty.
 */
export const chatCalls = calls('Player', {
  hall: {
    sendActivityMsg: 'activityId: int, text: lstring, side: int',
    sendFriendMsg: 'name: string, text: lstring',
    sendMsg: 'type: int, text: lstring',
    sendPriviteMsg: 'name: string, text: lstring',
  },
  client: {
    onSendMsg:
      'type: int, srcName: string, msg: lstring, info: lstring, activityId: int, camp: int, extra: lstring',
    /** `msgId` is a key of the message table; the list of lstring contains its parameters. */
    onSendMsgId:
      'type: int, srcName: string, key: string, params: array, info: lstring, activityId: int, extra: lstring',
  },
});
