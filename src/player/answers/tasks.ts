import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { tellRefusal } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { UI } from '#ui/UI';
import type { Player } from '../Player';
import type { taskCalls } from '../playerCalls';
import { TaskInfo } from '../tasks/TaskInfo';

export interface Tasks extends Handles<typeof taskCalls> {
  /** Unused in this project, but kept for extensions. */
  acceptTask(taskId: number, npcId?: number): void;
  /** Asks for the reward of a finished task. `npcId` isn't sent, because the server knows the NPC of each task. */
  reportTask(taskId: number, npcId?: number): void;
  /** Unused in this project, but kept for extensions. */
  reqNpcDialog(npcId: number): void;
  /** Creates a `TaskInfo` from the server's record, passes it to the task feature and returns it. */
  updateTask(sent: Struct<'TaskInfo'>): any;
  /** Opens the window in which the player chooses the character's sex, if the finished task allows this. */
  autoOpenChangeSexUI(taskId: number): void;
  /** Unused in this project, but kept for extensions. */
  onAcceptTask(ret: number): void;
  /** Unused in this project, but kept for extensions. */
  onReportTask(value: unknown): void;
}

/** The player's task methods. They send requests to the server, and pass its answers to the task feature. */
export const tasks: Tasks & ThisType<Player> = {
  acceptTask(taskId) {
    this.hall.acceptTask(taskId);
  },

  reportTask(taskId) {
    if (this._items?.checkAllCapability()) this.hall.reportTask(taskId);
  },

  reqNpcDialog(npcId) {
    this.hall.reqNpcDialog(npcId);
  },

  updateTask({ taskId, state, valueList, time }) {
    const task = Object.assign(new TaskInfo(), { taskId, state, valueList, time });
    this._task?.updateTask(task);
    return task;
  },

  acceptTaskResult(sent) {
    // This event starts plots. It is raised before the task feature receives the task.
    App.dispatch(Events.taskAccepted, { taskId: sent.taskId });
    const task = this.updateTask(sent);
    this._task?.acceptTaskResult(task);
  },

  onAutoAcceptTask(sent) {
    App.dispatch(Events.taskAccepted, { taskId: sent.taskId });
    const task = this.updateTask(sent);
    this._task?.onAutoAcceptTask(task);
  },

  onTaskConditionChanged(sent) {
    this.updateTask(sent);
  },

  reportTaskResult(taskId, ...more) {
    this._task?.reportTaskResult(taskId, ...more);
    this.autoOpenChangeSexUI(taskId);
  },

  autoOpenChangeSexUI(taskId) {
    if (taskId === Data.getSystemParam('CHANGE_SEX_TASK')) UI.in.openUI('ChangeSexView');
  },

  onSyncTaskList(list, doneIds) {
    if (list.length) this._task?.onSyncTaskList(list, doneIds);
    else Prompt.msg('任务列表为空');
  },

  onAcceptTask(_ret) {},
  onReportTask(_value) {},

  onFinishPartyTask(ret) {
    tellRefusal(ret);
  },

  onResetPartyTask(ret) {
    tellRefusal(ret);
  },
};
