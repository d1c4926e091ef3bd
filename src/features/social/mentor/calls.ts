import { calls } from '#platform/core/remote/calls';
import { profileStructs } from '#player/calls';

/**
 * A mentor has up to two apprentices. Apprentices have the tasks in MentorTaskData, which begin again each day. For a
 * finished task, the apprentice gets the experience `mte` of LeaderLevelData, and the mentor the task's `masterDropId`.
 * Needs the game feature 64035.
 */
export const mentorCalls = calls('Player', {
  structs: {
    MentorPlayer: { rid: 'int48', name: 'string', level: 'int' },
    /** State of a task. `status` is 0 if it is open, 1 if it is finished, 2 if its reward was given. */
    MentorTask: { taskId: 'int', num: 'int', status: 'int' },
    /**
     * An apprentice. `sendExp` is 1 if the mentor has sent today's experience. `addTime` is the start of the
     * apprenticeship.
     */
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
    /**
     * Offers an apprenticeship to the player `rid`, which costs the item `MENTOR_SHITU_ITEM_ID`. Send `onBeShouTu` to
     * that player. Return the item by mail if the offer is refused. The server decides who can teach whom: in the
     * sample, the level of an apprentice is below 90 percent of the mentor's.
     */
    reqShouTu: 'rid: int48',
    /**
     * Accepts the offer of the mentor `rid`. The server sets `masterRid` and `masterTime`, and sends `onSyncMasterList`
     * to the apprentice, `onSyncApprenticeList` to the mentor, and `onSyncMentorTaskList` to both.
     */
    agreeShouTu: 'rid: int48',
    /** Refuses the offer of the mentor `rid`. Send the remaining offers. */
    rejectShouTu: 'rid: int48',
    /**
     * Sends experience to an apprentice, once a day. The server chooses the amount, and raises the apprentice's
     * `masterExp`.
     */
    sendExpToAprentice: 'rid: int48',
    /** Claims `masterExp`. */
    receiveMasterExp: '',
    /**
     * Ends the apprenticeship. `kind` 1: normal graduation, 2: perfect graduation, which costs `MENTOR_PERFECT_COST`.
     * Both players get their rewards. Set `masterRid` and `masterTime` to 0, and send `onKickoutAprentice` to the
     * mentor.
     */
    leaveMaster: 'kind: int',
    /** Dismisses an apprentice, who gets no reward. Set `masterRid` and `masterTime` of the apprentice to 0. */
    kickoutAprentice: 'rid: int48',
    /**
     * Asks the server to check a task. Tasks that the server checks anyway need no answer. The client never sends this
     * call.
     */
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
    /** A mentor has offered an apprenticeship. The client then asks for all offers. */
    onBeShouTu: 'rid: int48, level: int',
    onAgreeShouTu: 'rid: int48, ret: int',
    onSendExpToAprentice: 'rid: int48, ret: int',
    onSyncApprenticeList: 'apprentices: ApprenticeInfo[]',
    /** Also sent when the apprentice's data has changed. */
    onAddApprentice: 'apprentice: ApprenticeInfo',
    /** Contains the player's mentor, or is empty. */
    onSyncMasterList: 'masters: PlayerInfo[]',
    /** The mentor's data has changed. */
    onSetMasterInfo: 'master: PlayerInfo',
    onLeaveMaster: 'ret: int',
    onKickoutAprentice: 'rid: int48',
    /** `tasks` are the player's own tasks as an apprentice, `apprentices` those of the player's apprentices. */
    onSyncMentorTaskList: 'tasks: MentorTask[], apprentices: ApprenticeTasks[]',
    onMentorTaskChanged: 'taskId: int, num: int, status: int',
    /** Sent to the mentor when an apprentice has made progress. */
    onApprenticeTasksChanged: 'rid: int48, tasks: MentorTask[]',
  },
});
