import { AbilityUtils } from '#data/AbilityUtils';
import { inOrder } from '#data/Claims';
import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import { DropGroupUtils } from '#data/DropGroupUtils';
import { Feature } from '#data/features';
import type { ItemLike } from '#data/items';
import { type Prop, PropUtils } from '#data/PropUtils';
import type { Loaded } from '#data/rows';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused, refuses, tellRefusal } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { GivenAtts } from '#player/growth/GivenAtts';
import { GrowthCom } from '#player/growth/GrowthCom';
import { Player } from '#player/Player';
import { moneyOf, payFor } from '../prices';
import type { prestigeCalls } from './calls';
import { DailyTask } from './DailyTask';

const byId = inOrder<{ readonly id: number }>(({ id }) => id);

export class PrestigeLevelInfo {
  readonly id: number;
  /** Unused in this project, but kept for extensions. */
  readonly desc: string;
  /** Number of prestige points that the player needs for this level. */
  readonly exp: number;
  readonly dropId: number;
  readonly props: Prop[];
  #ability: number | undefined;
  #rewards: ItemLike[] | undefined;

  constructor({ id, desc = '', exp = 0, dropId = 0, prop }: Loaded<'PrestigeLevelData'>) {
    this.id = id;
    this.desc = desc;
    this.exp = exp;
    this.dropId = dropId;
    this.props = PropUtils.getPropsByCfg(prop ?? []);
  }

  get ability(): number {
    return (this.#ability ??= AbilityUtils.calculateAttListAbility(this.props));
  }
  get rewards(): ItemLike[] {
    return (this.#rewards ??= DropGroupUtils.getAllDropItems(this.dropId));
  }
}

/** A medal, which the player gets at a certain prestige level. */
export class PrestigeMedalInfo {
  readonly id: number;
  /** Unused in this project, but kept for extensions. */
  readonly name: string;
  readonly icon: string;
  readonly titleIcon: string;
  readonly levelLimit: number;

  constructor({ id, name, icon, titleIcon, levelLimit = 0 }: Loaded<'PrestigeMedalData'>) {
    this.id = id;
    this.name = name;
    this.icon = ConstD.getDailyActivityRes(icon);
    this.titleIcon = ConstD.getDailyActivityRes(titleIcon);
    this.levelLimit = levelLimit;
  }

  get isOpen(): boolean {
    return this.levelLimit <= (Player.in?.prestigeLevel ?? 0);
  }
}

export class PrestigeTaskInfo {
  readonly taskId: number;
  readonly name: string;
  readonly condValue: number;
  /** Number of prestige points that the task gives. */
  readonly value: number;
  readonly linkType: number | string;
  readonly linkProcess: string;
  num = 0;
  /** 0 if the task is open, 1 if it is finished. */
  state = 0;

  constructor({ id, name, condValue, value, linkType = 0, linkProcess = '' }: Loaded<'PrestigeTaskData'>) {
    this.taskId = id;
    this.name = name;
    this.condValue = condValue;
    this.value = value;
    this.linkType = linkType;
    this.linkProcess = linkProcess;
  }

  setData({ num, state }: Struct<'TaskProgress'>): void {
    this.num = num;
    this.state = state;
  }
}

/** A task that the player has missed on earlier days. The player can buy its points. */
export class PrestigeRecycleTaskInfo {
  readonly taskId: number;
  /** Number of times that the player has missed the task. */
  readonly num: number;

  constructor(
    { taskId, num }: Struct<'PrestigeRecycle'>,
    readonly taskInfo: PrestigeTaskInfo | undefined,
  ) {
    this.taskId = taskId;
    this.num = num;
  }

  get points(): number {
    return this.num * (this.taskInfo?.value ?? 0);
  }
}

/**
 * The player's prestige. Tasks give the points that the player needs for prestige levels. Each level gives attributes
 * to all heroes, and some levels give a medal.
 */
export class Prestige extends GrowthCom implements Handles<typeof prestigeCalls> {
  static in: Prestige | undefined;

  protected override readonly funcId = Feature.PRESTIGE;
  private readonly baseAtts = new GivenAtts<{ readonly props: Prop[] }>(this, {
    props: 'Prest_base_att{0}',
  });
  protected override readonly given = [this.baseAtts];

  taskMap = new Map<number, PrestigeTaskInfo>();
  prestigeMap = new Map<number, PrestigeLevelInfo>();
  prestigeList: PrestigeLevelInfo[] = [];
  prestigeMedalList: PrestigeMedalInfo[] = [];
  /** Tasks that the player has missed. Undefined until the server has sent them. */
  recycleList: PrestigeRecycleTaskInfo[] | undefined;
  /** Price for one point of a missed task. */
  readonly recoverPrice = moneyOf(Data.getSystemParam('PRESTIGE_RECOVER_COST'));

  override onCreate(): void {
    super.onCreate();
    const tasks = Data.getData('PrestigeTaskData').map(row => new PrestigeTaskInfo(row));
    this.taskMap = new Map(tasks.map(task => [task.taskId, task]));
    this.prestigeList = Data.getData('PrestigeLevelData')
      .map(row => new PrestigeLevelInfo(row))
      .sort(byId);
    this.prestigeMap = new Map(this.prestigeList.map(level => [level.id, level]));
    this.prestigeMedalList = Data.getData('PrestigeMedalData')
      .map(row => new PrestigeMedalInfo(row))
      .sort(byId);
    this.refreshAllHero();
  }

  // Data for the windows

  /** The prestige tasks. Open tasks come first. */
  get taskList(): PrestigeTaskInfo[] {
    return [...this.taskMap.values()].sort(
      inOrder(
        ({ state }) => state,
        ({ taskId }) => taskId,
      ),
    );
  }

  getPrestigeLevelData(level: number): PrestigeLevelInfo | undefined {
    return this.prestigeMap.get(level);
  }

  /** Returns the medal that a player has at this level. */
  getPrestigeMedalInfo(level: number): PrestigeMedalInfo | undefined {
    const { prestigeMedalList: medals } = this;
    const next = medals.findIndex(({ levelLimit }) => levelLimit > level);
    return next < 0 ? medals.at(-1) : medals[next - 1];
  }

  /** Returns the medal that follows `medal`. If `medal` is undefined, returns the first one. */
  getNextPrestigeMedalInfo(medal: PrestigeMedalInfo | undefined): PrestigeMedalInfo | undefined {
    return this.prestigeMedalList[medal ? this.prestigeMedalList.indexOf(medal) + 1 : 0];
  }

  // Upgrades and recovery of missed points

  canUpLv(showMsg = true): boolean {
    const { prestigeLevel, prestigeValue } = this.owner;
    const next = this.getPrestigeLevelData(prestigeLevel + 1);
    let reason = '';
    if (!next) reason = 'perstige_level_is_max';
    else if (prestigeValue < next.exp) reason = 'prestige_insufficient_exp';
    if (reason && showMsg) Prompt.msgId(reason);
    return !reason;
  }

  upgradePerstigeLevel(): void {
    if (this.canUpLv()) this.owner.hall.upgradePerstigeLevel();
  }

  recoverPerstige(entry: PrestigeRecycleTaskInfo): void {
    const { taskId } = entry;
    const latest = () => this.recycleList?.find(each => each.taskId === taskId) ?? entry;
    this.#payFor(
      () => latest().points,
      () => this.owner.hall.recoverPerstige(taskId),
    );
  }

  recoverPerstigeAll(): void {
    if (refuses([!this.recycleList?.length, 'prestige_no_recycle_task'])) return;
    this.#payFor(
      () => this.recoverablePoints,
      () => this.owner.hall.recoverPerstigeAll(),
    );
  }

