import { Claim } from '#data/Claims';
import type { ItemLike } from '#data/items';
import { type ActivityRecord, type Config, numbersIn, rowsIn } from '../activityTypes';
import { rewardsAt } from '../itemsOf';

/** State of a target on the server. `num` is only sent for goals with their own counter. */
export interface TargetState {
  readonly index: number;
  readonly status: number;
  readonly num?: number;
}

/** Properties of an activity that its targets use. */
export interface Targets {
  readonly isDynamic: boolean;
  readonly linkName: string;
  readonly linkType: number;
  readonly linkProcess: string;
}

/** Updates an activity with the states of its targets. */
export function applyStates(
  activity: { setStruct(state: TargetState): void },
  states: readonly TargetState[],
): void {
  for (const state of states) activity.setStruct(state);
}

/** Values of `sortId`. Targets with the highest value come first. */
const ORDER: Readonly<Record<number, number>> = { [Claim.OPEN]: 2, [Claim.READY]: 3, [Claim.TAKEN]: 0 };

/** A target with its reward. */
export class Target {
  readonly index: number;
  /** Number that the player must reach. Unused in this project, but kept for extensions. */
  readonly value: number;
  readonly dropId: number;
  readonly itemIds: readonly number[];
  readonly itemNums: readonly number[];
  status: number = Claim.OPEN;
  #rewards: readonly (ItemLike | undefined)[] | undefined;

  constructor(
    protected readonly config: Config,
    /** Record of the activity that contains the target. */
    readonly parent: Targets,
    readonly mainActivityId: number,
    /** Position of the activity in its group; 0 for operators' activities. */
    readonly parentIndex: number,
  ) {
    this.index = Number(config.index) || 0;
    this.value = Number(config.value) || 0;
    this.dropId = Number(config.dropId) || 0;
    this.itemIds = numbersIn(config.itemIds);
    this.itemNums = numbersIn(config.itemNums);
  }

  get sortId(): number {
    return ORDER[this.status] ?? 0;
  }

  /** Items of the reward. An unknown item leaves an empty place. */
  get rewards(): readonly (ItemLike | undefined)[] {
    const { dropId, itemIds, itemNums } = this;
    this.#rewards ??= rewardsAt({ dropId, itemIds, itemNums });
    return this.#rewards;
  }
}

/** Base class for activities whose targets all depend on the same value. */
export abstract class TargetList<T extends Target> implements ActivityRecord, Targets {
  isDynamic = false;
  value = 0;
  readonly linkType: number;
  readonly linkProcess: string;
  readonly #targets: readonly T[];
  readonly #byIndex: ReadonlyMap<number, T>;

  constructor(
    config: Config,
    readonly linkName: string,
    make: (config: Config, parent: Targets) => T,
  ) {
    this.linkType = Number(config.linkType) || 0;
    this.linkProcess = String(config.linkProcess ?? '');
    this.#targets = rowsIn(config.items).map(row => make(row, this));
    this.#byIndex = new Map(this.#targets.map(target => [target.index, target]));
  }

  get subDatas(): T[] {
    return this.#targets.toSorted((a, b) => b.sortId - a.sortId || a.index - b.index);
  }

  getSubDataByIndex(index: number): T | undefined {
    return this.#byIndex.get(index);
  }

  setStruct({ index, status }: TargetState): void {
    const target = this.getSubDataByIndex(index);
    if (target) target.status = status;
  }

  hasReward(): boolean {
    return this.#targets.some(({ status }) => status === Claim.READY);
  }

  hasSubReward(index: number): boolean {
    return this.getSubDataByIndex(index)?.status === Claim.READY;
  }
}
