import { calls } from '#platform/core/remote/calls';

/** `info` tells of the sender and `extra` of a team to join, both as JSON; either may be empty. */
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
    onSendMsgId:
      'type: int, srcName: string, key: string, params: array, info: lstring, activityId: int, extra: lstring',
  },
});
