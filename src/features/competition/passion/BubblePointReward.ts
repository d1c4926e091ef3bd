import { DropGroupUtils } from '#data/DropGroupUtils';
import type { ItemLike } from '#data/items';
import { exposeFields } from '#player/fields';
import type { BubblePointData } from './tables';

const USUAL = 1;

type Row = Required<Omit<BubblePointData, 'moneyMax'>>;
export interface BubblePointReward extends Readonly<Row> {}

/**
 * Contents of the reward boxes for players within a range of levels. `rewardType` 1: usual contents, 2:
 * contents while rewards are doubled.
 */
export class BubblePointReward {
  rewardType = USUAL;
  readonly #items = new Map<number, ItemLike[]>();

  constructor(readonly row: BubblePointData) {}

  static {
    exposeFields(BubblePointReward, ({ row }) => row, {
      id: 0,
      name: '',
      cityId: 0,
      levelLowerLimit: 0,
      levelUpperLimit: 0,
      specialDropId: 0,
      oneReward: 0,
      twoReward: 0,
    });
  }

  /** Unused in this project, but kept for extensions. */
  get specialItems(): ItemLike[] {
    return this.#itemsOf(this.specialDropId);
  }

  getShowReward(): ItemLike[] {
    return this.#itemsOf(this.rewardType === USUAL ? this.oneReward : this.twoReward);
  }

  #itemsOf(dropId: number): ItemLike[] {
    let items = this.#items.get(dropId);
    if (!items) {
      items = DropGroupUtils.getAllDropItems(dropId);
      this.#items.set(dropId, items);
    }
    return items;
  }
}
