import { classes } from '#platform/core/classes';
import { List } from '#platform/kit/List';
import { listRewards } from './listRewards';

/** Small icons of items with their amounts. */
export class RewardList extends List {
  /** So they stand in the middle of a window, and at the beginning of a row. */
  override fillsWidth = false;

  /** So many stand beside one another. */
  set columns(value: number) {
    listRewards(this, value);
  }
}

classes.register('RewardList', RewardList);
