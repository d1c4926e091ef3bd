import { calls } from '#platform/core/remote/calls';

export const shareCalls = calls('Player', {
  structs: {
    /** `state` is 0 if the task is open, 1 if it is finished, 2 if its reward was claimed. */
    WeChatShareTask: { taskId: 'int', num: 'int', state: 'int' },
  },
  hall: {
    /**
     * Reports that the player has shared the game. `SHARE_WECHAT_LIMIT` and `SHARE_WECHAT_CD` limit how often this
     * counts. Raise `num` of all tasks, and send `onWeChatShareChanged` for each. The tasks aren't reset.
     */
    weChatShareSuccess: '',
    receiveWeChatShareTaskAward: 'taskId: int',
  },
  answers: {
    weChatShareSuccess: 'onWeChatShareChanged',
  },
  client: {
    onSyncWeChatShareList: 'tasks: WeChatShareTask[]',
    onWeChatShareChanged: 'task: WeChatShareTask',
    onReceiveWeChatShareTaskAward: 'taskId: int, ret: int, items: ItemInfo[]',
  },
});