  get recoverablePoints(): number {
    return (this.recycleList ?? []).reduce((sum, entry) => sum + entry.points, 0);
  }

  #payFor(points: () => number, send: () => void): void {
    payFor(this, this.recoverPrice, points, 'prestige_recycle_exp', send);
  }

  // Server calls

  onSyncPerstigeTaskList(list: readonly Struct<'TaskProgress'>[]): void {
    for (const state of list) this.taskMap.get(state.taskId)?.setData(state);
    App.dispatch(Events.prestigeTasksKnown);
  }

  onPrestigeTaskChanged(state: Struct<'TaskProgress'>): void {
    const task = this.taskMap.get(state.taskId);
    if (!task) return;
    task.setData(state);
    App.dispatch(Events.prestigeTaskChanged, task);
  }

  onSyncPrestigeRecycleList(list: readonly Struct<'PrestigeRecycle'>[]): void {
    this.recycleList = list.map(each => new PrestigeRecycleTaskInfo(each, this.taskMap.get(each.taskId)));
    this.#onRecycleList();
  }

  /** Shows the reason for a refusal. After a success, the server changes the player's property `prestigeLevel`. */
  onUpgradePerstigeLevel(ret: number): void {
    tellRefusal(ret);
  }

  onRecoverPerstige(taskId: number, ret: number): void {
    if (isRefused(ret)) return;
    this.recycleList = this.recycleList?.filter(entry => entry.taskId !== taskId);
    this.#onRecycleList();
  }

  /** Called when the player has bought all missed points. If the server refuses, it calls `onCommonRet` instead. */
  onRecoverPerstigeAll(): void {
    this.recycleList = [];
    this.#onRecycleList();
  }

  #onRecycleList(): void {
    App.dispatch(Events.prestigeLostChanged);
    DailyTask.instance?.checkReds();
  }

  // Attributes of the heroes

  override onPropsAdd(): void {
    this.baseAtts.keep(this.getPrestigeLevelData(this.owner.prestigeLevel));
  }

  refreshProps(): void {
    const level = this.getPrestigeLevelData(this.owner.prestigeLevel);
    if (level && this.isOpen(false)) this.baseAtts.replace(level);
  }
}

classes.register('com.Prestige', Prestige);
classes.register('com.PrestigeLevelInfo', PrestigeLevelInfo);
classes.register('com.PrestigeMedalInfo', PrestigeMedalInfo);
classes.register('com.PrestigeTaskInfo', PrestigeTaskInfo);
classes.register('com.PrestigeRecycleTaskInfo', PrestigeRecycleTaskInfo);
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.prestigeTasksKnown]: undefined;
    [Events.prestigeTaskChanged]: PrestigeTaskInfo;
    [Events.prestigeLostChanged]: undefined;
  }
}
