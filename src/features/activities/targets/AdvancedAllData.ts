/*
 * Holds the goals of one activity, each with its own counter, status and reward. Server states
 * enter through `setStruct`, which finds a goal by `index` and writes through its setters; these
 * dispatch an event only if the number is new, so pages can follow single goals. Reading
 * `subDatasArr` gives the goals in display order, worked out from their current status.
 */
import { Claim } from '#data/Claims';
import { DropGroupUtils } from '#data/DropGroupUtils';
import type { ItemLike } from '#data/items';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { isNewNumber } from '#platform/core/isNewNumber';
import { Activity, type ActivityRecord, activityType, type Config, rowsIn } from '../activityTypes';
import { applyStates, type TargetState, type Targets } from './TargetList';

declare module '#platform/core/App' {
  interface AppEvents {
    [Events.goalStatusChanged]: { readonly index: number };
    [Events.goalCountChanged]: { readonly index: number };
  }
}

/** Values of `sortNumber`. Goals with the lowest value come first. */
const ORDER: Readonly<Record<number, number>> = { [Claim.READY]: 1, [Claim.OPEN]: 2, [Claim.TAKEN]: 3 };

/** A goal that is completed when its own counter reaches `num`. */
export class AdvancedAllDataSubData {
  readonly index: number;
  readonly desc: string;
  /** Position of the goal among goals with the same status. */
  readonly value: number;
  /** Number that `curNum` must reach. */
  readonly num: number;
  readonly dropId: number;
  /**
   * Goals count as open with a counter of 0 until the server sends their state.
   */
  #status: number = Claim.OPEN;
  #curNum = 0;

  constructor(
    config: Config,
    readonly parent: Targets,
    readonly mainActivityId: number,
    readonly parentIndex: number,
  ) {
    this.index = Number(config.index) || 0;
    this.desc = String(config.desc ?? '');
    this.value = Number(config.value) || 0;
    this.num = Number(config.num) || 0;
    this.dropId = Number(config.dropId) || 0;
  }

  // The link is unused in this project, but kept for extensions. Rows use the one in `parent`.
  get linkNote(): string {
    return this.parent.linkName;
  }
  get linkType(): number {
    return this.parent.linkType;
  }
  get linkProcess(): string {
    return this.parent.linkProcess;
  }

  get status(): number {
    return this.#status;
  }
  set status(value: number) {
    if (!isNewNumber(value, this.#status)) return;
    this.#status = value;
    // The event names only the goal's `index`, not its activity, so a listener has to look the
    // goal up in its own record.
    App.dispatch(Events.goalStatusChanged, { index: this.index });
  }

  get curNum(): number {
    return this.#curNum;
  }
  set curNum(value: number) {
    if (!isNewNumber(value, this.#curNum)) return;
    this.#curNum = value;
    App.dispatch(Events.goalCountChanged, { index: this.index });
  }

  get sortNumber(): number {
    // A status without an entry in `ORDER` gets 4 and comes after claimed goals.
    return ORDER[this.status] ?? 4;
  }

  get dropItems(): ItemLike[] {
    return DropGroupUtils.getAllDropItems(this.dropId);
  }
}

/** Several goals, each with its own counter and reward. */
export class AdvancedAllData implements ActivityRecord, Targets {
  isDynamic = false;
  readonly id: number;
  readonly linkName: string;
  readonly linkType: number;
  readonly linkProcess: string;
  readonly resName: string;
  readonly #goals: readonly AdvancedAllDataSubData[];

  constructor(
    private readonly config: Config,
    ownerId = 0,
    index = 0,
  ) {
    this.id = Number(config.id) || 0;
    this.linkName = String(config.linknote ?? '');
    this.linkType = Number(config.linkType) || 0;
    this.linkProcess = String(config.linkProcess ?? '');
    this.resName = String(config.resname ?? '');
    // The goals keep a reference to this record, so they see later changes of `isDynamic`.
    this.#goals = rowsIn(config.items).map(row => new AdvancedAllDataSubData(row, this, ownerId, index));
  }

  /** Unused in this project, but kept for extensions. */
  getCfg(): Config {
    return this.config;
  }

  get subDatasArr(): AdvancedAllDataSubData[] {
    // Sorts a copy, so `#goals` keeps the configured order. A claimable goal with `value` 5 (1)
    // comes before an open one with `value` 1 (2); `value` only decides between goals with the
    // same `sortNumber`.
    return this.#goals.toSorted((a, b) => a.sortNumber - b.sortNumber || a.value - b.value);
  }

  getSubDataByIndex(index: number): AdvancedAllDataSubData | undefined {
    return this.#goals.find(goal => goal.index === index);
  }

  setStruct({ index, status, num }: TargetState): void {
    const goal = this.getSubDataByIndex(index);
    // States for unknown goals are dropped.
    if (!goal) return;
    goal.status = status;
    // A claim is reported without `num` and must leave the counter as it is. A `num` of 0 is a
    // real count, hence the comparison with `undefined`.
    if (num !== undefined) goal.curNum = num;
  }

  hasReward(): boolean {
    return this.#goals.some(({ status }) => status === Claim.READY);
  }

  /**
   * No single goal is ever reported here; `hasReward` answers for the activity as a whole.
   */
  hasSubReward(_index: number): boolean {
    return false;
  }
}

activityType(Activity.ALL_ADVANCEMENTS, {
  record: (config, { mainActivityId, index }) => new AdvancedAllData(config, mainActivityId, index),
  table: 'AdvancedAllData',
  applyState: applyStates,
  operationPage: 'AdvancedAllStackView',
  timeLimitPage: 'AdvancedAllStackView',
});

classes.register('com.AdvancedAllData', AdvancedAllData);
