import { calls } from '#platform/core/remote/calls';

export const shareCalls = calls('Player', {
  structs: {
    /** `state` is 0 for open tasks, 1 for finished ones and 2 after the reward was claimed. */
    WeChatShareTask: { taskId: 'int', num: 'int', state: 'int' },
  },
  hall: { weChatShareSuccess: '', receiveWeChatShareTaskAward: 'taskId: int' },
  client: {
    onSyncWeChatShareList: 'tasks: WeChatShareTask[]',
    onWeChatShareChanged: 'task: WeChatShareTask',
    onReceiveWeChatShareTaskAward: 'taskId: int, ret: int, items: ItemInfo[]',
  },
});
