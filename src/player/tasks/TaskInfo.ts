import { Data } from '#data/Data';
import { DropGroupUtils } from '#data/DropGroupUtils';
import type { ItemLike } from '#data/items';
import type { TaskDataNew } from '#data/tables';
import { classes } from '#platform/core/classes';
import { GameLog } from '#platform/core/log';
import { NpcState } from './NpcState';
import { type TaskPrice, Type } from './tables';

/** A task of the player. */
export class TaskInfo {
  taskId = 0;
  state = 0;
  /** Progress of each condition, in the order of the conditions. */
  valueList: readonly number[] = [];
  time = 0;
  /** Number by which `TaskCon` sorts its lists of tasks. */
  sortId = 0;
  /** Table row of the task. `null` if the table has none, undefined until it was looked up. */
  #row: TaskDataNew | null | undefined;

  setData({
    taskId,
    state,
    valueList,
    time,
  }: Pick<TaskInfo, 'taskId' | 'state' | 'valueList' | 'time'>): void {
    this.taskId = taskId;
    this.state = state;
    this.valueList = valueList;
    this.time = time;
    this.#row = Data.getItem('TaskDataNew', taskId) ?? null;
    if (!this.#row) GameLog.error(`taskCfg: ${taskId}`);
  }

  setTaskState(state: number): void {
    this.state = state;
  }

  get taskCfg(): TaskDataNew | undefined {
    if (this.#row === undefined) {
      this.#row = Data.getItem('TaskDataNew', this.taskId) ?? null;
      if (!this.#row) GameLog.error(`找不到该任务： ${this.taskId}`);
    }
    return this.#row ?? undefined;
  }

  // Type

  get type(): number {
    return this.taskCfg?.type ?? 0;
  }
  get isMainLine(): boolean {
    return this.type === Type.MAIN;
  }
  /** Unused in this project, but kept for extensions. */
  get isBranchLine(): boolean {
    return this.type === Type.BRANCH;
  }
  /** Unused in this project, but kept for extensions. */
  get isActivity(): boolean {
    return this.type === Type.ACTIVITY;
  }

  // State

  get canSumbit(): boolean {
    return NpcState.canSubmit(this.state);
  }
  get canReceive(): boolean {
    return NpcState.canReceive(this.state);
  }
  get received(): boolean {
    return NpcState.received(this.state);
  }
  get reported(): boolean {
    return NpcState.reported(this.state);
  }
  get accepted(): boolean {
    return NpcState.accepted(this.state);
  }

  /** Returns the number that a condition requires. `i` is the index of the condition. */
  getConditionValue(i = 0): number {
    return this.taskCfg?.data?.[i]?.condValue ?? 0;
  }

  /** Unused in this project, but kept for extensions. */
  getRemainConditionValue(i = 0): number {
    if (!this.taskCfg?.data || !this.valueList) return 0;
    return this.getConditionValue(i) - (this.valueList[i] ?? 0);
  }

  // Values from the task table

  /** Unused in this project, but kept for extensions. */
  get acceptNpcId(): number {
    return this.taskCfg?.acceptNpcId ?? 0;
  }
  get reportNpcId(): number {
    return this.taskCfg?.reportNpcId ?? 0;
  }
  /** Unused in this project, but kept for extensions. */
  get acceptTalk(): unknown {
    return this.taskCfg?.acceptDlg;
  }
  /** Unused in this project, but kept for extensions. */
  get reportTalk(): unknown {
    return this.taskCfg?.reportDlg;
  }
  get resetCost(): TaskPrice | undefined {
    return this.taskCfg?.reset;
  }
  get oneClickCost(): TaskPrice | undefined {
    return this.taskCfg?.oneclick;
  }
  get rewards(): ItemLike[] {
    return DropGroupUtils.getAllDropItems(this.taskCfg?.rewardId ?? 0);
  }
}

classes.register('com.TaskInfo', TaskInfo);
