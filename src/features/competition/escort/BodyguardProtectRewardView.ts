/*
 * Shows what an escort has earned and lets the player claim it. The window takes the reward and
 * the robberies from BodyguardData, and each cell describes one robbery. The claim button only
 * sends a request; the window closes when escortChanged reports that no escort has started.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import { ItemView } from '#ui/ItemView';
import { show } from '#ui/widgets/show';
import { BodyguardCon, Red } from './BodyguardCon';
import type { BodyguardRecordInfo } from './BodyguardRecordInfo';
import type { BodyguardProtectRewardItemViewSkin, BodyguardProtectRewardWindowViewSkin } from './skins';

type Parts = PartsOf<typeof BodyguardProtectRewardWindowViewSkin>;
export interface BodyguardProtectRewardView extends Parts {}

/** Window with the reward of an escort, and the robberies during the escort. */
export class BodyguardProtectRewardView extends DialogView {
  static override skin = 'BodyguardProtectRewardWindowViewSkin';
  override commands = [Events.escortChanged];

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.getBtn, () => BodyguardCon.in?.reqFinishDartCar());
    this.bindItem(this.getBtn, Red.REWARD);
  }

  override update(): void {
    const data = BodyguardCon.in?.viewGetData();
    if (!data) return;
    this.qualityItem.currentState = data.getCfgDataByType(data.type).state;
    // Computed on each read from the quality, the number of robberies and the start time of the
    // escort.
    this.rewardList.collection = data.rewardList;
    // Contains only attacks by others since the start. With a start at 1000, attacks at 1200 and
    // 1000 are listed, but one at 900 isn't.
    this.itemList.collection = data.simpleRecord;
  }

  override command(...[, data]: Heard<this>): void {
    if (!data.isStart) this.close();
  }
}

export interface BodyguardRewardItemView extends PartsOf<typeof BodyguardProtectRewardItemViewSkin> {}

export class BodyguardRewardItemView extends ItemView<BodyguardRecordInfo> {
  static override skin = 'BodyguardProtectRewardItemViewSkin';

  override update(): void {
    const { data } = this;
    if (!data) return;
    this.beDoneTxt.runs = data.descText;
    // Success is meant from the robber's side: the success label tells the player that the car was
    // robbed.
    show(this.successLabel, data.isSuccess);
    show(this.failureLabel, !data.isSuccess);
  }
}

classes.register('BodyguardProtectRewardView', BodyguardProtectRewardView);
classes.register('BodyguardRewardItemView', BodyguardRewardItemView);
