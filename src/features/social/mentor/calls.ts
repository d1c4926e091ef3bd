import { calls } from '#platform/core/remote/calls';
import { profileStructs } from '#player/calls';

export const mentorCalls = calls('Player', {
  structs: {
    MentorPlayer: { rid: 'int48', name: 'string', level: 'int' },
    /** State of a task. `status` is 0 if it is open, 1 if it is finished, 2 if its reward was given. */
    MentorTask: { taskId: 'int', num: 'int', status: 'int' },
    ApprenticeInfo: {
      ...profileStructs.spec.structs.PlayerInfo,
      svrId: 'int?',
      sendExp: 'int?',
      platformVipType: 'int?',
      platformVipLevel: 'int?',
      platformVipIsYear: 'bool?',
      titleId: 'int?',
      addTime: 'uint?',
    },
    ApprenticeTasks: { rid: 'int48', taskList: 'MentorTask[]' },
  },
  hall: {
    sendBaiShiMsg: '',
    getBaiShiMsgs: '',
    getReqShouTuList: '',
    reqShouTu: 'rid: int48',
    agreeShouTu: 'rid: int48',
    rejectShouTu: 'rid: int48',
    sendExpToAprentice: 'rid: int48',
    receiveMasterExp: '',
    /** `kind` 1: normal graduation, 2: perfect graduation, which costs money. */
    leaveMaster: 'kind: int',
    kickoutAprentice: 'rid: int48',
    reportMentorTask: 'taskId: int',
  },
  client: {
    onSendBaiShiMsg: 'ret: int',
    onGetBaiShiMsg: 'players: MentorPlayer[]',
    onGetReqShouTuList: 'players: MentorPlayer[]',
    onReqShouTu: 'rid: int48, ret: int',
    onBeShouTu: 'rid: int48, level: int',
    onAgreeShouTu: 'rid: int48, ret: int',
    onSendExpToAprentice: 'rid: int48, ret: int',
    onSyncApprenticeList: 'apprentices: ApprenticeInfo[]',
    onAddApprentice: 'apprentice: ApprenticeInfo',
    onSyncMasterList: 'masters: PlayerInfo[]',
    onSetMasterInfo: 'master: PlayerInfo',
    onLeaveMaster: 'ret: int',
    onKickoutAprentice: 'rid: int48',
    onSyncMentorTaskList: 'tasks: MentorTask[], apprentices: ApprenticeTasks[]',
    onMentorTaskChanged: 'taskId: int, num: int, status: int',
    onApprenticeTasksChanged: 'rid: int48, tasks: MentorTask[]',
  },
});
