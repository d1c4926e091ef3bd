/*
 * Combines a fixed configuration row with the progress number and claim state that change while
 * the player plays. The getters read the row and fill in defaults for optional columns, and
 * setData copies in new progress and reports whether the claim state moved.
 */
import { Claim } from '#data/Claims';
import { DropGroupUtils } from '#data/DropGroupUtils';
import type { ItemLike } from '#data/items';
import type { Struct } from '#platform/core/remote/calls';
import type { TaskCondition } from '#player/tasks/tables';

interface Row extends TaskCondition {
  readonly id: number;
  readonly dropId: number;
}

export type Progress = Pick<Struct<'TaskProgress'>, 'num' | 'state'>;

/** Base class of plan tasks and achievements. Each has a reward that the player can claim once. */
export abstract class RewardedTask<R extends Row> {
  num = 0;
  state: number = Claim.OPEN;
  #dropItems: ItemLike[] | undefined;

  constructor(protected readonly row: R) {}

  get id(): number {
    return this.row.id;
  }
  get condType(): number {
    return this.row.condType;
  }
  get condParam(): readonly (number | string)[] {
    // A missing parameter gives an empty array, a single 5 gives [5], and an array is flattened
    // into a new one, so callers can iterate in each case.
    return [this.row.condParam ?? []].flat();
  }
  get condValue(): number {
    return this.row.condValue ?? 0;
  }
  get taskProcess(): string {
    return this.row.taskProcess ?? '';
  }
  get linkType(): number {
    return this.row.linkType ?? 0;
  }
  get linkProcess(): string {
    return this.row.linkProcess ?? '';
  }
  get dropId(): number {
    return this.row.dropId;
  }
  get dropItems(): ItemLike[] {
    // Built on the first read and then kept, so later readers share the same array and items.
    return (this.#dropItems ??= DropGroupUtils.getAllDropItems(this.dropId));
  }

  /** Updates the task. Returns whether its state has changed. */
  setData({ num, state }: Progress): boolean {
    // Compared before the assignments, because afterwards both values would be equal. A change of
    // num alone returns false.
    const isChanged = state !== this.state;
    this.num = num;
    this.state = state;
    return isChanged;
  }
}
