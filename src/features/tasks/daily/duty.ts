import type { Button } from '#platform/kit/Button';
import type { ProgressBar } from '#platform/kit/ProgressBar';
import { CommonUtils } from '#ui/CommonUtils';

export interface DutyParts {
  readonly expBar: ProgressBar;
  readonly oneKeyBtn: Button;
  readonly getRewardBtn: Button;
}

/** How far a day's duty is done. What is left can be paid for; a reward that is taken leaves nothing to tap. */
export function showDungeonDuty(
  { expBar, oneKeyBtn, getRewardBtn }: DutyParts,
  done: number,
  needed: number,
  isTaken: boolean,
): void {
  expBar.maximum = needed;
  expBar.value = done;
  oneKeyBtn.visible = done < needed;
  getRewardBtn.visible = !oneKeyBtn.visible;
  for (const button of [oneKeyBtn, getRewardBtn]) {
    if (isTaken) CommonUtils.disableBtn(button);
    else CommonUtils.enableBtn(button);
  }
}
