import { Claim } from '#data/Claims';
import { Data } from '#data/Data';
import { DropGroupUtils } from '#data/DropGroupUtils';
import type { ItemLike } from '#data/items';
import { type Prop, PropUtils } from '#data/PropUtils';
import type { Loaded } from '#data/rows';
import type { OpenFunctionData } from '#data/tables';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { PHE } from '#framework/messages/PHE';
import { App } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import type { Struct } from '#platform/core/remote/calls';
import { BagItems } from '#player/bag/BagItems';
import { Player } from '#player/Player';
import { ordinalOf } from '#player/tasks/TaskConditionType';
import { Condition } from '#player/tasks/tables';
import { type Progress, RewardedTask } from './RewardedTask';
import type { PlanBTask } from './tables';

/** Type of the condition that requires a stage of the bloody battle. */
const BLOODY_BATTLE = 165;

/**
 * Names of the properties of `Player` that contain the ID of the highest stage or floor reached. The key is the type of
 * the task condition.
 */
const REACHED: Readonly<
  Record<number, 'fairylandRecordId' | 'maxTowerId' | 'maxRoundId' | 'maxAbyssDungeonId'>
> = {
  [Condition.DREAM]: 'fairylandRecordId',
  [Condition.TOWER]: 'maxTowerId',
  [Condition.MAIN_STAGE]: 'maxRoundId',
  [Condition.ABYSS]: 'maxAbyssDungeonId',
};

/** A task in a stage of the target plan. */
export class PlanBTaskInfo extends RewardedTask<PlanBTask> {
  readonly desc: string;
  #entryItem: ItemLike | undefined;

  constructor(
    row: PlanBTask,
    readonly planId: number,
  ) {
    super(row);
    this.desc = PHE.format(row.desc ?? '');
  }

  get entryItemId(): number {
    return this.row.entryItemId ?? 0;
  }
  get unit(): string {
    return this.row.unit ?? '';
  }

  get entryItem(): ItemLike | undefined {
    return (this.#entryItem ??= DropGroupUtils.getAllDropItems(this.entryItemId)[0]);
  }
  get iconItem(): ItemLike | undefined {
    return this.entryItemId ? this.entryItem : this.dropItems[0];
  }

  get taskProcessValue(): string {
    const [now, target] = this.#progress;
    return Msg.getPHE('common_progress_3', now, `${target}${this.unit}`);
  }
  get #progress(): readonly [now: number, target: number] {
    const [wanted = ''] = this.condParam;
    if (this.condType === BLOODY_BATTLE) {
      const battles = use('BloodyBattleCon');
      const [chapter, stage] = String(wanted).split('-').map(Number);
      return [battles?.getCurrentStage() ?? 0, battles?.getCurrentStage(chapter, stage) ?? 0];
    }
    const ordinal = ordinalOf[this.condType];
    if (!ordinal) return [this.num, this.condValue];
    const reached = Player.in?.[REACHED[this.condType]] ?? 0;
    return [ordinal(reached) ?? 0, ordinal(Number(wanted)) ?? 0];
  }

  override setData(progress: Progress): boolean {
    const isChanged = super.setData(progress);
    if (this.state) App.dispatch(Events.plotEventRaised, { event: `JXRWWC:${this.id}` });
    return isChanged;
  }
}

/** A stage of the target plan. The player must finish all its tasks. */
export class PlanBInfo {
  readonly items: readonly PlanBTaskInfo[];
  readonly desc: string;
  /** 0 while a task of the stage is open, 1 if all tasks are finished, 2 if the player has completed the stage. */
  state = 0;
  #baseProps: Prop[] | undefined;
  #dropItems: ItemLike[] | undefined;

  constructor(private readonly row: Loaded<'PlanBData'>) {
    this.items = (row.items ?? []).map(task => new PlanBTaskInfo(task, row.id));
    this.desc = PHE.format(row.desc ?? '');
  }

  get id(): number {
    return this.row.id;
  }
  get name(): string {
    return this.row.name;
  }
  get dropId(): number {
    return this.row.dropId ?? 0;
  }
  get canUsePass(): boolean {
    return !!this.row.canUsePass;
  }
  get passItemId(): number {
    return this.row.passItemId ?? 0;
  }
  get consumeNum(): number {
    return this.row.consumeNum ?? 0;
  }
  get itemPic(): string {
    return this.row.itemPic ?? '';
  }
  get functionId(): number {
    return this.row.functionId ?? 0;
  }
  get funcDesc(): string {
    return this.row.funcDesc ?? '';
  }
  get funcRes(): string {
    return this.row.funcRes ?? '';
  }

  get baseProps(): Prop[] {
    return (this.#baseProps ??= PropUtils.getPropsByRandomAttId(this.row.attId));
  }
  get dropItems(): ItemLike[] {
    return (this.#dropItems ??= DropGroupUtils.getAllDropItems(this.dropId));
  }
  get newFuncCfg(): OpenFunctionData | undefined {
    return Data.getItem('OpenFunctionData', this.functionId);
  }

  getTask(id: number): PlanBTaskInfo | undefined {
    return this.items.find(task => task.id === id);
  }
  /** The first open task. If all tasks are finished, the last one. */
  get unFinishItem(): PlanBTaskInfo | undefined {
    return this.items.find(({ state }) => !state) ?? this.items.at(-1);
  }
  /** First task whose reward can be claimed. Undefined while a task of the stage is open. */
  get readyItem(): PlanBTaskInfo | undefined {
    return this.isAllFinish() ? this.items.find(({ state }) => state === Claim.READY) : undefined;
  }
  isAllFinish(): boolean {
    return this.items.every(({ state }) => state);
  }

  /** Whether the player has enough pass items to skip the stage. */
  get hasPass(): boolean {
    const held = BagItems.in?.getItemNumByItemId(this.passItemId) ?? 0;
    return held > 0 && held >= this.consumeNum;
  }

  /** Updates the stage and its tasks. Returns whether the state of a task has changed. */
  setData({ state, taskList }: Struct<'PlanBRecord'>): boolean {
    this.state = state;
    let isChanged = false;
    for (const record of taskList) if (this.getTask(record.taskId)?.setData(record)) isChanged = true;
    if (this.isAllFinish()) App.dispatch(Events.plotEventRaised, { event: 'JXKWC' });
    return isChanged;
  }
}

classes.register('com.PlanBInfo', PlanBInfo);
classes.register('com.PlanBTaskInfo', PlanBTaskInfo);
