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
    /** Announces that the player looks for a mentor. */
    sendBaiShiMsg: '',
    /** Asks for the players who look for a mentor. */
    getBaiShiMsgs: '',
    /** Asks for the mentors who have offered an apprenticeship to the player. */
    getReqShouTuList: '',
    /** Offers an apprenticeship to the player `rid`. */
    reqShouTu: 'rid: int48',
    /** Accepts the offer of the mentor `rid`. The server sets `masterRid` and `masterTime`. */
    agreeShouTu: 'rid: int48',
    rejectShouTu: 'rid: int48',
    /** Sends experience to an apprentice, once a day. The server raises the apprentice's `masterExp`. */
    sendExpToAprentice: 'rid: int48',
    /** Claims `masterExp`. */
    receiveMasterExp: '',
    /** `kind` 1: normal graduation, 2: perfect graduation, which costs money. */
    leaveMaster: 'kind: int',
    kickoutAprentice: 'rid: int48',
    /** Asks the server to check a task. Tasks that the server checks anyway need no answer. */
    reportMentorTask: 'taskId: int',
  },
  answers: {
    getBaiShiMsgs: 'onGetBaiShiMsg',
    rejectShouTu: 'onGetReqShouTuList',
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
