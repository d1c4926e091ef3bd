import { calls } from '#platform/core/remote/calls';

export const shareCalls = calls('Player', {
  structs: {
    /** `state` is 0 while the task is under way, 1 when it is done, 2 once its reward is taken. */
    WeChatShareTask: { taskId: 'int', num: 'int', state: 'int' },
  },
  hall: { weChatShareSuccess: '', receiveWeChatShareTaskAward: 'taskId: int' },
  client: {
    onSyncWeChatShareList: 'tasks: WeChatShareTask[]',
    onWeChatShareChanged: 'task: WeChatShareTask',
    onReceiveWeChatShareTaskAward: 'taskId: int, ret: int, items: ItemInfo[]',
  },
});
