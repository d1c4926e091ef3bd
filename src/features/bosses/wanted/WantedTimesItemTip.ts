/*
 * Fills one list with the daily orders and one with the weekly orders, both taken from
 * `Wanted.instance`.
 */
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import type { WantedTimesItemTipSkin } from './skins';
import { Wanted } from './Wanted';

/**
 * Argument of `getWantedRemainTimes`, as is BY_WEEK. Each value must stay paired with its list in
 * `update`.
 */
const BY_DAY = 1;
const BY_WEEK = 2;

export interface WantedTimesItemTip extends PartsOf<typeof WantedTimesItemTipSkin> {}

/** Window that shows how often the player can still use each kind of wanted order. */
export class WantedTimesItemTip extends DialogView {
  static override skin = 'WantedTimesItemTipSkin';
  override autoClose = true;

  override update(): void {
    // Without the instance, both lists keep what they show.
    if (!Wanted.instance) return;
    this.dayList.collection = Wanted.instance.getWantedRemainTimes(BY_DAY);
    this.weekList.collection = Wanted.instance.getWantedRemainTimes(BY_WEEK);
  }
}

classes.register('WantedTimesItemTip', WantedTimesItemTip);
