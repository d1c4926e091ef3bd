import { Data } from '#data/Data';
import { DropGroupUtils } from '#data/DropGroupUtils';
import { EXPERIENCE, Item, type ItemLike } from '#data/items';
import type { Loaded } from '#data/rows';
import { playerText } from '#framework/messages/playerText';
import { classes } from '#platform/core/classes';
import { serverSeconds } from '#platform/core/DateUtils';
import type { Struct } from '#platform/core/remote/calls';
import { exposeFields } from '#player/fields';
import { Player } from '#player/Player';
import { PlayerInfo } from '#player/profiles/PlayerInfo';

/** A player who is looking for a master, or a master who has invited the player. */
export class MentorPlayerInfo {
  static readonly SEEKER = 1;
  static readonly MASTER = 2;
  readonly rid: number;
  readonly name: string;
  readonly level: number;

  constructor(
    { rid, name, level }: Partial<Struct<'MentorPlayer'>>,
    readonly type: number,
  ) {
    this.rid = rid ?? 0;
    this.name = playerText(name);
    this.level = level ?? 0;
  }
}

/** A task for apprentices. The server checks whether it is finished. */
export class MentorTaskInfo {
  // Values of `status`. Some are unused in this project, but kept for extensions.
  static readonly STATE_NORMAL = 0;
  static readonly STATE_FINISHED = 1;
  static readonly STATE_RECEIVED = 2;

  // Columns of the task's row. Some are unused in this project, but kept for extensions.
  readonly taskId: number;
  readonly name: string;
  readonly condType: number;
  readonly condParam: number | string | undefined;
  readonly condValue: number;
  readonly taskProcess: string | undefined;
  readonly linkType: number;
  readonly linkProcess: string | undefined;
  readonly dropId: number;
  readonly masterDropId: number;
  num = 0;
  status = MentorTaskInfo.STATE_NORMAL;
  #masterDropItems: ItemLike[] | undefined;

  constructor(row: Loaded<'MentorTaskData'>) {
    this.taskId = row.id;
    this.name = row.name;
    this.condType = row.condType;
    this.condParam = row.condParam;
    this.condValue = row.condValue ?? 0;
    this.taskProcess = row.taskProcess;
    this.linkType = row.linkType;
    this.linkProcess = row.linkProcess;
    this.dropId = row.dropId ?? 0;
    this.masterDropId = row.masterDropId;
  }

  get masterDropItems(): ItemLike[] {
    return (this.#masterDropItems ??= DropGroupUtils.getAllDropItems(this.masterDropId));
  }

  /** Experience that the player gets for this task as an apprentice. It depends on the player's current level. */
  get tudiReward(): ItemLike | undefined {
    const row = Data.getItem('LeaderLevelData', Player.in?.level ?? 0);
    return Item.getItemObject(0, EXPERIENCE, row?.mte ?? 0);
  }

  get isFinished(): boolean {
    return this.status >= MentorTaskInfo.STATE_FINISHED;
  }

  setStruct({ num, status }: Pick<Struct<'MentorTask'>, 'num' | 'status'>): void {
    this.num = num;
    this.status = status;
  }

  reset(): void {
    this.num = 0;
    this.status = MentorTaskInfo.STATE_NORMAL;
  }
}

/** The tasks of an apprentice. Open tasks come first. */
export class MentorTasks {
  readonly map: ReadonlyMap<number, MentorTaskInfo> = new Map(
    Data.getData('MentorTaskData').map(row => [row.id, new MentorTaskInfo(row)]),
  );

  get list(): MentorTaskInfo[] {
    return [...this.map.values()].sort((a, b) => a.status - b.status || a.taskId - b.taskId);
  }

  update(tasks: readonly Struct<'MentorTask'>[]): void {
    for (const task of tasks) this.map.get(task.taskId)?.setStruct(task);
  }

  reset(): void {
    for (const task of this.map.values()) task.reset();
  }
}

/** Fields that the records of apprentices have in addition to those of `PlayerInfo`, with their default values. */
const EXTRAS = {
  svrId: 0,
  platformVipType: 0,
  platformVipLevel: 0,
  platformVipIsYear: false,
  titleId: 0,
  addTime: 0,
};
export interface ApprenticeInfo extends Readonly<typeof EXTRAS> {}

/** An apprentice of the player. */
export class ApprenticeInfo extends PlayerInfo<Partial<Struct<'ApprenticeInfo'>>> {
  readonly #tasks = new MentorTasks();

  /** 0 if the player hasn't sent experience to the apprentice today. */
  get sendExp(): number {
    return this.serverData.sendExp ?? 0;
  }
  set sendExp(value: number) {
    this.serverData.sendExp = value;
  }

  get taskList(): MentorTaskInfo[] {
    return this.#tasks.list;
  }
  updateTask(task: Struct<'MentorTask'>): void {
    this.#tasks.update([task]);
  }
  resetTasks(): void {
    this.#tasks.reset();
  }

  #isSince(wait: 'MENTOR_TUDU_LEAVE_TIME' | 'MENTOR_SHIFU_LEAVE_TIME'): boolean {
    return this.addTime > 0 && serverSeconds() - this.addTime >= (Data.getSystemParam(wait) ?? 0);
  }
  get canLeaveMaster(): boolean {
    return this.#isSince('MENTOR_TUDU_LEAVE_TIME');
  }
  get canForceLeaveMaster(): boolean {
    return this.#isSince('MENTOR_SHIFU_LEAVE_TIME');
  }
  get leaveMasterTime(): number {
    return this.addTime + (Data.getSystemParam('MENTOR_TUDU_LEAVE_TIME') ?? 0) - serverSeconds();
  }
}

exposeFields(ApprenticeInfo, apprentice => apprentice.serverData, EXTRAS);

classes.register('com.MentorPlayerInfo', MentorPlayerInfo);
classes.register('com.MentorTaskInfo', MentorTaskInfo);
classes.register('com.ApprenticeInfo', ApprenticeInfo);
