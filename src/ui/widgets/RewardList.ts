import { classes } from '#platform/core/classes';
import { List } from '#platform/kit/List';
import { listRewards } from './listRewards';

/** List of small item icons with their amounts. */
export class RewardList extends List {
  /** Keeps the list as narrow as its content, so that it can be centred. */
  override fillsWidth = false;

  /** Number of icons in a row. */
  set columns(value: number) {
    listRewards(this, value);
  }
}

classes.register('RewardList', RewardList);
