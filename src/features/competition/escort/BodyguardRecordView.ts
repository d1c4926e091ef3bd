/*
 * Lists the robberies that BodyguardData keeps, newest first, and leads from a suffered robbery to
 * the revenge window. The cell decides from the record's role, result and revenge state what to
 * show beside the text.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import { ItemView } from '#ui/ItemView';
import { UI } from '#ui/UI';
import { show } from '#ui/widgets/show';
import { BodyguardCon } from './BodyguardCon';
import type { BodyguardRecordInfo } from './BodyguardRecordInfo';
import type { BodyguardRecordItemViewSkin, BodyguardRecordWindowViewSkin } from './skins';

export interface BodyguardRecordView extends PartsOf<typeof BodyguardRecordWindowViewSkin> {}

/** Window that lists the player's robberies, and the robberies of the player's cars. */
export class BodyguardRecordView extends DialogView {
  static override skin = 'BodyguardRecordWindowViewSkin';
  override commands = [Events.escortRecordAdded];

  override update(): void {
    const records = BodyguardCon.in?.viewGetData().recordList ?? [];
    // Copies the list, because addRecords pushes to, sorts and cuts the original array in place.
    this.recordList.collection = [...records];
    this.emptyImg.visible = !records.length;
  }
}

export interface BodyguardRecordItemView extends PartsOf<typeof BodyguardRecordItemViewSkin> {}

export class BodyguardRecordItemView extends ItemView<BodyguardRecordInfo> {
  static override skin = 'BodyguardRecordItemViewSkin';

  protected override addUI(): void {
    super.addUI();
    // Reads the data at the time of the tap, so the window gets the record that the cell holds
    // then.
    this.addL(this.revengeBtn, 'tap', () => UI.in.openUI('BodyguardRevengeView', this.data));
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    const { isRob, isSuccess, isRevenged } = data;
    this.timeLabel.text = data.timeText;
    this.descText.runs = data.descText;
    // Exactly one of these four parts is visible. A failed attempt shows failureLabel whoever the
    // robber was. A successful one shows successLable if the player was the robber, otherwise
    // revengedLabel or the button, depending on isRevenged.
    show(this.successLable, isRob && isSuccess);
    show(this.failureLabel, !isSuccess);
    show(this.revengedLabel, !isRob && isSuccess && isRevenged);
    show(this.revengeBtn, !isRob && isSuccess && !isRevenged);
  }
}

classes.register('BodyguardRecordView', BodyguardRecordView);
classes.register('BodyguardRecordItemView', BodyguardRecordItemView);
