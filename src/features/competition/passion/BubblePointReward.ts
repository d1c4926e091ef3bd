import { DropGroupUtils } from '#data/DropGroupUtils';
import type { ItemLike } from '#data/items';
import type { BubblePointData } from './tables';

const FIRST = 1;

/**
 * Contents of the reward boxes for players within a range of levels. There are two kinds of boxes, and
 * `rewardType` selects one.
 */
export class BubblePointReward {
  rewardType = FIRST;
  readonly #items = new Map<number, ItemLike[]>();

  constructor(readonly row: BubblePointData) {}

  get id(): number {
    return this.row.id;
  }
  get levelLowerLimit(): number {
    return this.row.levelLowerLimit;
  }
  get levelUpperLimit(): number {
    return this.row.levelUpperLimit;
  }
  get specialItems(): ItemLike[] {
    return this.#itemsOf(this.row.specialDropId ?? 0);
  }

  getShowReward(): ItemLike[] {
    return this.#itemsOf(this.rewardType === FIRST ? this.row.oneReward : this.row.twoReward);
  }

  #itemsOf(dropId: number): ItemLike[] {
    let items = this.#items.get(dropId);
    if (!items) this.#items.set(dropId, (items = DropGroupUtils.getAllDropItems(dropId)));
    return items;
  }
}
