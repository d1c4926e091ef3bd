import { Claim } from '#data/Claims';
import type { ItemLike } from '#data/items';
import { type ActivityRecord, type Config, rowsIn } from '../activityTypes';
import { itemsOf } from '../itemsOf';

/** What the server tells of a target; `num` where each counts for itself. */
export interface TargetState {
  readonly index: number;
  readonly status: number;
  readonly num?: number;
}

/** What targets say of the activity that they stand in. */
export interface Targets {
  readonly isDynamic: boolean;
  readonly linkName: string;
  readonly linkType: number;
  readonly linkProcess: string;
}

/** By status: reached ones come first, taken ones last. */
const ORDER: Readonly<Record<number, number>> = { 0: 2, 1: 3, 2: 0 };

/** One target, and the reward for it. */
export class Target {
  readonly index: number;
  /** The value to reach. */
  readonly value: number;
  status = 0;
  #rewards: readonly ItemLike[] | undefined = undefined;

  constructor(
    protected readonly config: Config,
    /** The record that it belongs to. */
    readonly parent: Targets,
    readonly mainActivityId: number,
    /** The place of its activity in the table's group; 0 for those of operators. */
    readonly parentIndex: number,
  ) {
    this.index = Number(config.index) || 0;
    this.value = Number(config.value) || 0;
  }

  get sortId(): number {
    return ORDER[this.status] ?? 0;
  }

  get rewards(): readonly ItemLike[] {
    this.#rewards ??= itemsOf(this.config);
    return this.#rewards;
  }
}

/** Targets for one value that grows. */
export abstract class TargetList<T extends Target> implements ActivityRecord, Targets {
  isDynamic = false;
  value = 0;
  readonly linkType: number;
  readonly linkProcess: string;
  private readonly targets: readonly T[];
  private readonly byIndex: ReadonlyMap<number, T>;

  constructor(
    config: Config,
    readonly linkName: string,
    make: (config: Config, parent: Targets) => T,
  ) {
    this.linkType = Number(config.linkType) || 0;
    this.linkProcess = String(config.linkProcess ?? '');
    this.targets = rowsIn(config.items).map(row => make(row, this));
    this.byIndex = new Map(this.targets.map(target => [target.index, target]));
  }

  get subDatas(): T[] {
    return this.targets.toSorted((a, b) => b.sortId - a.sortId || a.index - b.index);
  }

  getSubDataByIndex(index: number): T | undefined {
    return this.byIndex.get(index);
  }

  setStruct({ index, status }: TargetState): void {
    const target = this.getSubDataByIndex(index);
    if (target) target.status = status;
  }

  hasReward(): boolean {
    return this.targets.some(({ status }) => status === Claim.READY);
  }

  hasSubReward(index: number): boolean {
    return this.getSubDataByIndex(index)?.status === Claim.READY;
  }
}
