import type { Button } from '#platform/kit/Button';
import type { ProgressBar } from '#platform/kit/ProgressBar';
import { setBtnEnabled } from '#ui/common/locks';
import type { CostView } from '#ui/widgets/CostView';
import { show } from '#ui/widgets/show';
import { type Money, showPrice } from '../prices';

export interface DutyParts {
  currentState: string;
  readonly expBar: ProgressBar;
  readonly oneKeyBtn: Button;
  readonly getRewardBtn: Button;
  readonly costView: CostView;
}

/**
 * Shows the progress of a task in the mentor dungeon or the team dungeon. One button claims the reward, another one
 * pays for the runs that are missing.
 */
export function showDungeonDuty(
  view: DutyParts,
  done: number,
  needed: number,
  isTaken: boolean,
  price: Money | undefined,
  missing = needed - done,
): void {
  const { expBar, oneKeyBtn, getRewardBtn, costView } = view;
  view.currentState = isTaken ? 'taken' : '';
  expBar.maximum = needed;
  expBar.value = done;
  oneKeyBtn.visible = done < needed;
  getRewardBtn.visible = !oneKeyBtn.visible;
  show(costView, oneKeyBtn.visible);
  showPrice(costView, price, missing);
  for (const button of [oneKeyBtn, getRewardBtn]) {
    setBtnEnabled(button, !isTaken);
  }
}
