import { calls } from '#platform/core/remote/calls';

/**
 * Calls for the chat. `info` and `extra` are JSON, and can be empty. `info` is the sender: `{ name, icon, sex, vipLevel
 * }`. `extra` is an invitation to a team: `{ type, ability, num, msg, leaderRid, chapterId, stageId }`.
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
    /** `key` is the ID of a message in the message table. `params` are the values for its placeholders. */
    onSendMsgId:
      'type: int, srcName: string, key: string, params: array, info: lstring, activityId: int, extra: lstring',
  },
});
