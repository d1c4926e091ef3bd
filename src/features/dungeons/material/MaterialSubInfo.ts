/*
 * Wraps one row of a dungeon's `datas` and replaces missing values with an empty text or 0, so
 * that callers need no checks of their own. `getItems` looks up the month card at each call and
 * chooses between the two stored drop groups.
 */
import { DropGroupUtils } from '#data/DropGroupUtils';
import type { ItemLike } from '#data/items';
import { classes, use } from '#platform/core/classes';
import type { MaterialRound } from './tables';

/** Round of a material dungeon. */
export class MaterialSubInfo {
  readonly rewardTxt: string;
  readonly powerNum: number;
  readonly normalDropId: number;
  readonly specialDropId: number;
  readonly starNum: number;

  constructor(
    readonly config: MaterialRound,
    /** Number of the round in its dungeon, from 1. */
    readonly index: number,
  ) {
    this.rewardTxt = config.rewardTxt ?? '';
    this.powerNum = config.powerNum ?? 0;
    this.normalDropId = config.dropId ?? 0;
    this.specialDropId = config.cardDropId ?? 0;
    this.starNum = config.starNum ?? 0;
  }

  getItems(): ItemLike[] {
    // While `Welfarehall` doesn't exist, `hasCard` is undefined, and the normal drop group
    // applies.
    const hasCard = use('Welfarehall')?.hasMonthCard();
    return DropGroupUtils.getAllDropItems(hasCard ? this.specialDropId : this.normalDropId);
  }
}

classes.register('com.MaterialSubInfo', MaterialSubInfo);
