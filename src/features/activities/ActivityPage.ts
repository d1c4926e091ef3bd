import type { Label } from '#platform/kit/Label';
import { formatCycleTimeStr } from '#ui/common/texts';
import { StackViewBase } from '#ui/StackViewBase';
import type { ActivityRecord } from './activityTypes';
import type { TimeLimitSubData } from './TimeLimitSubData';

/** Base class of pages for activities. Shows the remaining time of the activity. */
export abstract class ActivityPage<R extends ActivityRecord = any> extends StackViewBase<
  TimeLimitSubData<R>
> {
  declare readonly remainingTime: Label;

  protected get timeLabel(): Label {
    return this.remainingTime;
  }

  protected get data(): R | undefined {
    return this.viewData?.data;
  }

  protected override addUI(): void {
    super.addUI();
    this.addCycle(1000, this.showTime);
  }

  override update(): void {
    this.showTime();
  }

  /** Shows the remaining time. Called every second. */
  protected showTime(): void {
    this.timeLabel.text = formatCycleTimeStr(this.viewData?.remainTime ?? 0);
  }
}
