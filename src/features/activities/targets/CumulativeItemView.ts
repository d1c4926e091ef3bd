/*
 * Draws one cumulative target: its name, its reward, and the button or label that `TargetRow`
 * chooses by status. The subclass for operators' activities takes the button's label from the
 * configuration and sends claims to the other controller.
 */
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { DynamicActivityCon } from '../dynamic/DynamicActivityCon';
import { TimeLimitCon } from '../timeLimit/TimeLimitCon';
import type { AccumulateDataSubData } from './AccumulateData';
import type { CumulativeActivityItemViewSkin } from './skins';
import { TargetRow } from './TargetRow';

export interface CumulativeActivityItemView extends PartsOf<typeof CumulativeActivityItemViewSkin> {}

export class CumulativeActivityItemView extends TargetRow<AccumulateDataSubData> {
  static override skin = 'CumulativeActivityItemViewSkin';

  protected get linkBtn() {
    // `TargetRow` opens the activity's link from this button and shows it only while the target is
    // open.
    return this.rechargeBtn;
  }

  override update(): void {
    if (!this.data) return;
    this.titleTxt.text = this.data.name;
    this.giftList.collection = this.data.rewards;
    this.showStatus();
  }

  protected claim({ mainActivityId, parentIndex, index }: AccumulateDataSubData): void {
    TimeLimitCon.in?.claimAccumulateReward(mainActivityId, parentIndex, index);
  }
}

/** Row of a target in an operator's activity. */
export class DynamicCumulativeItemView extends CumulativeActivityItemView {
  static override skin = 'DynamicCumulativeItemViewSkin';

  override update(): void {
    super.update();
    // The base method returns early without data, so the check is needed here again.
    if (this.data) this.rechargeBtn.label = this.data.parent.linkName;
  }

  protected override claim({ mainActivityId, index }: AccumulateDataSubData): void {
    // An operator's activity is found by its id alone.
    DynamicActivityCon.in?.claimAccumulateOperReward(mainActivityId, index);
  }
}

classes.register('CumulativeActivityItemView', CumulativeActivityItemView);
classes.register('DynamicCumulativeItemView', DynamicCumulativeItemView);
