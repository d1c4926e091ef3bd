import { calls } from '#platform/core/remote/calls';

export const shareCalls = calls('Player', {
  structs: { WeChatShareTask: { taskId: 'int', num: 'int', state: 'int' } },
  hall: { weChatShareSuccess: '', receiveWeChatShareTaskAward: 'taskId: int' },
  client: {
    onSyncWeChatShareList: 'tasks: WeChatShareTask[]',
    onWeChatShareChanged: 'task: WeChatShareTask',
    onReceiveWeChatShareTaskAward: 'taskId: int, ret: int, items: ItemInfo[]',
  },
});
